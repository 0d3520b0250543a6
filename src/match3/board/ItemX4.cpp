/*
 * Spreads one call over the pieces of a multi-cell item: ForAll visits them, and each acts on its
 * own CellHitting, which must be set by then. Drawing is left to the head alone.
 */
#include "match3/board/ItemX4.h"
#include "match3/board/Cell.h"
#include "match3/board/Field.h"

namespace Games {

void ItemX4::Kill() {
    // In the editor the whole item goes at once; otherwise, or with no field, only this piece
    // does.
    if (Field && Field->Editing) KillAll();
    else Item::Kill();
}

void ItemX4::Draw(Engine::SceneObject* parent, Engine::Vec3 position) {
    if (IsHead()) DrawHead(parent, position);
}

void ItemX4::LockCells(CellLocks locks, bool useActivity) {
    ForAll([=](MultiCellItem* piece) {
        if (useActivity) piece->CellHitting->Lock(locks);
        else piece->CellHitting->LockWithoutActivity(locks);
    });
}

void ItemX4::HardLockCells(CellHardLocks locks) {
    ForAll([=](MultiCellItem* piece) { piece->CellHitting->AddHardLock(locks); });
}

void ItemX4::CellsCancelHitting() {
    ForAll([](MultiCellItem* piece) { piece->CellHitting->CancelHit(); });
}

void ItemX4::CellsLockHittingById(std::int64_t id) {
    ForAll([=](MultiCellItem* piece) { piece->LockHittingById(id); });
}

void ItemX4::RefreshCells() {
    ForAll([](MultiCellItem* piece) { piece->CellHitting->Refresh(); });
}

void ItemX4::KillAfterHit() {
    ForAll([](MultiCellItem* piece) {
        // Taken before the kill, because the cell must still be refreshed once the piece is gone.
        Games::Cell* cell = piece->CellHitting;
        piece->Kill();
        cell->Refresh();
    });
    // Runs once, after the last piece, not once per piece.
    OnKillAfterHitComplete();
}

void ItemX4::KillAfterHitWithoutRefresh() {
    ForAll([](MultiCellItem* piece) { piece->Kill(); });
}

}  // namespace Games
