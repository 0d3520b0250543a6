#pragma once
#include "core/state/GameStateWatcher.h"
#include "engine/Json.h"
#include <stdexcept>
#include <string_view>

namespace Games {

/// Thrown by a manager that could read only some of its part: what it has stays, and the file is kept.
struct PartlyRead : std::runtime_error {
    using std::runtime_error::runtime_error;
};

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
