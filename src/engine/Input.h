#pragma once
#include "engine/Canvas.h"
#include "engine/Event.h"
#include "engine/Math.h"
#include "engine/SceneObject.h"
#include <span>

namespace Engine {

enum class TouchPhase : char { Began, Moved, Stationary, Ended, Canceled };
struct Touch {
    int finger = 0;  // the mouse is finger 0
    TouchPhase phase = TouchPhase::Began;
    Vec2 position;  // pixels from the lower left
};
enum class Key : char { Back, Control, Other };

/// What the player does, frame by frame.
class Input {
public:
    /// Every finger on the screen, each frame; one that left stands there a last time as Ended or Canceled.
    static std::span<const Touch> GetTouches();
    /// One finger's, until the next frame; others may rest on the glass. Nothing while it isn't there.
    static const Touch* FindTouch(int finger);
    static bool IsReleased(Key key);
    static bool IsHeld(Key key);

    // Window and driver put events in; each frame takes one step of a finger, so that none is skipped.
    static void Push(Touch touch);
    static void PushKey(Key key, bool down);
    static void BeginFrame();
    /// Takes away the fingers that are down: the game falls asleep under them, or moves.
    static void CancelTouches();
};

struct PointerEvent {
    int pointer = 0;
    Vec2 position;  // pixels
    Vec2 delta;
};

/// Gets the pointer's events when it, or a graphic below it that has no target of its own, is the topmost under the
/// pointer. Order of a touch: OnEnter, OnPress, [OnDragBegin, OnDragMove…], OnRelease, OnLeave, OnDragEnd.
class PointerTarget : public Component {
public:
    Event<const PointerEvent&> OnEnter, OnLeave, OnPress, OnRelease, OnDragBegin, OnDragMove, OnDragEnd;
    /// In place of OnRelease: the finger went while no target could hear it, or the system took it away.
    Event<const PointerEvent&> OnCancel;
    /// Its own rectangle takes touches, also where nothing is drawn.
    bool Blocks = true;

    /// While off nothing is under a pointer, and targets hear only that a finger which pressed or dragged them has
    /// gone.
    static void SetSystemEnabled(bool on);
    static bool IsSystemEnabled();
    /// What would take a touch there: none when only the board lies below.
    static SceneObject* At(Vec2 pixels);
    /// Whether this frame's touch of that finger belongs to a target or a graphic.
    static bool IsOver(int finger);
    /// Where a touch begins. What changes at this is changed before the touch finds its target.
    static Event<Vec2>& OnTouch();
    // The frame loop's part.
    static void Dispatch();
    void Describe(Fields& f) override;

protected:
    void Enabled() override;
    void Disabled() override;
};

}  // namespace Engine
