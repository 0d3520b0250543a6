#pragma once
#include "store/PurchasesManager.h"
#include "store/billing/LocalBilling.h"
#include "store/billing/MobileStore.h"
#include "store/billing/PurchasesValidator.h"

namespace Games {

/// Purchases through the phone's store.
class PurchasesManagerMobile final : public PurchasesManager {
public:
    LocalBilling Billing{Settings};
    MobileStore Store{Billing, Settings};

    void Init() override;
    /// As the store writes it, when it does and the typeface can.
    std::string GetPriceText(std::string_view name) const override;
    bool IsValidPayment(std::string_view receipt) const override {
        return PurchasesValidator::ParseReceipt(receipt, Settings.ValidationKey, Settings.AppId).has_value();
    }

private:
    void OnStoreInitialized(bool success);
    void ExecuteReally(std::string_view name, Engine::Call<void(bool, const Purchase*)> onComplete) override {
        Store.ShowPayment(name, std::move(onComplete));
    }
    void StopWaiting() override { Store.StopWaiting(); }
    OwnTween opening;
};

}  // namespace Games
