#include "store/PurchasesManagerMobile.h"
#include "engine/Ascii.h"
#include <algorithm>

namespace Games {

void PurchasesManagerMobile::Init() {
    opening.Reset([this] { InitComplete(false); });  // it may still open later
    opening->Wait(MaxWait);
    if (Store.Initializing()) return;
    Store.OnInitializedCompleteListeners.Add(this, &PurchasesManagerMobile::OnStoreInitialized);
    Store.Init();
}
void PurchasesManagerMobile::OnStoreInitialized(bool success) {
    Store.OnInitializedCompleteListeners.Remove(this, &PurchasesManagerMobile::OnStoreInitialized);
    opening.Kill();
    InitComplete(success);
}

std::string PurchasesManagerMobile::GetPriceText(std::string_view name) const {
    const BillingProduct* product = Store.FindProduct(name);
    if (!product || product->PriceText.empty()) return PurchasesManager::GetPriceText(name);
    return Engine::ToLower(product->PriceText);
}

}  // namespace Games
