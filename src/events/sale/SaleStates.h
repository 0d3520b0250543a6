#pragma once
#include "events/YarEventStates.h"
#include <map>

namespace Games {

struct SaleSlotSettings;

struct SaleSlotState {
    std::int64_t RewardAcceptedTime = 0, PurchasedTime = 0;
    int PurchasedCount = 0, PurchasedTotalCount = 0;  // in this run, and in all
};

class SaleStates final : public YarEventStates {
public:
    SaleStates(YarEventSharedId sid, const Engine::Json& record);
    std::int64_t PopupDisplayTime = 0;  // 0 until the player has seen it
    std::map<int, SaleSlotState> Slots;

    int GetPurchasedCount(int slotId) const;
    /// It has been paid: credits it at once.
    void AcceptSlotReward(const SaleSlotSettings& slot);
    void ClearForStart() override;
    Engine::Json GetStates() const override;
};

}  // namespace Games
