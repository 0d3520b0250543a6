#pragma once
#include "events/x2/YarEventsX2StampRoped.h"
#include "interface/popups/Popup.h"
#include "popups/LevelStartPopupComponents.h"
#include "popups/LevelTasksConstructor.h"
#include "popups/VideoAdOffer.h"

namespace Games {

/// The way into a level: its goals, and the boosters to take along.
class LevelStartPopup : public Popup {
public:
    int LevelNumber = 0;

    std::vector<PrestartBoosterId> GetSelectedPrestartBoosters() const;
    void RefreshPreboostersInfin();

    void Load() override;
    std::vector<std::string> GetIdsToLoad() override;
    void CreateSceneObject() override;
    void Appear() override;
    void SetMouseListening(bool on) override;
    void OnBlackScreenClick() override;
    void OnKeyBackClick() override;
    void Disappear() override;
    void Clear() override;

protected:
    virtual void OnBtnOkClick();
    /// The video was watched, and the booster is in stock.
    virtual void OnBoosterWon(PrestartBoosterId id);
    virtual void OnBtnCloseClick() { OnBlackScreenClick(); }

    void Redraw();
    const std::vector<Engine::Ref<BtnPrestartBooster>>& GetBoosterButtons() const {
        return components->BtnPrestartBoosters;
    }
    bool longHardText = false;

private:
    void OnBtnAdsClick();
    void OnVideoAdComplete();
    RewardVideoAdController videoAdsController{VideoAdvertisePlacementType::LevelStartPopup};
    VideoAdOffer offer{videoAdsController, DevToDevVideoAdsPlaces::AdsPreStartLevel};
    Engine::Ref<LevelStartPopupComponents> components;
    LevelTasksConstructor levelTasks;
    YarEventsX2StampRoped stamp;
};

/// Opens it and starts the level.
class LevelStartPopupController {
public:
    static constexpr std::string_view PrefabName = "LevelStartPopup", TextFile = "level_start_popup_texts";

    /// Nothing for a level that doesn't exist.
    static void Open(int levelNumber);
    static void OpenCurrentLevel();
    static void HidePopup();
    /// With the chosen boosters, and that one first. The popup closes.
    static void GotoMatch3(PrestartBoosterId first = PrestartBoosterId::None);
    static void OnBtnOkClick();
    static void OnBtnCloseClick() { HidePopup(); }
    /// A lesson isn't broken off.
    static void OnKeyBackClick();
};

}  // namespace Games
