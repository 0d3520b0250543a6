#pragma once
#include "engine/Canvas.h"
#include "foundation/tweens/OwnTween.h"

namespace Games {

/// A picture over the whole screen that fades in and out: what the dark screens share.
class DarkScreen {
public:
    void Show(float duration, float darkAlpha, Engine::Call<void()> callback = {});
    void Hide(float duration, float delay, Engine::Call<void()> callback = {});

protected:
    explicit DarkScreen(std::string_view prefabName) : prefabName(prefabName) {}
    virtual ~DarkScreen() = default;

    /// Once, when its picture has been made.
    virtual void Made() {}
    virtual void Shown() {}
    virtual void SetAlpha(float to);
    /// Ends what runs and hides it, ready for the next Show.
    void Stop();

    Engine::Ref<Engine::SceneObject> sceneObject;
    Engine::Ref<Engine::Image> image;
    Engine::Color color;

private:
    void OnShown();
    void OnHidden();
    void Park();

    std::string_view prefabName;
    Engine::Ref<Engine::SceneObject> defaultParent;
    float alpha = 0;
    OwnTween tween;
    Engine::Call<void()> callback;
};

}  // namespace Games
