#pragma once
#include "core/server/ServerConnection.h"
#include <cstdint>

namespace Games {

/// The connection to our own statistics server. It is made when the build names one, and sends only once it is switched
/// on.
class StatisticsServerConnection {
public:
    static void Init(const ServerConnectionConfig& config);
    static void Disable() { SetAvailable(false); }
    static void SetAvailable(bool on);
    static bool IsAvailable();
    /// There is a server, it is switched on, and a network.
    static bool CanSend();
    static std::uint64_t GetId();
    /// True when the server has taken it.
    static Engine::Async<bool> Send(Engine::Json request);
};

}  // namespace Games
