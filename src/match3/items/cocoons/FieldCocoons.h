#pragma once
#include "foundation/tweens/OwnTween.h"
#include "match3/board/FieldActivity.h"
#include "match3/board/FieldPart.h"

namespace Games {

/// After each move of the player that hit no cocoon, one grows beside another.
class FieldCocoons : public FieldPart {
public:
    using FieldPart::FieldPart;

    void Prepare() override;
    void OnStep() override;
    void OnCocoonHit() { StopWaitingToCreateCocoon(); }
    bool IsWaitingToCreateCocoon() const { return timer; }
    void TryCreateCocoon();
    void StopWaitingToCreateCocoon();
    void Clear() override { StopWaitingToCreateCocoon(); }

private:
    void TryAfter(float delay);
    bool CreateCocoon();

    OwnTween timer{YarTweenGroup::Match3};  // while a growth is pending
    FieldActivity activity;
    bool enabled = false;
};

}  // namespace Games
