/*
 * Opens the store, starts payments, and decides what each arriving one is worth. A payment with a
 * valid receipt answers the waiting callback if it is for the awaited product; otherwise it goes
 * to the purchases manager as a lost one. Its transaction is then marked as taken and the game
 * saved, and the result of the save tells the store whether it may forget the payment.
 */
#include "store/billing/MobileStore.h"
#include "core/Game.h"
#include "core/state/GameStateSaver.h"
#include "engine/Log.h"
#include "engine/SceneObject.h"
#include "store/PurchasesManager.h"
#include "store/billing/PurchasesValidator.h"

namespace Games {

// ---- Opening

void MobileStore::Init() {
    initializing = true;
    initialized = false;
    for (const PurchaseSettings& settings : this->settings.GetAll())
        billing.AddProduct(settings.Name, settings.StoreId);
    billing.Initialize(this);
}

void MobileStore::OnInitialized() {
    // Prices are fetched only at the first opening; later ones complete at once with the products
    // already known.
    if (std::exchange(opened, true)) return InitComplete(true);
    billing.FetchProducts({this, &MobileStore::OnFetched});
}
void MobileStore::OnFetched(std::string_view error) {
    if (!error.empty()) Engine::Log::Error("Store.OnFetchFailed: {0}", error);  // it works without prices of its own
    InitComplete(true);
}
void MobileStore::OnInitializeFailed(BillingFailure reason, std::string_view message) {
    Engine::Log::Error("Billing failed to initialize! Message: {0}. Error: {1}", message, reason);
    switch (reason) {
        case BillingFailure::PurchasingUnavailable:
            Engine::Log::Error("Billing disabled! Ask the user if billing is disabled in device settings.");
            break;
        case BillingFailure::NoProductsAvailable:
            Engine::Log::Error(
                "No products available for purchase! Developer configuration error; check product metadata.");
            break;
        case BillingFailure::AppNotKnown:
            Engine::Log::Error("Is your App correctly uploaded on the relevant publisher console?");
            break;
    }
    InitComplete(false);
}
void MobileStore::InitComplete(bool success) {
    // Both flags are set before the listeners run, so they read the final state.
    initializing = false;
    initialized = success;
    OnInitializedCompleteListeners(success);
}

// ---- Paying

const BillingProduct* MobileStore::FindProduct(std::string_view id) const {
    return opened ? billing.FindProduct(id) : nullptr;
}

// One payment is awaited at a time, and a new call replaces the callback of the one before. It is
// stored before the store is asked, because answers are matched against it. For an unknown
// product, or before the store has opened, the callback gets false within this call.
void MobileStore::ShowPayment(std::string_view id, Engine::Call<void(bool, const Purchase*)> onComplete) {
    if (FindProduct(id)) {
        lastPurchase = id;
        onPurchaseComplete = std::move(onComplete);
        return billing.InitiatePurchase(id);
    }
    if (opened) Engine::Log::Error("PurchaseMobileStore: Cant find product:{0}", id);
    else Engine::Log::Error("PurchaseMobileStore: Controller is not initialized yet");
    onComplete(false, nullptr);
}

static Purchase Describe(const BillingProduct& product) {
    return {.Name = product.Id,
        .Price = product.Price,
        .Currency = product.Currency,
        .Receipt = product.Receipt,
        .TransactionId = product.TransactionId,
        .OrderId = product.TransactionId};
}

void MobileStore::Answer(bool success, const Purchase& purchase) {
    // Emptied before it is called: the callback may start another payment, whose own callback must
    // not be wiped afterwards. The purchase it gets is valid only during the call.
    std::exchange(onPurchaseComplete, {})(success, &purchase);
}

bool MobileStore::ProcessPurchase(const BillingProduct& product) {
    Purchase purchase = Describe(product);
    auto receipt = PurchasesValidator::ParseReceipt(product.Receipt, settings.ValidationKey, settings.AppId);
    // The receipt names the store's id, not the game's, so it is compared with StoreId. A receipt
    // that doesn't fit gives nothing, and true makes the store drop the payment instead of
    // offering it at each opening.
    if (!receipt || receipt->ProductId != product.StoreId) {
        if (IsAwaited(product)) Answer(false, purchase);
        return true;
    }
    // From here on the id is the one in the signed text, not the one that the store told beside
    // it.
    purchase.OrderId = purchase.TransactionId = receipt->OrderId;
    // A payment may come again after a save that failed. It is then already marked as taken, so
    // nothing is given twice and only the save is repeated.
    if (!Game::Purchases->HasTaken(purchase.TransactionId)) {
        // A late payment for something else must not answer the one that is awaited. An error of who gives out what was
        // bought must not leave it untaken: the store would tell of it again, and it would be given twice.
        if (IsAwaited(product)) Engine::Scene::Guard([&] { Answer(true, purchase); });
        else Game::Purchases->TryAddLostPurchase(purchase);
        Game::Purchases->SetTaken(purchase.TransactionId);
    }
    // The store may forget it only when what it paid for is on the disk.
    return Game::Saver->SaveSafely();
}

void MobileStore::OnPurchaseFailed(const BillingProduct& product) {
    // A failure of some other product leaves the awaited payment waiting.
    if (IsAwaited(product)) Answer(false, Describe(product));
}

}  // namespace Games
