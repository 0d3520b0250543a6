#pragma once
#include "core/server/RequestData.h"
#include "engine/Async.h"
#include "engine/Json.h"
#include <optional>
#include <string>

namespace Games {

struct ServerConnectionConfig {
    std::string ServerUrl;                            // scheme and host
    Engine::Json UrlParams = Engine::Json::Object();  // added to every query
    // The game waits for its server while it starts, so two attempts have to end within ten seconds.
    float RequestTimeout = 4.5f;
};

/// Signed calls of one server, answered in JSON.
class ServerConnection {
public:
    explicit ServerConnection(const ServerConnectionConfig& config);
    /// The answer, an object; an empty one when the server doesn't have what a GET asks for. Throws when there is no
    /// answer or when it tells of an error.
    Engine::Async<Engine::Json> Invoke(RequestData data) const;

private:
    std::string MakeUrl(const RequestData& data) const;
    /// The text of the answer; none after two failures.
    Engine::Async<std::optional<std::string>> Call(RequestData data) const;
    Engine::Async<std::optional<std::string>> Send(RequestData data) const;

    std::string serverUrl, queryString;
    float requestTimeout;
};

}  // namespace Games
