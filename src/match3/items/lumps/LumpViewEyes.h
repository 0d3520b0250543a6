#pragma once
#include "engine/Renderer.h"
#include "foundation/tweens/OwnTween.h"

namespace Games {

/// A sprite that fades in and out; once begun, it always comes to light whole.
class LumpViewEyes {
public:
    Engine::Ref<Engine::SpriteRenderer> SpriteRenderer;

    void Init(Engine::SpriteRenderer* sprite);
    void Show();
    void Hide();
    void HideFast();

private:
    void OnAppearComplete();
    void Disappear();
    void KillTween();

    static constexpr float durationAppear = .35f, durationDisappear = .25f;
    OwnTween tween{YarTweenGroup::Match3};
    bool appearing = false, disappearing = false, disappearAfterAppear = false;
};

}  // namespace Games
