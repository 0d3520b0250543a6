#pragma once
#include "events/mini_event/PickingRubiesProgressBar.h"
#include "interface/panels/std/CurrencyPanel.h"
#include "interface/slides/InterfaceLocker.h"
#include "interface/timers/YarTimer.h"
#include "wealth/loot/LootDropDisplay.h"

namespace Games {

class PickingRubies;

/// The collecting event's sign under the awning of the home screen. It comes and goes with the event, shows points as they land, and
/// plays how reached tiers are taken. A tap opens the ladder.
class PickingRubiesPanel final : public Panel, public ShowedPanels<PickingRubiesPanel> {
public:
    PickingRubiesPanel();
    ~PickingRubiesPanel() override;

    PickingRubies* YarEvent() const { return Event; }
    /// Where points fly to.
    Engine::SceneObject* GetRewardIconTarget() const { return ProgressBar.GetLootTarget(); }
    /// True when it has begun to take rewards. Lets the event end when there is nothing left to show.
    bool TryPlayProgressEffects();

    std::vector<std::string> GetIdsToLoad() override;
    void CreateSceneObject() override;
    void Appear(float duration) override;
    void SetMouseListening(bool on) override;
    void Disappear(float duration) override;

private:
    void OnEventsChange();
    void OnEventDestroy();
    void OnClick();
    void Bind(PickingRubies* to);
    void SlideIn(float duration);
    void OnCollectChange();
    void UpdateProgressBar();
    PickingRubiesPBStep NextStep(PickingRubiesPBActionType type) const;

    void PlayTakeRewardsEffect();
    void OnDisplayOpened();
    void OnDisplayClick() { ProgressBar.Skip(); }
    void OnRewardTaken(const PickingRubiesRewardSettings* tier);
    void OnProgressBarComplete();
    void StopEffect();

    PickingRubies* Event = nullptr;
    YarTween* UpdatePBTween = nullptr;
    bool IsShowed = false, playsEffect = false;
    PickingRubiesProgressBar ProgressBar;
    YarTimer Timer;
    std::vector<const PickingRubiesRewardSettings*> HiddenRewards;  // taken, and not seen yet
    LootDropDisplay Display;
    InterfaceLocker Locker{"PickingRubiesPanel"};
};

}  // namespace Games
