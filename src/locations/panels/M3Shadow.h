#pragma once
#include "core/MouseLocker.h"
#include "engine/SceneObject.h"
#include "foundation/tweens/OwnTween.h"

namespace Games {

class BlackScreen;

/// Something that is moved elsewhere for a while and then put back where it was.
class M3ShadowTarget {
public:
    /// To that place among the new parent's children; -1 for the last.
    void MoveTo(Engine::SceneObject* target, Engine::SceneObject* parent, int siblingIndex);
    void Return();
    void Clear() { *this = {}; }
    Engine::SceneObject* Get() const { return target.Get(); }

private:
    Engine::Ref<Engine::SceneObject> target, parent;
    int siblingIndex = 0;
    Engine::Vec3 scale;
    Engine::Vec2 place;  // from its anchors: the screen may change meanwhile
};

/// Darkens the level's panels while a tool is chosen; only its button stands out.
class M3Shadow {
public:
    static constexpr std::string_view PrefabName = "M3Shadow";
    static constexpr float Darkness = .55f, AppearDuration = .25f, DisappearDuration = .15f;

    void Show(Engine::SceneObject* target);
    void Hide();
    void OnScreenChange();
    void SetParent(Engine::SceneObject* to) { parent = to; }
    void SetPanelsTransform(Engine::SceneObject* to) { panelsTransform = to; }
    std::vector<std::string> GetIdsToLoad() const { return {std::string(PrefabName)}; }

private:
    void SetClipsBrightness(float to);

    OwnTween tween;
    Engine::Ref<Engine::SceneObject> sceneObject, parent, panelsTransform;
    BlackScreen* blackScreen = nullptr;
    M3ShadowTarget panels, target;
    MouseLocker mouseLocker{"M3Shadow"};
};

}  // namespace Games
