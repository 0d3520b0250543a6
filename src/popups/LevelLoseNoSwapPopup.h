#pragma once
#include "popups/LevelTasksPopup.h"

namespace Games {

/// No swap is left and shuffling doesn't help: the level is lost.
class LevelLoseNoSwapPopup final : public LevelTasksPopup {
public:
    Engine::Call<void()> OnExit;
    LevelLoseNoSwapPopup() { soundAppear = "m3_level_lose_popup_sound"; }
    void Appear() override;
    void OnBlackScreenClick() override {}
    void OnKeyBackClick() override;

private:
    void OnButton(const std::string&) override { OnKeyBackClick(); }
};

class LevelLoseNoSwapPopupController {
public:
    static void Open(int levelNumber, const std::vector<Task*>& tasks, Engine::Call<void()> onExit);
    static void HidePopup();
    static void OnBtnCloseClick();
};

}  // namespace Games
