/*
 * Turns the server's copy of a save into a GameState and back; GameServerUserSaves makes the
 * calls.
 */
#include "core/server/GameStateServerStorage.h"
#include "core/server/GameServerConnection.h"
#include "core/state/GameState.h"
#include "core/state/GameStateCrypto.h"

namespace Games {

bool GameStateServerStorage::IsAvailableSync() {
    return GameServerConnection::IsInternetReachable() && GameServerConnection::IsAvailable();
}

Engine::Async<std::optional<GameState>> GameStateServerStorage::Load(std::string deviceId) {
    UserSaveInfoResponse reply = co_await Get(deviceId);
    Engine::Json states = GameStateCrypto::Decode(reply.StateHash);
    // An empty reply and a text without any basic part both end here as "no record".
    if (!GameState::IsRecord(states)) co_return std::nullopt;
    GameState state(deviceId);
    state.SetStates(std::move(states));
    co_return state;
}

Engine::Async<> GameStateServerStorage::Save(const GameState& state) {
    // The id and the text are taken before this returns, so the state may change while the call is
    // under way.
    return GameServerUserSaves::Save(state.Id, state.GetHash());
}

}  // namespace Games
