/*
 * Follows things that fly to a goal, from the tweens that time them to the pictures seen on the
 * way. A goal keeps two accounts, and the tests compare them: `Count` falls when something takes
 * off, while `Items` holds it until it lands, and the number on the panel waits for that. The
 * first tests use a stand-alone flyer with a known flight time, the later ones real matches and
 * blasts. The last fixture records the place of every picture and spark in each frame.
 */
#include "engine/Particles.h"
#include "interface/tasks/LevelTaskView.h"
#include "interface/tasks/LevelTasksViews.h"
#include "match3/DrawnBoardTest.h"
#include "match3/board/FieldTweens.h"
#include "match3/board/ItemFlyActions.h"
#include "match3/board/ItemFlyActionsRotateBehaviour.h"
#include "match3/board/SpriteView.h"
#include "match3/items/fireflies/FireflyView.h"
#include "match3/rules/FieldTasks.h"
#include "match3/rules/FieldUserListener.h"

using namespace Games;

TEST_F(DrawnBoardTest, TakesItsTweensBack) {
    FieldTweens& tweens = *field->TweensHandler;
    auto *a = tweens.GetTween<YarTween>(), *b = tweens.GetTween<YarTween>();
    EXPECT_NE(a, b);
    int done = 0;
    tweens.AddActionOnComplete(a, [&] { done++; });
    a->Wait(.1f);
    b->Wait(.1f);
    Pass(.2f);
    EXPECT_EQ(done, 1);
    // Both tweens have run out and must be handed out again, in either order, instead of new ones
    // being made.
    auto *c = tweens.GetTween<YarTween>(), *d = tweens.GetTween<YarTween>();
    EXPECT_TRUE((c == a && d == b) || (c == b && d == a));
    // Clears the whole handler from inside one of its own callbacks, which it has to survive while
    // it is still working through that tween.
    tweens.AddActionOnComplete(c, [&] { tweens.Clear(); });
    c->Wait(.1f);
    Pass(.2f);
}

/// Lands after half a second.
class Flyer : public SpriteView, public IM3FlyingView {
public:
    bool Vanished = false;
    // Kept so that `Clear` can stop a flight under way. It is null before the first flight and
    // after a clearing.
    YarTween* Tween = nullptr;
    void FlyTo(Games::Field*, Engine::Vec3, Engine::Call<void()> onComplete) override {
        Tween = YarTween::Reset(Tween, std::move(onComplete));
        Tween->Wait(.5f);
    }
    void PlayDestroyEffect(Games::Field* field, Engine::Call<void()> onComplete) override {
        // Tells the test which way was taken: a flight to the goal or vanishing on the spot.
        // Vanishing uses the same tween and so takes half a second too.
        Vanished = true;
        FlyTo(field, {}, std::move(onComplete));
    }
    void Clear() override {
        // The pointer is emptied before the tween is killed, so a second clearing finds nothing to
        // kill.
        if (Tween) std::exchange(Tween, nullptr)->Kill();
        SpriteView::Clear();
    }
};

TEST_F(DrawnBoardTest, LetsViewsFlyToTheirGoal) {
    Play({"12", "21"}, R"("Steps": 9, "Tasks": [{"Item": "SimpleChip", "Color": 1, "Count": 2}])");
    Settle();
    Task* task = field->Tasks->List[0];
    ItemFlyActions flights;
    flights.SetTask(task);
    auto start = [&] {
        auto* flyer = M3View::Create<Flyer>(ViewType::M3ButterflyView);
        // The flyer lands after .5 s and is killed .4 s later, at .9 s. The checks at .6 s and 1.1
        // s lie on both sides of that.
        flights.FlyToTaskAndDie(field.get(), flyer)->SetCompleteDelay(.4f);
        return flyer;
    };
    Flyer* first = start();
    EXPECT_EQ(task->Count, 1);
    EXPECT_EQ(task->Items.size(), 1u) << "the panel's number waits";
    EXPECT_EQ(field->CountActivities(), 1);
    Pass(.6f);
    EXPECT_EQ(field->CountActivities(), 0);
    EXPECT_EQ(task->Items.size(), 0u);
    EXPECT_FALSE(first->Killed()) << "its trail still shows";
    Pass(.5f);
    EXPECT_TRUE(first->Killed());
    EXPECT_EQ(flights.Count(), 0);

    Flyer* second = start();
    // Stops the second flyer in the air. It was counted when it took off, so the goal is complete,
    // yet nothing may be left waiting for its landing.
    flights.Clear();
    EXPECT_TRUE(second->Killed());
    EXPECT_EQ(field->CountActivities(), 0);
    EXPECT_EQ(task->Items.size(), 0u);
    EXPECT_TRUE(start()->Vanished) << "nothing counts it any more";
    ASSERT_TRUE(task->Completed);
    // Before this line the flights have been cleared and have no goal to count for. Now they have
    // one again, but it is complete, and the flyer has to vanish all the same.
    flights.SetTask(task);
    EXPECT_TRUE(start()->Vanished) << "the number on the panel would rise again";
    EXPECT_EQ(errors.size(), 0u) << errors[0];
}

