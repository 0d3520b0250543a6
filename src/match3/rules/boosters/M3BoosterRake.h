#pragma once
#include "foundation/tweens/OwnTween.h"
#include "match3/board/FieldActivity.h"
#include "match3/rules/FallingLockerCellsArea.h"
#include "match3/rules/boosters/M3Booster.h"

namespace Games {

class M3BoosterRakeView;

/// Rakes the tapped row, from left to right.
class M3BoosterRake : public M3Booster {
private:
    void Clear() override;
    void OnTap(Cell* cell) override;
    void Execute(const Cell* tapped);
    void TryComplete();

    virtual M3BoosterRakeView* CreateView() const;
    virtual bool BlocksFalling() const;
    /// One of the twelve that are raked with that one.
    virtual Cell* FindCell(const Cell* tapped, int index) const;

    M3BoosterRakeView* view = nullptr;
    OwnTween tween{YarTweenGroup::Match3};
    FieldActivity activity;
    FallingLockerCellsArea fallingLockerCells;
    bool viewCompleted = false, fixedLoaches = false;
};

/// Rakes the tapped column, from the top.
class M3BoosterRakeV final : public M3BoosterRake {
private:
    M3BoosterRakeView* CreateView() const override;
    bool BlocksFalling() const override;
    Cell* FindCell(const Cell* tapped, int index) const override;
};

}  // namespace Games
