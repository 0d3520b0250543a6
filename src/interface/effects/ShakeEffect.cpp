#include "interface/effects/ShakeEffect.h"
#include "engine/Random.h"
#include "foundation/tweens/YarTween.h"

namespace Games {

void ShakeEffect::Start(Engine::Transform* transform, float strength) {
    if (Target) Stop();
    Target = &transform->GetObject();
    StartPosition = transform->GetPosition();
    Strength = strength;
    Tween = YarTween::Reset(Tween);
    Tween->DoInfin({this, &ShakeEffect::Update});
}

void ShakeEffect::Update() {
    if (Target)
        Target->GetTransform().SetPosition(StartPosition + Engine::Vec3(Engine::Random::InsideCircle() * Strength));
}

void ShakeEffect::Stop() {
    if (Target) Target->GetTransform().SetPosition(StartPosition);
    Target = nullptr;
    if (Tween) std::exchange(Tween, nullptr)->Kill();
}

}  // namespace Games