TEST_F(DrawnBoardTest, ChipsOfAGoalFlyAtOnceAlsoWhenTheyMakeABonus) {
    Play({"25134", "11211"}, R"("Steps": 9, "Tasks": [{"Item": "SimpleChip", "Color": 1, "Count": 9}])");
    Settle();
    const Task* task = field->Tasks->List[0];
    // The lower row 11211 becomes 11111. All five ones are counted in one go, from 9 to 4, and a
    // sun takes the place of the swapped chip.
    field->UserListener->TrySwap(At(2, 0), At(2, 1));
    float waited = 0;
    while (task->Count == 9 && waited < 2) Pass(.02f), waited += .02f;
    EXPECT_EQ(task->Count, 4) << "they count at once";
    EXPECT_EQ(task->Items.size(), 5u);
    const FieldSettings& settings = field->Settings;
    // Chips land one `ChipCollectDelay` apart. At three quarters of a delay after the first
    // landing, one has arrived and four are in the air; four delays later the fifth has landed
    // too.
    Pass(settings.ChipCollectDuration + settings.ChipCollectDelay * .75f);
    EXPECT_EQ(task->Items.size(), 4u) << "one after another";
    Pass(settings.ChipCollectDelay * 4);
    EXPECT_EQ(task->Items.size(), 0u);
    EXPECT_EQ(At(2, 1)->Chip->Type, ItemType::Sun);
    EXPECT_EQ(errors.size(), 0u) << errors[0];
}

TEST_F(DrawnBoardTest, TheNextChipsFallWhileOthersStillFlyToTheirGoal) {
    Play({"2", "1"}, R"("Steps": 9, "Tasks": [{"Item": "SimpleChip", "Color": 1, "Count": 9}])");
    Settle();
    Blast(0, 1);
    // Long enough for the blasted chip to leave its cell, but too short for its flight. The upper
    // chip must have the cell by then, while `Items` still holds the one that flies.
    Pass(field->Settings.ChipDestroyDuration + .1f);
    EXPECT_EQ(field->Tasks->List[0]->Items.size(), 1u);
    EXPECT_TRUE(At(0, 1)->Chip);
}

TEST(ItemFlyActionsRotateBehaviour, TurnsTheShorterWay) {
    Engine::SceneObject* object = Engine::SceneObject::Create("Turned");
    object->GetTransform().SetLocalRotation(350);
    {
        // The inner block ends the behaviour's life before the scene is cleared, since it works on
        // the object's transform.
        ItemFlyActionsRotateBehaviour turn(&object->GetTransform(), 0);
        turn.RotateToAngle(10, 0, 0);
        // From 350 to 10 the short way is 20 degrees on, so the angle goes past a full turn to 370
        // instead of back by 340. Straight down is 270, and from 370 that is 100 back.
        EXPECT_EQ(object->GetTransform().GetLocalRotation(), 370);
        turn.RotateToGlobalPosition({0, -5}, 0, 0);
        EXPECT_NEAR(object->GetTransform().GetLocalRotation(), 270, .01f);
    }
    Engine::Scene::Clear();
}

TEST_F(DrawnBoardTest, FirefliesTurnWithoutAJump) {
    Play({"12", "21"});
    for (int flight = 0; flight < 6; flight++) {
        auto* firefly = M3View::Create<FireflyView>(ViewType::M3FireflyView);
        firefly->Color = 1;
        firefly->Draw(field->View->SceneObject, {});
        firefly->FlyTo(field.get(), firefly->PosGlobal() + Engine::Vec3(.1f, 7, 0), {});
        float before = 0;
        for (int i = 0; i < 80; i++) {
            Frame();
            const float now = firefly->SceneTransform->GetLocalRotation();
            // `remainder` folds the difference into the range from -180 to 180, so going from 359
            // to 1 counts as 2 degrees and not as 358.
            EXPECT_LT(std::abs(std::remainder(now - before, 360.f)), 30);
            before = now;
        }
        firefly->Kill();
    }
}

/// Follows what flies to the panel with the goals.
class GoalFlightTest : public DrawnBoardTest {
protected:
    using Way = std::vector<Engine::Vec2>;
    // One way for each renderer, with a place for each frame in which it showed. Sparks are kept
    // apart from pictures, as only pictures are held against the number of items still flying.
    std::map<const Engine::Renderer*, Way> pictures, trails;

