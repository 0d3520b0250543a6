#pragma once
#include "analytics/services/AnalyticsSdks.h"
#include <memory>

namespace Games {

/// A small share of the reports, by that service's standard names, and the crash reporter that comes with it.
class FirebaseStatistics {
public:
    std::unique_ptr<FirebaseSdk> Sdk;

    FirebaseStatistics();
    /// Collection stays off; crashes are reported all the same.
    void Init();
    void SetUserId(std::string_view id) { Sdk->SetUserId(id); }
    void SetCrashUid(std::string_view uid) { Sdk->SetCrashMetadata("Uid", uid); }

    void TrackStartSession() { Sdk->LogEvent("login"); }
    void TrackAppOpen() { Sdk->LogEvent("app_open"); }
    void TrackPurchase(std::string_view name, float price, std::string_view transactionId);
    void TrackSpendInAppCurrency(std::string_view currency, std::string_view purchase, int price);
    void TrackEarnInAppCurrency(std::string_view currency, int amount);
    void TrackStartLevel(int level) { Sdk->LogEvent("level_start", {{"level_name", level}}); }
    void TrackWinLevel(int level) { Sdk->LogEvent("level_end", {{"level_name", level}, {"success", 1}}); }
    void TrackLoseLevel(int level) { Sdk->LogEvent("level_end", {{"level_name", level}, {"success", 0}}); }
    void TrackLevelUp(int level) { Sdk->LogEvent("level_up", {{"level", level}}); }
};

}  // namespace Games
