/*
 * Holds what the game must remember between asking the store and hearing from it: how far the
 * opening has come, and the one payment somebody waits for. Init starts the opening, the listener
 * methods carry it on, and OnInitializedCompleteListeners tells its end. The billing and the
 * settings are kept by reference and must outlive this object.
 */
#pragma once
#include "engine/Event.h"
#include "store/Purchase.h"
#include "store/PurchaseSettings.h"
#include "store/billing/IBilling.h"

namespace Games {

/// The phone's store as the game sees it: opens it, asks for payments, and takes each of them once.
class MobileStore final : public IBillingListener {
public:
    Engine::Event<bool> OnInitializedCompleteListeners;

    MobileStore(IBilling& billing, const PurchaseSettingsDict& settings) : billing(billing), settings(settings) {}

    void Init();
    bool Initializing() const { return initializing; }
    bool Initialized() const { return initialized; }
    /// None until the store has opened.
    const BillingProduct* FindProduct(std::string_view id) const;
    void ShowPayment(std::string_view id, Engine::Call<void(bool, const Purchase*)> onComplete);
    // A payment that still arrives after this is handed over as a lost purchase.
    void StopWaiting() { onPurchaseComplete = {}; }

    void OnInitialized() override;
    void OnInitializeFailed(BillingFailure reason, std::string_view message) override;
    bool ProcessPurchase(const BillingProduct& product) override;
    void OnPurchaseFailed(const BillingProduct& product) override;

private:
    void InitComplete(bool success);
    void OnFetched(std::string_view error);
    void Answer(bool success, const Purchase& purchase);
    // The name stays in lastPurchase after an answer, so only the callback tells whether somebody
    // still waits.
    bool IsAwaited(const BillingProduct& product) const { return onPurchaseComplete && lastPurchase == product.Id; }

    IBilling& billing;
    const PurchaseSettingsDict& settings;
    // Once set, opened stays true even if a later opening fails; initialized follows the latest
    // one.
    bool opened = false, initializing = false, initialized = false;
    std::string lastPurchase;
    Engine::Call<void(bool, const Purchase*)> onPurchaseComplete;
};

}  // namespace Games
