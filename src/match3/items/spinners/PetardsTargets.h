#pragma once
#include "match3/board/FieldCells.h"
#include "match3/board/ItemType.h"
#include <array>
#include <utility>

namespace Games {

/// What a petard would hit in every cell, row, column and square of the board.
class PetardsTargets {
public:
    explicit PetardsTargets(Field* field) : field(field) {}

    /// The board has changed.
    void SetStale() { stale = true; }
    void Clear();
    /// The heaviest place that isn't fully taken yet. Only petards that hit one cell or a square avoid `except`.
    Cell* Find(ItemType bonusType, const Cell* except);
    bool IsEnabled(const Cell* cell);
    void AddFlying(const Cell* cell, int count) { flying[cell->Index] += count; }

private:
    Field* const field;
    using Ranked = std::pair<int, int>;  // mass, and the number of the cell, row or column
    void TryFill();
    void Weigh();
    void WeighFalling();
    bool IsFree(int index) const { return flying[index] < flyingMax[index]; }
    Cell* FindInLine(bool horizontal);
    Cell* FindCell(const std::array<Ranked, 144>& ranked, const Cell* except) const;

    bool stale = true;
    Grid<int> masses, flyingMax, flying;
    std::array<Ranked, 144> cells, squares;
    std::array<Ranked, 12> rows, cols;
};

}  // namespace Games
