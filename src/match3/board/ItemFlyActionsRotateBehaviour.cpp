/*
 * Turns a transform to an angle or towards a point, at once or through a tween. A new turn stops
 * the running one and starts from the rotation reached so far.
 */
#include "match3/board/ItemFlyActionsRotateBehaviour.h"
#include "engine/Transform.h"

namespace Games {

float ItemFlyActionsRotateBehaviour::PrepareAngle(float angle) {
    // fmod keeps the sign, so -90 needs a full turn added to become 270.
    angle = std::fmod(angle, 360.f);
    return angle < 0 ? angle + 360 : angle;
}

float ItemFlyActionsRotateBehaviour::GetAngleToGlobalPosition(Engine::Vec2 position) const {
    const Engine::Vec2 way = position - sceneTransform->GetPosition().XY();
    return PrepareAngle(Engine::Degrees(std::atan2(way.y, way.x)));
}

void ItemFlyActionsRotateBehaviour::RotateToGlobalPosition(Engine::Vec2 position, float duration, float delay) {
    RotateToAngle(GetAngleToGlobalPosition(position), duration, delay);
}

void ItemFlyActionsRotateBehaviour::RotateToAngle(float angle, float duration, float delay) {
    Stop();
    fromAngle = sceneTransform->GetLocalRotation();
    toAngle = PrepareAngle(angle) - angleOffset;
    // Takes the shorter way: from 350 to 10 the difference of -340 becomes 20, and the turn ends
    // at 370 instead of going back through 180.
    toAngle = fromAngle + std::remainder(toAngle - fromAngle, 360.f);
    if (duration <= 0 && delay <= 0) return DoRotateProgress(1);
    rotateTween.Reset({this, &ItemFlyActionsRotateBehaviour::Stop});
    rotateTween->DoProgress({this, &ItemFlyActionsRotateBehaviour::DoRotateProgress}, duration).SetDelay(delay);
}

void ItemFlyActionsRotateBehaviour::DoRotateProgress(float progress) {
    sceneTransform->SetLocalRotation(Engine::Lerp(fromAngle, toAngle, progress));
}

void ItemFlyActionsRotateBehaviour::Stop() { rotateTween.Kill(); }

}  // namespace Games
