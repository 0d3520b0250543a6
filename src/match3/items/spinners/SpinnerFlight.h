#pragma once
#include "engine/Call.h"
#include "engine/Math.h"
#include "foundation/tweens/OwnTween.h"

namespace Engine {
class Transform;
}

namespace Games {

class Field;
class TweenBezier;

/// One bent move after another: each goes on in the direction of the last, comes down onto its end from above, and is
/// larger in between, as if it were nearer. On the board, which may shake meanwhile.
class SpinnerFlight {
public:
    Engine::Vec2 StartDirection;  // of the first move

    SpinnerFlight() = default;
    SpinnerFlight(const SpinnerFlight&) = delete;
    ~SpinnerFlight() { Stop(); }

    /// Gives the seconds it takes.
    float Move(Engine::Transform* transform, const Field* field, Engine::Vec2 to, Engine::Call<void()> onStartScaleOut,
        Engine::Call<void()> onComplete);
    void Stop();

private:
    void OnProgress(float to);
    Engine::Vec2 CalcHeading() const;

    OwnTween tween{YarTweenGroup::Match3};
    TweenBezier* path = nullptr;
    float duration = 0, progress = 0;  // on the path
    int movedAt = 0;                   // the last frame in which it moved
};

}  // namespace Games
