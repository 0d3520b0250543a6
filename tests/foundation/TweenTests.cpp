/*
 * Checks the tween system by stepping its clock by hand, so results don't depend on real time. A
 * YarTween is a group of tics; each step moves them on, their callbacks write words to trace, and
 * comparing that string checks both what ran and in what order. A step lasts 16 milliseconds
 * unless told otherwise, so a tween of .032 seconds is halfway after one step and done after two.
 * Groups are pooled, and several tests reset, kill or reuse a group from inside its own callback.
 * Later tests cover moving objects, splines and ease curves.
 */
#include "engine/Log.h"
#include "engine/Renderer.h"
#include "engine/Static.h"
#include "foundation/tweens/OwnTween.h"
#include "foundation/tweens/Spline.h"
#include "foundation/tweens/TweenBezier.h"
#include "foundation/tweens/YarTween.h"
#include <gtest/gtest.h>
#include <limits>
#include <stdexcept>

using namespace Engine;

namespace Games {
namespace {

// TearDown kills whatever group tween points to; tests that end it themselves take a new one.
class TweenTests : public testing::Test {
protected:
    void SetUp() override { tween = YarTween::Create(); }
    // SweepDroppedRoutines comes last, after the calls that can drop routines which were still
    // waiting.
    void TearDown() override {
        tween->Kill();
        StaticBase::ClearAll();
        Scene::Clear();
        SweepDroppedRoutines();
    }
    void Step(int steps = 1, float seconds = .016f) {
        while (steps--) Tic::Update(seconds);
    }
    void Trace(std::string_view what) { (trace += trace.empty() ? "" : " ") += what; }
    // The callback keeps the pointer, not a copy of the text, so what must outlive it; string
    // literals do.
    Call<void()> Say(const char* what) {
        return [this, what] { Trace(what); };
    }
    // Forget leaves nobody holding this routine. The word appears once the group lets its waiters
    // go on.
    Async<> SayWhenDone(YarTween* group) {
        co_await group->ToAwaitable();
        Trace("awaiter");
    }

