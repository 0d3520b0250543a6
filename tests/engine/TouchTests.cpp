/*
 * Checks how raw touches and keys turn into one step a frame, and which object on the screen then
 * hears of them. The first tests push events into the input's queue and begin frames by hand, so
 * several events may wait while each frame shows one step of a finger. The later ones build
 * canvases with pointer targets, lead a finger along a way and compare the words the targets wrote
 * down in order. Since beginning a frame uses up a step, the order of calls in these tests is part
 * of what they check.
 */
#include "engine/Camera.h"
#include "engine/SceneFixture.h"

using namespace Engine;

/// The touches of the next frame: "0B 1M" for finger 0 began, finger 1 moved.
static std::string Next() {
    // Each call uses up a frame, so two calls in a row show two different steps.
    Input::BeginFrame();
    std::string text;
    // The phase's number picks its letter, so the letters must stay in the order of the enum's
    // values.
    for (const Touch& t : Input::GetTouches())
        text += (text.empty() ? "" : " ") + std::to_string(t.finger) + "BMSEC"[int(t.phase)];
    return text;
}

namespace {

class TouchTests : public testing::Test {
    // Fingers and keys still held would otherwise reach into the next test.
    void TearDown() override { StaticBase::ClearAll(); }
};

}  // namespace

TEST_F(TouchTests, EachFrameShowsOneStepOfAFinger) {
    using enum TouchPhase;
    // Two taps are told at once. The two moves in a row melt into one step, so the first tap takes
    // three frames (B, M, E) and the second begins in the fourth.
    for (TouchPhase phase : {Began, Moved, Moved, Ended, Began, Ended}) Input::Push({0, phase, {}});
    Input::Push({1, Began, {5, 6}});
    EXPECT_EQ(Next(), "0B 1B");
    EXPECT_EQ(Next(), "0M 1S");
    EXPECT_EQ(Next(), "0E 1S");
    Input::Push({1, Moved, {7, 6}});
    // Finger 0 had ended and begins anew, so it now stands behind finger 1, which stayed down.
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
        // Three taps a frame are more than can be shown, as each frame shows one step. Sixty taps
        // are pushed in twenty frames, so most have to be dropped or the queue would go on long
        // after the finger has left.
        for (int tap = 0; tap < 3; tap++)
            for (TouchPhase phase : {Began, Moved, Ended}) Input::Push({0, phase, {}});
        seen += Next();
    }
    int frames = 0;
    while (!Next().empty()) frames++;
    EXPECT_LT(frames, 9);
    // A tap of three steps fits six times into twenty frames, with two frames over.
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
    // A second beginning without an end between them: the old touch is first canceled, and the new
    // one has to wait for the next frame.
    Input::Push({0, Began, {}});
    EXPECT_EQ(Next(), "0C");
    EXPECT_EQ(Next(), "0B");
}

TEST_F(TouchTests, AFingerThatThePauseTookAwayIsNotLifted) {
    using enum TouchPhase;
    Input::Push({0, Began, {}});
    EXPECT_EQ(Next(), "0B");
    Input::Push({1, Began, {}});  // its end may never be told
    // Finger 0 was already shown, so its cancel must be shown too. Finger 1 was still waiting and
    // vanishes without a trace, and the late end of finger 0 adds nothing after the cancel.
    Input::CancelTouches();
    Input::Push({0, Ended, {}});  // while the game slept
    EXPECT_EQ(Next(), "0C");
    EXPECT_EQ(Next(), "");
}

