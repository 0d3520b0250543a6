#pragma once
#include "engine/Call.h"
#include "engine/Transform.h"
#include "foundation/tweens/OwnTween.h"

namespace Games {

/// Steers a rocket: it always flies the way it points, and turns towards its target. One that has missed slows down and
/// turns harder.
class SnailPetardMoving {
public:
    SnailPetardMoving() = default;
    SnailPetardMoving(const SnailPetardMoving&) = delete;

    /// How much of the angle to its target it makes up in a second, and how long it takes to get there.
    void SetTurnSpeed(float normal, float max, float duration) {
        turnSpeedNormal = normal, turnSpeedMax = max, turnSpeedDuration = duration;
    }
    /// `onComplete` at each arrival; it may set another target or stop.
    void Start(
        Engine::Transform* transform, float speed, Engine::Call<void()> onComplete, Engine::Call<void()> onUpdate);
    void SetTarget(Engine::Vec3 position);
    void Stop();

private:
    void Update();
    void ChangeTurnSpeed(float to, float duration);
    bool HasMissed(float distance);

    Engine::Transform* transform = nullptr;
    bool targetEnabled = false;
    Engine::Vec2 targetPosition;
    float speed = 0, speedNormal = 0;
    float turnSpeed = 0, turnSpeedNormal = 0, turnSpeedMax = 0, turnSpeedDuration = 1;
    float lastDist = 0, lastDistDd = 0;
    OwnTween tween{YarTweenGroup::Match3};
    OwnTween turnTween{YarTweenGroup::Match3};
    Engine::Call<void()> onUpdate, onComplete;
};

}  // namespace Games
