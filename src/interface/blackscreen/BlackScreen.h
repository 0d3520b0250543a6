#pragma once
#include "engine/Event.h"
#include "interface/blackscreen/DarkScreen.h"
#include "interface/buttons/InteractiveObject.h"

namespace Games {

/// The dark screen behind popups; takes the touches beside them. Pooled: Create, Show, Hide, Kill.
class BlackScreen : public DarkScreen {
public:
    static constexpr Engine::Color ColorDef{5 / 255.f, 5 / 255.f, 30 / 255.f, 1};
    /// Taps while it is fully shown.
    Engine::Event<> OnClickListeners;

    BlackScreen() : DarkScreen("BlackScreen") { color = ColorDef; }
    static BlackScreen* Create();
    void Hide(float duration, float delay, Engine::Call<void()> callback = {});
    void Hide(float duration, Engine::Call<void()> callback = {}) { Hide(duration, 0, std::move(callback)); }
    void Kill();

    int GetSiblingIndex() const { return sceneObject ? sceneObject->GetSiblingIndex() : 0; }
    void SetSiblingIndex(int index) { sceneObject->SetSiblingIndex(index); }
    void SetParent(Engine::SceneObject* parent) { sceneObject->SetParent(parent); }
    Engine::Ref<Engine::SceneObject> SceneObject() const { return sceneObject; }
    /// For the next Show.
    void SetColor(Engine::Color to) { color = to; }
    /// Draws as a sprite of the world instead of an image of the canvas.
    void SetSpriteRenderer(bool on);

private:
    void Made() override;
    void Shown() override { shown = true; }
    void SetAlpha(float to) override;
    void OnClick() {
        if (shown) OnClickListeners();
    }

    Engine::Ref<Engine::SpriteRenderer> spriteRenderer;
    bool shown = false;
};

}  // namespace Games
