#include "events/sale/SaleStates.h"
#include "analytics/StatisticsManager.h"
#include "core/Game.h"
#include "core/ServerTime.h"
#include "engine/Enum.h"
#include "events/sale/SaleSettings.h"
#include "foundation/utils/DictUtils.h"
#include "wealth/rewards/Reward.h"

namespace Games {

using Engine::Json;

SaleStates::SaleStates(YarEventSharedId sid, const Json& record)
    : YarEventStates(sid, record), PopupDisplayTime(ServerTime::Read(record, "popup_display_time")) {
    for (const auto& [key, slot] : record["slots"].Entries())
        Slots[DictUtils::ReadInt(slot, "id")] = {ServerTime::Read(slot, "reward_time"),
            ServerTime::Read(slot, "buy_time"), DictUtils::ReadCount(slot, "buy_count"),
            DictUtils::ReadCount(slot, "buy_total_count")};
}

int SaleStates::GetPurchasedCount(int slotId) const {
    auto found = Slots.find(slotId);
    return found == Slots.end() ? 0 : found->second.PurchasedCount;
}

void SaleStates::AcceptSlotReward(const SaleSlotSettings& slot) {
    SaleSlotState& state = Slots[slot.SlotId];
    state.PurchasedTime = Game::ServerTime->Now();
    state.PurchasedCount++;
    state.PurchasedTotalCount++;
    slot.Reward->Take();
    state.RewardAcceptedTime = Game::ServerTime->Now();
    Save();
    Game::Statistics->TrackPaymentSale(Engine::EnumName(SharedId.Type()), *slot.Reward);
}

void SaleStates::ClearForStart() {
    YarEventStates::ClearForStart();
    PopupDisplayTime = 0;
    for (auto& [id, slot] : Slots) slot = {0, 0, 0, slot.PurchasedTotalCount};
}

Json SaleStates::GetStates() const {
    Json record = YarEventStates::GetStates(), slots = Json::Object();
    for (const auto& [id, slot] : Slots)
        slots.Set(std::to_string(id),
            Json::Object()
                .Set("id", id)
                .Set("reward_time", slot.RewardAcceptedTime)
                .Set("buy_time", slot.PurchasedTime)
                .Set("buy_count", slot.PurchasedCount)
                .Set("buy_total_count", slot.PurchasedTotalCount));
    record.Set("popup_display_time", PopupDisplayTime).Set("slots", slots);
    return record;
}

}  // namespace Games
