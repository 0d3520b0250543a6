#pragma once
#include "engine/Event.h"
#include "store/shop/ShopSettings.h"

namespace Games {

class PurchaseSettings;

/// What the shop offers, and how an offer is bought.
class ShopManager {
public:
    ShopSettings Settings;
    /// An offer was bought, or wasn't.
    Engine::Event<const ShopSlotSettings&, bool> PurchasePublisher;

    void ReadSettings(std::string_view json) { Settings.ReadSlots(json); }
    void ReadUISettings(std::string_view json) { Settings.ReadUI(json); }

    /// The outcome reaches those who listen above. Does nothing while another one is being paid for.
    void BuySlot(const ShopSlotSettings& slot);
    /// Grants the first offer that is sold for that purchase. Gives what was in it; none when there is no such offer.
    const Reward* TryAcceptLostPurchase(const PurchaseSettings& purchase);

private:
    void OnBuySlotComplete(bool success);
    void Grant(const ShopSlotSettings& slot);
    const ShopSlotSettings* purchasedSlot = nullptr;  // while it is being paid for
};

}  // namespace Games
