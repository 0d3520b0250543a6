#pragma once
#include "interface/popups/InformationPopups.h"
#include "popups/RewardIcons.h"

namespace Games {

/// Shows what the player has just got; a tap sends it to the panels.
///
///     RewardPopup::Create(reward)->Open([] { … });
class RewardPopup : public InformationPopup {
public:
    static RewardPopup* Create();
    static RewardPopup* Create(const Reward& reward, bool vip = false);
    RewardPopup* Add(const Reward& reward, bool vip = false, bool sortItems = true);
    /// The callback comes when the popup has gone; the icons still fly.
    void Open(Engine::Call<void()> onHide = {});

    /// It has been credited; the player has tapped; all has landed.
    Engine::Event<> OnTakeRewardListeners, OnStartEffectListeners, OnCompleteListeners;

    std::vector<std::string> GetIdsToLoad() override;
    void Appear() override;
    void OnBlackScreenClick() override;
    void LeaveDark() override;

protected:
    void Init(std::unique_ptr<RewardIcons> icons);

private:
    void OnHidden();
    void OnIconsComplete();
    std::unique_ptr<RewardIcons> icons;
    std::vector<std::unique_ptr<RewardIcons>> flying;  // of earlier openings
    Engine::Call<void()> onHide;
};

}  // namespace Games
