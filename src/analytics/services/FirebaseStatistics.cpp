/*
 * Turns game events into the service's event names and parameters and hands them to Sdk at once.
 * Nothing is queued or held back here, and the dependency check only logs its result: no report
 * waits for it.
 */
#include "analytics/services/FirebaseStatistics.h"
#include "analytics/services/LocalSdks.h"
#include "engine/Log.h"
#include <cmath>

namespace Games {

FirebaseStatistics::FirebaseStatistics() : Sdk(std::make_unique<LocalFirebaseSdk>()) {}

void FirebaseStatistics::Init() {
    Sdk->SetCollectionEnabled(false);
    // The answer may come late and from another thread; the lambda captures nothing, so it doesn't
    // touch this object.
    Sdk->CheckDependencies([](std::string_view status, std::string_view appId, std::string_view projectId) {
        if (status == "Available")
            Engine::Log::Info("FirebaseCrashlytics Resolve AppId: {0}, ProjectId: {1}", appId, projectId);
        else Engine::Log::Error("Could not resolve all Firebase dependencies: {0}", status);
    });
}

// The value goes out in hundredths: 4.99f times 100 is about 498.99998 and is rounded to 499. No
// currency goes with it.
void FirebaseStatistics::TrackPurchase(std::string_view name, float price, std::string_view transactionId) {
    // Prices have two decimals; a float times 100 may miss the whole cents by a little.
    Sdk->LogEvent("purchase",
        {{"transaction_id", transactionId}, {"value", std::round(double(price) * 100)}, {"item_name", name},
            {"item_category", "InApp"}});
}

void FirebaseStatistics::TrackSpendInAppCurrency(std::string_view currency, std::string_view purchase, int price) {
    Sdk->LogEvent(
        "spend_virtual_currency", {{"item_name", purchase}, {"virtual_currency_name", currency}, {"value", price}});
}

void FirebaseStatistics::TrackEarnInAppCurrency(std::string_view currency, int amount) {
    Sdk->LogEvent("earn_virtual_currency", {{"virtual_currency_name", currency}, {"value", amount}});
}

}  // namespace Games