    void Follow(const Task& goal, int frames) {
        pictures.clear(), trails.clear();
        for (; frames > 0; frames--) {
            Frame();
            std::size_t flying = 0;
            field->View->SceneObject->Each<Engine::Renderer>(
                [&](const Engine::Renderer& part) {
                    // Whatever flies to the goals is drawn on the panels' layer; the rest of the
                    // board is passed over.
                    if (part.GetLayer() != Engine::SortingLayer::M3Panels || !part.IsEnabled()) return;
                    const Engine::Vec2 place = part.GetTransform().GetPosition().XY();
                    if (auto* sparks = dynamic_cast<const Engine::ParticleSystem*>(&part)) {
                        if (sparks->CountLiving()) trails[&part].push_back(place);
                    } else if (part.GetBounds().width > 0 && part.GetAlpha() > 0) {
                        // Pictures without width or fully transparent ones are not seen, so they
                        // count neither as flying nor as part of the way.
                        pictures[&part].push_back(place);
                        flying++;
                    }
                },
                false);
            EXPECT_LE(flying, goal.Items.size()) << "it is still there when the number on the panel has fallen";
        }
        std::erase_if(trails, [](const auto& trail) {  // splinters, which burst where the item was
            return (trail.second.back() - trail.second.front()).Length() < Cell::Size;
        });
    }
    // The way must begin within two cells of the blast, end within one cell of the goal and never
    // move by .8 of a cell or more in a frame. It has at least one place, since an entry is made
    // only when one is recorded.
    static void ExpectOneSweep(const Way& way, Engine::Vec2 from, Engine::Vec2 to) {
        EXPECT_LT((way.front() - from).Length(), 2 * Cell::Size);
        EXPECT_LT((way.back() - to).Length(), Cell::Size)
            << "it vanishes on its way: what it is drawn by lives shorter than TaskFlyEffectDuration";
        for (std::size_t i = 1; i < way.size(); i++) EXPECT_LT((way[i] - way[i - 1]).Length(), .8f * Cell::Size) << i;
    }
};

TEST_F(GoalFlightTest, WhatAGoalAsksForFliesThereInOneSweep) {
    Engine::Sprites::LoadAtlas("atlases/interface.json");
    LevelTaskView* panel =
        Engine::Templates::Instantiate("GlintmereM3TasksPanel")->GetBelow<LevelTasksViews>()->FindTaskView(0);
    panel->GetTransform().SetPosition({4, 9, 0});
    struct Case {
        const char *items, *goal;
        std::size_t pictures;
        bool trail;
    };
    // Each case names what is drawn, the goal it serves, how many pictures must fly and whether
    // sparks must trail. Where the number is 0, the sparks alone show the flight.
    for (const Case& c :
        {Case{R"({"Type": "Candy"}, {"Type": "Web"}, {"Type": "Receiver"})", R"("Candy", "Count": 2)", 1, false},
            {R"({"Type": "Fireflies", "Power": 3})", R"("Fireflies")", 2, true},
            {R"({"Type": "ButterflyGround"})", R"("ButterflyGround")", 1, true},
            {R"({"Type": "ButterflyGround"})", R"("ButterflyGround")", 1, true},  // the next one flies like the first
            {R"({"Type": "MailBox"})", R"("Mail", "Count": 3)", 2, false},
            {R"({"Type": "ShellBox", "Power": 9})", R"("ShellBox")", 0, true},
            {R"({"Type": "Flowers", "Power": 9, "Color": 9})", R"("Flowers")", 0, true}}) {
        SCOPED_TRACE(c.goal);
        // Nothing on the board meets the second goal, Ice, so the goals are never all complete and
        // the level's end doesn't mix with the flights.
        PlayWith(c.items, Engine::Format(R"({"Item": {0}}, {"Item": "Ice", "Count": 1})", c.goal), {"__345", "__512"});
        Task& goal = *field->Tasks->List[0];
        goal.SetView(panel);
        for (int blast = 0; blast < 2; blast++) Blast(0, 0);
        Follow(goal, 180);
        EXPECT_EQ(pictures.size(), c.pictures);
        EXPECT_EQ(!trails.empty(), c.trail);
        for (const auto& flying : {pictures, trails})
            for (const auto& [part, way] : flying)
                ExpectOneSweep(way, At(0, 0)->PosGlobal().XY(), goal.GetGlobalPos().XY());
        EXPECT_TRUE(goal.Items.empty()) << "the number on the panel";
        goal.SetView(nullptr);
        ExpectQuiet();
    }
}
