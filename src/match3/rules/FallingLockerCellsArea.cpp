/*
 * Locks each cell of a rectangle in the faller and later unlocks the same ones. The bounds are
 * kept from start to stop, so that both loops visit identical cells.
 */
#include "match3/rules/FallingLockerCellsArea.h"
#include "match3/board/Field.h"
#include "match3/board/FieldCells.h"
#include "match3/rules/FieldFaller.h"

namespace Games {

void FallingLockerCellsArea::TryStart(Field* field, int fromCol, int fromRow, int toCol, int toRow) {
    if (active) return;
    active = true;
    // Columns -2 to 1 become 0 to 1, which keeps the loops on the board. If a lower bound exceeds
    // its upper one, no cell is locked.
    colMin = std::clamp(fromCol, 0, FieldCells::Cols - 1), colMax = std::clamp(toCol, 0, FieldCells::Cols - 1);
    rowMin = std::clamp(fromRow, 0, FieldCells::Rows - 1), rowMax = std::clamp(toRow, 0, FieldCells::Rows - 1);
    for (int col = colMin; col <= colMax; col++)
        for (int row = rowMin; row <= rowMax; row++) field->Faller->LockCell(col, row);
}

void FallingLockerCellsArea::TryStart(Field* field, const Cell* cell) {
    TryStart(field, cell->Col, cell->Row, cell->Col, cell->Row);
}

void FallingLockerCellsArea::TryStop(Field* field) {
    if (!active) return;
    active = false;
    for (int col = colMin; col <= colMax; col++)
        for (int row = rowMin; row <= rowMax; row++) field->Faller->UnlockCell(col, row);
}

}  // namespace Games
