#include "core/state/GameStateSaver.h"
#include "engine/App.h"
#include "engine/Log.h"

namespace Games {

void GameStateSaver::Init() {
    LocalState = std::make_unique<GameState>(DeviceId());
    serverSaveLock = true;
    Engine::Json states = localStorage.Load();
    IsNewUser = states.IsNull();
    LocalState->SetStates(std::move(states));
}

std::string GameStateSaver::DeviceId() { return Engine::App::GetDeviceId(); }

void GameStateSaver::Save() {
    if (cleared) return;
    LocalState->PrepareNewSaving();
    localStorage.Save(*LocalState);
    localStorage.SaveCopy(*LocalState);
    unsent = true;
    if (serverSaving.IsDone()) serverSaving = ServerSave();
}

void GameStateSaver::SaveLocal() {
    if (cleared) return;
    LocalState->PrepareNewSaving();
    localStorage.Save(*LocalState);
    IsNewUser = false;
}

bool GameStateSaver::SaveSafely() {
    if (cleared || !LocalState) return false;
    LocalState->PrepareNewSaving();
    IsNewUser = false;
    return localStorage.SaveNow(*LocalState);
}

// One after the other: a server that gets two at once may keep the older one.
Engine::Async<> GameStateSaver::ServerSave() {
    while (std::exchange(unsent, false)) co_await SendToServer();
}

Engine::Async<> GameStateSaver::SendToServer() {
    // Until the next pause, or the next try, somebody may play on another device.
    const bool isCompared = std::exchange(isServerCompared, false);
    if (serverSaveLock || !ServerStorage.IsAvailableSync()) co_return;
    try {
        if (!isCompared && !co_await IsAheadOfServer()) co_return;
        co_await ServerStorage.Save(*LocalState);
    } catch (const std::exception& e) {
        Engine::Log::Warning("GameStateSaver.ServerSave connection error. Reason: {0}", e.what());
    }
}

Engine::Async<std::optional<GameState>> GameStateSaver::LoadFromServer() const {
    std::optional<GameState> server = co_await ServerStorage.Load(DeviceId());
    if (!server && LocalState->Id != DeviceId()) {
        // A backup brought the save from another device, where play may have gone on since.
        server = co_await ServerStorage.Load(LocalState->Id);
        if (server && server->IsWhole() && LocalState->Compare(*server) == GameStateEquality::Younger) {
            server->SetStateId(DeviceId());  // that one's copy isn't ours to replace
            co_return server;
        }
        server.reset();
    }
    LocalState->SetStateId(server ? server->Id : DeviceId());
    co_return server;
}

/// If it isn't, the next start decides which of the two goes on.
Engine::Async<bool> GameStateSaver::IsAheadOfServer() const {
    const std::optional<GameState> server = co_await LoadFromServer();
    if (!server) co_return true;
    const GameStateEquality mine = LocalState->Compare(*server);
    co_return server->IsWhole() && (mine == GameStateEquality::Older || mine == GameStateEquality::Equal);
}

Engine::Async<bool> GameStateSaver::ClearUser() {
    cleared = true;
    watcher.Stop();
    serverSaving.Kill();
    localStorage.Clear();
    if (!ServerStorage.IsAvailableSync()) co_return true;
    try {
        co_await ServerStorage.Remove(DeviceId());
        co_return true;
    } catch (const std::exception& e) {
        Engine::Log::Info("Error for remove user command on server. Error: {0}", e.what());
        co_return false;
    }
}

}  // namespace Games
