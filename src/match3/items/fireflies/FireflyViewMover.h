#pragma once
#include "engine/Call.h"
#include "engine/Math.h"
#include "foundation/tweens/OwnTween.h"

namespace Engine {
class Transform;
}

namespace Games {

struct FieldSettings;

/// Flies a firefly along two bows, like an S, with its head to where it goes.
class FireflyViewMover {
public:
    FireflyViewMover() = default;
    FireflyViewMover(const FireflyViewMover&) = delete;

    void FlyTo(const FieldSettings& settings, Engine::Transform* transform, Engine::Vec2 to, float delay,
        Engine::Call<void()> onComplete);
    void Stop();

private:
    void Prepare(const FieldSettings& settings, Engine::Vec2 to);
    /// 0 … 1 the first bow, up to 2 the second.
    Engine::Vec2 CalcMovePosition(float part) const;
    void Move(float part);

    Engine::Transform* transform = nullptr;
    Engine::Vec2 from, pFrom, p1Middle, middle, p2Middle, pTo, to;
    OwnTween tween{YarTweenGroup::Match3};
};

}  // namespace Games
