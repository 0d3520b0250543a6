/*
 * Gives the boxes their shared steps for breaking: leave the cell, hold back falling for a while,
 * play clips and splinters.
 */
#include "match3/items/boxes/BoxBase.h"
#include "match3/board/Cell.h"
#include "match3/board/Field.h"
#include "match3/board/FieldView.h"
#include "match3/rules/FieldTasks.h"

namespace Games {

Task* BoxBase::LeaveCell() {
    Task* task = Field->Tasks->FindEnabledToCollect(this);
    // Needs Cell, so the lock has to be taken before RemoveFromCell, as does the search for the
    // goal.
    fallerCellLocker.TryStart(Field, Cell);
    TrackCollect();
    RemoveFromCell();
    CellHitting->CancelHit();
    return task;
}

void BoxBase::UnlockFalling(float delay) {
    tween.Reset();
    tween->DoAfter(delay, [this] { fallerCellLocker.TryStop(Field); });
}

void BoxBase::PlayParticles(std::string_view id) {
    if (View) Field->View->PlayParticles(id, View->PosGlobal());
}

void BoxBase::PlayClip(std::string_view clip, Engine::Call<void()> onComplete) {
    if (View) Swf()->PlayAnimWithFps(clip, Field->Settings.BoxSwfAnimsFps, std::move(onComplete));
    else onComplete();
}

void BoxBase::Clear() {
    activity.TryStop(Field);
    // A box cleared before its timer ran out would otherwise leave the cell locked.
    fallerCellLocker.TryStop(Field);
    tween.Kill();
    Item::Clear();
}

}  // namespace Games
