/*
 * Holds one cell's lock in the faller; the stored cell pointer is both the address for unlocking
 * and the mark of being active.
 */
#include "match3/rules/FallingLockerCell.h"
#include "match3/board/Cell.h"
#include "match3/board/Field.h"
#include "match3/rules/FieldFaller.h"

namespace Games {

void FallingLockerCell::Start(Cell* to) {
    if (cell) return;
    cell = to;
    cell->Field->Faller->LockCell(cell->Col, cell->Row);
}

void FallingLockerCell::Start(Cell* to, float time) {
    // If a cell is already held, the new one is ignored, yet the timer restarts for the held one.
    Start(to);
    Stop(time);
}

void FallingLockerCell::Stop(float time) {
    if (!cell) return;
    // A later time limit replaces the earlier one.
    tween.Reset();
    tween->DoAfter(time, [this] { Stop(); });
}

void FallingLockerCell::Stop() {
    if (!cell) return;
    tween.Kill();
    const Cell* locked = std::exchange(cell, nullptr);
    locked->Field->Faller->UnlockCell(locked->Col, locked->Row);
}

}  // namespace Games
