#pragma once
#include "engine/Event.h"
#include "engine/Input.h"
#include <array>

namespace Games {

/// The back key. All listeners hear a release, in the order in which they were added; who reacts is up to them.
class KeysManager {
public:
    Engine::Event<> OnBackListeners;

    KeysManager() { locks.fill(true); }
    void Update();
    /// A flag, not a count: one UnLock undoes any number of Locks. All keys are locked until play starts.
    bool IsLocked(Engine::Key key) const { return locks[std::size_t(key)]; }
    void SetLock(Engine::Key key, bool on) { locks[std::size_t(key)] = on; }
    void Lock(Engine::Key key) { SetLock(key, true); }
    void UnLock(Engine::Key key) { SetLock(key, false); }

private:
    std::array<bool, 3> locks;
};

}  // namespace Games
