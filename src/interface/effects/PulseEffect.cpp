#include "interface/effects/PulseEffect.h"
#include "engine/Fields.h"

namespace Games {

static Engine::Registered<PulseEffect> pulse("PulseEffect");
static Engine::Registered<GlowEffect> glow("GlowEffect");

void PulseEffect::Describe(Engine::Fields& f) {
    f("ScaleDuration", ScaleDuration)("ScaleFrom", ScaleFrom)("ScaleTo", ScaleTo)("ScaleEase", ScaleEase);
}
void PulseEffect::Play() {
    tween.Reset();
    if (ScaleDuration <= 0) return;
    GetTransform().SetLocalScale({ScaleFrom, ScaleFrom, 1});
    tween->Scale(&GetObject(), ScaleFrom, ScaleTo, ScaleDuration).SetEase(ScaleEase).SetRepeat(-1, RepeatType::Yoyo);
}

void GlowEffect::Describe(Engine::Fields& f) {
    PulseEffect::Describe(f);
    f("RotateClockwise", RotateClockwise)("RotateDuration", RotateDuration);
}
void GlowEffect::Play() {
    PulseEffect::Play();
    if (RotateDuration > 0)
        tween->Rotate(&GetObject(), 0, RotateClockwise ? -360.f : 360.f, RotateDuration).SetRepeat(-1);
}

}  // namespace Games
