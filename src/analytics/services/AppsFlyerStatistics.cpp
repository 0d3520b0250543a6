/*
 * Passes purchases and two level milestones to the attribution kit, once Init has run. Init
 * decides from the device id whether this device is a tester, which holds back its payments and
 * turns on debug output and logged answers. The kit reports back through the private listener
 * methods, which only log.
 */
#include "analytics/services/AppsFlyerStatistics.h"
#include "analytics/services/AnalyticsSettings.h"
#include "analytics/services/LocalSdks.h"
#include "engine/Log.h"

namespace Games {

AppsFlyerStatistics::AppsFlyerStatistics() : Sdk(std::make_unique<LocalAppsFlyerSdk>()) {}

void AppsFlyerStatistics::Init(const std::string& deviceId) {
    active = true;
    // Init clears this, so EnablePaymentVerification has to come after it.
    paymentVerification = false;
    tester = AnalyticsSettings::IsTester(deviceId);
    Sdk->SetDebug(tester);
    // The kit keeps a bare pointer to this object, so it mustn't move after Init.
    Sdk->Init(AnalyticsSettings::AppsFlyerKey(), "glintmere",
        AnalyticsSettings::IsConversionTester(deviceId) ? this : nullptr);
    Sdk->Start();
}

void AppsFlyerStatistics::TrackRealPayment(
    std::string_view name, float price, std::string_view currency, std::string_view transactionId) {
    if (!active || tester || paymentVerification) return;  // with verification the service's server tells of it
    Sdk->SendEvent("af_purchase",
        {{"af_currency", currency}, {"af_revenue", Engine::ToText(price)}, {"af_quantity", "1"}, {"SKU", name},
            {"TRANSACTION_ID", transactionId}});
}

// Exact levels, not thresholds: a first win of level 13 sends nothing. Testers' wins are sent,
// unlike their payments.
void AppsFlyerStatistics::LevelWin(int level) {
    if (!active) return;
    if (level == 1) Sdk->SendEvent("af_bg_user_playable", {{"af_level", "1"}});
    if (level == 12) Sdk->SendEvent("af_level_achieved", {{"af_level", "12"}});
}

void AppsFlyerStatistics::OnConversionData(const Engine::Json& data) {
    Engine::Log::Info("onConversionDataSuccess {0}", data.Dump());
}

void AppsFlyerStatistics::OnAnswer(std::string_view call, std::string_view message) {
    if (tester) Engine::Log::Info("{0} {1}", call, message);
}

}  // namespace Games
