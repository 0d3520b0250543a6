#include "match3/board/ChipDeform.h"
#include "engine/Transform.h"
#include "match3/board/Cell.h"

namespace Games {

ChipDeform::~ChipDeform() { Stop(); }

void ChipDeform::PlayAfterMoving(
    const FieldSettings& s, Engine::Transform* view, Engine::Vec3 rest, float speed, bool scale) {
    state = ChipDeformState::Landing;
    sceneTransform = view;
    position = rest;
    view->SetLocalPosition(Engine::Vec3(view->GetLocalPosition().XY(), rest.z));

    const float fast = Engine::Clamp01((speed - s.SpeedMin) / (s.SpeedMax - s.SpeedMin));
    const float k = Engine::Lerp(s.DeformKoeffMin, s.DeformKoeffMax, fast);
    const float down = s.DeformDownDuration * k, up = s.DeformUpDuration * k, end = s.DeformEndDuration * k;
    const Engine::Vec2 middle = rest.XY();
    const Engine::Vec2 low(middle.x, middle.y - k * s.DeformDownDY * Cell::Size);
    const Engine::Vec2 high(middle.x, middle.y + k * s.DeformUpDY * Cell::Size);

    tween.Reset({this, &ChipDeform::Complete});
    tween->Move(view, low, down).SetEase(EaseType::SineOut);
    tween->Move(view, low, high, up).SetEase(EaseType::SineInOut).SetDelay(down);
    tween->Move(view, high, middle, end).SetEase(EaseType::SineIn).SetDelay(down + up);
    if (!scale) {
        tween->Scale(view, 1.f, down).SetEase(EaseType::SineIn);
        return;
    }
    const Engine::Vec2 flat = s.DeformDownScale * k, tall = s.DeformUpScale * k;
    tween->Scale(view, flat, down).SetEase(EaseType::SineOut);
    tween->Scale(view, flat, tall, up).SetEase(EaseType::SineInOut).SetDelay(down);
    tween->Scale(view, tall, Engine::Vec2(1, 1), end).SetEase(EaseType::SineIn).SetDelay(down + up);
}

void ChipDeform::Hold(Engine::Transform* view, Engine::Vec3 rest) {
    constexpr Engine::Vec2 squashed(1.14f, 1), tall(1.05f, 1.11f), held(1.08f, 1.08f);
    CompleteIfActive();
    state = ChipDeformState::Held;
    sceneTransform = view;
    position = rest;
    view->SetLocalScale({squashed.x, squashed.y, 1});
    tween.Reset();
    tween->Scale(view, squashed, tall, .07f).SetEase(EaseType::SineInOut);
    tween->Scale(view, tall, held, .08f).SetEase(EaseType::SineInOut).SetDelay(.07f);
}

void ChipDeform::LetGo() {
    if (state != ChipDeformState::Held) return;
    tween.Reset({this, &ChipDeform::Complete});
    tween->Scale(sceneTransform, 1.f, .15f).SetEase(EaseType::BackOut);
}

void ChipDeform::Settle(Engine::Transform* view, Engine::Vec3 rest) {
    if (Active() || view->GetLocalScale().x == 1) return;
    state = ChipDeformState::Held;
    sceneTransform = view;
    position = rest;
    LetGo();
}

void ChipDeform::ReturnScaleIfActive() {
    if (!Active() || state == ChipDeformState::ReturningScale) return;
    state = ChipDeformState::ReturningScale;
    float duration = std::abs(sceneTransform->GetLocalScale().x - 1) * .2f;
    if (duration < .016f) {
        sceneTransform->SetLocalScale(1);
        return Stop();
    }
    StopBlowing();
    tween.Reset({this, &ChipDeform::Stop});
    tween->Scale(sceneTransform, 1.f, duration).SetEase(EaseType::QuadOut);
}

void ChipDeform::Stop() {
    state = ChipDeformState::None;
    sceneTransform = nullptr;
    tween.Kill();
    StopBlowing();
}

void ChipDeform::Complete() {
    sceneTransform->SetLocalPosition(position);
    sceneTransform->SetLocalScale(1);
    Stop();
}

// ---- Blasts nearby

void ChipDeform::TryPlayNearBlowEffect(
    Engine::Transform* view, Engine::Vec3 rest, Engine::Vec2 center, const ChipDeformByBlowSettings& settings) {
    float distance = (rest.XY() - center).Length(), radius = settings.Radius * Cell::Size;
    if (distance >= radius) return;
    sceneTransform = view;
    position = rest;
    state = ChipDeformState::Blowing;
    blowSettings = &settings;
    radiusProgress = distance / radius;
    posStarted = view->GetLocalPosition().XY();
    blowCenters.push_back(center);
    if (!blowingTimer) {
        blowingTimer.Reset({this, &ChipDeform::OnBlowQueueComplete});
    }
    blowingTimer->DoAfter(settings.Delay(radiusProgress), {this, &ChipDeform::PlayNearBlowEffect});
}

void ChipDeform::PlayNearBlowEffect() {
    tween.Reset({this, &ChipDeform::OnBlowEffectComplete});
    const float duration = blowSettings->Duration(radiusProgress);
    tween->DoProgress({this, &ChipDeform::UpdateBlowEffect}, duration);
    tween->Scale(sceneTransform, 1.f, duration);  // it may still be squashed
}

void ChipDeform::UpdateBlowEffect(float progress) {
    if (blowCenters.empty()) return;
    Engine::Vec2 base = Engine::Lerp(posStarted, position.XY(), progress);
    Engine::Vec2 away = base - blowCenters.front();
    float length = away.Length();
    if (length > .00001f)
        base += away * (blowSettings->Strength(radiusProgress) * blowSettings->Offset(progress) / length);
    sceneTransform->SetLocalPosition(base);
}

void ChipDeform::OnBlowEffectComplete() {
    if (!blowCenters.empty()) blowCenters.erase(blowCenters.begin());
    if (blowingTimer) tween.Kill();
    else Complete();
}

void ChipDeform::OnBlowQueueComplete() {
    blowingTimer.Kill();
    if (!tween) Complete();
}

void ChipDeform::StopBlowing() {
    blowingTimer.Kill();
    blowCenters.clear();
}

}  // namespace Games
