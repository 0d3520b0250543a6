#pragma once
#include "engine/Json.h"

namespace Games {

class GameState;

/// The save on the device: the record's text, packed with gzip.
class GameStateLocalStorage {
public:
    static constexpr const char *SavingFileName = "game_save.json", *CopyFileName = "game_save.copy.json";

    /// Written off the main thread, whole or not at all.
    void Save(const GameState& state);
    /// The same at once; false when it failed.
    bool SaveNow(const GameState& state);
    /// A second file, for when the first gets damaged.
    void SaveCopy(const GameState& state);
    /// Nothing when there is none. A file that can't be read is put aside, so that no later save replaces it. For that
    /// one, or one that is gone, the copy stands in.
    Engine::Json Load();
    void Clear();
    /// Keeps a copy of the present file, to be looked into. False when it couldn't.
    static bool KeepAside();
    /// The same with a record that came from elsewhere.
    static void KeepAside(const GameState& state);
};

}  // namespace Games
