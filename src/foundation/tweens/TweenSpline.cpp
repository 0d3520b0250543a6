/*
 * Moves targets along splines whose times and points are handed over at creation. Both kinds read
 * z once in Create and write it back at each Update, so only x and y change.
 */
#include "foundation/tweens/TweenSpline.h"

namespace Games {

TweenSpline* TweenSpline::Create(
    TweenTarget target, bool local, std::span<const float> times, std::span<const Engine::Vec2> points) {
    auto* tween = Take();
    tween->Target = target;
    tween->Local = local;
    tween->Spline.Init(times, points);
    tween->Z = target.GetPosition(local).z;
    return tween;
}
void TweenSpline::Update(float progress) { Target.SetPosition(Local, Engine::Vec3(Spline.CalcPoint(progress), Z)); }
void TweenSpline::Clear() {
    Spline.Clear();
    Target = {};
}

TweenSplineY* TweenSplineY::Create(TweenTarget target, bool local, float xFrom, float xTo,
    std::span<const float> yTimes, std::span<const float> yPoints, EaseType yEase) {
    auto* tween = Take();
    tween->Target = target;
    tween->Local = local;
    tween->FromX = xFrom;
    tween->ToX = xTo;
    tween->SplineY.Init(yTimes, yPoints);
    tween->EaseY = yEase;
    tween->Z = target.GetPosition(local).z;
    return tween;
}
void TweenSplineY::Update(float progress) {
    // Only y takes EaseY; x below follows the plain progress, so the two can run at different
    // paces.
    float y = SplineY.CalcPoint(EaseFunctions::Calculate(EaseY, progress));
    Target.SetPosition(Local, {Engine::Lerp(FromX, ToX, progress), y, Z});
}
void TweenSplineY::Clear() {
    // The fields not reset here are overwritten by Create at the next use.
    SplineY.Clear();
    Target = {};
}

}  // namespace Games
