#pragma once
#include <cstdlib>
#include <string>

namespace Games {

/// A value that the build sets. Builds that scripts can drive take the environment variable instead when it is set.
inline std::string BuildSetting(const char* variable, const char* built) {
#if GLINTMERE_DRIVE
    if (const char* given = std::getenv(variable)) return given;
#endif
    return built;
}

}  // namespace Games
