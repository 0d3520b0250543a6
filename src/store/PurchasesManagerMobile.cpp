#include "store/PurchasesManagerMobile.h"
#include "engine/Ascii.h"
#include "engine/Font.h"
#include <charconv>
#include <cmath>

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
    if (Engine::Font::Knows(product->PriceText)) return Engine::ToLower(product->PriceText);
    char digits[64];
    const int cents = product->Price == std::floor(product->Price) ? 0 : 2;
    auto end = std::to_chars(digits, std::end(digits), product->Price, std::chars_format::fixed, cents).ptr;
    return std::string(digits, end) + " " + product->Currency;
}

}  // namespace Games
