#include "match3/items/spinners/SpinnerFlight.h"
#include "engine/Time.h"
#include "foundation/tweens/TweenBezier.h"
#include "match3/board/Cell.h"
#include "match3/board/Field.h"
#include <algorithm>

namespace Games {

static constexpr float Step = .05f;  // of the way, to tell where it heads

float SpinnerFlight::Move(Engine::Transform* transform, const Field* field, Engine::Vec2 to,
    Engine::Call<void()> onStartScaleOut, Engine::Call<void()> onComplete) {
    const FieldSettings& s = field->Settings;
    // Who aims anew before its step would stand still in this frame.
    if (path && movedAt != Engine::Time::FrameNumber())
        OnProgress(std::min(1.f, progress + Engine::Time::Delta() / duration));
    const Engine::Vec2 from = transform->GetLocalPosition().XY();
    const float far = (to - from).Length() / Field::Cols;
    duration = s.SpinnerFlyDurationMin + far * (s.SpinnerFlyDurationMax - s.SpinnerFlyDurationMin);
    const float scaleOut = std::min(s.SpinnerScaleDurationOut, duration * .5f);
    const float scale = s.SpinnerScaleMin + far * (s.SpinnerScaleMax - s.SpinnerScaleMin);

    const Engine::Vec2 by =
        from + (path && progress > Step ? CalcHeading() * (s.SpinnerUpdateSmoothing * Cell::Size) : StartDirection);
    path = TweenBezier::Reset(path);
    path->Init(transform, true, true, from, by, to + Engine::Vec2(0, Cell::Size), to);
    progress = 0;

    tween.Reset(std::move(onComplete));
    tween->DoProgress({this, &SpinnerFlight::OnProgress}, duration);
    tween->Scale(transform, scale, s.SpinnerScaleDurationIn).SetEase(EaseType::QuadOut);
    tween->DoAfter(duration - scaleOut, std::move(onStartScaleOut));
    tween->Scale(transform, scale, 1, scaleOut).SetDelay(duration - scaleOut).SetEase(EaseType::QuadIn);
    return duration;
}

void SpinnerFlight::OnProgress(float to) {
    progress = to;
    movedAt = Engine::Time::FrameNumber();
    path->Update(to);
}

Engine::Vec2 SpinnerFlight::CalcHeading() const {
    return (path->CalcPos(progress) - path->CalcPos(progress - Step)).XY().Normalized();
}

void SpinnerFlight::Stop() {
    tween.Kill();
    if (TweenBezier* done = std::exchange(path, nullptr)) done->Kill();
    StartDirection = {};
    progress = 0;
}

}  // namespace Games
