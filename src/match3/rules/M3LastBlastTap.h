#pragma once
#include "engine/Text.h"
#include "foundation/tweens/OwnTween.h"

namespace Games {

class BlackScreen;

/// "Tap to skip" while the moves that are left blow up.
class M3LastBlastTap {
public:
    static constexpr std::string_view PrefabName = "M3LastBlastTap";
    void Show();
    void Hide();
    void SetParent(Engine::SceneObject* to) { parent = to; }
    /// The level's panels step aside.
    Engine::Event<> OnShowListeners;

private:
    Engine::Ref<Engine::SceneObject> sceneObject, parent;
    Engine::Ref<Engine::Text> text;
    BlackScreen* blackScreen = nullptr;
    OwnTween tween;
};

}  // namespace Games
