#include "interface/effects/NotificationEffect.h"
#include "engine/Fields.h"
#include "engine/Random.h"

namespace Games {

static Engine::Registered<NotificationEffect> registered("NotificationEffect");

NotificationEffect::NotificationEffect(const NotificationEffect& o)
    : LoopingEffect(o),
      DelayMin(o.DelayMin),
      DelayMax(o.DelayMax),
      Rotation(o.Rotation),
      ScaleDuration(o.ScaleDuration),
      ScaleOffset(o.ScaleOffset),
      ScaleEaseIn(o.ScaleEaseIn),
      ScaleEaseOut(o.ScaleEaseOut) {}

void NotificationEffect::Describe(Engine::Fields& f) {
    f("DelayMin", DelayMin)("DelayMax", DelayMax);
    f("Duration", Rotation.Duration)("RotationOffset", Rotation.Offset)("RotateRepeat", Rotation.Repeat);
    f("RotateEaseStart", Rotation.EaseStart)("RotateEaseBetween", Rotation.EaseBetween)(
        "RotateEaseEnd", Rotation.EaseEnd);
    f("ScaleDuration", ScaleDuration)("ScaleOffset", ScaleOffset);
    f("ScaleEaseIn", ScaleEaseIn)("ScaleEaseOut", ScaleEaseOut);
}

void NotificationEffect::Created() {
    RotationNormal = GetTransform().GetLocalAngles();
    ScaleNormal = GetTransform().GetLocalScale();
}

void NotificationEffect::Play() {
    Wobbling.Stop();
    GetTransform().SetLocalAngles(RotationNormal);
    GetTransform().SetLocalScale(ScaleNormal);
    Wait();
}
void NotificationEffect::Stop() {
    LoopingEffect::Stop();
    Wobbling.Stop();
}

void NotificationEffect::Wait() {
    Tween.Reset({this, &NotificationEffect::PlayEffects});
    Tween->Wait(Engine::Random::Range(DelayMin, DelayMax));
}
void NotificationEffect::PlayEffects() {
    Wobbling.Init(&GetObject(), Rotation);
    Wobbling.Start({this, &NotificationEffect::OnEffectComplete});

    const float swell = std::min(Rotation.Duration / 2, ScaleDuration);
    const Engine::Vec2 normal = ScaleNormal.XY(), large = normal + Engine::Vec2(ScaleOffset, ScaleOffset);
    Tween.Reset({this, &NotificationEffect::OnEffectComplete});
    Tween->Scale(&GetObject(), large, swell).SetEase(ScaleEaseIn);
    Tween->Scale(&GetObject(), large, normal, swell).SetDelay(Rotation.Duration - swell).SetEase(ScaleEaseOut);
}
/// Of the wobble or the swell: the later one counts.
void NotificationEffect::OnEffectComplete() {
    if (!Wobbling.Running() && !Tween->Active()) Wait();
}

}  // namespace Games
