/*
 * Creates the cells once and owns them as long as it lives; the other methods mostly pass a call
 * on to each cell.
 */
#include "match3/board/FieldCells.h"

namespace Games {

FieldCells::FieldCells(Games::Field* field) : FieldPart(field) {
    // Cells are made column by column but indexed by row: column 3, row 2 lands at 2 * 12 + 3 =
    // 27.
    for (int col = 0; col < Cols; col++)
        for (int row = 0; row < Rows; row++)
            List[row * Cols + col] = cells.emplace_back(new Cell(this, col, row)).get();
    Shuffled = List;
    for (int i = 0; i < Count; i++) ShuffledIndexes[i] = i;
    MatchColors.Fill(-1);
}

void FieldCells::Init() {
    for (Cell* cell : List) cell->Init();
}
void FieldCells::Clear() {
    for (Cell* cell : List) cell->Clear();
}
int FieldCells::CountWith(ItemType type) const {
    return int(std::ranges::count_if(List, [type](const Cell* cell) { return cell->Items.Has(type); }));
}

void FieldCells::Refresh() {
    for (Cell* cell : List) cell->Refresh();
}
void FieldCells::RefreshMatchColors() {
    for (Cell* cell : List) cell->RefreshMatchColor();
}

}  // namespace Games
