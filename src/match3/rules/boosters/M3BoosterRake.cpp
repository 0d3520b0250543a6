/*
 * Strikes a whole line of cells through the tapped one, with a view that sweeps along it. Execute
 * is shared, and the two kinds differ in their view, their falling setting and FindCell, which
 * walks along a row or a column. The booster ends when both the view and the timed hits are done.
 */
#include "match3/rules/boosters/M3BoosterRake.h"
#include "core/Game.h"
#include "core/SoundsManager.h"
#include "match3/board/Field.h"
#include "match3/board/FieldCells.h"
#include "match3/items/lifts/FieldLifts.h"
#include "match3/items/loaches/FieldLoaches.h"
#include "match3/rules/boosters/M3BoosterRakeView.h"

namespace Games {

static constexpr int Length = FieldCells::Cols;
static constexpr float CellDelay = 1 / 24.f;

M3BoosterRakeView* M3BoosterRake::CreateView() const {
    return M3View::Create<M3BoosterRakeView>(ViewType::M3BoosterRakeView);
}
bool M3BoosterRake::BlocksFalling() const { return field->Settings.LightBlockFallingH; }
Cell* M3BoosterRake::FindCell(const Cell* tapped, int index) const { return field->Cells->Find(index, tapped->Row); }

M3BoosterRakeView* M3BoosterRakeV::CreateView() const {
    return M3View::Create<M3BoosterRakeVView>(ViewType::M3BoosterRakeVView);
}
bool M3BoosterRakeV::BlocksFalling() const { return field->Settings.LightBlockFallingV; }
// Keeps the column and steps through the rows: a tap in column 4 with index 2 gives column 4, row
// 2.
Cell* M3BoosterRakeV::FindCell(const Cell* tapped, int index) const { return field->Cells->Find(tapped->Col, index); }

void M3BoosterRake::OnTap(Cell* cell) {
    if (!cell || !cell->Items.Bg()) PutBack();
    else if (!field->Lifts->Moving()) Execute(cell);
}

void M3BoosterRake::Execute(const Cell* tapped) {
    M3Booster::Execute();
    activity.TryStart(field);
    // The flag records that the time was added, so Clear removes it only then.
    if (!std::exchange(fixedLoaches, true)) field->Loaches->AddFixedTime();

    const Cell *first = FindCell(tapped, 0), *last = FindCell(tapped, Length - 1);
    viewCompleted = false;
    view = CreateView();
    view->Play(field, [this] { viewCompleted = true, TryComplete(); }, tapped->Pos, first->Pos, last->Pos);

    tween.Reset({this, &M3BoosterRake::TryComplete});
    tween->DoAfter(field->Settings.RakeSoundDelay, [] { Game::Sounds->Play("m3_booster_rake_activate_sound"); });
    if (BlocksFalling()) fallingLockerCells.TryStart(field, first->Col, first->Row, last->Col, last->Row);
    const Hitting hitting = Hitting::Create(HittingType::ByBonus);
    for (int i = 0; i < Length; i++) {
        Cell* cell = FindCell(tapped, i);
        // Hits follow the sweep: index 0 falls at HitDelay, index 3 comes 3/24 = 0.125 s later.
        // The cell and the shared hitting are captured by value because the loop is over by then.
        tween->DoAfter(
            M3BoosterRakeView::HitDelay + float(i) * CellDelay, [cell, hitting] { cell->HitByBonus(hitting); });
    }
}

void M3BoosterRake::TryComplete() {
    // Both the view and the tween call this on ending; the earlier call does nothing and the later
    // one completes.
    if (viewCompleted && !tween->Active()) Complete();
}

// Also runs when the rake was never applied, hence the checks on the flag and the view.
void M3BoosterRake::Clear() {
    activity.TryStop(field);
    fallingLockerCells.TryStop(field);
    if (std::exchange(fixedLoaches, false)) field->Loaches->RemoveFixedTime();
    if (M3BoosterRakeView* shown = std::exchange(view, nullptr)) shown->Kill();
    tween.Kill();
    M3Booster::Clear();
}

}  // namespace Games
