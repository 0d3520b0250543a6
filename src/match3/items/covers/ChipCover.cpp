/*
 * Takes a cover off its chip in one hit. Hit empties the cell's cover slot at once and cancels the
 * cell's hit to spare the chip, then the derived PlayBurst shows the end and its callback kills
 * the item.
 */
#include "match3/items/covers/ChipCover.h"
#include "match3/board/Cell.h"
#include "match3/board/Field.h"
#include "match3/board/FieldView.h"
#include "match3/board/ViewDepth.h"
#include "match3/rules/FieldTasks.h"

namespace Games {

void ChipCover::Draw(Engine::SceneObject* parent, Engine::Vec3 position) {
    Item::Draw(parent, position);
    View->SetDepth(ViewDepth::Blocks);
    Power = 1;
}

void ChipCover::Hit() {
    DecPower(1);
    Task* task = Field->Tasks->FindEnabledToCollect(this);
    // A growth still running must end here: its completion would stop the activity that the burst
    // needs.
    KillTween();
    activity.TryStart(Field);
    fallerCellLocker.TryStart(Field, Cell);
    TrackCollect();
    RemoveFromCell();
    CellHitting->CancelHit();
    if (task) task->DecCount();
    // With no view there is no burst to wait for.
    if (!View) return Kill();
    // The chip may go while the shreds still fly.
    View->SetParent(Field->View->SceneObject);
    PlayBurst({static_cast<Item*>(this), &Item::Kill});
}

void ChipCover::StartTeleport(int depth) {
    View->SetDepth(depth);
    View->SetMasked(true);
}

void ChipCover::StopTeleport() {
    View->SetDepth(ViewDepth::Blocks);
    View->SetMasked(false);
}

void ChipCover::KillTween() { tween.Kill(); }

void ChipCover::Clear() {
    activity.TryStop(Field);
    fallerCellLocker.TryStop(Field);
    KillTween();
    Item::Clear();
}

}  // namespace Games
