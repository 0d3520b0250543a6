/*
 * Turns an object about z to one side, back and forth between both sides, then home to the angle
 * it had at Init. Init must come before each Start, because Stop, which also ends a finished run,
 * forgets the target. The tween's end callback carries control from Start to Return and on to
 * Complete.
 */
#include "interface/effects/RotationEffect.h"

namespace Games {

void RotationEffect::Init(Engine::SceneObject* object, const Wobble& how) {
    Stop();
    target = object;
    normal = object->GetTransform().GetLocalAngles();
    this->how = how;
    this->how.Repeat = std::max(1, this->how.Repeat);
}

Tic& RotationEffect::Turn(float from, float to, float duration, EaseType ease) {
    auto at = [this](float z) { return Engine::Vec3(normal.x, normal.y, z); };
    return tween->Rotate(target.Get(), at(from), at(to), duration).SetEase(ease);
}

void RotationEffect::Start(Engine::Call<void()> onEnd) {
    if (!target) return;
    this->onEnd = std::move(onEnd);
    // The two half swings at the ends make up one whole swing. With Duration 1 and Repeat 4 a
    // swing takes .2, so .1 + 4 * .2 + .1 fills the second.
    const float swing = how.Duration / float(how.Repeat + 1), left = normal.z - how.Offset;
    tween.Reset({this, &RotationEffect::Return});
    Turn(normal.z, left, swing / 2, how.EaseStart);
    Turn(left, normal.z + how.Offset, swing, how.EaseBetween)
        .SetDelay(swing / 2)
        .SetRepeat(how.Repeat, RepeatType::Yoyo);
}
void RotationEffect::Return() {
    if (!target) return Complete();
    tween.Reset({this, &RotationEffect::Complete});
    // The angle is read from the object, since the number of repeats decides on which side the
    // swinging ends.
    Turn(target->GetTransform().GetLocalRotation(), normal.z, how.Duration / float(how.Repeat + 1) / 2, how.EaseEnd);
}
void RotationEffect::Complete() {
    // Taken out first because Stop clears the member, and called last so that the callback may
    // start the effect anew.
    auto onEnd = std::exchange(this->onEnd, {});
    Stop();
    if (onEnd) onEnd();
}

void RotationEffect::Stop() {
    tween.Kill();
    onEnd = {};
    if (target) target->GetTransform().SetLocalAngles(normal);
    target = nullptr;
}

}  // namespace Games
