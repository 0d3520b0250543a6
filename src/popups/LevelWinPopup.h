#pragma once
#include "popups/InformationPopups.h"

namespace Games {

/// The level is won: the coins it paid.
class LevelWinPopup final : public InformationPopup {
public:
    LevelWinPopup() { SoundAppear = "m3_effect_all_tasks_completed_sound"; }
    void Appear() override;
    void OnBlackScreenClick() override;
};

class LevelWinPopupController {
public:
    static void OpenPopup(Engine::Call<void()> onClose);
    static void HidePopup();
    static void OnOkClick();
};

}  // namespace Games
