#pragma once
#include "foundation/tweens/OwnTween.h"
#include "store/PurchaseSettings.h"
#include "store/billing/IBilling.h"
#include <vector>

namespace Games {

/// Stands in for the phone's store: nobody pays, and it says that they did. Scripts and tests tell it how to behave.
/// Like a real one it remembers in a file of its own what was paid and hasn't been taken yet.
class LocalBilling final : public IBilling {
public:
    static constexpr const char* FileName = "local_store.json";
    static constexpr float AnswerDelay = .6f, LateDelay = 5;
    enum class Answer {
        Paid,
        Cancelled,
        Late,        // it fails, and is paid a while later
        BadReceipt,  // paid, with a receipt that somebody made up
        NoAnswer,    // paid, and the app hears of it only after its next start
        Closed,      // the store doesn't even open
        Silent,      // it says nothing at all
    };

    /// The settings have the prices, and what receipts are signed with.
    explicit LocalBilling(const PurchaseSettingsDict& settings) : settings(settings) {}
    LocalBilling(const LocalBilling&) = delete;

    void SetAnswer(Answer to) { answer = to; }
    /// Of all products, and how a store of that currency's country writes it.
    void SetPrice(float price, std::string_view currency, std::string_view text);

    void AddProduct(std::string_view id, std::string_view storeId) override;
    void Initialize(IBillingListener* to) override;
    void FetchProducts(Engine::Call<void(std::string_view)> onComplete) override;
    const BillingProduct* FindProduct(std::string_view id) const override;
    void InitiatePurchase(std::string_view id) override;

private:
    struct Payment {
        std::string product, transaction;
        bool forged;
    };
    void Open();
    void Pay(std::string_view id, bool forged);
    void Deliver();
    void ReadPayments();
    void WritePayments() const;
    std::string MakeReceipt(const BillingProduct& product, const Payment& payment) const;

    const PurchaseSettingsDict& settings;
    Engine::Call<void(std::string_view)> onFetched;
    Answer answer = Answer::Paid;
    IBillingListener* listener = nullptr;
    std::vector<BillingProduct> products;
    std::vector<Payment> payments;  // not taken yet
    int number = 0;                 // of all payments ever
    OwnTween tween;
};

}  // namespace Games
