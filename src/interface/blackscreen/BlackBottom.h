#pragma once
#include "engine/Canvas.h"

namespace Games {

class YarTween;

/// A dark screen that nobody touches, in the colour of its template. Pooled: Create, Show, Hide, Kill.
class BlackBottom {
public:
    static constexpr std::string_view PrefabName = "BlackBottom";
    static BlackBottom* Create();
    void Show(float duration, float darkAlpha, Engine::Call<void()> callback = {});
    void Hide(float duration, float delay, Engine::Call<void()> callback = {});
    void Kill();

private:
    void SetAlpha(float to);
    void OnShown();
    void OnHidden();
    void Park();

    Engine::Ref<Engine::SceneObject> DefaultParent, sceneObject;
    Engine::Ref<Engine::Image> Image;
    float Alpha = 0;
    YarTween* Tween = nullptr;
    Engine::Call<void()> Callback;
};

}  // namespace Games
