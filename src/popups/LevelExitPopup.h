#pragma once
#include "popups/LevelTasksPopup.h"

namespace Games {

/// Asks whether the player means to leave the level.
class LevelExitPopup final : public LevelTasksPopup {
public:
    Engine::Call<void()> OnContinue, OnExit;
    /// At once, and neither going on nor leaving.
    void Close();

    void Appear() override;
    void OnBlackScreenClick() override;

private:
    void OnButton(const std::string& name) override;
};

class LevelExitPopupController {
public:
    static LevelExitPopup* Open(
        int levelNumber, const std::vector<Task*>& tasks, Engine::Call<void()> onContinue, Engine::Call<void()> onExit);
    /// The chosen callback comes once it has closed.
    static void HidePopup(bool goesOn);
    static void OnBtnOkClick() { HidePopup(true); }
    static void OnBtnExitClick() { HidePopup(false); }
    static void OnHardClose();
};

}  // namespace Games
