#pragma once
#include "foundation/tweens/OwnTween.h"
#include "match3/board/FieldActivity.h"
#include "match3/board/FieldPart.h"

namespace Games {

/// Lets the soap bubbles drift after each move of the player.
class FieldSoapBubbles : public FieldPart {
public:
    using FieldPart::FieldPart;

    void OnStep() override;
    bool IsWaitingToMove() const { return activity.Active(); }
    void Move();
    void TryMoveBubbles();
    void StopWaitingToMove();
    void Clear() override { StopWaitingToMove(); }

private:
    void MoveAfter(float delay);
    bool HasReadyToMove() const;

    OwnTween timer{YarTweenGroup::Match3};
    FieldActivity activity;  // delayed: bubbles never keep the board busy while they wait
};

}  // namespace Games
