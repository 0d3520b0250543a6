/*
 * Sets an object to a random point in a circle about its start position at each Update, driven by
 * an endless tween, until Stop puts it back.
 */
#include "interface/effects/ShakeEffect.h"
#include "engine/Random.h"

namespace Games {

void ShakeEffect::Start(Engine::Transform* transform, float strength) {
    // Puts a shaken object back first, so that a jittered place is never taken for the start
    // position.
    if (target) Stop();
    target = &transform->GetObject();
    startPosition = transform->GetPosition();
    this->strength = strength;
    tween.Reset();
    tween->DoInfin({this, &ShakeEffect::Update});
}

void ShakeEffect::Update() {
    if (target)
        target->GetTransform().SetPosition(startPosition + Engine::Vec3(Engine::Random::InsideCircle() * strength));
}

void ShakeEffect::Stop() {
    if (target) target->GetTransform().SetPosition(startPosition);
    target = nullptr;
    tween.Kill();
}

}  // namespace Games
