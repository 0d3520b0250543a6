#pragma once
#include "core/MouseLocker.h"
#include "engine/Camera.h"
#include "engine/Event.h"
#include "engine/Math.h"

namespace Games {

/// The first finger, once a frame, and the lock that keeps every touch from board and interface.
/// Places are in pixels from the lower left corner.
class Mouse {
public:
    static constexpr float SecondTapDuration = .35f, HammeringDuration = .3f, LongestHammering = 1;

    Engine::Event<Engine::Vec2> OnMouseDownListeners, OnMouseMoveListeners, OnMouseUpListeners;
    /// The lock was taken or released as a whole.
    Engine::Event<> OnChangeListeners;

    ~Mouse();
    void Init();
    void Update();

    /// Hold the lock by a MouseLocker, not by these.
    void Lock();
    void Unlock();
    bool Locked() const { return locksCount > 0; }
    int LocksCount() const { return locksCount; }
    /// Something else lies under the finger now: a double tap, or a thumb that still plays, isn't meant for it.
    void IgnoreSecondTap();

    /// Of the touch that was heard last.
    bool IsOverInteractiveObject() const { return overInteractiveObject; }
    bool IsOverSafeArea() const { return Engine::Screen::GetSafeArea().Contains(position); }
    /// It wasn't lifted: the system took it, for a call or a gesture of its own.
    bool IsCanceled() const { return canceled; }

private:
    void Move(Engine::Vec2 from);
    void PassSecondTap();

    int locksCount = 0;
    MouseLocker secondTap{"Second tap"};
    float deafFor = 0, hammeringFor = 0;  // seconds left: of ignoring taps, and of being prolonged by them
    bool lockedReally = false, overInteractiveObject = false, canceled = false;
    Engine::Vec2 position;
};

}  // namespace Games
