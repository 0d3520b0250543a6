#pragma once
#include "interface/effects/TmpCounterEffect.h"
#include "popups/InformationPopups.h"

namespace Games {

/// The level is won: cheers, and the coins that it paid.
class LevelWinPopup final : public InformationPopup {
public:
    LevelWinPopup() { SoundAppear = "m3_effect_all_tasks_completed_sound"; }

    void CreateSceneObject() override;
    void Appear() override;
    void OnAppearComplete() override;
    void OnBlackScreenClick() override;
    void Clear() override;

private:
    void Cheer(std::string_view particles, Engine::Vec2 place);
    TmpCounterEffect RewardCounter;
    YarTween* cheers = nullptr;
};

class LevelWinPopupController {
public:
    /// The callback comes once it has closed.
    static void OpenPopup(Engine::Call<void()> onClose);
    static void HidePopup();
    static void OnOkClick();
};

}  // namespace Games
