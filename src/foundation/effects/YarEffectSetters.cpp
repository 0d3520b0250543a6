#include "foundation/effects/YarEffectSetters.h"

namespace Games {

void YarEffectVector3Setter::Init(Engine::Vec3 startAdditionalValue, Engine::Vec3 endAdditionalValue) {
    DefaultValue = GetCurrentValue();
    StartAdditionalValue = startAdditionalValue;
    EndAdditionalValue = endAdditionalValue;
}

void YarEffectVector3Setter::Reset() {
    LastAppliedValue = {};
    HasLastAppliedValue = false;
    ApplyValue(DefaultValue);
}

void YarEffectVector3Setter::SoftAddValue(float percent) {
    Engine::Vec3 current = GetCurrentValue();
    if (HasLastAppliedValue) current = current - LastAppliedValue;
    LastAppliedValue = StartAdditionalValue - (StartAdditionalValue - EndAdditionalValue) * percent;
    HasLastAppliedValue = true;
    ApplyValue(current + LastAppliedValue);
}

Engine::Vec3 YarEffectPositionSetter::GetCurrentValue() const {
    return targetTransform ? targetTransform->GetTransform().GetLocalPosition() : Engine::Vec3();
}
void YarEffectPositionSetter::ApplyValue(Engine::Vec3 value) {
    if (targetTransform) targetTransform->GetTransform().SetLocalPosition(value);
}

Engine::Vec3 YarEffectScaleSetter::GetCurrentValue() const {
    return targetTransform ? targetTransform->GetTransform().GetLocalScale() : Engine::Vec3(1, 1, 1);
}
void YarEffectScaleSetter::ApplyValue(Engine::Vec3 value) {
    if (targetTransform) targetTransform->GetTransform().SetLocalScale(value);
}

}  // namespace Games
