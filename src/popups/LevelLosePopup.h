#pragma once
#include "popups/LevelTasksPopup.h"
#include "popups/PopupCoins.h"
#include "popups/VideoAdOffer.h"
#include "popups/loot/MovesFlight.h"

namespace Games {

/// The moves are used up: more of them can be had, or the level is lost.
class LevelLosePopup final : public LevelTasksPopup {
public:
    /// Play resumes with the moves.
    Engine::Call<void(int)> OnResume;
    Engine::Call<void()> OnExit;
    int Moves = 0;
    /// They fly from that offer to the counter; then play resumes.
    void Resume(std::string_view offer);

    LevelLosePopup() { soundAppear = "m3_level_lose_popup_sound"; }
    void Appear() override;
    void OnAppearComplete() override;
    void OnBlackScreenClick() override {}
    void OnKeyBackClick() override;
    void Disappear() override;

private:
    void OnButton(const std::string& name) override;
    void RedrawOffer();
    void OnVideoAdComplete();
    RewardVideoAdController videoAdsController{VideoAdvertisePlacementType::LevelLosePopup};
    PopupCoins coins;
    MovesFlight flight;
    VideoAdOffer offer{videoAdsController, DevToDevVideoAdsPlaces::AdsLoseWindow};
};

class LevelLosePopupController {
public:
    /// Play resumes with the moves that the player got, or ends.
    static void Open(int levelNumber, const std::vector<Task*>& tasks, Engine::Call<void(int)> onResume,
        Engine::Call<void()> onExit);
    /// The level is over.
    static void Clear() {}
    /// Without more moves.
    static void HidePopup();
    static void OnBtnBuyMovesClick();
    /// Play resumes with the moves of that offer.
    static void TakeMoves(std::string_view offer, int count);
    static void OnBtnCloseClick();
    /// "+1 move", "+3 moves", "+5 moves" take different words.
    static std::string GetAddMovesTextId(int count);
};

}  // namespace Games
