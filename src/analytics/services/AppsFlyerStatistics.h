#pragma once
#include "analytics/services/AnalyticsSdks.h"
#include <memory>
#include <string>

namespace Games {

/// Tells the attribution service of payments and two milestones.
class AppsFlyerStatistics : AppsFlyerListener {
public:
    std::unique_ptr<AppsFlyerSdk> Sdk;

    AppsFlyerStatistics();
    void Init(const std::string& deviceId);
    void TrackRealPayment(
        std::string_view name, float price, std::string_view currency, std::string_view transactionId);
    /// Of a level that the player hadn't won before.
    void LevelWin(int level);
    void EnablePaymentVerification() { paymentVerification = true; }

private:
    void OnConversionData(const Engine::Json& data) override;
    void OnAnswer(std::string_view call, std::string_view message) override;

    bool active = false, tester = false, paymentVerification = false;
};

}  // namespace Games
