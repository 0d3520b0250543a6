#include "core/server/ServerSettings.h"
#include <cstdlib>

namespace Games {

static std::string Choose(const char* variable, const char* built)
{
#if GLINTMERE_DRIVE
    if (const char* given = std::getenv(variable)) return given;
#endif
    return built;
}

std::string ServerSettings::Url() { return Choose("GLINTMERE_SERVER_URL", GLINTMERE_SERVER_URL); }
std::string ServerSettings::Secret() { return Choose("GLINTMERE_SERVER_SECRET", GLINTMERE_SERVER_SECRET); }

}  // namespace Games
