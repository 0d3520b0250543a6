/*
 * Sets up where resources come from and works out the wait and the version query of each retry.
 */
#include "foundation/resources/ResSettings.h"
#include "engine/Files.h"
#include "foundation/resources/ResUtils.h"
#include <algorithm>
#include <iterator>

namespace Games {

void ResSettings::Init(std::string resourcesPath, std::string resourcesVersion) {
    ResourcesPath = std::move(resourcesPath);
    ResourcesVersion = std::move(resourcesVersion);
    SlowLoadingSimulate = LoadServerFilesFromLocal = LoadBundlesFromEditor = false;
    // An address that is set already wins over the shipped settings.
    if (ContentServer.empty())
        ContentServer = Engine::Files::ReadShippedJson("settings/servers_settings.json")["ContentServer"].Text();
}

float ResSettings::CalcAttemptDelay(int attempt) {
    constexpr float delays[] = {.1f, 1, 2, 5};
    // The last delay serves all later attempts: attempt 1 waits .1 s, attempts 4 and 7 both wait 5
    // s.
    return attempt < 1 ? 0 : delays[std::min<std::size_t>(attempt, std::size(delays)) - 1];
}

std::string ResSettings::AttemptVersion(const std::string& version, int attempt) {
    std::string query = "?version=" + version;
    // Version 38 gives "?version=38" for attempt 0, "?version=38_1" for attempt 1, and the clock's
    // seconds as the suffix after that.
    if (attempt == 1) query += "_1";
    else if (attempt > 1) query += "_" + std::to_string(ResUtils::Now());
    return query;
}

}  // namespace Games
