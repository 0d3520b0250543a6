#pragma once
#include "engine/Math.h"
#include "foundation/tweens/OwnTween.h"

namespace Engine {
class Transform;
}

namespace Games {

/// Turns a flying view towards where it goes, by the shorter way.
class ItemFlyActionsRotateBehaviour {
public:
    /// The picture looks into the direction of the offset, in degrees.
    ItemFlyActionsRotateBehaviour(Engine::Transform* transform, float angleOffset)
        : sceneTransform(transform), angleOffset(angleOffset) {}
    ItemFlyActionsRotateBehaviour(const ItemFlyActionsRotateBehaviour&) = delete;

    void RotateToGlobalPosition(Engine::Vec2 position, float duration, float delay);
    void RotateToAngle(float angle, float duration, float delay);
    float GetAngleToGlobalPosition(Engine::Vec2 position) const;
    /// 0 up to, not including, 360.
    static float PrepareAngle(float angle);
    bool Rotating() const { return rotateTween; }
    void Stop();

private:
    void DoRotateProgress(float progress);

    Engine::Transform* sceneTransform;
    float angleOffset, fromAngle = 0, toAngle = 0;
    OwnTween rotateTween;
};

}  // namespace Games
