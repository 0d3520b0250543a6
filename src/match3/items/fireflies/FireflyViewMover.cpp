#include "match3/items/fireflies/FireflyViewMover.h"
#include "engine/Random.h"
#include "engine/Time.h"
#include "engine/Transform.h"
#include "match3/board/Cell.h"
#include "match3/board/FieldSettings.h"
#include "match3/board/ItemFlyActions.h"

namespace Games {

void FireflyViewMover::FlyTo(const FieldSettings& settings, Engine::Transform* moved, Engine::Vec2 target, float delay,
    Engine::Call<void()> onComplete) {
    transform = moved;
    Prepare(settings, target);
    const float first = settings.FireflyFlyDuration * settings.FireflyFlyBezierMiddlePos,
                second = settings.FireflyFlyDuration - first;
    tween.Reset(std::move(onComplete));
    tween->DoProgress([this](float p) { Move(p); }, first)
        .SetEase(settings.FireflyFlyBezierBeginToMiddleEase)
        .SetDelay(delay);
    tween->DoProgress([this](float p) { Move(1 + p); }, second)
        .SetEase(settings.FireflyFlyBezierMiddleToEndEase)
        .SetDelay(delay + first);
}

void FireflyViewMover::Prepare(const FieldSettings& settings, Engine::Vec2 target) {
    const float side =
        settings.FireflyFlyBezierRandomYRevert && Engine::Random::Range(0, 100) >= 50 ? -Cell::Size : Cell::Size;
    auto up = [side](float cells) { return Engine::Vec2(0, side * cells); };
    from = transform->GetPosition().XY();
    to = target;
    middle = from + (to - from) * settings.FireflyFlyBezierMiddlePos;
    pFrom = from + up(settings.FireflyFlyBezierBeginOffset);
    p1Middle = middle + up(settings.FireflyFlyBezierMiddleOffset);
    p2Middle = middle - up(settings.FireflyFlyBezierMiddleOffset);
    pTo = to - up(settings.FireflyFlyBezierEndOffset);
}

Engine::Vec2 FireflyViewMover::CalcMovePosition(float part) const {
    return part <= 1 ? ItemFlyActionsBezierUtils::CalcCubicBezier(part, from, pFrom, p1Middle, middle)
                     : ItemFlyActionsBezierUtils::CalcCubicBezier(part - 1, middle, p2Middle, pTo, to);
}

void FireflyViewMover::Move(float part) {
    const Engine::Vec2 place = CalcMovePosition(part), way = CalcMovePosition(std::min(part + .01f, 2.f)) - place;
    transform->SetPosition(place);
    if (way.SquareLength() < 1e-10f) return;
    // Steep ways go back for a moment: it doesn't turn round so quickly.
    const float now = transform->GetLocalRotation(), most = 720 * Engine::Time::Delta(),
                turn = std::remainder(Engine::Degrees(std::atan2(way.y, way.x)) - 90 - now, 360.f);
    transform->SetLocalRotation(now + std::clamp(turn, -most, most));
}

void FireflyViewMover::Stop() { tween.Kill(); }

}  // namespace Games
