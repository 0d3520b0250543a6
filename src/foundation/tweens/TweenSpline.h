#pragma once
#include "foundation/tweens/EaseFunctions.h"
#include "foundation/tweens/Spline.h"
#include "foundation/tweens/Tween.h"
#include "foundation/tweens/TweenTarget.h"

namespace Games {

/// Moves its target along a spline.
class TweenSpline final : public TweenKind<TweenSpline> {
public:
    TweenTarget Target;
    bool Local = true;
    Spline2D Spline;
    float Z = 0;

    static TweenSpline* Create(
        TweenTarget target, bool local, std::span<const float> times, std::span<const Engine::Vec2> points);
    void Update(float progress) override;
    void Clear();
};

/// Moves its target straight in x and along a spline in y, which has a curve of its own on top of the tic's.
class TweenSplineY final : public TweenKind<TweenSplineY> {
public:
    TweenTarget Target;
    bool Local = true;
    float FromX = 0, ToX = 0;
    Spline1D SplineY;
    EaseType EaseY = EaseType::None;
    float Z = 0;

    static TweenSplineY* Create(TweenTarget target, bool local, float xFrom, float xTo, std::span<const float> yTimes,
        std::span<const float> yPoints, EaseType yEase);
    void Update(float progress) override;
    void Clear();
};

}  // namespace Games
