#pragma once
#include <string>

namespace Games {

/// Where the game's server is and the key that requests are signed with. The build sets both (CMake:
/// GLINTMERE_SERVER_URL and GLINTMERE_SERVER_SECRET); builds that scripts can drive take environment variables of these
/// names instead when they are set.
class ServerSettings {
public:
    /// Scheme and host; empty for a game without a server.
    static std::string Url();
    /// Never to be logged.
    static std::string Secret();
};

}  // namespace Games
