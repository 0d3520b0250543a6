#pragma once
#include "match3/board/FieldCells.h"
#include <vector>

namespace Games {

class Loach;

/// Knows when each cell was hit last, which is where loaches grow: from a cell hit just now into others hit just now,
/// and on from there in the same moment.
class FieldLoaches : public FieldPart {
public:
    using FieldPart::FieldPart;

    bool Enabled() const;
    void Hit(int col, int row);
    /// Hit no longer ago than loaches wait, plus that time.
    bool IsRecentlyHit(const Cell* cell, float timerOffset) const;
    /// The loach that a bonus blast lets grow into that cell at once, or none.
    Loach* FindLoachToVipGrowingToCell(const Cell* cell) const;
    // Effects that hit many cells one after another hold the clock meanwhile.
    void AddFixedTime();
    void RemoveFixedTime();
    void Clear() override;

private:
    void TryGrow();

    Grid<float> hittingTimes;  // 0: never
    int numFixedTimes = 0;
    float fixedTime = 0;  // when the clock was last held
    std::vector<Loach*> order;
};

}  // namespace Games
