/*
 * Checks how animations play, stop, loop and report their end, for clips, animators and sprite
 * sequences alike, and how logic trees queue clips. Time moves only when a test calls Pass, which
 * feeds the ticker small fixed steps, so a position follows from the seconds passed. The fixture
 * supplies a one-second clip and afterwards clears the scene and the static state, once the
 * animations local to the test are gone.
 */
#include "engine/SceneObject.h"
#include "engine/Static.h"
#include "foundation/clips/AnimFrames.h"
#include "foundation/clips/AnimSwf.h"
#include "foundation/clips/AnimUnity.h"
#include "foundation/clips/AnimsLogic.h"
#include "foundation/tweens/YarTween.h"

using namespace Games;

namespace {

class AnimTests : public testing::Test {
protected:
    AnimTests() {
        Engine::Clip::Load("ten", R"({"Rate": 10, "Frames": 10, "Parts": [{"Name": "a"}]})");
        clip = Engine::SceneObject::Create("Swf")->Add<Engine::ClipRenderer>();
        clip->SetClip("ten");
    }
    ~AnimTests() override {
        Engine::Scene::Clear();
        Engine::StaticBase::ClearAll();
    }
    void Pass(float seconds) {
        // Steps are 0.01 seconds, so 0.02 makes two. Adding a half rounds to the nearest count;
        // plain truncation could lose a step to float error.
        for (int i = 0; i < int(seconds * 100 + .5f); i++) Tic::Update(.01f);
    }
    Engine::ClipRenderer* clip;
};

}  // namespace

TEST_F(AnimTests, PlaysToTheLastFrameThenCallsBack) {
    AnimSwf anim(clip);
    int ended = 0;
    anim.Play([&] { ended++; });
    EXPECT_EQ(clip->GetFrame(), 0);
    Pass(.5f);
    EXPECT_NEAR(clip->GetFrame(), 5, .2f);
    // After 1.1 seconds the clip rests on 9, the last of its ten frames, and has called back once.
    Pass(.6f);
    EXPECT_EQ(clip->GetFrame(), 9);
    EXPECT_EQ(ended, 1);
    EXPECT_FALSE(anim.Playing());

    // Reverse play counts down from the length 10, not from frame 9: 10 - 0.8 * 10 = 2. An empty
    // callback is allowed.
    anim.PlayReverse({});
    Pass(.8f);
    EXPECT_NEAR(clip->GetFrame(), 2, .2f);

    // Double speed covers 0.2 * 10 * 2 = 4 frames. Duration is that of the whole clip, not the
    // segment: 10 / 20 = 0.5, and 10 / 40 = 0.25 at the higher rate.
    anim.SetAnimSpeed(2);
    anim.PlaySegment(0, 8, {});
    Pass(.2f);
    EXPECT_NEAR(clip->GetFrame(), 4, .2f);
    EXPECT_FLOAT_EQ(anim.Duration(), .5f);
    anim.SetFps(20);
    EXPECT_FLOAT_EQ(anim.Duration(), .25f);
}

TEST_F(AnimTests, ANewPlayDropsTheOldCallbackAndSegmentsRunBothWays) {
    AnimSwf anim(clip);
    std::string heard;
    anim.Play([&] { heard += "first "; });
    // This replaces the first callback for good. Running from 8 down to 4 takes 0.4 seconds.
    anim.PlaySegment(8, 4, [&] { heard += "second "; });
    EXPECT_EQ(clip->GetFrame(), 8);
    Pass(.5f);
    EXPECT_EQ(heard, "second ");
    EXPECT_NEAR(clip->GetFrame(), 4, .01f);
    anim.Play([&] { heard += "third "; });
    // Stop discards the callback instead of calling it.
    anim.Stop();
    Pass(2);
    EXPECT_EQ(heard, "second ");
}

TEST_F(AnimTests, OnlyTheFirstRoundOfALoopTakesTheGivenTime) {
    AnimSwf anim(clip);
    // The first round is stretched to 3 seconds, so 1.5 is its middle. Later rounds take the
    // clip's own second: 0.55 into the next is about frame 5.5, hence the wider tolerance.
    anim.PlayLoop(3);
    Pass(1.5f);
    EXPECT_NEAR(clip->GetFrame(), 5, .2f);
    Pass(1.55f);
    Pass(.5f);
    EXPECT_NEAR(clip->GetFrame(), 5, .6f);
    anim.Stop();
}

TEST_F(AnimTests, AnAnimatorGoesOnFromWhereItIsAndRoundAndRound) {
    Engine::Clip::Load(
        "drive", R"({"Rate": 10, "Frames": 10, "Parts": [{"Name": "Cart", "X": [[0, 0], [10, 100, "Linear"]]}]})");
    auto* road = Engine::SceneObject::Create("Road");
    // The child bears the name of the clip's part. The part moves by 100, which is 1 in local
    // position.
    Engine::Transform& cart = Engine::SceneObject::Create("Cart", road)->GetTransform();
    road->Add<Engine::Animator>()->AddState("drive", "drive");
    AnimUnity anim(road);
    anim.GotoAndStop("drive", .5f);
    EXPECT_FLOAT_EQ(cart.GetLocalPosition().x, .5f);
    bool ended = false;
    // Play goes on from the middle and spends a full second on the remaining half, so after 0.5
    // seconds x is 0.5 + 0.5 * 0.5 = 0.75.
    anim.Play([&] { ended = true; });
    Pass(.5f);
    EXPECT_NEAR(cart.GetLocalPosition().x, .75f, .02f);
    Pass(.55f);
    EXPECT_TRUE(ended);
    EXPECT_FLOAT_EQ(cart.GetLocalPosition().x, 1);

    anim.PlayInfin("drive");
    // Whole seconds bring the cart back to 0.25; a loop running back and forth would show 0.75 on
    // the second check.
    for (float time : {.25f, 1.f, 1.f}) {
        Pass(time);
        EXPECT_NEAR(cart.GetLocalPosition().x, .25f, .02f) << "each round runs forwards";
    }
    anim.Stop();
    Pass(.5f);
    EXPECT_NEAR(cart.GetLocalPosition().x, .25f, .02f);
}

