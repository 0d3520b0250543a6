#pragma once
#include "events/YarEventPanel.h"
#include "events/mini_event/PickingRubiesProgressBar.h"
#include "foundation/tweens/OwnTween.h"
#include "interface/panels/LootDropDisplay.h"
#include "interface/panels/Panel.h"
#include "interface/panels/ShowedPanels.h"
#include "interface/slides/InterfaceLocker.h"

namespace Games {

class PickingRubies;

/// The collecting event's sign under the awning of the home screen. It comes and goes with the event, shows points as
/// they land, and plays how reached tiers are taken. A tap opens the ladder.
class PickingRubiesPanel final : public YarEventPanel, public ShowedPanels<PickingRubiesPanel> {
public:
    static constexpr std::string_view DefaultPrefab = "PickingRubiesPanel";
    /// Its neighbours stay bright while it gives rewards: those fly to them.
    explicit PickingRubiesPanel(PanelsList& neighbours);
    ~PickingRubiesPanel() override;

    Games::PickingRubies* PickingRubies() const;
    /// Where points fly to.
    Engine::SceneObject* GetRewardIconTarget() const { return progressBar.GetLootTarget(); }
    /// True when it has begun to take rewards. Lets the event end when there is nothing left to show.
    bool TryPlayProgressEffects();

    void CreateSceneObject() override;
    void OnDisappearComplete() override;

private:
    YarEvent* FindEvent() const override;
    void OnBind(YarEvent* to) override;
    void OnClick() override;
    std::string_view ChoosePrefab() const;
    void OnCollectChange();
    void UpdateProgressBar();
    /// The sign hangs on ropes, and what lands on it has weight.
    void Swing();
    PickingRubiesPBStep NextStep(PickingRubiesPBActionType type) const;

    void PlayTakeRewardsEffect();
    void OnDisplayOpened();
    void OnDisplayClick() { progressBar.Skip(); }
    void OnRewardTaken(const PickingRubiesRewardSettings* tier);
    void OnProgressBarComplete();
    void StopEffect();

    PanelsList& neighbours;
    Games::PickingRubies* bound = nullptr;
    OwnTween updatePBTween, swing;
    bool playsEffect = false;
    PickingRubiesProgressBar progressBar;
    std::vector<const PickingRubiesRewardSettings*> hiddenRewards;  // taken, and not seen yet
    LootDropDisplay display;
    InterfaceLocker locker{"PickingRubiesPanel"};
};

}  // namespace Games
