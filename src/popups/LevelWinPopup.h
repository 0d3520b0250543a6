#pragma once
#include "foundation/tweens/OwnTween.h"
#include "interface/bars/SectorsBar.h"
#include "interface/effects/TmpCounterEffect.h"
#include "interface/popups/InformationPopups.h"
#include "popups/VideoAdOffer.h"

namespace Games {

/// Its offers multiply the coins, each by another number.
class LevelWinPopupVideoAdController final : public RewardVideoAdController {
public:
    LevelWinPopupVideoAdController() : RewardVideoAdController(VideoAdvertisePlacementType::LevelWinPopup) {}
    /// Chooses the offer of that number, if there is one.
    void SetMultiplier(int to);

protected:
    const VideoAdvertiseSettings* ChooseAdvertise(const std::vector<const VideoAdvertiseSettings*>& offers) override;

private:
    int multiplier = 0;
};

/// The level is won: cheers, and the coins that it paid.
class LevelWinPopup final : public InformationPopup {
public:
    Engine::Call<void()> OnClose;

    LevelWinPopup() { soundAppear = "m3_effect_all_tasks_completed_sound"; }

    void CreateSceneObject() override;
    void Appear() override;
    void OnAppearComplete() override;
    void OnBlackScreenClick() override;
    void Disappear() override;
    void Clear() override;

private:
    void Redraw();
    void SetBtnAdsText(int multiplier);
    void MoveArrow();
    void OnButton(const std::string& name) override;
    void OnVideoAdComplete();
    LevelWinPopupVideoAdController videoAdsController;
    VideoAdOffer offer{videoAdsController, DevToDevVideoAdsPlaces::AdsWinWndow};
    SectorsBar multipliersBar;
    Subscriber<int> multipliersBarChange{{this, &LevelWinPopup::SetBtnAdsText}};
    void Cheer(std::string_view particles, Engine::Vec2 place);
    void CheerCoins(std::string_view particles);
    TmpCounterEffect rewardCounter, rewardV2Counter;
    OwnTween cheers;
};

class LevelWinPopupController {
public:
    /// The callback comes once it has closed.
    static void OpenPopup(Engine::Call<void()> onClose);
    static void HidePopup();
    static void OnOkClick();
};

}  // namespace Games