TEST_F(AnimTests, PicturesFollowOneAnother) {
    Engine::Sprites::LoadAtlas("atlases/board.json");
    const std::vector<std::string> names = Engine::Sprites::Names("atlases/board.json");
    auto* pictures = clip->GetObject().Add<AnimFramesSprites>();
    auto* shown = clip->GetObject().Add<Engine::SpriteRenderer>();
    // The atlas must hold at least three names. At 10 a second each picture lasts 0.1, and the
    // loop looks at the middle of each.
    pictures->Sprites.assign(names.begin(), names.begin() + 3);
    pictures->Fps = 10;
    AnimFrames anim(pictures);
    bool ended = false;
    anim.Play([&] { ended = true; });
    for (int i = 0; i < 3; i++) {
        Pass(.05f);
        EXPECT_EQ(shown->GetSprite()->name, names[i]);
        EXPECT_FALSE(ended);
        Pass(.05f);
    }
    Pass(.02f);
    EXPECT_TRUE(ended);
}

TEST_F(AnimTests, WhatHasNoClipHoldsNothingUp) {
    Engine::SceneObject* nothing = nullptr;
    auto* empty = Engine::SceneObject::Create("Empty")->Add<Engine::ClipRenderer>();
    AnimSwf swfs[]{AnimSwf(nothing), AnimSwf(empty)};
    AnimUnity animator(nothing);
    AnimFrames pictures(nullptr);
    int ended = 0;
    auto end = [&] { ended++; };
    // Two clips, the animator and the pictures have nothing to play, yet each must call back,
    // which makes four.
    for (AnimSwf& anim : swfs) {
        anim.SetSortingOrder(3);
        anim.SetFrame(2);
        anim.Play(end);
    }
    animator.GotoAndStop("wave", .5f);
    animator.Play(0.f, end);
    pictures.Play(end);
    Pass(.02f);
    EXPECT_EQ(ended, 4) << "who waits for them goes on";
    animator.Stop();
}

// The coroutine keeps references, so both arguments must outlive its wait.
static Engine::Async<> Follow(AnimSwf& anim, std::string& heard) {
    co_await anim.ToAwaitable();
    heard += "awaited ";
}

TEST_F(AnimTests, WhoAwaitsGoesOnBeforeTheCallback) {
    AnimSwf anim(clip);
    std::string heard;
    // Nothing is playing yet, so the await finishes at once.
    Follow(anim, heard).Forget();
    EXPECT_EQ(heard, "awaited ");
    anim.Play([&] { heard += "called "; });
    // One ending wakes both waiting coroutines before the callback runs.
    Follow(anim, heard).Forget();
    Follow(anim, heard).Forget();
    Pass(.5f);
    EXPECT_EQ(heard, "awaited ") << "not before its end";
    Pass(.6f);
    EXPECT_EQ(heard, "awaited awaited awaited called ");
}

TEST_F(AnimTests, LogicsQueueTheirClips) {
    auto leaf = [](const char* name, int mass, int repeat = 1) {
        AnimsLogicJson json;
        json.Type = "mc", json.Name = json.Mc = name, json.Mass = mass, json.Repeat = repeat;
        return json;
    };
    // z has mass 0 and is not queued, and the empty third child of the queue adds nothing.
    AnimsLogicJson random{
        .Type = "Random", .Name = "r", .Mass = 1, .Children = {leaf("x", 2), leaf("y", 1), leaf("z", 0)}};
    AnimsLogicJson queue{.Type = "Queue", .Name = "q", .Children = {leaf("a", 2, 2), random, {}}};
    auto logic = AnimsLogicFactory::TryCreateByData(queue);
    McsQueue clips;
    logic->FillMcsQueue(clips);
    // Counting makes the check independent of the random order. For a, 2 turns times 2 repeats
    // give 4; r gets two turns, each with x twice and y once.
    std::map<std::string, int> counts;
    for (auto* mc : clips) counts[mc->Mc]++;
    // An inner node gets one turn more than its mass.
    EXPECT_EQ(counts, (std::map<std::string, int>{{"a", 4}, {"x", 4}, {"y", 2}}));
    EXPECT_EQ(logic->Find("y")->Mass, 1);
    EXPECT_FALSE(logic->Find("b"));
    EXPECT_THROW(AnimsLogicFactory::TryCreateByData({.Type = "None"}), std::invalid_argument);

    AnimsLogicJson states{.Type = "Dict", .Children = {leaf("idle", 1), queue}};
    auto dict = AnimsLogicFactory::TryCreateByData(states);
    // The cast relies on the type Dict producing an AnimsLogicDict.
    auto* found = static_cast<AnimsLogicDict*>(dict.get());
    EXPECT_EQ(found->FindState("q")->Find("y")->Mass, 1);
    EXPECT_THROW(found->FindState("y"), std::out_of_range) << "only states of its own";
    // States are looked up by name, so one without a name is refused at creation.
    states.Children[0].Name.clear();
    EXPECT_THROW(AnimsLogicFactory::TryCreateByData(states), std::invalid_argument);
}
