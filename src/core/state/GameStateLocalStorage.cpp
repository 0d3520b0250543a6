/*
 * Keeps the record on the device as compressed text, in a main file and a copy. Save writes the
 * main file in the background, SaveNow before it returns. Load takes the first of the two that
 * holds a record, and puts an unreadable main file aside so that the next save doesn't overwrite
 * it.
 */
#include "core/state/GameStateLocalStorage.h"
#include "core/state/GameState.h"
#include "core/state/GameStateCrypto.h"
#include "engine/Files.h"
#include "engine/Log.h"
#include "foundation/utils/StringsCompressor.h"
#include <stdexcept>

namespace Games {

using Engine::Files;

static std::string Pack(const GameState& state) {
    return StringsCompressor::CompressString(GameStateCrypto::Encode(state.States));
}

void GameStateLocalStorage::Save(const GameState& state) {
    // The save before this one has reached the disk by now, so a sudden end never costs more than one.
    Files::FinishWrites(SavingFileName);
    // Pack makes the text before the write begins, so the state may change right after this call.
    Files::WriteAsync(SavingFileName, Pack(state)).Forget();
}
bool GameStateLocalStorage::SaveNow(const GameState& state) { return Files::Write(SavingFileName, Pack(state)); }

void GameStateLocalStorage::SaveCopy(const GameState& state) { Files::WriteAsync(CopyFileName, Pack(state)).Forget(); }

// Gives the first free name: "game_save.broken.json", then "game_save.broken2.json",
// "game_save.broken3.json" and so on, so nothing put aside earlier is overwritten.
static std::string FindNameAside() {
    std::string name = "game_save.broken.json";
    for (int i = 2; Files::Exists(name); i++) name = "game_save.broken" + std::to_string(i) + ".json";
    return name;
}

/// Nothing for an empty file; throws when it can't be read.
static Engine::Json ReadRecord(const char* file) {
    auto data = Files::Read(file);
    if (!data) throw std::runtime_error("the file can't be read");
    // An empty file is no error: Load goes on to the copy and puts nothing aside.
    if (data->empty()) return {};
    Engine::Json states = GameStateCrypto::Decode(StringsCompressor::DecompressString(*data));
    // One basic part is enough, so a save that has lost some of its parts is still opened.
    if (!GameState::IsRecord(states)) throw std::runtime_error("it holds no record");
    return states;
}

Engine::Json GameStateLocalStorage::Load() {
    for (const char* file : {SavingFileName, CopyFileName}) {
        if (!Files::Exists(file)) continue;
        try {
            Engine::Json states = ReadRecord(file);
            if (!states.IsNull()) return states;
        } catch (const std::exception& e) {
            Engine::Log::Error("Cant decompress local saved data. Reason: {0}", e.what());
            // The main file is copied aside first. Only when that fails is it renamed, which takes
            // it away from its usual place.
            if (file == SavingFileName && !KeepAside())
                Files::Rename(SavingFileName, FindNameAside());  // which needs no room on the disk
        }
    }
    // SetStates makes a fresh record from this empty result.
    return {};
}

void GameStateLocalStorage::KeepAside(const GameState& state) { Files::Write(FindNameAside(), Pack(state)); }

// False when the main file can't be read or the new one can't be written. The main file itself
// stays in place.
bool GameStateLocalStorage::KeepAside() {
    auto data = Files::Read(SavingFileName);
    return data && Files::Write(FindNameAside(), *data);
}

// Files that were put aside are kept.
void GameStateLocalStorage::Clear() {
    Files::Delete(SavingFileName);
    Files::Delete(CopyFileName);
}

}  // namespace Games
