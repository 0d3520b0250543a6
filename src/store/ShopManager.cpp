#include "store/ShopManager.h"
#include "analytics/StatisticsManager.h"
#include "core/Game.h"
#include "engine/SceneObject.h"
#include "store/PurchaseSettings.h"

namespace Games {

void ShopManager::BuySlot(const ShopSlotSettings& slot) {
    if (purchasedSlot) return;
    purchasedSlot = &slot;
    if (!slot.Price->CanSpend()) return OnBuySlotComplete(false);
    try {
        slot.Price->Spend({this, &ShopManager::OnBuySlotComplete});
    } catch (...) {
        purchasedSlot = nullptr;  // or nothing could be bought any more
        throw;
    }
}

void ShopManager::OnBuySlotComplete(bool success) {
    const ShopSlotSettings& slot = *std::exchange(purchasedSlot, nullptr);
    if (success) Grant(slot);
    // The player has it by now. An error of those who tell of it must not reach the store: it would pay out once more.
    Engine::Scene::Guard([&] { PurchasePublisher(slot, success); });
}

void ShopManager::Grant(const ShopSlotSettings& slot) {
    slot.Reward->Take();
    Game::Statistics->TrackShopBuying(slot);
}

const Reward* ShopManager::TryAcceptLostPurchase(const PurchaseSettings& purchase) {
    const ShopSlotSettings* slot = Settings.FindSlotByPurchaseName(purchase.Name);
    if (!slot) return nullptr;
    Grant(*slot);
    return slot->Reward;
}

}  // namespace Games
