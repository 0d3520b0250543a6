#pragma once
#include "foundation/tweens/OwnTween.h"
#include "match3/board/FieldActivity.h"
#include "match3/board/Item.h"
#include "match3/board/SwfView.h"
#include "match3/rules/FallingLockerCellsArea.h"

namespace Games {

/// What the boxes of one cell share: layers break one a hit; the last gives the cell free while its splinters still
/// fly.
class BoxBase : public Item {
public:
    void Clear() override;

protected:
    /// The last layer is gone. Gives the goal to count down.
    Task* LeaveCell();
    /// Chips may fall into the cell again after that time.
    void UnlockFalling(float delay);
    void PlayParticles(std::string_view id);
    /// Plays a clip at the boxes' rate; on a board that isn't shown it is over at once.
    void PlayClip(std::string_view clip, Engine::Call<void()> onComplete);

    SwfView* Swf() const { return static_cast<SwfView*>(View); }

    FieldActivity activity;
    FallingLockerCellsArea fallerCellLocker;

private:
    OwnTween tween{YarTweenGroup::Match3};
};

}  // namespace Games
