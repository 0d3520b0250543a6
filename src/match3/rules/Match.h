#pragma once
#include "match3/board/ItemType.h"
#include <vector>

namespace Games {

class Cell;
class Field;
class FieldMatches;

/// Cells of one colour that are hit together, and the bonus that they leave.
class Match {
public:
    std::vector<Cell*> Cells;               // column by column
    ItemType Bonus = ItemType::SimpleChip;  // SimpleChip for none
    int Color = 0;

    void Start(int color);
    void Add(Cell* cell, ItemType type);
    void Execute(Field& field);

private:
    Cell* FindCellForBonus(const FieldMatches& matches) const;
    void HitCells(Cell* cellForBonus);
    void CreateBonus(Field& field, Cell* cell) const;
};

}  // namespace Games