TEST_F(TouchTests, AKeyIsReleasedForOneFrame) {
    // The second press stands for a key that repeats while held; it must not take a frame of its
    // own. The press and the release still get a frame each, though they were pushed together.
    for (bool down : {true, true, false}) Input::PushKey(Key::Back, down);
    Input::BeginFrame();
    EXPECT_TRUE(Input::IsHeld(Key::Back));
    EXPECT_FALSE(Input::IsReleased(Key::Back));
    Input::BeginFrame();
    EXPECT_FALSE(Input::IsHeld(Key::Back));
    EXPECT_TRUE(Input::IsReleased(Key::Back));
    Input::BeginFrame();
    EXPECT_FALSE(Input::IsReleased(Key::Back));

    for (bool held : {false, true}) {  // at last, after it was tapped while the game hung
        Input::PushKey(Key::Control, true);
        Input::BeginFrame();
        // Up, down and up arrive between two frames. However many of these steps are left out, the
        // state after a few frames must be that of the last event pushed.
        for (bool down : {false, true, false}) Input::PushKey(Key::Control, down);
        if (held) Input::PushKey(Key::Control, true);
        for (int frame = 0; frame < 5; frame++) Input::BeginFrame();
        EXPECT_EQ(Input::IsHeld(Key::Control), held) << "the editor's brush would remove, or paint, against the hand";
    }
}

TEST_F(TouchTests, AKeyThatWasHammeredWhileNothingMovedCountsOnce) {
    for (int press = 0; press < 10; press++)
        for (bool down : {true, false}) Input::PushKey(Key::Back, down);
    int released = 0;
    // The comma runs the frame first and then asks about it, adding 1 for a frame in which the key
    // is released.
    for (int frame = 0; frame < 30; frame++) Input::BeginFrame(), released += Input::IsReleased(Key::Back);
    EXPECT_EQ(released, 1);
}

namespace {

// Half of 1080 by 1920. Objects made here without a position of their own lie under this point.
constexpr Vec2 Middle{540, 960};

/// A scene under fingers.
class PointerTests : public SceneFixture {
protected:
    std::string heard;

