#include "interface/effects/LevitationEffect.h"
#include "engine/Fields.h"
#include "engine/Random.h"
#include "engine/SceneObject.h"

namespace Games {

static Engine::Registered<LevitationEffect> registered("LevitationEffect");

void LevitationEffect::Describe(Engine::Fields& f) {
    f("DurationMin", DurationMin)("DurationMax", DurationMax)("OffsetMin", OffsetMin)("OffsetMax", OffsetMax)(
        "Ease", Ease);
}
void LevitationEffect::Created() { positionNormal = GetTransform().GetLocalPosition().XY(); }

void LevitationEffect::Play() {
    if (DurationMin > 0 && DurationMax > 0) Move();
}
void LevitationEffect::Move() {
    GetTransform().SetLocalPosition(Engine::Vec3(positionNormal));
    const float duration = Engine::Random::Range(DurationMin, DurationMax);
    const float x = Engine::Random::Range(OffsetMin.x, OffsetMax.x);
    const float y = Engine::Random::Range(OffsetMin.y, OffsetMax.y);
    tween.Reset({this, &LevitationEffect::Move});
    tween->Move(&GetObject(), positionNormal, positionNormal + Engine::Vec2(x, y), duration)
        .SetEase(Ease)
        .SetRepeat(2, RepeatType::Yoyo);
}

}  // namespace Games
