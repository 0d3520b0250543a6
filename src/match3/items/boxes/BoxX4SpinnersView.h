#pragma once
#include "foundation/tweens/OwnTween.h"
#include "match3/board/SwfView.h"

namespace Games {

class Field;

class BoxX4SpinnersView final : public SwfView {
public:
    Games::Field* Field = nullptr;

    void ShowPower(int power);
    void PlayTap();
    /// Breaks the layer of that power.
    void PlayHit(int power);
    /// Where the spinner of that index comes out, from the head's cell.
    Engine::Vec2 SpinnerPlace(int index) const;

    void CreateSceneObject() override;
    void Clear() override;

private:
    float CalcParticlesDelay(int power) const;
    void PlayHitParticles(int power);

    Engine::Ref<Engine::SceneObject> placeHitParticle;
    Engine::Ref<Engine::SceneObject> placeToSpawnSpinners;
    OwnTween tween{YarTweenGroup::Match3};
    bool lockTapAnim = false;  // a tap or a hit is being shown
};

}  // namespace Games
