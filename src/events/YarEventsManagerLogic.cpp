#include "events/YarEventsManagerLogic.h"
#include "core/Game.h"
#include "events/YarEventsManager.h"
#include "wealth/rewards/Reward.h"
#include "wealth/rewards/RewardCount.h"
#include <algorithm>

namespace Games {

static const YarEventsManagerStorage& Running() { return Game::YarEvents->Storage; }

void YarEventsManagerLogic::UpdateAfterStartLevel(std::int64_t time) {
    Game::YarEvents->X2.UpdateAfterStartLevel();
    Running().Each([time](YarEvent& event) { event.UpdateAfterStartLevel(time); });
}
void YarEventsManagerLogic::UpdateAfterWinLevel(std::int64_t time) {
    Running().Each([time](YarEvent& event) { event.UpdateAfterWinLevel(time); });
}
void YarEventsManagerLogic::UpdateAfterLoseLevel() {
    Running().Each([](YarEvent& event) { event.UpdateAfterLoseLevel(); });
}
void YarEventsManagerLogic::PrepareM3LocationData(M3LocationData& data) {
    Running().Each([&data](YarEvent& event) { event.PrepareM3LocationData(data); });
}

void YarEventsManagerLogic::TryMultiplyReward(Reward& reward) {
    if (!Game::YarEvents->X2.ActiveAtStartLevel) return;
    for (RewardCountWithMultiply* item : reward.Find<RewardCountWithMultiply>()) item->Multiply(2);
}

const Reward* YarEventsManagerLogic::TryAcceptLostPurchase(const PurchaseSettings& settings) {
    const auto& all = Game::YarEvents->Settings;
    for (const YarEvent* event : Running().GetAndSortByStart())
        if (auto* given = all.Find(event->SharedId)->TryAcceptLostPurchase(event->SharedId, settings)) return given;
    // It may have been paid just before its event ended.
    for (const auto& [sid, event] : all.GetSettings())
        if (auto* given = event->TryAcceptLostPurchase(sid, settings)) return given;
    return nullptr;
}

std::unique_ptr<Reward> YarEventsManagerLogic::TryCreateRewardAfterWin(const M3LocationData& data, const Field& field) {
    std::unique_ptr<Reward> all;
    Running().Each([&](YarEvent& event) {
        auto reward = event.TryCreateRewardAfterWin(data, field);
        if (!reward) return;
        if (all) all->Merge(*reward);
        else all = std::move(reward);
    });
    return all;
}

bool YarEventsManagerPopups::TryShowRewardEffects() {
    return Running().Any([](YarEvent& event) { return event.TryShowRewardEffects(); });
}
bool YarEventsManagerPopups::TryOpenPopup() {
    return Running().Any([](YarEvent& event) { return event.TryOpenPopup(); });
}

}  // namespace Games
