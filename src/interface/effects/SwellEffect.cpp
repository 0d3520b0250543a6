/*
 * Scales an object up and back in x and y by two tweens, the second delayed until the first is
 * done. Grow keeps apart the object's own size and the swollen one it set last.
 */
#include "interface/effects/SwellEffect.h"
#include "engine/SceneObject.h"

namespace Games {

void SwellEffect::Play(Engine::SceneObject* target) { target->GetOrAdd<SwellEffect>()->Start(); }

void SwellEffect::End(Engine::SceneObject* target) {
    if (auto* swell = target->Get<SwellEffect>()) swell->Stop();
}

void SwellEffect::Start() {
    Stop();
    tween.Reset({this, &SwellEffect::Stop});
    tween->FromTo({this, &SwellEffect::Grow}, 1, Scale, DurationIn).SetEase(EaseType::QuadIn);
    tween->FromTo({this, &SwellEffect::Grow}, Scale, 1, DurationOut).SetDelay(DurationIn).SetEase(EaseType::QuadOut);
}
void SwellEffect::Stop() {
    // Without a running tween the scale is left alone.
    if (!tween) return;
    tween.Kill();
    Grow(1);
}

void SwellEffect::Grow(float by) {
    const Engine::Vec3 now = GetTransform().GetLocalScale();
    // With an own size of 1 swollen to 1.1, finding 1.1 keeps 1 as normal; finding .8 makes .8 the
    // new normal.
    if (now != swollen) normal = now;  // something else has changed it since
    swollen = {normal.x * by, normal.y * by, normal.z};
    GetTransform().SetLocalScale(swollen);
}

}  // namespace Games
