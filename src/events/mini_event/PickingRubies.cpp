#include "events/mini_event/PickingRubies.h"
#include "analytics/StatisticsManager.h"
#include "core/Game.h"
#include "core/ServerTime.h"
#include "events/YarEventsFactory.h"
#include "events/mini_event/PickingRubiesPanel.h"
#include "events/mini_event/PickingRubiesPopups.h"
#include "events/mini_event/RewardYarEventPickingRubies.h"
#include "match3/board/Field.h"
#include "match3/rules/FieldCollectInfo.h"
#include "match3/rules/M3LocationData.h"
#include "wealth/LevelsManager.h"
#include "wealth/rewards/Reward.h"
#include "wealth/rewards/RewardKinds.h"
#include <algorithm>

namespace Games {

static YarEventsFactory::Kind<PickingRubies, PickingRubiesSettings, PickingRubiesStates> kind(
    YarEventType::PickingRubies);

static void Track(StatEventMiniEvents step, const PickingRubies& event, bool takeReward = false) {
    Game::Statistics->MiniEvent(step, event.SharedId.Value, Game::ServerTime->Now(), takeReward);
}

// ---- Its run

void PickingRubies::Start() {
    States.StartedLevel = Game::Levels->NumCompleted();
    YarEventStates::Save();
}
void PickingRubies::TrackStart(std::int64_t time) {
    Game::Statistics->MiniEvent(StatEventMiniEvents::Start, SharedId.Value, time, false);
}
void PickingRubies::TrackLeftTime(std::int64_t time) {
    Game::Statistics->MiniEvent(StatEventMiniEvents::Lose, SharedId.Value, time, false);
}

void PickingRubies::TryComplete() {
    if (disabledToComplete || hiddenNumberOfCollected > 0) return;
    if (Completed()) return Destroy();
    bool all = true;
    for (const auto& tier : Settings.Rewards) {
        YarEventRewardInfo info = GetRewardInfo(tier);
        if (info.Acceptable) return;
        all &= info.Accepted;
    }
    if (!all) return YarEvent::TryComplete();
    Complete();
    Track(StatEventMiniEvents::Win, *this);
}

// ---- The ladder

float PickingRubies::GetProgress() const {
    return Settings.TotalAmount > 0 ? float(States.NumberOfCollected) / float(Settings.TotalAmount) : 1;
}
const PickingRubiesRewardSettings* PickingRubies::FindNextReward() const {
    if (Settings.Rewards.empty()) return nullptr;
    auto next = std::ranges::find_if(Settings.Rewards, [this](auto& tier) { return !GetRewardInfo(tier).Accepted; });
    return next == Settings.Rewards.end() ? &Settings.Rewards.back() : &*next;
}
YarEventRewardInfo PickingRubies::GetRewardInfo(const PickingRubiesRewardSettings& tier) const {
    int shown = States.NumberOfCollected - hiddenNumberOfCollected;
    bool accepted = std::ranges::count(States.AcceptedRewardIds, tier.Id);
    return {!accepted && shown >= tier.TotalAmount, accepted,
        std::clamp(shown - tier.TotalAmount + tier.Amount, 0, tier.Amount), tier.Amount};
}

void PickingRubies::TakeReward(const PickingRubiesRewardSettings& tier) {
    if (GetRewardInfo(tier).Accepted) return;
    States.AcceptedRewardIds.push_back(tier.Id);
    if (tier.Reward)
        for (const auto& item : tier.Reward->Items) item->TakeAndHide();
    YarEventStates::Save();
    Track(StatEventMiniEvents::TakeReward, *this, true);
    if (tier.Reward) Game::Statistics->TrackRewardBeforeTake("PickingRubies", *tier.Reward);
}

void PickingRubies::CollectReward(int count) {
    States.NumberOfCollected += count;
    YarEventStates::Save();
    Track(StatEventMiniEvents::Progress, *this);
    OnNumberOfCollectChangeListeners();
}
void PickingRubies::HideCollectedReward(int count) {
    hiddenNumberOfCollected += count;
    OnNumberOfCollectChangeListeners();
}
void PickingRubies::ShowCollectedReward(int count) {
    hiddenNumberOfCollected =
        std::max(0, hiddenNumberOfCollected - count);  // they may have been hidden in an earlier run
    OnNumberOfCollectChangeListeners();
}

// ---- Levels

void PickingRubies::PrepareM3LocationData(M3LocationData& data) {
    const auto& wanted = Settings.Match3;
    data.CollectItems.push_back({wanted.ItemType, wanted.ItemColor, wanted.Icon,
        wanted.GetScoreScale(Game::Levels->GetLevelHard(data.LevelNumber))});
}
std::unique_ptr<Reward> PickingRubies::TryCreateRewardAfterWin(const M3LocationData& data, const Field& field) {
    const auto& wanted = Settings.Match3;
    const auto& counted = field.CollectInfo->GetAll();
    auto found = std::ranges::find_if(counted, [&](auto& info) {
        return info.ItemType == wanted.ItemType && info.Color == wanted.ItemColor && info.Count > 0;
    });
    disabledToComplete = found != counted.end();  // until the panel has shown them
    if (!disabledToComplete) return nullptr;
    auto points = std::make_unique<RewardYarEventPickingRubies>(
        found->Count * wanted.GetScoreScale(Game::Levels->GetLevelHard(data.LevelNumber)));
    points->Icon = wanted.Icon;
    auto reward = std::make_unique<Reward>();
    reward->AddRewardItem(std::move(points));
    return reward;
}

// ---- Views

bool PickingRubies::TryShowRewardEffects() {
    auto* panel = PickingRubiesPanel::AnyShowed();
    return panel && panel->PickingRubies() == this && panel->TryPlayProgressEffects();
}
bool PickingRubies::TryOpenPopup() {
    if (States.PopupDisplayTime != 0) return false;
    States.PopupDisplayTime = Game::ServerTime->Now();
    YarEventStates::Save();
    PickingRubiesInfoPopup::Open(*this);
    return true;
}

}  // namespace Games
