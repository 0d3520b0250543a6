#pragma once
#include "engine/Async.h"
#include <optional>
#include <string>
#include <string_view>

namespace Games {

/// Services that run beside the game, on somebody else's machines.
class IOnlineServices {
public:
    struct Failure {
        std::string Type;  // of the error
        int Code = 0;      // 0 when it wasn't the service that refused
        std::string Message;
    };

    virtual ~IOnlineServices() = default;
    /// Gives what went wrong, or nothing.
    virtual Engine::Async<std::optional<Failure>> Initialize(std::string_view environment) = 0;
};

/// Stands in for them where there are none. Tests tell it to fail.
class LocalOnlineServices final : public IOnlineServices {
public:
    std::optional<Failure> Fails;
    Engine::Async<std::optional<Failure>> Initialize(std::string_view) override {
        co_await Engine::NextFrame();
        co_return Fails;
    }
};

}  // namespace Games