    YarTween* tween = nullptr;
    std::string trace;
};

// The tic takes two steps each way: .5 and 1 going up, then .5 and 0, as Yoyo reverses the second
// pass. At the end the tic's own callback comes first, then whoever awaits the group, then the
// group's callback.
TEST_F(TweenTests, CompletionRunsInOrder) {
    tween->Reset(Say("group"));
    tween->DoProgress([this](float p) { Trace(ToText(p)); }, .032f)
        .SetRepeat(2, RepeatType::Yoyo)
        .SetOnRepeat(Say("repeat"))
        .SetOnComplete(Say("tic"));
    SayWhenDone(tween).Forget();
    Step(5);
    EXPECT_EQ(trace, "0.5 1 repeat 0.5 0 tic awaiter group");
    EXPECT_FALSE(tween->Active());
}

TEST_F(TweenTests, TimeIsWholeMillisecondsAndCapped) {
    tween->Reset(Say("done"));
    tween->Wait(.5f);
    // A step of 1/60 second counts as 16 whole milliseconds. 31 steps make 496, short of the 500
    // awaited; the 32nd makes 512.
    Step(31, 1 / 60.f);
    EXPECT_EQ(trace, "");
    Step(1, 1 / 60.f);
    EXPECT_EQ(trace, "done");

    Tic& tic = tween->DoProgress([](float) {}, 10);
    // One step moves a tic by at most 50 milliseconds, so neither two seconds nor infinity makes
    // it leap.
    Step(1, 2);
    EXPECT_EQ(tic.Time, 50);
    Step(1, std::numeric_limits<float>::infinity());
    EXPECT_EQ(tic.Time, 100);
    tween->Reset();
    tween->DoProgress([](float) {}, 1).SetDelay(.5f);
    // 500 of delay and 1000 of progress.
    EXPECT_EQ(tween->CalcTimeLeft(), 1500);
}

TEST_F(TweenTests, WhatCallbacksStartWaitsForTheNextStep) {
    // A delay of 0 is due at once, yet a tic begun in a callback waits; otherwise callbacks that
    // keep starting such tics could hold one step forever.
    tween->DoAfter(0, [this] {
        Trace("first");
        tween->DoAfter(0, Say("second"));
    });
    Step();
    EXPECT_EQ(trace, "first");
    Step();
    EXPECT_EQ(trace, "first second");
}

TEST_F(TweenTests, RepeatsAtMostOnceAStepAndLosesNoTime) {
    int runs = 0, slower = 0;
    tween->DoEvery(.01f, [&] { runs++; });
    tween->DoEvery(.02f, [&] { slower++; });
    // Ten steps make 160 milliseconds. The 10 millisecond event would be due 16 times but runs
    // once a step; the other runs 160 / 20 = 8 times, so the remainders are carried over.
    Step(10);
    EXPECT_EQ(runs, 10);
    EXPECT_EQ(slower, 8);
}

TEST_F(TweenTests, ZeroLengthRepeatsAndEndlessTicsStaySound) {
    tween->DoProgress([this](float p) { Trace(ToText(p)); }, 0).SetRepeat(3, RepeatType::Yoyo);
    Step(4);
    EXPECT_EQ(trace, "0 1 1");

    Tic& endless = tween->DoInfin([] {});
    // From 20 below the limit the first step adds 16 and the second would overflow, so the time
    // stays at the largest int.
    endless.Time = std::numeric_limits<int>::max() - 20;
    Step(3);
    EXPECT_EQ(endless.Time, std::numeric_limits<int>::max());
    tween->DoAfter(std::numeric_limits<float>::infinity(), Say("never"));
    Step(3);
    EXPECT_EQ(trace, "0 1 1");
}

// Reset drops the callbacks of the group and its tics unheard, but lets waiting routines go on
// within the call, so they don't wait forever.
TEST_F(TweenTests, ResetAndKillRunNoCallbacksButFreeAwaiters) {
    tween->Reset(Say("old"));
    tween->DoAfter(.01f, Say("old tic"));
    SayWhenDone(tween).Forget();
    SayWhenDone(tween).Forget();
    tween->Reset(Say("new"));
    EXPECT_EQ(trace, "awaiter awaiter");
    Step(3);
    EXPECT_EQ(trace, "awaiter awaiter");
    // A group with nothing in it doesn't hold its waiters. Nor does it complete by itself, so new
    // isn't heard.
    SayWhenDone(tween).Forget();
    EXPECT_EQ(trace, "awaiter awaiter awaiter");

    tween->Kill();
    // The pool hands the killed group out again, which leaves tween valid for TearDown.
    EXPECT_EQ(YarTween::Create(), tween);
}

TEST_F(TweenTests, AwaiterMayStartTheGroupAnew) {
    tween->DoAfter(.01f, nullptr);
    // self and group are parameters, which are copied into the routine's frame. Captures would
    // live in the lambda object, which is gone after this statement while the routine still waits.
    [](auto* self, YarTween* group) -> Async<> {
        co_await group->ToAwaitable();
        // The waiter refills the group as it completes; the group must then run on to its new
        // callback.
        group->Reset(self->Say("again"));
        group->DoAfter(.01f, nullptr);
    }(this, tween)
                                           .Forget();
    Step(3);
    EXPECT_EQ(trace, "again");
}

TEST_F(TweenTests, WhoAwaitsItDoesNotOutliveItsOwner) {
    {
        OwnTween own;
        own.Reset();
        own->Wait(1);
        // own ends with the block while the routine waits. Unlike Reset, this drops the routine
        // without resuming it.
        SayWhenDone(own).Forget();
    }
    EXPECT_EQ(trace, "");
}

TEST_F(TweenTests, KilledInItsCallbackItDoesNotCompleteForItsNextOwner) {
    auto* first = YarTween::Reset(nullptr, Say("first owner"));
    YarTween* second = nullptr;
    first->DoAfter(.01f, [&] {
        // The same object passes to a second owner while the step of the first is still running.
        // That step must call neither completion callback.
        first->Kill();
        second = YarTween::Reset(nullptr, Say("second owner"));
    });
    Step(3);
    EXPECT_EQ(second, first);
    EXPECT_EQ(trace, "");
    second->Kill();

    // After a mere reset the group completes, with its new callback.
    tween->DoAfter(.01f, [this] { tween->Reset(Say("reset")); });
    Step(3);
    EXPECT_EQ(trace, "reset");
}

TEST_F(TweenTests, CallbackMayEndItsOwnTween) {
    std::string captured = "kept alive until the callback returns";
    tween->DoProgress(
        [this, captured](float) {
            // This ends the tic that is calling. The callback and its captured string are still
            // needed below, so they must live until it returns.
            tween->Reset();
            tween->DoProgress([](float) {}, 1);
            Trace(captured);
        },
        1);
    Step();
    EXPECT_EQ(trace, captured);
    // The child left is the tic begun inside the callback; the old one is gone.
    EXPECT_EQ(tween->Children.size(), 1u);
}

TEST_F(TweenTests, ThrowingCallbackLeavesNoStrayTic) {
    tween->DoAfter(.01f, [] { throw std::runtime_error("oops"); });
    EXPECT_THROW(Step(), std::runtime_error);
    // These steps would throw again if the tic had stayed after its exception.
    Step(2);
    EXPECT_FALSE(tween->Active());
}

TEST_F(TweenTests, PausedGroupStandsStill) {
    auto* match3 = YarTween::Create(YarTweenGroup::Match3);
    Tic& paused = match3->DoInfin([] {});
    Tic& running = tween->DoInfin([] {});
    // A paused group gets no time, and what it missed isn't made up: its tic shows 16 after going
    // on, not 48.
    YarTween::PauseGroup(YarTweenGroup::Match3);
    Step(2);
    EXPECT_EQ(paused.Time, 0);
    EXPECT_EQ(running.Time, 32);
    YarTween::UnpauseGroup(YarTweenGroup::Match3);
    Step();
    EXPECT_EQ(paused.Time, 16);
    match3->Kill();
    EXPECT_THROW(YarTween::PauseGroup(YarTweenGroup::Default), std::runtime_error);
}

TEST_F(TweenTests, EmptiedGameStopsEverythingAndLateKillsAreHarmless) {
    tween->Reset(Say("group"));
    tween->DoAfter(.01f, Say("tic"));
    SayWhenDone(tween).Forget();
    // Ends the groups while the test still holds a pointer to one. The routine is dropped, not
    // resumed, and the later Kill must do no harm. A new group is then taken for TearDown to kill.
    StaticBase::ClearAll();
    SweepDroppedRoutines();
    Step(3);
    tween->Kill();
    tween = YarTween::Create();
    EXPECT_EQ(trace, "");
}

// place refers to the object's transform, so object has to be declared, and thus made, first. A
// test that destroys object must not use place afterwards.
class MoveTests : public TweenTests {
protected:
    SceneObject* object = SceneObject::Create("Chip");
    Transform& place = object->GetTransform();
};

// x and y are read when the delay is over, but the depth when Move is called. From (1, 1) to (5,
// 5) halfway is (3, 3), while z stays 3 although the object was put at 7 meanwhile.
TEST_F(MoveTests, StartsWhereTheTargetIsAfterTheDelay) {
    place.SetLocalPosition(Vec3(0, 0, 3));
    tween->Move(object, {5, 5}, .032f).SetDelay(.032f);
    Step();
    place.SetLocalPosition(Vec3(1, 1, 7));
    Step(2);
    EXPECT_EQ(place.GetLocalPosition(), Vec3(3, 3, 3));
    Step();
    EXPECT_EQ(place.GetLocalPosition(), Vec3(5, 5, 3));
}

TEST_F(MoveTests, AnglesAndScalesAreNumbers) {
    place.SetLocalAngles({10, 20, 350});
    place.SetLocalScale(Vec3(1, 1, 4));
    // Angles are mixed as plain numbers, not along the shorter turn: halfway from 350 to 10 is
    // 180. x and y lead to 0.
    tween->Rotate(object, 10, .032f);
    tween->Scale(object, .5f, 1.5f, .032f);
    Step();
    EXPECT_EQ(place.GetLocalAngles(), Vec3(5, 10, 180));
    EXPECT_EQ(place.GetLocalScale(), Vec3(1, 1, 4));
    Step();
    EXPECT_EQ(place.GetLocalAngles(), Vec3(0, 0, 10));
    EXPECT_EQ(place.GetLocalScale(), Vec3(1.5f, 1.5f, 4));
    // Starts from the given 90, not the current 10, so halfway to 30 is 60.
    tween->Rotate(object, 90, 30, .032f);
    Step();
    EXPECT_EQ(place.GetLocalAngles(), Vec3(0, 0, 60));
    Step();

    // All the way at one speed.
    tween->Rotate(object, 50, .064f);
    tween->Scale(object, 3.5f, .064f);
    // From 30 to 50 and from 1.5 to 3.5 in four steps: 5 degrees and .5 each.
    for (int step = 1; step <= 4; step++) {
        Step();
        EXPECT_FLOAT_EQ(place.GetLocalAngles().z, 30 + 5.f * float(step));
        EXPECT_FLOAT_EQ(place.GetLocalScale().x, 1.5f + .5f * float(step));
    }
}

TEST_F(MoveTests, EachFadeBeginsWhereItIsTold) {
    auto* picture = object->Add<SpriteRenderer>();
    // Four steps from .2 to 1 add .2 each, whatever the picture showed before.
    tween->Alpha(picture, .2f, 1, .064f);
    for (float shown : {.4f, .6f, .8f, 1.f}) {
        Step();
        EXPECT_FLOAT_EQ(picture->GetAlpha(), shown);
    }
    picture->SetAlpha(.8f);
    tween->Alpha(picture, 0, .064f);
    for (float shown : {.6f, .4f, .2f, 0.f}) {
        Step();
        EXPECT_NEAR(picture->GetAlpha(), shown, 1e-6f) << "from what was shown";
    }
}

TEST_F(MoveTests, DestroyedTargetIsLeftAlone) {
    tween->Reset(Say("done"));
    auto* picture = object->Add<SpriteRenderer>();
    // After one step the tweens without a delay are under way and the others still wait, so the
    // target goes away in both states. The group must complete all the same.
    for (float delay : {0.f, .032f}) {
        tween->Move(object, {5, 5}, .032f).SetDelay(delay);
        tween->Scale(object, 2, .032f).SetDelay(delay);
        tween->Rotate(object, 90, .032f).SetDelay(delay);
        tween->Alpha(picture, 0, .032f).SetDelay(delay);
    }
    Step();
    object->Destroy();
    Scene::Sweep();
    Step(3);
    EXPECT_EQ(trace, "done");
}

TEST_F(MoveTests, Paths) {
    // What flies keeps its depth, and reaches its goal wherever what it hangs on stands.
    SceneObject* board = SceneObject::Create("Board");
    board->GetTransform().SetLocalPosition(Vec3(10, 0, 0));
    object->SetParent(board);
    place.SetLocalPosition(Vec3(0, 0, 3));
    // Local and global positions differ by the board's 10 on x. This flight is local; the ways
    // below are global.
    tween->MoveBezier(object, {0, 0}, {4, 0}, .032f);
    Step();
    EXPECT_EQ(place.GetLocalPosition(), Vec3(2, 1, 3));
    Step();
    // Halfway along a curve by one point the height is 2 * .5 * .5 * 2 = 1; by two points each
    // adds 3 * .125 * 2 = .75, which makes 1.5.
    const Vec3 from, side(2, 2, 0), to(4, 0, 0);
    const float times[]{0, 1}, heights[]{0, 4};
    const struct {
        const char* way;
        Call<void()> start;
        Vec3 halfway;
    } ways[]{
        {"arc", [&] { tween->MoveBezierGlobal(object, from, to, .032f); }, {2, 1, 3}},
        {"by a point", [&] { tween->MoveBezierGlobal(object, from, side, to, .032f); }, {2, 1, 3}},
        {"by two points", [&] { tween->MoveBezierGlobal(object, from, side, side, to, .032f); }, {2, 1.5f, 3}},
        {"line", [&] { tween->MoveGlobal(object, from.XY(), to.XY(), .032f); }, {2, 0, 3}},
        {"from where it is",
            [&] {
                place.SetPosition(Vec3(0, 0, 3));
                tween->MoveGlobal(object, Vec2(4, 2), .032f);
            },
            {2, 1, 3}},
        {"falling", [&] { tween->MoveGlobal(object, {0, 4}, {4, 0}, EaseType::None, EaseType::QuadIn, .032f); },
            {2, 3, 3}},
        {"swerving", [&] { tween->MoveGlobal(object, {0, 4}, {4, 0}, EaseType::QuadIn, EaseType::None, .032f); },
            {1, 2, 3}},
        {"rising", [&] { tween->MoveGlobal(object, 2, 4, times, heights, EaseType::QuadIn, .032f); }, {3, 1, 3}},
        {"towards us", [&] { tween->MoveFromTo3Global(object, {2, 0, 2}, {4, 0, 6}, .032f); }, {3, 0, 4}},
    };
    // Each way is started just before its two steps, so flights don't overlap on the one object.
    // QuadIn covers a quarter of the way in half the time: falling drops from 4 to 3 while x is at
    // 2, swerving has x at 1 while y is at 2.
    for (const auto& c : ways) {
        c.start();
        Step();
        EXPECT_EQ(place.GetPosition(), c.halfway) << c.way;
        Step();
        EXPECT_EQ(place.GetPosition().x, 4) << c.way;
    }

    auto* byHand = TweenBezier::Reset(nullptr, Say("bezier"));
    byHand->Init(object, true, {0, 0}, {4, 0});
    // The callback comes when 1 is reached and not again for 1.2. After Reset the same object can
    // fly once more.
    for (float p : {.5f, 1.f, 1.2f}) byHand->Update(p);
    EXPECT_EQ(trace, "bezier");
    byHand->Reset(Say("once more"));
    byHand->Init(object, true, {4, 0}, {0, 0});
    byHand->Update(1);
    EXPECT_EQ(trace, "bezier once more");

    struct {
        std::vector<float> times, points;
        float t, expected;
    } cases[]{
        {{0, 1, 2}, {0, 10, 5}, .25f, 5.9375f},
        {{0, 1, 2}, {0, 10, .0005f}, .25f, 5},
        {{.1f, 1, 2}, {3, 10, 5}, 1e-9f, 3},
        {{0, 1, 2}, {0, 10, 5}, std::nextafter(1.f, 0.f), 5},
    };
    Spline1D spline;
    // t is a share of the whole time range: .25 of 0 to 2 is time .5, where a straight line would
    // give 5 and the first curve gives 5.9375. Shares next to 0 and 1 must give the first and last
    // point.
    for (auto& c : cases) {
        spline.Init(c.times, c.points);
        EXPECT_NEAR(spline.CalcPoint(c.t), c.expected, 1e-4f);
    }
}

TEST(EaseTests, Curves) {
    // Within single precision every curve but the exponential ones leads from 0 to 1.
    for (int i = 0; i <= int(EaseType::BounceInOut); i++) {
        auto type = static_cast<EaseType>(i);
        // Exponential curves may miss the ends by 2 to the power of -10, which is 1 / 1024.
        float tolerance = EnumName(type).starts_with("Expo") ? 1.001f / 1024 : 1e-5f;
        EXPECT_NEAR(EaseFunctions::Calculate(type, 0), 0, tolerance) << EnumName(type);
        EXPECT_NEAR(EaseFunctions::Calculate(type, 1), 1, tolerance) << EnumName(type);
    }
    // QuadOut at .25, for example, is 1 - .75 * .75 = .4375. QuadIn at 1.5 gives 2.25, so t isn't
    // limited to 1, and the elastic and back curves may leave the range from 0 to 1.
    struct {
        EaseType type;
        float t, expected;
    } cases[]{
        {EaseType::QuadIn, 1.5f, 2.25f},
        {EaseType::QuadOut, .25f, .4375f},
        {EaseType::QuadInOut, .75f, .875f},
        {EaseType::QuadOutIn, .25f, .375f},
        {EaseType::QuadOutIn, .75f, .625f},
        {EaseType::CubeInOut, .25f, .0625f},
        {EaseType::QuartInOut, .75f, .96875f},
        {EaseType::QuintInOut, .75f, .984375f},
        {EaseType::SineOut, .5f, .70710678f},
        {EaseType::ExpoInOut, .75f, .984375f},
        {EaseType::CircInOut, .75f, .9330127f},
        {EaseType::ElasticOut, .5f, 1.015625f},
        {EaseType::ElasticIn, .5f, -.015625f},
        {EaseType::BackIn, .5f, -.0876975f},
        {EaseType::BackInOut, .25f, -.0996818f},
        {EaseType::ElasticInOut, .5f, .5f},
        {EaseType::BounceOut, .5f, .765625f},
        {EaseType::BounceOut, .85f, .945156f},
        {EaseType::BounceInOut, .25f, .1171875f},
    };
    for (auto& c : cases) EXPECT_NEAR(EaseFunctions::Calculate(c.type, c.t), c.expected, 1e-5f) << EnumName(c.type);
    // A value that names no curve throws rather than giving a number.
    EXPECT_THROW(EaseFunctions::Calculate(static_cast<EaseType>(33), 0), std::out_of_range);
}

}  // namespace
}  // namespace Games
