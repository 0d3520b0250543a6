#pragma once
#include "engine/Web.h"
#include <cstdint>

namespace Games {

/// Signs requests, so that the server can tell that they come from the game and weren't changed on the way.
class GameRequestSecurity {
public:
    /// Sets the headers that the server asks for. The request must be complete.
    static void Sign(Engine::WebRequest& request, std::int64_t timestamp);
    static std::string CalcContentDigest(const Engine::WebRequest& request);
    /// Reads the headers of time and digest.
    static std::string CalcSignature(const Engine::WebRequest& request);

private:
    static std::string GetHashStr(const Engine::WebRequest& request);
};

}  // namespace Games
