#include "events/sale/SaleSettings.h"
#include "core/Game.h"
#include "events/YarEventsManager.h"
#include "events/sale/SaleStates.h"
#include "store/PurchaseSettings.h"
#include "store/StorePrices.h"
#include "wealth/rewards/Reward.h"
#include <stdexcept>

namespace Games {

SaleSettings::SaleSettings(const Engine::Json& json) {
    for (const Engine::Json& slot : json["Slots"].Items()) {
        auto& added = Slots.emplace_back(slot["SlotId"].Int(), Price::TryCreate(slot["Price"]),
            Reward::TryCreate(slot["Reward"]), slot["CountForPurchase"].Int());
        if (!added.Price || !added.Reward)
            throw std::invalid_argument(Engine::Format("offer {0} has no price or no reward", added.SlotId));
    }
}

const Reward* SaleSettings::TryAcceptLostPurchase(YarEventSharedId sid, const PurchaseSettings& purchase) const {
    for (const SaleSlotSettings& slot : Slots) {
        const auto* cash = dynamic_cast<const PriceCash*>(slot.Price.get());
        if (!cash || cash->Name != purchase.Name) continue;
        static_cast<SaleStates&>(Game::YarEvents->States.GetStates(sid)).AcceptSlotReward(slot);
        return slot.Reward;
    }
    return nullptr;
}

}  // namespace Games
