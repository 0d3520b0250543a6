#pragma once
#include "core/state/GameStateWatcher.h"
#include "engine/Json.h"
#include <string_view>

namespace Games {

/// How one manager's part of the save is made, read back and watched.
struct SavedManager {
    std::string_view key;
    Engine::Json (*get)();
    /// Gets nothing when the part is missing: the manager starts afresh.
    void (*read)(const Engine::Json& states);
    /// Lets the watcher hear of its changes, or no more. Those without are saved along with others.
    void (*listen)(GameStateWatcher& watcher, bool on) = nullptr;
    /// Before any part is read.
    void (*clear)() = nullptr;
    bool readsWholeRecord = false;
};

}  // namespace Games
