#pragma once
#include "engine/Event.h"
#include "engine/SceneObject.h"
#include "foundation/tweens/OwnTween.h"

namespace Games {

class BlackScreen;
class PanelsList;

/// The stage for loot: dims the home screen, keeps its panels bright, and takes all touches.
class LootDropDisplay {
public:
    Engine::Event<> OnOpenedListeners, OnClickListeners;

    LootDropDisplay() = default;
    LootDropDisplay(const LootDropDisplay&) = delete;
    void Open(PanelsList* panels);
    void Close();

private:
    void OnClick() { OnClickListeners(); }
    bool IsOpened = false, AutoHideByPopups = false;
    PanelsList* panels = nullptr;
    Games::BlackScreen* BlackScreen = nullptr;
    Engine::Ref<Engine::SceneObject> Screen;
    OwnTween Tween;
};

}  // namespace Games
