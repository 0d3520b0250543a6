#pragma once
#include "interface/buttons/BtnSpriteOnOff.h"
#include "interface/panels/Panel.h"

namespace Games {

class BlackScreen;

/// Music, sounds and the way out of a level, over a darkened screen.
class M3OptionsPanelOpened final : public Panel {
public:
    Engine::Event<> OnCloseClickListeners, OnExitClickListeners;
    explicit M3OptionsPanelOpened(std::string_view prefabName) : Panel(prefabName) {}

    void SetExitButtonBlocked(bool to) { btnQuitBlocked = to; }
    void Appear(float duration) override;
    void SetMouseListening(bool on) override;
    void Disappear(float duration) override;
    void OnDisappearComplete() override;
    void CreateSceneObject() override;
    void OnBackKeyClick() override;

private:
    void OnClose();
    void OnExit() { OnExitClickListeners(); }

    Engine::Ref<YarButton> btnQuit, btnOptions;
    Engine::Ref<BtnSound> btnSound;
    Engine::Ref<BtnMusic> btnMusic;
    BlackScreen* blackScreen = nullptr;
    bool btnQuitBlocked = false;
};

}  // namespace Games
