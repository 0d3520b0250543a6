#pragma once
#include "foundation/tweens/OwnTween.h"
#include "interface/buttons/BtnOnOff.h"
#include "interface/popups/InformationPopups.h"

namespace Games {

/// Music and sounds on or off, and what a player tells the support.
class OptionsPopup final : public InformationPopup {
public:
    void CreateSceneObject() override;
    void Appear() override;
    void SetMouseListening(bool on) override;
    void OnBlackScreenClick() override;
    void Clear() override;

private:
    void OnMusicClick();
    void OnSoundClick();
    void OnTapToCopyClick();
    void HideNote();

    Engine::Ref<BtnOnOff> btnMusic, btnSound;
    Engine::Ref<InteractiveObject> tapToCopyArea;
    Engine::Ref<Engine::Text> uidText, copied;  // the second floats up after a copy
    Engine::Vec3 notePlace;
    OwnTween noteTween;
};

class OptionsPopupController {
public:
    static void Open();
    static void HidePopup();
};

}  // namespace Games
