#pragma once
#include "core/server/ServerConnection.h"

namespace Games {

/// The connection to the game's own server.
class GameServerConnection {
public:
    static void Init(const ServerConnectionConfig& config);
    /// For the rest of the run.
    static void Disable();
    static bool IsAvailable();
    static bool IsInited();
    static bool IsInternetReachable();
    static Engine::Async<Engine::Json> Invoke(
        Engine::WebRequest::Method method, std::string endpoint, Engine::WebRequest::Form params = {});
};

}  // namespace Games
