#pragma once
#include "events/YarEvent.h"
#include "wealth/prices/Price.h"
#include <vector>

namespace Games {

/// One offer of a sale.
struct SaleSlotSettings {
    int SlotId = 0;
    std::unique_ptr<Games::Price> Price;
    Games::Reward* Reward = nullptr;
    int CountForPurchase = 0;  // in one run; 0 for any number
};

struct SaleSettings final : YarEventSettings {
    /// Throws for an offer without price or reward.
    explicit SaleSettings(const Engine::Json& json);
    std::vector<SaleSlotSettings> Slots;
    const Reward* TryAcceptLostPurchase(YarEventSharedId sid, const PurchaseSettings& purchase) const override;
};

}  // namespace Games
