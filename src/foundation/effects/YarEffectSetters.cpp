#include "foundation/effects/YarEffectSetters.h"

namespace Games {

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
