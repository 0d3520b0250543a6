#pragma once
#include "engine/Event.h"
#include "engine/Static.h"
#include <string>
#include <string_view>

namespace Games {

/// Says that something has the player's attention: popups, flying loot, tutorials. While anybody does, nothing else
/// pushes itself forward.
class InterfaceLocker {
public:
    struct Locks {
        int count = 0;
        Engine::Event<> OnChangeListeners;
    };
    explicit InterfaceLocker(std::string_view name) : Name(name) {}
    InterfaceLocker(const InterfaceLocker&) = delete;
    ~InterfaceLocker() { Unlock(); }

    void Lock() { Set(true); }
    void Unlock() { Set(false); }
    bool Locked() const { return locked; }
    static bool Empty() { return locks->count == 0; }
    static Engine::Event<>& OnChangeListeners() { return locks->OnChangeListeners; }

    const std::string Name;

private:
    void Set(bool on) {
        if (locked == on) return;
        locked = on;
        locks->count += on ? 1 : -1;
        locks->OnChangeListeners();
    }
    static inline Engine::Static<Locks> locks;
    bool locked = false;
};

}  // namespace Games
