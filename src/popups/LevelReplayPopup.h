#pragma once
#include "popups/LevelStartPopup.h"

namespace Games {

/// After a lost level: try again, with boosters, or go home.
class LevelReplayPopup final : public LevelStartPopup {
public:
    Engine::Call<void()> OnRestart, OnExit;
    LevelReplayPopup() { longHardText = true; }
    void OnBlackScreenClick() override;
    void OnKeyBackClick() override { OnBlackScreenClick(); }

private:
    void OnBtnOkClick() override;
    void OnBoosterWon(PrestartBoosterId id) override;
    void SelectPrestartBooster(PrestartBoosterId id);
    void OnBtnCloseClick() override { OnBlackScreenClick(); }
};

class LevelReplayPopupController {
public:
    static void Open(int levelNumber, Engine::Call<void()> onRestart, Engine::Call<void()> onExit);
    static void HidePopup(bool restarts);
    /// With the chosen boosters, and that one first. False without a life: then some are on sale.
    static bool Replay(PrestartBoosterId first = PrestartBoosterId::None);
    static void OnBtnCloseClick() { HidePopup(false); }
};

}  // namespace Games
