#include "interface/effects/RotationEffect.h"

namespace Games {

void RotationEffect::Init(Engine::SceneObject* object, const Wobble& how) {
    Stop();
    Target = object;
    Normal = object->GetTransform().GetLocalAngles();
    How = how;
    How.Repeat = std::max(1, How.Repeat);
}

Tic& RotationEffect::Turn(float from, float to, float duration, EaseType ease) {
    auto at = [this](float z) { return Engine::Vec3(Normal.x, Normal.y, z); };
    return Tween->Rotate(Target.Get(), at(from), at(to), duration).SetEase(ease);
}

void RotationEffect::Start(Engine::Call<void()> onEnd) {
    if (!Target) return;
    OnEnd = std::move(onEnd);
    const float swing = How.Duration / static_cast<float>(How.Repeat + 1), left = Normal.z - How.Offset;
    Tween.Reset({this, &RotationEffect::Return});
    Turn(Normal.z, left, swing / 2, How.EaseStart);
    Turn(left, Normal.z + How.Offset, swing, How.EaseBetween)
        .SetDelay(swing / 2)
        .SetRepeat(How.Repeat, RepeatType::Yoyo);
}
void RotationEffect::Return() {
    if (!Target) return Complete();
    Tween.Reset({this, &RotationEffect::Complete});
    Turn(Target->GetTransform().GetLocalRotation(), Normal.z, How.Duration / static_cast<float>(How.Repeat + 1) / 2,
        How.EaseEnd);
}
void RotationEffect::Complete() {
    auto onEnd = std::exchange(OnEnd, {});
    Stop();
    if (onEnd) onEnd();
}

void RotationEffect::Stop() {
    Tween.Kill();
    OnEnd = {};
    if (Target) Target->GetTransform().SetLocalAngles(Normal);
    Target = nullptr;
}

}  // namespace Games
