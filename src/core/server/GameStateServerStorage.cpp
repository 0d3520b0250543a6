#include "core/server/GameStateServerStorage.h"
#include "core/server/GameServerConnection.h"
#include "core/state/GameState.h"

namespace Games {

bool GameStateServerStorage::IsAvailableSync() {
    return GameServerConnection::IsInternetReachable() && GameServerConnection::IsAvailable();
}

Engine::Async<> GameStateServerStorage::Save(const GameState& state) {
    return GameServerUserSaves::Save(state.Id, state.GetHash());
}

}  // namespace Games
