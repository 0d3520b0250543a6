#pragma once
#include "engine/Canvas.h"
#include "engine/Event.h"
#include "interface/buttons/InteractiveObject.h"

namespace Games {

class YarTween;

/// The dark screen behind popups; takes the touches beside them. Pooled: Create, Show, Hide, Kill.
class BlackScreen {
public:
    static constexpr std::string_view PrefabName = "BlackScreen";
    static constexpr Engine::Color ColorDef{5 / 255.f, 5 / 255.f, 30 / 255.f, 1};
    /// Taps while it is fully shown.
    Engine::Event<> OnClickListeners;

    static BlackScreen* Create();
    void Show(float duration, float darkAlpha, Engine::Call<void()> callback = {});
    void Hide(float duration, float delay, Engine::Call<void()> callback = {});
    void Hide(float duration, Engine::Call<void()> callback = {}) { Hide(duration, 0, std::move(callback)); }
    void Kill();

    int GetSiblingIndex() const { return sceneObject ? sceneObject->GetSiblingIndex() : 0; }
    void SetSiblingIndex(int index) { sceneObject->SetSiblingIndex(index); }
    void SetParent(Engine::SceneObject* parent) { sceneObject->SetParent(parent); }
    Engine::SceneObject* SceneObject() const { return sceneObject.Get(); }
    /// For the next Show.
    void SetColor(Engine::Color to) { Color = to; }
    /// Draws as a sprite of the world instead of an image of the canvas.
    void SetSpriteRenderer(bool on);

private:
    void SetAlpha(float to);
    void OnShown();
    void OnHidden();
    void Park();
    void Listen(bool on);
    void OnClick() { OnClickListeners(); }

    Engine::Ref<InteractiveObject> Interactive;
    Engine::Ref<Engine::SceneObject> sceneObject, DefaultParent;
    Engine::Ref<Engine::Image> Image;
    Engine::Ref<Engine::SpriteRenderer> SpriteRenderer;
    float Alpha = 0;
    YarTween* Tween = nullptr;
    Engine::Color Color = ColorDef;
    Engine::Call<void()> Callback;
    bool listening = false;
};

}  // namespace Games
