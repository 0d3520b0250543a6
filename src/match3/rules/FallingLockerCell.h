#pragma once
#include "foundation/tweens/OwnTween.h"

namespace Games {

class Cell;

/// Closes one cell to falling chips, for a time or until it is stopped.
class FallingLockerCell {
public:
    FallingLockerCell() = default;
    FallingLockerCell(const FallingLockerCell&) = delete;
    ~FallingLockerCell() { Stop(); }

    void Start(Cell* cell);
    void Start(Cell* cell, float time);
    void Stop();
    /// After that many seconds.
    void Stop(float time);
    bool Active() const { return cell; }

private:
    Cell* cell = nullptr;
    OwnTween tween{YarTweenGroup::Match3};
};

}  // namespace Games
