#pragma once
#include "engine/Event.h"
#include "foundation/tweens/OwnTween.h"
#include "interface/WaitingLocker.h"
#include "store/Purchase.h"
#include "store/PurchaseSettings.h"
#include <vector>

namespace Games {

/// Purchases for real money: one payment at a time, and those that were paid while nobody waited for them.
/// How the store is reached is the derived class's business.
class PurchasesManager {
public:
    static constexpr std::string_view TextsFileName = "purchases_texts";
    static constexpr std::size_t RememberedTransactions = 100;
    /// How long the player waits for a store that is silent. The time stands still under its payment screen.
    static constexpr float MaxWait = 20;

    PurchaseSettingsDict Settings;
    /// Whether the store has opened.
    Engine::Event<bool> OnInitializedListeners;
    Engine::Event<> OnChangeListeners;

    virtual ~PurchasesManager() = default;
    void ReadSettings(std::string_view json) { Settings.Init(json); }

    /// Opens the store.
    virtual void Init() = 0;
    virtual std::string GetPriceText(std::string_view name) const;
    /// Whether the store itself has signed it.
    virtual bool IsValidPayment(std::string_view receipt) const { return true; }
    bool Initialized() const { return initialized; }
    /// The store is open, reachable and not busy with a payment.
    bool ReadyToExecute() const;

    /// Tells whether it was paid. Input is held until then. Throws when it can't begin.
    /// A payment that arrives after MaxWait is a lost one.
    void Execute(std::string_view name, Engine::Call<void(bool)> onComplete);
    /// While its buyer is told: the store kept silent. It may be paid all the same.
    bool Unanswered() const { return unanswered; }

    /// Keeps what was paid while nobody waited.
    void TryAddLostPurchase(const Purchase& purchase);
    /// Grants one of them; false when there was none to grant.
    bool TryAcceptLostPurchases();
    const std::vector<Purchase>& GetLostPurchases() const { return lostPurchases; }

    // Stores tell again of a payment that they don't know to have arrived. It counts once.
    bool HasTaken(std::string_view transactionId) const;
    void SetTaken(std::string_view transactionId);

    /// Debug switch for stores that can lose payments; those that can't needn't look at it.
    bool CheatLoseAllPurchases() const { return cheatLoseAllPurchases; }
    void SetCheatLoseAllPurchases(bool on) { cheatLoseAllPurchases = on; }

    /// The level at which the player last paid; 0 for never.
    int LastPurchaseLevel() const { return lastPurchaseLevel; }
    /// Of a record that is given up: what was paid and never given.
    void KeepLostPurchases(const Engine::Json& list);
    void ReadStates(const Engine::Json& data);
    Engine::Json GetStates() const;

protected:
    void InitComplete(bool success);
    /// Asks the store for the payment, and calls back exactly once. The purchase may be none.
    virtual void ExecuteReally(std::string_view name, Engine::Call<void(bool, const Purchase*)> onComplete) = 0;
    /// Drops that callback.
    virtual void StopWaiting() = 0;

private:
    bool Find(std::string Purchase::* field, const std::string& value) const;
    void ExecuteComplete(bool success, const Purchase* purchase);

    WaitingLocker waiting{"PurchasesManager"};
    bool initialized = false, unanswered = false, cheatLoseAllPurchases = false;
    const PurchaseSettings* executingPurchaseSettings = nullptr;
    Engine::Call<void(bool)> executingCallback;
    OwnTween patience;
    std::vector<Purchase> lostPurchases;
    std::vector<std::string> taken;  // transactions, the oldest first
    int lastPurchaseLevel = 0;
};

}  // namespace Games
