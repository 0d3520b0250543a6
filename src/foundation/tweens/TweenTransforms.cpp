/*
 * Animates position, scale and rotation between a start and an end. Create takes a pooled tween
 * and stores the end; SetFrom or the longer Create may store the start, and otherwise the first
 * Update reads it from the target and sets FromIsSet. TweenTransformWorldPosition3 needs no such
 * flag, since its start is required.
 */
#include "foundation/tweens/TweenTransforms.h"

namespace Games {

using Engine::Vec2, Engine::Vec3, Engine::Lerp;

TweenPosition* TweenPosition::Create(TweenTarget target, bool local, Vec2 to, EaseType easeX, EaseType easeY) {
    auto* tween = Take();
    tween->Target = target;
    tween->Local = local;
    tween->To = to;
    tween->Z = target.GetPosition(local).z;
    tween->EaseX = easeX;
    tween->EaseY = easeY;
    return tween;
}
TweenPosition* TweenPosition::SetFrom(Vec2 from) {
    From = from;
    FromIsSet = true;
    return this;
}
void TweenPosition::Update(float progress) {
    // Read once only: taking the start anew at each step would measure the move from where the
    // last step left the target.
    if (!FromIsSet) SetFrom(Target.GetPosition(Local).XY());
    Target.SetPosition(Local,
        {Lerp(From.x, To.x, EaseFunctions::Calculate(EaseX, progress)),
            Lerp(From.y, To.y, EaseFunctions::Calculate(EaseY, progress)), Z});
}
void TweenPosition::Clear() {
    Target = {};
    // A leftover flag would make the next use of this tween start at the old From.
    FromIsSet = false;
}

TweenTransformWorldPosition3* TweenTransformWorldPosition3::Create(TweenTarget target, Vec3 from, Vec3 to) {
    auto* tween = Take();
    tween->Target = target;
    tween->From = from;
    tween->To = to;
    return tween;
}
void TweenTransformWorldPosition3::Update(float progress) { Target.SetPosition(false, Lerp(From, To, progress)); }
void TweenTransformWorldPosition3::Clear() { Target = {}; }

TweenScale* TweenScale::Create(TweenTarget target, Vec2 to) {
    auto* tween = Take();
    tween->Target = target;
    tween->To = to;
    // With the target gone Z keeps its old value, which goes unused because Update returns early
    // then.
    if (auto* transform = target.Get()) tween->Z = transform->GetLocalScale().z;
    return tween;
}
TweenScale* TweenScale::SetFrom(Vec2 from) {
    From = from;
    FromIsSet = true;
    return this;
}
void TweenScale::Update(float progress) {
    auto* transform = Target.Get();
    if (!transform) return;
    if (!FromIsSet) SetFrom(transform->GetLocalScale().XY());
    transform->SetLocalScale(Vec3(Lerp(From, To, progress), Z));
}
void TweenScale::Clear() {
    Target = {};
    FromIsSet = false;
}

TweenRotate* TweenRotate::Create(TweenTarget target, Vec3 to) {
    auto* tween = Take();
    tween->Target = target;
    tween->To = to;
    return tween;
}
TweenRotate* TweenRotate::Create(TweenTarget target, Vec3 from, Vec3 to) {
    auto* tween = Create(target, to);
    tween->From = from;
    tween->FromIsSet = true;
    return tween;
}
void TweenRotate::Update(float progress) {
    auto* transform = Target.Get();
    if (!transform) return;
    if (!FromIsSet) {
        From = transform->GetLocalAngles();
        FromIsSet = true;
    }
    // All three angles are written, unlike scale, where z is held.
    transform->SetLocalAngles(Lerp(From, To, progress));
}
void TweenRotate::Clear() {
    Target = {};
    FromIsSet = false;
}

}  // namespace Games
