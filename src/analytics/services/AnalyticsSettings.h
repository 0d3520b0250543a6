#pragma once
#include <string>
#include <string_view>

namespace Games {

/// Keys and addresses of the statistics. The build sets them (CMake: GLINTMERE_ and the names below in capitals);
/// builds that scripts can drive take environment variables of these names instead when they are set. None of them may
/// be logged.
class AnalyticsSettings {
public:
    static std::string DevToDevKey();
    static std::string AppsFlyerKey();
    /// Devices whose payments don't count, and those that hear where a player came from.
    static bool IsTester(std::string_view deviceId);
    static bool IsConversionTester(std::string_view deviceId);
    /// 16 characters; what the player's id is made with.
    static std::string StatisticsHashKey();
    /// Scheme and host of our own statistics server; empty for none.
    static std::string StatisticsUrl();
};

}  // namespace Games
