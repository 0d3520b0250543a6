#include "store/ShopManager.h"
#include "analytics/StatisticsManager.h"
#include "core/Game.h"
#include "store/PurchaseSettings.h"

namespace Games {

void ShopManager::BuySlot(const ShopSlotSettings& slot)
{
    if (PurchasedSlot) return;
    PurchasedSlot = &slot;
    if (slot.Price->CanSpend()) slot.Price->Spend({this, &ShopManager::OnBuySlotComplete});
    else OnBuySlotComplete(false);
}

void ShopManager::OnBuySlotComplete(bool success)
{
    const ShopSlotSettings& slot = *std::exchange(PurchasedSlot, nullptr);
    if (success) Grant(slot);
    PurchasePublisher(slot, success);
}

void ShopManager::Grant(const ShopSlotSettings& slot)
{
    slot.Reward->Take();
    Game::Statistics->TrackShopBuying(slot);
}

bool ShopManager::TryAcceptLostPurchase(const PurchaseSettings& purchase)
{
    const ShopSlotSettings* slot = Settings.FindSlotByPurchaseName(purchase.Name);
    if (slot) Grant(*slot);
    return slot;
}

}  // namespace Games
