#pragma once
#include "engine/Renderer.h"
#include "engine/SceneObject.h"
#include "foundation/tweens/OwnTween.h"

namespace Games {

class Field;

/// The gleam of a firefly on its basket. Red ones have their own; a change from or to red fades over.
class FireflyShadowView {
public:
    FireflyShadowView() = default;
    FireflyShadowView(const FireflyShadowView&) = delete;

    void Init(Engine::SceneObject* object, int place);
    void SetColor(int color);
    void SwitchColor(Field* field, int color, float delay);
    void PlayHideEffect(Field* field);
    void SetDepth(int depth);
    void SetAlpha(float alpha);
    void Clear();

private:
    void SetSprite(Engine::SpriteRenderer* renderer, int color) const;
    void Fade(float FireflyShadowView::* alpha, float to, float duration, float delay);
    void UpdateAlphas();
    void Hide();

    Engine::Ref<Engine::SpriteRenderer> now;
    Engine::Ref<Engine::SpriteRenderer> before;  // the old colour, while it changes
    int place = 0, color = 0;
    float switchAlpha = 1, totalAlpha = 1, effectAlpha = 1;
    OwnTween tween{YarTweenGroup::Match3};
};

}  // namespace Games
