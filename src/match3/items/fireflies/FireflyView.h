#pragma once
#include "foundation/tweens/OwnTween.h"
#include "match3/board/ItemFlyActions.h"
#include "match3/board/SwfView.h"
#include "match3/items/fireflies/FireflyViewMover.h"

namespace Games {

class FireflyView final : public SwfView, public IM3FlyingView {
public:
    int Color = 0;
    int Place = 0;  // in the basket, from 0

    void PlayTapEffect(Field* field, float delay);
    void SwitchColor(Field* field, int color, float delay);

    void FlyTo(Field* field, Engine::Vec3 to, Engine::Call<void()> onComplete) override;
    void PlayDestroyEffect(Field* field, Engine::Call<void()> onComplete) override;

    void Draw(Engine::SceneObject* parent, Engine::Vec3 position) override;
    void CreateSceneObject() override;
    void ApplyDepth(int depth) override;
    void ApplyLayer(Engine::SortingLayer layer) override;
    void Clear() override;

private:
    void PlayIdleAnim();
    void PlayTap();
    void PlaySwitchColorAnim();
    void PlayTapParticles();
    void OnArrived();

    Engine::Ref<Engine::SceneObject> flyParticles;
    Field* field = nullptr;  // while something plays
    int nextColor = 0;       // of a change that still waits; 0 for none
    OwnTween tween{YarTweenGroup::Match3};
    OwnTween switchTween{YarTweenGroup::Match3};
    FireflyViewMover mover;
};

}  // namespace Games
