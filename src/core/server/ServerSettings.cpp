/*
 * Looks both values up through BuildSetting, which gets the setting's name and the value built in.
 */
#include "core/server/ServerSettings.h"
#include "core/BuildSetting.h"

namespace Games {

std::string ServerSettings::Url() { return BuildSetting("GLINTMERE_SERVER_URL", GLINTMERE_SERVER_URL); }
std::string ServerSettings::Secret() { return BuildSetting("GLINTMERE_SERVER_SECRET", GLINTMERE_SERVER_SECRET); }

}  // namespace Games
