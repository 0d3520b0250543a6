/*
 * Extends the swf view of a board item with a sprite view, a swing effect, two tweens and two
 * particle effects. The item's code drives it through the public calls, and the overrides tie it
 * into the usual life of a board view.
 */
#pragma once
#include "foundation/tweens/OwnTween.h"
#include "interface/particles/ParticlesEffect.h"
#include "match3/board/SpriteView.h"
#include "match3/board/SwfView.h"
#include "match3/items/bonuses/Bonus2SwingEffect.h"

namespace Games {

class Field;

/// A sun that waits, and the wheel of light that it becomes while it works.
class SunView final : public SwfView {
public:
    // Values count from 0 in this order, so AppearAnim is 1 and ParticlesLeafFlyComplete is 8; a
    // name put in the middle shifts those after it.
    enum {  // view strings
        IconTextureRotation,
        AppearAnim,
        ParticlesBlow,
        ParticlesBlowPrepare,
        ParticlesSunSunBlow,
        ParticlesSunSunBlowPrepare,
        ParticlesLeafTarget,
        ParticlesLeafFly,
        ParticlesLeafFlyComplete
    };
    Games::Field* Field = nullptr;

    void PlayAppearEffect();
    void StartRotation(bool sunSunUnion);
    void FlyToCenterAndBlow(Engine::Call<void()> onComplete);

    void Clear() override;
    void Draw(Engine::SceneObject* parent, Engine::Vec3 position) override;
    void CreateSceneObject() override;

private:
    void PlaySuperBlowEffect();

    Bonus2SwingEffect swing;
    SpriteView spriteView;  // of the same object
    // Two tweens, so that resetting one leaves the other running.
    OwnTween tween{YarTweenGroup::Match3}, tweenRotation{YarTweenGroup::Match3};
    Engine::Vec3 iconScale{1, 1, 1};
    Engine::Life<ParticlesEffect> preparingEffect, appearEffect;
};

}  // namespace Games
