/*
 * Runs one flight on a single tween: progress drives a bezier path while scale and rotation run
 * beside it, and the replaced item shrinks. The end of the scaling, not of the path, finishes the
 * flight. Start first stops an earlier flight, and Stop drops the callback without calling it.
 */
#include "match3/items/candies/ItemFlyEffect.h"
#include "engine/Random.h"
#include "engine/Transform.h"
#include "foundation/tweens/TweenBezier.h"
#include "match3/board/FieldSettings.h"
#include "match3/board/Item.h"
#include "match3/board/M3View.h"
#include <cmath>

namespace Games {

void ItemFlyEffect::Start(Engine::Transform* transform, const CandyMoveEffectData& d, Engine::Vec2 from,
    Engine::Vec2 to, Item* under, Engine::Call<void()> then) {
    Stop();
    replaced = under;
    onComplete = std::move(then);
    const float k = Engine::Random::Range(d.KoefDurationMin, d.KoefDurationMax);
    accelerationStart = d.DelayAcceleration;
    // With Acceleration .5, k 1 and DurationFly 2 this is 1. If it sets in at progress .5, then at
    // .75 the path gets .25 extra and is already at its end.
    acceleration = d.Acceleration * k * d.DurationFly;
    path = TweenBezier::Create(transform, true, from, to);

    tween.Reset();
    tween->DoProgress({this, &ItemFlyEffect::OnProgress}, k * d.DurationFly);

    float time = 0;
    auto scale = [&](float a, float b, float duration, EaseType ease) {
        // Each stage is delayed by the sum of those before it, so they run in turn and time ends
        // as their total.
        tween->Scale(transform, a, b, k * duration).SetDelay(time).SetEase(ease);
        time += k * duration;
    };
    transform->SetLocalScale(d.ScaleMin);
    scale(d.ScaleMin, d.ScaleBetween, d.DurationMinToBetween, EaseType::QuadOut);
    scale(d.ScaleBetween, d.ScaleMax, d.DurationBetweenToMax, EaseType::QuadOut);
    scale(d.ScaleMax, 1, d.DurationMaxToBase, EaseType::QuadIn);
    tween->DoProgress({this, &ItemFlyEffect::Shrink}, time).SetEase(EaseType::BackIn);
    tween->DoAfter(time, {this, &ItemFlyEffect::OnEnd});

    const float firstTurn = k * d.DurationRotation1, secondTurn = k * d.DurationRotation2;
    const float middle = d.SpeedRotation1 * firstTurn, end = middle + d.SpeedRotation2 * secondTurn;
    tween->Rotate(transform, 0, middle, firstTurn);
    tween->Rotate(transform, middle, end, secondTurn).SetDelay(firstTurn);
    // In what is left of the flight it comes upright, by the shorter way.
    const float turned = firstTurn + secondTurn;
    // An end of 500 degrees goes back to 360, not on to 720. If the turns fill the whole time,
    // OnEnd sets it upright.
    if (turned < time) tween->Rotate(transform, end, 360 * std::round(end / 360), time - turned).SetDelay(turned);
}

void ItemFlyEffect::OnProgress(float progress) {
    const float gained = acceleration * std::max(0.f, progress - accelerationStart);
    path->Update(std::min(1.f, progress + gained));
}

void ItemFlyEffect::Shrink(float progress) {
    // The item may have died or lost its view during the flight.
    if (Item* under = replaced.Get(); under && under->View) under->View->SetScale(1 - progress);
}

void ItemFlyEffect::OnEnd() {
    // Taken out first, because Stop clears it. It is called last, so that it finds the effect at
    // rest and may start another flight.
    auto then = std::exchange(onComplete, {});
    path->Update(1);
    if (Engine::Transform* landed = path->Target.Get()) landed->SetLocalRotation(0);
    Stop();
    if (then) then();
}

void ItemFlyEffect::Stop() {
    tween.Kill();
    if (TweenBezier* done = std::exchange(path, nullptr)) done->Kill();
    onComplete = {};
    replaced = {};
}

}  // namespace Games
