/*
 * Moves a target along a curve in x and y while holding z at what Init read. The Create overloads
 * take a pooled tween and hand it to Init, which puts two, three or four points into one array;
 * Update then evaluates it through CalcPos and reports completion once.
 */
#include "foundation/tweens/TweenBezier.h"

namespace Games {

using Engine::Vec2, Engine::Vec3;

TweenBezier* TweenBezier::Create(TweenTarget target, bool local, Vec2 p1, Vec2 p2) {
    auto* tween = Create();
    tween->Init(target, local, p1, p2);
    return tween;
}
TweenBezier* TweenBezier::Create(TweenTarget target, bool local, Vec2 p1, Vec2 p2, Vec2 p3) {
    auto* tween = Create();
    tween->Init(target, local, false, p1, p2, p3, {});
    return tween;
}
TweenBezier* TweenBezier::Create(TweenTarget target, bool local, Vec2 p1, Vec2 p2, Vec2 p3, Vec2 p4) {
    auto* tween = Create();
    tween->Init(target, local, true, p1, p2, p3, p4);
    return tween;
}

TweenBezier* TweenBezier::Reset(TweenBezier* tween, Engine::Call<void()> onComplete) {
    if (!tween) tween = Create();
    tween->Reset(std::move(onComplete));
    return tween;
}
void TweenBezier::Reset(Engine::Call<void()> onComplete) {
    OnComplete = std::move(onComplete);
    IsCompleted = false;
    Target = {};
}

void TweenBezier::Init(TweenTarget target, bool local, Vec2 p1, Vec2 p2) {
    // The middle point comes from CalcBy: from (0, 0) to (10, 0) it is (5, 5), and the curve
    // passes (5, 2.5) at progress .5.
    Init(target, local, false, p1, CalcBy(p1, p2, .5f, (p1 - p2).Length() * .5f).XY(), p2, {});
}
void TweenBezier::Init(TweenTarget target, bool local, bool cubic, Vec2 p1, Vec2 p2, Vec2 p3, Vec2 p4) {
    Target = target;
    Local = local;
    Z = target.GetPosition(local).z;
    Cubic = cubic;
    Points = {p1, p2, p3, p4};
}

void TweenBezier::Update(float progress) {
    Target.SetPosition(Local, Vec3(CalcPos(progress).XY(), Z));
    if (progress < 1 || IsCompleted) return;
    // Set before the call, and a copy is called, so a callback that resets this tween neither
    // loses the new state nor replaces the function being run.
    IsCompleted = true;
    if (auto onComplete = OnComplete) onComplete();
}

Vec2 TweenBezier::CalcQuad(Vec2 from, Vec2 by, Vec2 to, float t) {
    float s = 1 - t;
    return from * (s * s) + by * (2 * t * s) + to * (t * t);
}
Vec2 TweenBezier::CalcCubic(float t) const {
    float s = 1 - t;
    return Points[0] * (s * s * s) + Points[1] * (3 * t * s * s) + Points[2] * (3 * t * t * s) +
        Points[3] * (t * t * t);
}

Vec3 TweenBezier::CalcBy(Vec2 from, Vec2 to, float position, float offset) {
    Vec2 way = (to - from) * Engine::Clamp01(position), n = way.Normalized();
    // Turning n = (1, 0) a quarter gives (0, 1), so a positive offset goes left where y points up.
    return from + way + Vec2(-n.y, n.x) * offset;
}

void TweenBezier::Clear() {
    OnComplete = nullptr;
    IsCompleted = false;
    Target = {};
}

}  // namespace Games
