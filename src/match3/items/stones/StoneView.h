/*
 * Plays a stone's animator clips and spreads visual settings over its sprites.
 */
#pragma once
#include "match3/board/AnimView.h"

namespace Games {

/// A stone with its shadow, moved by an animator.
class StoneView final : public AnimView {
public:
    // The callback goes along with the clip, so whoever waits for the stone to break learns it
    // from the animator.
    void PlayHitAnim(Engine::Call<void()> onComplete) { Anim->Play("OnDestroy", std::move(onComplete)); }
    void PlayTapEffect() { Anim->Play("Tap", nullptr); }

    void Draw(Engine::SceneObject* parent, Engine::Vec3 position) override;
    void Clear() override;
    void ApplyDepth(int depth) override;
    void ApplyLayer(Engine::SortingLayer layer) override;
    void SetMasked(bool masked) override;
    void SetAlpha(float alpha) override;

private:
    // Before there is a scene object this does nothing.
    template <class F> void ForRenderers(F f) {
        if (SceneObject) SceneObject->Each<Engine::SpriteRenderer>(f);
    }
};

}  // namespace Games
