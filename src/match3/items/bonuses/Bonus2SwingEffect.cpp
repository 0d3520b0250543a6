/*
 * Sways an object by a chain of tweens, each of which starts the next when it ends, until Stop
 * kills the chain and sets the object upright. Init has to come first.
 */
#include "match3/items/bonuses/Bonus2SwingEffect.h"
#include "engine/Random.h"

namespace Games {

void Bonus2SwingEffect::Init(Engine::Transform* transform) { target = &transform->GetObject(); }

void Bonus2SwingEffect::TryPlay() {
    if (Active() || !target) return;
    float from = Engine::Random::Range(-angle, angle);
    if (Engine::Random::Value() > .5f) angle = -angle;
    // The first leg lasts in proportion to its way: from 1.75 to 3.5 takes half the drawn
    // duration.
    float duration = Engine::Random::Range(durationMin, durationMax) * std::abs((angle - from) / angle);
    tween.Reset({this, &Bonus2SwingEffect::RotateYoyo});
    target->GetTransform().SetLocalRotation(from);
    tween->Rotate(target, from, angle, duration).SetEase(EaseType::QuadIn);
}

void Bonus2SwingEffect::RotateYoyo() {
    tween.Reset({this, &Bonus2SwingEffect::RotateYoyo});
    tween->Rotate(target, angle, -angle, Engine::Random::Range(durationMin, durationMax)).SetEase(EaseType::QuadInOut);
    // Now `angle` is where the running leg ends, so the next one starts there without a jump.
    angle = -angle;
}

void Bonus2SwingEffect::Stop() {
    tween.Kill();
    if (target) target->GetTransform().SetLocalRotation(0);
}

}  // namespace Games
