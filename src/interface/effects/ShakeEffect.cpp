#include "interface/effects/ShakeEffect.h"
#include "engine/Random.h"

namespace Games {

void ShakeEffect::Start(Engine::Transform* transform, float strength) {
    if (Target) Stop();
    Target = &transform->GetObject();
    StartPosition = transform->GetPosition();
    Strength = strength;
    Tween.Reset();
    Tween->DoInfin({this, &ShakeEffect::Update});
}

void ShakeEffect::Update() {
    if (Target)
        Target->GetTransform().SetPosition(StartPosition + Engine::Vec3(Engine::Random::InsideCircle() * Strength));
}

void ShakeEffect::Stop() {
    if (Target) Target->GetTransform().SetPosition(StartPosition);
    Target = nullptr;
    Tween.Kill();
}

}  // namespace Games
