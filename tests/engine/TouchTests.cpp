#include "engine/Input.h"
#include "engine/Static.h"
#include <gtest/gtest.h>

using namespace Engine;

/// The touches of the next frame: "0B 1M" for finger 0 began, finger 1 moved.
static std::string Next() {
    Input::BeginFrame();
    std::string text;
    for (const Touch& t : Input::GetTouches())
        text += (text.empty() ? "" : " ") + std::to_string(t.finger) + "BMSEC"[int(t.phase)];
    return text;
}

namespace {

class TouchTests : public testing::Test {
    void TearDown() override { StaticBase::ClearAll(); }
};

}  // namespace

TEST_F(TouchTests, EachFrameShowsOneStepOfAFinger) {
    using enum TouchPhase;
    for (TouchPhase phase : {Began, Moved, Moved, Ended, Began, Ended}) Input::Push({0, phase, {}});
    Input::Push({1, Began, {5, 6}});
    EXPECT_EQ(Next(), "0B 1B");
    EXPECT_EQ(Next(), "0M 1S");
    EXPECT_EQ(Next(), "0E 1S");
    Input::Push({1, Moved, {7, 6}});
    EXPECT_EQ(Next(), "1M 0B");
    EXPECT_EQ(Input::GetTouches()[0].position, Vec2(7, 6));
    Input::Push({1, Canceled, {}});
    EXPECT_EQ(Next(), "1C 0E");
    EXPECT_EQ(Next(), "");
}

TEST_F(TouchTests, HammeringEndsSoonAfterTheFingerHasLeft) {
    using enum TouchPhase;
    std::string seen;
    for (int frame = 0; frame < 20; frame++) {
        for (int tap = 0; tap < 3; tap++)
            for (TouchPhase phase : {Began, Moved, Ended}) Input::Push({0, phase, {}});
        seen += Next();
    }
    int frames = 0;
    while (!Next().empty()) frames++;
    EXPECT_LT(frames, 9);
    EXPECT_GE(std::ranges::count(seen, 'B'), 6) << "as many count as the frames can show";
    Input::Push({0, Began, {}});
    EXPECT_EQ(Next(), "0B");
}

TEST_F(TouchTests, AFingerWhoseEndWasMissedStartsAnew) {
    using enum TouchPhase;
    Input::Push({0, Ended, {}});  // never began
    EXPECT_EQ(Next(), "");
    Input::Push({0, Began, {}});
    EXPECT_EQ(Next(), "0B");
    Input::Push({0, Began, {}});
    EXPECT_EQ(Next(), "0C");
    EXPECT_EQ(Next(), "0B");
}

TEST_F(TouchTests, AFingerThatThePauseTookAwayIsNotLifted) {
    using enum TouchPhase;
    Input::Push({0, Began, {}});
    EXPECT_EQ(Next(), "0B");
    Input::CancelTouches();
    Input::Push({0, Ended, {}});  // while the game slept
    EXPECT_EQ(Next(), "0C");
    EXPECT_EQ(Next(), "");
}

TEST_F(TouchTests, AKeyIsReleasedForOneFrame) {
    for (bool down : {true, true, false}) Input::PushKey(Key::Back, down);
    Input::BeginFrame();
    EXPECT_TRUE(Input::IsHeld(Key::Back));
    EXPECT_FALSE(Input::IsReleased(Key::Back));
    Input::BeginFrame();
    EXPECT_FALSE(Input::IsHeld(Key::Back));
    EXPECT_TRUE(Input::IsReleased(Key::Back));
    Input::BeginFrame();
    EXPECT_FALSE(Input::IsReleased(Key::Back));
}

TEST_F(TouchTests, AKeyThatWasHammeredWhileNothingMovedCountsOnce) {
    for (int press = 0; press < 10; press++)
        for (bool down : {true, false}) Input::PushKey(Key::Back, down);
    int released = 0;
    for (int frame = 0; frame < 30; frame++) Input::BeginFrame(), released += Input::IsReleased(Key::Back);
    EXPECT_EQ(released, 1);
}
