#pragma once
#include "engine/Event.h"
#include "engine/SceneObject.h"
#include "foundation/tweens/OwnTween.h"

namespace Games {

class BlackScreen;
class PanelsList;

/// The stage for loot: dims the screen, keeps its panels bright, and takes all touches.
class LootDropDisplay {
public:
    Engine::Event<> OnOpenedListeners, OnClickListeners, OnBackListeners;

    LootDropDisplay() = default;
    LootDropDisplay(const LootDropDisplay&) = delete;
    void Open(PanelsList* panels);
    void Close();

private:
    void OnClick() {
        hurried = true;
        OnClickListeners();
    }
    void OnBack() { OnBackListeners(); }
    bool hurried = false, autoHideByPopups = false;
    PanelsList* panels = nullptr;
    BlackScreen* blackScreen = nullptr;  // while it is open
    Engine::Ref<Engine::SceneObject> screen;
    OwnTween tween;
};

}  // namespace Games
