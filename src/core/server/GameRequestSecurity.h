#pragma once
#include "core/server/RequestData.h"

namespace Games {

/// Signs requests, so that the server can tell that they come from the game and weren't changed on the way.
class GameRequestSecurity {
public:
    /// Sets the headers that the server asks for. The request must be complete.
    static void Sign(Engine::WebRequest& request, std::int64_t timestamp);
    static std::string CalcContentDigest(const Engine::WebRequest& request);
    /// Reads the headers of time and digest.
    static std::string CalcSignature(const Engine::WebRequest& request);

    // The same of a call that isn't a request yet. The server doesn't ask for these.
    static std::string CalcContentDigest(const RequestData& data);
    static std::string CalcSignature(const RequestData& data);
    static std::string GetHashStr(const RequestData& data);

private:
    friend class GameResponseSecurity;
    static std::string Mac(std::string_view data);
    static std::string GetHashStr(const Engine::WebRequest& request);
};

}  // namespace Games
