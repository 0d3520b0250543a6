#pragma once
#include "engine/Json.h"
#include "engine/Web.h"
#include <cstdint>
#include <string>

namespace Games {

/// One call of the game's server.
struct RequestData {
    Engine::WebRequest::Method Method = Engine::WebRequest::Method::Get;
    std::string Endpoint;  // begins with "/"
    Engine::WebRequest::Form Params;
    std::int64_t Timestamp = 0;  // stays the same when the call is repeated
    std::string ContentDigest = {};

    Engine::Json GetParams() const {
        Engine::Json params = Engine::Json::Object();
        for (const auto& [name, value] : Params) params.Set(name, value);
        return params;
    }
};

}  // namespace Games
