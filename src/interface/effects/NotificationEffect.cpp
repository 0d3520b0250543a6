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
    rotationNormal = GetTransform().GetLocalAngles();
    scaleNormal = GetTransform().GetLocalScale();
}

void NotificationEffect::Play() {
    wobbling.Stop();
    GetTransform().SetLocalAngles(rotationNormal);
    GetTransform().SetLocalScale(scaleNormal);
    Wait();
}
void NotificationEffect::Stop() {
    LoopingEffect::Stop();
    wobbling.Stop();
}

void NotificationEffect::Wait() {
    tween.Reset({this, &NotificationEffect::PlayEffects});
    tween->Wait(Engine::Random::Range(DelayMin, DelayMax));
}
void NotificationEffect::PlayEffects() {
    wobbling.Init(&GetObject(), Rotation);
    wobbling.Start({this, &NotificationEffect::OnEffectComplete});

    const float swell = std::min(Rotation.Duration / 2, ScaleDuration);
    const Engine::Vec2 normal = scaleNormal.XY(), large = normal + Engine::Vec2(ScaleOffset, ScaleOffset);
    tween.Reset({this, &NotificationEffect::OnEffectComplete});
    tween->Scale(&GetObject(), large, swell).SetEase(ScaleEaseIn);
    tween->Scale(&GetObject(), large, normal, swell).SetDelay(Rotation.Duration - swell).SetEase(ScaleEaseOut);
}
/// Of the wobble or the swell: the later one counts.
void NotificationEffect::OnEffectComplete() {
    if (!wobbling.Running() && !tween->Active()) Wait();
}

}  // namespace Games
