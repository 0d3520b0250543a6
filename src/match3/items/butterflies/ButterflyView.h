/*
 * Declares a clip view that can also be sent flying over the field, and that keeps its tweens and
 * its particle trail between calls.
 */
#pragma once
#include "engine/Particles.h"
#include "foundation/tweens/OwnTween.h"
#include "match3/board/ItemFlyActions.h"
#include "match3/board/SwfView.h"

namespace Games {

class ButterflyView final : public SwfView, public IM3FlyingView {
public:
    void PlayTap();
    Engine::Vec3 HitPlace() const;

    /// In an S.
    void FlyTo(Field* field, Engine::Vec3 to, Engine::Call<void()> onComplete) override;
    void PlayDestroyEffect(Field* field, Engine::Call<void()> onComplete) override;

    void Clear() override;
    void Draw(Engine::SceneObject* parent, Engine::Vec3 position) override;
    void CreateSceneObject() override;
    void ApplyDepth(int depth) override;
    void ApplyLayer(Engine::SortingLayer layer) override;

private:
    void StartTrail();
    void StopTrail(bool atOnce);

    // Two tweens, so that resetting or killing the one leaves the other running.
    OwnTween tween{YarTweenGroup::Match3}, flyTween{YarTweenGroup::Match3};
    Engine::Ref<Engine::ParticleSystem> trail;
    bool lockTapAnim = false, trailPlays = false;
};

}  // namespace Games
