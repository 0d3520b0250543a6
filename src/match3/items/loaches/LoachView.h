#pragma once
#include "foundation/tweens/OwnTween.h"
#include "match3/board/ItemType.h"
#include "match3/board/SwfView.h"

namespace Engine {
class SpriteRenderer;
}

namespace Games {

/// A fish on a patch of water that joins those beside it.
class LoachView final : public SwfView {
public:
    void PlayNeutralAnim();
    void Redraw(DirectionNeighbors neighbors);
    /// Hides it on the side of the one it grows from; `side` is where it lies as seen from there.
    void PrepareGrowEffect(Direction side);
    void PlayGrowEffect(float duration, Engine::Call<void()> onComplete);

    void CreateSceneObject() override;
    void Clear() override;
    void ApplyDepth(int depth) override;
    void SetAlpha(float alpha) override;

private:
    Engine::Ref<Engine::SpriteRenderer> bg;
    Engine::Vec3 bgScale;
    OwnTween tween{YarTweenGroup::Match3};
};

}  // namespace Games
