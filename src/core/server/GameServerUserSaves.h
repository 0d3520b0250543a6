#pragma once
#include "engine/Async.h"
#include <string>

namespace Games {

struct UserSaveInfoResponse {
    std::string StateHash;  // the record's text; empty when the server has none
    std::string UserId;
};

/// The copy of a save that the server keeps. Each call throws when the server doesn't answer properly.
class GameServerUserSaves {
public:
    static Engine::Async<UserSaveInfoResponse> Get(std::string saveId);
    static Engine::Async<> Save(std::string saveId, std::string text);
    static Engine::Async<> Remove(std::string saveId);
};

}  // namespace Games
