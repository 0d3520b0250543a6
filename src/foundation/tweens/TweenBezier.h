#pragma once
#include "engine/Call.h"
#include "foundation/tweens/Tween.h"
#include "foundation/tweens/TweenTarget.h"
#include <array>

namespace Games {

/// Moves its target along a quadratic or cubic curve. Also driven by hand: Reset before each use, Init to aim it, then
/// Update with a progress of one's own; OnComplete comes once, at the first progress of 1 or more.
class TweenBezier final : public TweenKind<TweenBezier> {
public:
    TweenTarget Target;
    bool Local = true, Cubic = false;
    std::array<Engine::Vec2, 4> Points;
    float Z = 0;
    bool IsCompleted = false;
    Engine::Call<void()> OnComplete;

    static TweenBezier* Create() { return Take(); }
    /// Bulges to the left of the way by half its length.
    static TweenBezier* Create(TweenTarget target, bool local, Engine::Vec2 p1, Engine::Vec2 p2);
    static TweenBezier* Create(TweenTarget target, bool local, Engine::Vec2 p1, Engine::Vec2 p2, Engine::Vec2 p3);
    static TweenBezier* Create(
        TweenTarget target, bool local, Engine::Vec2 p1, Engine::Vec2 p2, Engine::Vec2 p3, Engine::Vec2 p4);
    /// Makes one when there is none.
    [[nodiscard]] static TweenBezier* Reset(TweenBezier* tween, Engine::Call<void()> onComplete = {});
    void Reset(Engine::Call<void()> onComplete);
    void Reset() { Reset(Engine::Call<void()>()); }

    void Init(TweenTarget target, bool local, Engine::Vec2 p1, Engine::Vec2 p2);
    void Init(
        TweenTarget target, bool local, bool cubic, Engine::Vec2 p1, Engine::Vec2 p2, Engine::Vec2 p3, Engine::Vec2 p4);

    void Update(float progress) override;
    /// The curve's point; moves nothing.
    Engine::Vec3 CalcPos(float progress) const { return Cubic ? CalcCubic(progress) : CalcQuad(progress); }
    Engine::Vec2 CalcQuad(float t) const { return CalcQuad(Points[0], Points[1], Points[2], t); }
    Engine::Vec2 CalcCubic(float t) const;
    /// For what aims anew while it flies.
    static Engine::Vec2 CalcQuad(Engine::Vec2 from, Engine::Vec2 by, Engine::Vec2 to, float t);
    /// The point at a fraction of the way, pushed `offset` to the left of it.
    static Engine::Vec3 CalcBy(Engine::Vec2 from, Engine::Vec2 to, float position, float offset);

    void Clear();
};

}  // namespace Games
