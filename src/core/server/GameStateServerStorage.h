#pragma once
#include "core/server/GameServerUserSaves.h"
#include <optional>

namespace Games {

class GameState;

/// The server's copies as records.
class GameStateServerStorage {
public:
    /// There is a network and a server to ask.
    static bool IsAvailableSync();
    static Engine::Async<UserSaveInfoResponse> Get(std::string saveId) {
        return GameServerUserSaves::Get(std::move(saveId));
    }
    /// None when the server has no record. Throws when it doesn't answer.
    static Engine::Async<std::optional<GameState>> Load(std::string deviceId);
    /// Sends the record as it is now.
    static Engine::Async<> Save(const GameState& state);
    static Engine::Async<> Remove(std::string deviceId) { return GameServerUserSaves::Remove(std::move(deviceId)); }
};

}  // namespace Games
