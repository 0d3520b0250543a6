#pragma once
#include "engine/Call.h"
#include <string>
#include <string_view>

namespace Games {

/// A product as the store knows it; the receipt and its transaction are those of the latest payment.
struct BillingProduct {
    std::string Id, StoreId;
    std::string PriceText, Currency;  // empty when the store doesn't say
    float Price = 0;
    std::string Receipt, TransactionId;
};

enum class BillingFailure { PurchasingUnavailable, NoProductsAvailable, AppNotKnown };

/// Hears from the store, on the main thread.
class IBillingListener {
public:
    virtual void OnInitialized() = 0;
    virtual void OnInitializeFailed(BillingFailure reason, std::string_view message) = 0;
    /// A payment has arrived, also one of an earlier run. True ends it; the store tells of others again after its next
    /// opening.
    virtual bool ProcessPurchase(const BillingProduct& product) = 0;
    virtual void OnPurchaseFailed(const BillingProduct& product) = 0;

protected:
    ~IBillingListener() = default;
};

/// The store's payments.
class IBilling {
public:
    virtual ~IBilling() = default;
    virtual void AddProduct(std::string_view id, std::string_view storeId) = 0;
    /// Answers later, with one of the first two above.
    virtual void Initialize(IBillingListener* listener) = 0;
    /// Prices and names of all products. Tells what went wrong; nothing when all went well.
    virtual void FetchProducts(Engine::Call<void(std::string_view)> onComplete) = 0;
    /// None when the store doesn't know it.
    virtual const BillingProduct* FindProduct(std::string_view id) const = 0;
    /// Shows the store's payment screen. Answers later, with one of the last two above.
    virtual void InitiatePurchase(std::string_view id) = 0;
};

}  // namespace Games
