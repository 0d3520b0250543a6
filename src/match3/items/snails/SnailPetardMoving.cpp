/*
 * Moves a transform along its own heading on each update and turns it by a share of the angle
 * still missing to the target. SetTurnSpeed has to come before Start, which uses its values, and
 * SetTarget after it, because Start clears the target. Without a target the flight goes straight
 * on.
 */
#include "match3/items/snails/SnailPetardMoving.h"
#include "engine/Time.h"

namespace Games {

constexpr float ArrivalDistance = .32f;

void SnailPetardMoving::Start(
    Engine::Transform* moved, float normalSpeed, Engine::Call<void()> complete, Engine::Call<void()> update) {
    transform = moved;
    speed = speedNormal = normalSpeed;
    turnSpeed = lastDist = lastDistDd = 0;
    targetEnabled = false;
    onComplete = std::move(complete);
    onUpdate = std::move(update);
    // Turning eases in from 0, so the first stretch is nearly straight.
    ChangeTurnSpeed(turnSpeedNormal, turnSpeedDuration);
    tween.Reset();
    tween->DoInfin({this, &SnailPetardMoving::Update});
}

void SnailPetardMoving::ChangeTurnSpeed(float to, float duration) {
    turnTween.Reset();
    turnTween->FromTo([this](float value) { turnSpeed = value; }, turnSpeed, to, duration).SetEase(EaseType::QuadIn);
}

void SnailPetardMoving::SetTarget(Engine::Vec3 position) {
    targetEnabled = true;
    targetPosition = position.XY();
    speed = speedNormal;
    lastDistDd = 0;  // or its being further away would count as a miss
    if (turnSpeed <= turnSpeedNormal) return;
    turnSpeed = turnSpeedNormal;
    // Runs from normal to normal; its use is to replace the tween that was still driving the speed
    // up after a miss.
    ChangeTurnSpeed(turnSpeedNormal, turnSpeedDuration);
}

void SnailPetardMoving::Update() {
    const float dt = Engine::Time::Delta(), step = speed * dt;
    float heading = transform->GetLocalRotation();
    const Engine::Vec3 place = transform->GetLocalPosition();
    if (targetEnabled) {
        Engine::Vec2 way = targetPosition - place.XY();
        // A long step could jump over the target, so it widens the radius: speed 10 and a dt of
        // .05 give .5 instead of .32.
        if (way.Length() < std::max(step, ArrivalDistance)) {
            onComplete();
            // The callback may have called Stop, which leaves no transform to move.
            if (!targetEnabled) return;
            way = targetPosition - place.XY();  // to another one, without a stop
        }
        const float distance = way.Length();
        if (HasMissed(distance) && turnSpeed < turnSpeedMax) {
            ChangeTurnSpeed(turnSpeedMax, turnSpeedDuration * .25f);
            speed = speedNormal * .5f;
        }
        // Heading 0 points along +y and grows anticlockwise, hence the minus: a target straight to
        // the left gives 90.
        const float wanted = Engine::Degrees(std::atan2(-way.x, way.y));
        // Takes the short way round: from -170 to 170 the difference of 340 becomes -20. The cap
        // of 1 prevents turning past the target on a long frame.
        heading += std::remainder(wanted - heading, 360.f) * std::min(1.f, dt * turnSpeed);
        transform->SetLocalRotation(heading);
    }
    const float angle = Engine::Radians(heading);
    transform->SetLocalPosition(place + Engine::Vec3(-std::sin(angle) * step, std::cos(angle) * step, 0));
    onUpdate();
}

/// It has just passed its nearest point.
bool SnailPetardMoving::HasMissed(float distance) {
    const float change = distance - std::exchange(lastDist, distance);
    const float before = std::exchange(lastDistDd, change);
    // Distances of 2, 1.5 and 1.6 give changes of -.5 and then .1, which is a miss.
    return change > 0 && before < 0;
}

void SnailPetardMoving::Stop() {
    tween.Kill();
    turnTween.Kill();
    transform = nullptr;
    targetEnabled = false;
}

}  // namespace Games
