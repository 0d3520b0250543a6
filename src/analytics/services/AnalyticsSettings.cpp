#include "analytics/services/AnalyticsSettings.h"
#include <cstdlib>

namespace Games {

static std::string Choose(const char* variable, const char* built)
{
#if GLINTMERE_DRIVE
    if (const char* given = std::getenv(variable)) return given;
#endif
    return built;
}

/// In a list with commas.
static bool Names(const std::string& list, std::string_view deviceId)
{
    return !deviceId.empty() && ("," + list + ",").find("," + std::string(deviceId) + ",") != std::string::npos;
}

std::string AnalyticsSettings::DevToDevKey() { return Choose("GLINTMERE_DEVTODEV_KEY", GLINTMERE_DEVTODEV_KEY); }
std::string AnalyticsSettings::AppsFlyerKey() { return Choose("GLINTMERE_APPSFLYER_KEY", GLINTMERE_APPSFLYER_KEY); }
bool AnalyticsSettings::IsTester(std::string_view id) { return Names(Choose("GLINTMERE_TESTERS", GLINTMERE_TESTERS), id); }
bool AnalyticsSettings::IsConversionTester(std::string_view id)
{
    return Names(Choose("GLINTMERE_CONVERSION_TESTERS", GLINTMERE_CONVERSION_TESTERS), id);
}
std::string AnalyticsSettings::StatisticsHashKey()
{
    return Choose("GLINTMERE_STATISTICS_HASH_KEY", GLINTMERE_STATISTICS_HASH_KEY);
}
std::string AnalyticsSettings::StatisticsUrl() { return Choose("GLINTMERE_STATISTICS_URL", GLINTMERE_STATISTICS_URL); }

}  // namespace Games
