#pragma once
#include "core/server/GameStateServerStorage.h"
#include "core/state/GameState.h"
#include "core/state/GameStateLocalStorage.h"
#include "core/state/SavedManager.h"
#include "engine/Async.h"
#include <memory>
#include <span>

namespace Games {

/// Keeps the player's save: a file on the device that follows every change, and a copy on the server at each pause.
class GameStateSaver {
public:
    /// What the save is made of; given when the game is made.
    std::span<const SavedManager> Managers;
    /// There was no save on this device.
    bool IsNewUser = false;
    GameStateServerStorage ServerStorage;
    std::unique_ptr<GameState> LocalState;

    /// Reads the file. Nothing is applied yet, and nothing sent to the server until the lock is taken off.
    void Init();
    static std::string DeviceId();

    /// To the device and the server.
    void Save();
    void SaveLocal();
    /// Returns when it is on the disk; false when it couldn't be written.
    bool SaveSafely();
    void SetLocked(bool on) { LocalState->SetLocked(DeviceId(), on); }
    /// The server's copy for this device; none when it has none. Throws when the server doesn't answer.
    Engine::Async<std::optional<GameState>> LoadFromServer() const;
    /// From here on copies are sent. What the server has is compared with this save before each replaces it; not before
    /// the first one, when that is done.
    void UnlockServerSaves(bool isCompared) {
        serverSaveLock = false;
        isServerCompared = isCompared;
    }
    void ApplyState(const GameState& state) { LocalState->SetStates(state.States); }

    /// From here on every change is written.
    void StartWatch() { watcher.Start({this, &GameStateSaver::SaveLocal}); }
    void StopWatch() { watcher.Stop(); }
    void MarkToSave() { watcher.MarkToSave(); }

    /// Deletes both saves. False when the server didn't.
    Engine::Async<bool> ClearUser();
    /// Nothing is to be saved any more.
    bool IsCleared() const { return cleared; }

private:
    Engine::Async<> ServerSave();
    Engine::Async<> SendToServer();
    Engine::Async<bool> IsAheadOfServer() const;

    GameStateLocalStorage localStorage;
    GameStateWatcher watcher;
    Engine::Async<> serverSaving;
    bool serverSaveLock = false, isServerCompared = false, cleared = false;
    bool unsent = false;  // to the server
};

}  // namespace Games
