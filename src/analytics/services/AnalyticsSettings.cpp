/*
 * Reads the statistics' keys, addresses and tester lists through BuildSetting on each call and
 * keeps nothing. A device is a tester when its id stands whole in a comma list.
 */
#include "analytics/services/AnalyticsSettings.h"
#include "core/BuildSetting.h"

namespace Games {

/// In a list with commas.
static bool Names(const std::string& list, std::string_view deviceId) {
    // Both sides get commas so that only whole ids match: in "a1,b2" the id "b2" is found and "b"
    // isn't. Spaces aren't trimmed. An empty id would search for ",,", which an empty list gives
    // too.
    return !deviceId.empty() && ("," + list + ",").find("," + std::string(deviceId) + ",") != std::string::npos;
}

std::string AnalyticsSettings::DevToDevKey() { return BuildSetting("GLINTMERE_DEVTODEV_KEY", GLINTMERE_DEVTODEV_KEY); }
std::string AnalyticsSettings::AppsFlyerKey() {
    return BuildSetting("GLINTMERE_APPSFLYER_KEY", GLINTMERE_APPSFLYER_KEY);
}
bool AnalyticsSettings::IsTester(std::string_view id) {
    return Names(BuildSetting("GLINTMERE_TESTERS", GLINTMERE_TESTERS), id);
}
bool AnalyticsSettings::IsConversionTester(std::string_view id) {
    return Names(BuildSetting("GLINTMERE_CONVERSION_TESTERS", GLINTMERE_CONVERSION_TESTERS), id);
}
std::string AnalyticsSettings::StatisticsHashKey() {
    return BuildSetting("GLINTMERE_STATISTICS_HASH_KEY", GLINTMERE_STATISTICS_HASH_KEY);
}
std::string AnalyticsSettings::StatisticsUrl() {
    return BuildSetting("GLINTMERE_STATISTICS_URL", GLINTMERE_STATISTICS_URL);
}

}  // namespace Games
