#pragma once
#include "foundation/tweens/OwnTween.h"
#include "match3/board/SwfView.h"

namespace Games {

class Field;

class SoapBubbleView final : public SwfView {
public:
    Games::Field* Field = nullptr;

    /// It bobs until it bursts.
    void StartIdleMoving();
    void OnHit();

    void CreateSceneObject() override;
    void Clear() override;

private:
    Engine::Transform* swfTransform = nullptr;
    Engine::Vec2 swfTransformPos;  // at rest
    OwnTween tween{YarTweenGroup::Match3};
};

}  // namespace Games
