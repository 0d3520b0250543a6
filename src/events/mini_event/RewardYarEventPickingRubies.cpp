#include "events/mini_event/RewardYarEventPickingRubies.h"
#include "core/Game.h"
#include "events/YarEventsManager.h"
#include "events/mini_event/PickingRubies.h"
#include "wealth/rewards/RewardItemFactory.h"

namespace Games {

using Engine::Json;

static void ForEvent(void (PickingRubies::*change)(int), int count) {
    if (auto* event = Game::YarEvents->Storage.FindFirst<PickingRubies>()) (event->*change)(count);
}
void RewardYarEventPickingRubies::Take() { ForEvent(&PickingRubies::CollectReward, Count); }
void RewardYarEventPickingRubies::HideValue() { ForEvent(&PickingRubies::HideCollectedReward, Count); }
void RewardYarEventPickingRubies::ShowValue() { ForEvent(&PickingRubies::ShowCollectedReward, Count); }

const LootLook* RewardYarEventPickingRubies::GetLootLook() const {
    static constexpr LootLook look{810, "LootFlyingView", LootLook::Amount::Counted};
    return Game::YarEvents->Storage.FindFirst<PickingRubies>() ? &look : nullptr;
}

void RewardYarEventPickingRubies::Init(const Json& json) {
    RewardCount::Init(json);
    Icon = json["Value"].Text();
}
std::unique_ptr<RewardItem> RewardYarEventPickingRubies::Clone() const {
    auto clone = RewardCountWithMultiply::Clone();
    static_cast<RewardYarEventPickingRubies&>(*clone).Icon = Icon;
    return clone;
}

static const RewardKinds kinds{
    {RewardType::YarEventPickingRubies, New<RewardYarEventPickingRubies>},
};

}  // namespace Games
