#pragma once
#include "engine/Event.h"
#include "engine/Math.h"

namespace Games {

/// The first finger, once a frame, and the lock that keeps every touch from board and interface.
/// Places are in pixels from the lower left corner.
class Mouse {
public:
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

    /// Of the touch that was heard last.
    bool IsOverInteractiveObject() const { return overInteractiveObject; }
    bool IsOverSafeArea() const { return overSafeArea; }

private:
    int locksCount = 0;
    bool lockedReally = false, overInteractiveObject = false, overSafeArea = false;
};

}  // namespace Games