    static SceneObject* MakeCanvas(SortingLayer layer, int order = 0, SceneObject* parent = nullptr) {
        SceneObject* object = SceneFixture::MakeCanvas(parent);
        object->Get<Canvas>()->SetLayer(layer);
        object->Get<Canvas>()->SetOrder(order);
        return object;
    }
    PointerTarget* MakeTarget(const char* name, SceneObject* parent) {
        auto* target = SceneObject::Create(name, parent, SceneObject::Kind::Rect)->Add<PointerTarget>();
        // Makes a listener that writes down one fixed word, so the order of the events can be read
        // from a single string.
        auto tell = [this](const char* what) { return [this, what](const PointerEvent&) { heard += what; }; };
        target->OnPress.Add(tell("press ")), target->OnRelease.Add(tell("release "));
        target->OnDragBegin.Add(tell("drag "));
        return target;
    }
    /// What is heard of a finger that goes that way.
    std::string Follow(std::initializer_list<Vec2> way) {
        heard.clear();
        TouchPhase phase = TouchPhase::Began;
        // The first place begins the touch and the following ones move it, as the exchange hands
        // out the old phase and leaves Moved behind. The way needs at least one place, since the
        // touch ends at its last.
        for (Vec2 place : way) Touch(std::exchange(phase, TouchPhase::Moved), place);
        Touch(TouchPhase::Ended, *(way.end() - 1));
        return heard;
    }
};

TEST_F(PointerTests, WhatIsSeenOnTopTakesTheTouch) {
    // Each is made before what lies below it, but for popups, of which the last covers the others.
    MakeTarget("Tooltip", MakeCanvas(SortingLayer::Tooltips));
    for (const char* popup : {"FirstPopup", "Popup"}) MakeTarget(popup, MakeCanvas(SortingLayer::Interfaces, 1));
    SceneObject* panels = MakeCanvas(SortingLayer::Interfaces);
    MakeTarget("Button", panels);
    // A canvas inside another one with the order -1 lies below its parent's own content.
    MakeTarget("Below", MakeCanvas(SortingLayer::Interfaces, -1, panels));
    std::string taken;
    // Takes the scene apart from the top: what is found is hidden, and the next search meets what
    // lay beneath it. The loop ends when nothing is left under the point.
    while (SceneObject* top = PointerTarget::At(Middle)) {
        taken += top->GetName() + " ";
        top->SetActive(false);
    }
    EXPECT_EQ(taken, "Tooltip Popup FirstPopup Button Below ");
}

TEST_F(PointerTests, AFingerIsToldToWhatItMeets) {
    SceneObject* canvas = MakeCanvas(SortingLayer::Interfaces);
    auto make = [&](const char* name, Vec2 at) {
        SceneObject* object = SceneObject::Create(name, canvas, SceneObject::Kind::Rect);
        object->GetRect()->SetAnchoredPosition(at);
        auto* target = object->Add<PointerTarget>();
        auto tell = [this, name](const char* what) {
            return [this, name, what](const PointerEvent&) { heard += std::string(name) + what + " "; };
        };
        target->OnEnter.Add(tell("+")), target->OnLeave.Add(tell("-"));
        target->OnPress.Add(tell("p")), target->OnRelease.Add(tell("r"));
        target->OnDragBegin.Add(tell("b")), target->OnDragEnd.Add(tell("e"));
        return object;
    };
    SceneObject* a = make("A", {0, 0});
    // The image covers A but has no target of its own, so the touch goes up to its parent.
    SceneObject::Create("Cover", a, SceneObject::Kind::Rect)->Add<Image>();
    make("B", {200, 0});
    EXPECT_EQ(Follow({Middle}), "A+ Ap Ar A- ");
    // The press belongs to A. Although the finger is lifted over B, A hears of the drag and of the
    // release, while B merely sees the finger come and go.
    EXPECT_EQ(Follow({Middle, Middle + Vec2(200, 0)}), "A+ Ap A- B+ Ab A- Ar B- Ae ");
    // Scaled to nothing, A has no area left, and neither has the cover inside it.
    a->GetTransform().SetLocalScale(0);
    EXPECT_EQ(PointerTarget::At(Middle), nullptr);
}

TEST_F(PointerTests, WhatOnlyShowsLetsTouchesThrough) {
    SceneObject* canvas = MakeCanvas(SortingLayer::Interfaces);
    MakeTarget("Button", canvas);
    auto cover = [canvas] { return SceneObject::Create("Cover", canvas, SceneObject::Kind::Rect)->Add<Image>(); };
    // Both covers lie over the button, as later children of the same canvas. One gives up touches
    // by its setting, the other is switched off.
    cover()->TakesTouches = false;
    cover()->SetEnabled(false);
    EXPECT_EQ(Follow({Middle}), "press release ");
    Touch(TouchPhase::Began, Middle);
    EXPECT_TRUE(PointerTarget::IsOver(0)) << "the board leaves it alone";
    // A plain cover takes the touch though it has no listener, so the button below hears nothing.
    cover();
    EXPECT_EQ(Follow({Middle}), "");
}

TEST_F(PointerTests, WhatHasScrolledOutOfItsFrameCantBePressed) {
    SceneObject* frame = SceneObject::Create("Frame", MakeCanvas(SortingLayer::Interfaces), SceneObject::Kind::Rect);
    frame->Add<RectMask>();
    // The button is moved 70 up and looks out of its frame. A touch 40 above the middle is still
    // inside the frame, one 60 above is past its edge.
    MakeTarget("Button", frame)->GetObject().GetRect()->SetAnchoredPosition({0, 70});
    EXPECT_EQ(Follow({Middle + Vec2(0, 40)}), "press release ");
    EXPECT_EQ(Follow({Middle + Vec2(0, 60)}), "");
}

TEST_F(PointerTests, AFingertipThatRollsStillTaps) {
    PointerTarget* target = MakeTarget("Button", MakeCanvas(SortingLayer::Interfaces));
    // The finger strays about 11 here and about 21 in the next line; the distance at which a drag
    // begins lies between the two.
    EXPECT_EQ(Follow({Middle, Middle + Vec2(8, 8)}), "press release ");
    EXPECT_EQ(Follow({Middle, Middle + Vec2(15, 15)}), "press drag release ");
    target->GetObject().Add<Image>();
    target->SetEnabled(false);
    EXPECT_EQ(Follow({Middle}), "") << "its picture is still there";
}

}  // namespace
