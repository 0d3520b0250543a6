#pragma once
#include "engine/Event.h"
#include "events/mini_event/PickingRubiesSettings.h"
#include "events/mini_event/PickingRubiesStates.h"

namespace Games {

/// One tier as it stands now.
struct YarEventRewardInfo {
    bool Acceptable = false;  // reached and not taken
    bool Accepted = false;
    int Amount = 0, Total = 0;  // inside this tier
};

/// The collecting event: chips of one kind, collected in levels, fill a ladder of rewards.
///
/// What a level brings counts at once, but shows, and opens tiers, only when it has flown to the event's panel. The
/// event doesn't end while a level is played, points fly, or a reached tier waits to be taken.
class PickingRubies final : public YarEvent {
public:
    PickingRubies(YarEventSharedId sid, const PickingRubiesSettings& settings, PickingRubiesStates& states)
        : YarEvent(sid, states), Settings(settings), States(states) {}

    const PickingRubiesSettings& Settings;
    PickingRubiesStates& States;
    Engine::Event<> OnNumberOfCollectChangeListeners;

    /// The first that isn't taken yet, else the last; none without tiers.
    const PickingRubiesRewardSettings* FindNextReward() const;
    YarEventRewardInfo GetRewardInfo(const PickingRubiesRewardSettings& tier) const;
    /// Credits it, hidden until the panel has shown how it is taken.
    void TakeReward(const PickingRubiesRewardSettings& tier);
    void SetDisabledToComplete(bool on) { disabledToComplete = on; }

    void CollectReward(int count);
    void HideCollectedReward(int count);
    void ShowCollectedReward(int count);

    float GetProgress() const override;
    void TryComplete() override;
    void Start() override;
    void TrackStart(std::int64_t time) override;
    void TrackLeftTime(std::int64_t time) override;
    bool TryShowRewardEffects() override;
    bool TryOpenPopup() override;
    void PrepareM3LocationData(M3LocationData& data) override;
    void UpdateAfterStartLevel(std::int64_t time) override { disabledToComplete = true; }
    void UpdateAfterLoseLevel() override { disabledToComplete = false; }
    std::unique_ptr<Reward> TryCreateRewardAfterWin(const M3LocationData& data, const Field& field) override;
    std::string GetMultiplyItemIcon() const override { return Settings.Match3.Icon; }

private:
    bool disabledToComplete = false;
    int hiddenNumberOfCollected = 0;
};

}  // namespace Games
