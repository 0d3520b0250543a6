/*
 * Turns each hit on a two-cell lump into a lost tooth and, while teeth remain, a batch of stones
 * thrown into cells nearby. Stones are first counted as owed and then made by a timer, which tries
 * again as long as no free cell is found. Hits after the end of play add to the debt without
 * starting the timer, and CreateStones2 starts it later. The last tooth makes no stones: it locks
 * the cells and leads through Destroy to KillAfterHit, both on destroyTimer. Field activities are
 * held during the waits, and Clear lets go of any that remain.
 */
#include "match3/items/lumps/Lump.h"
#include "engine/Random.h"
#include "foundation/utils/ListUtils.h"
#include "match3/board/Field.h"
#include "match3/board/FieldCells.h"
#include "match3/board/FieldItems.h"
#include "match3/board/ItemsFactory.h"
#include "match3/items/lumps/LumpView.h"
#include "match3/items/stones/Stone.h"
#include "match3/rules/FieldTasks.h"
#include "match3/rules/tasks/TaskDestroyItemsWithCreatorsX4.h"

namespace Games {

static ItemKind<Lump> lump(ItemType::Lump,
    {.Size = {1, 2},
        .Task = TaskType::DestroyItemsX4,
        .Views = {ViewType::M3LumpView, ViewType::M3StoneView},
        .Particles = {
            {"m3_lump_destroy_particles", 3}, {"m3_stone_arrived_particles", 3}, {"m3_stone_destroy_particles", 10}}});

M3View* Lump::CreateView() {
    lumpView = M3View::Create<LumpView>(ViewType::M3LumpView);
    lumpView->Field = Field;
    return lumpView;
}

void Lump::DrawHead(Engine::SceneObject* parent, Engine::Vec3 position) {
    ItemX4::DrawHead(parent, position);
    lumpView->SetNumVisibleTeeth(Power);
}

void Lump::PlayTapEffect() {
    // A part with a parent passes the tap on, so the effect plays on the parent.
    if (Parent) return Parent->PlayTapEffect();
    // No tap effect while stones are owed, as it would break into the match animation.
    if (lumpView && stonesNumToCreate <= 0) lumpView->PlayTapEffect();
}

void Lump::HitHead(const Hitting& hitting, MultiCellItem*) {
    if (Power <= 0) return;
    Power--;
    if (lumpView) lumpView->HideRandomTooth();
    if (Power > 0) AddStones();
    else LoseLastTooth(hitting);
}

// ---- Stones

void Lump::AddStones() {
    // A hit while stones are still owed doesn't restart the animation.
    if (stonesNumToCreate <= 0 && lumpView) lumpView->PlayMatchAnim([this] { matchAnimEnded = true; });
    // Hits add up: a second one before the stones are out doubles the debt, and one run of the
    // timer pays it all.
    stonesNumToCreate += NumStonesByOnePower;
    if (!stonesTimer && Field->UserPlaying()) WaitAndCreateStones(Field->Settings.LumpCreateStoneDelay);
}

void Lump::WaitAndCreateStones(float delay) {
    stonesActivityDelayed.TryStart(Field, true);
    stonesTimer.Reset({this, &Lump::CreateStones});
    stonesTimer->Wait(delay);
}

bool Lump::IsWaitingToCreateStones() const {
    // Waiting means that the timer runs and the match animation hasn't ended, or that stones are
    // owed and a cell is free for one. With the animation over and no free cell near, it isn't
    // waiting.
    return (stonesTimer && !matchAnimEnded) || (stonesNumToCreate > 0 && FindEnabledCell());
}

void Lump::CreateStones2() {
    stonesActivity.TryStart(Field);
    // Stones of hits after the end of play; now it goes on.
    if (!stonesTimer) WaitAndCreateStones(Field->Settings.LumpCreateStoneDelay);
}

void Lump::CreateStones() {
    if (TryCreateStones()) {
        stonesTimer.Kill();
        return;
    }
    // What is still owed stays in stonesNumToCreate, so the next try goes on from there.
    WaitAndCreateStones(Field->Settings.RetryDelay());
    Field->SetUnstable();
}

bool Lump::TryCreateStones() {
    if (!Cell) return false;
    ListUtils::Shuffle(Field->Cells->Shuffled);
    // The count drops after a stone is made, so stopping halfway loses none: with 3 owed and room
    // for 1, 2 remain.
    for (; stonesNumToCreate > 0; stonesNumToCreate--) {
        Games::Cell* cell = FindEnabledCell();
        if (!cell) {
            stonesActivity.TryStop(Field);
            return false;
        }
        Field->Items->Create<Stone>(ItemType::Stone)->CreateByLump(this, cell);
    }
    stonesActivity.TryStop(Field);
    stonesActivityDelayed.TryStop(Field);
    matchAnimEnded = false;
    if (lumpView) lumpView->PlayNeutralAnim();
    return true;
}

/// Up to two cells away.
Cell* Lump::FindEnabledCell() const {
    if (!Cell) return nullptr;
    const auto& cells = Field->Cells->Shuffled;
    const int count = int(cells.size()), start = Engine::Random::Range(0, count);
    for (int i = 0; i < count; i++) {
        // Walks backwards from a random start and wraps round, so each cell is looked at once.
        // With 81 cells and a start of 2, the fourth step gives (2 - 3 + 81) % 81 = 80.
        Games::Cell* cell = cells[std::size_t((start - i + count) % count)];
        // The lump fills Row and Row + 1, so two cells beyond it means Row - 2 to Row + 3. With
        // two columns on either side that is an area of 5 by 6.
        const bool near =
            std::abs(cell->Col - Cell->Col) <= 2 && cell->Row >= Cell->Row - 2 && cell->Row <= Cell->Row + 3;
        if (near && !cell->Locked() && cell->Cans().CreateStone()) return cell;
    }
    return nullptr;
}

// ---- The end

void Lump::LoseLastTooth(const Hitting& hitting) {
    const FieldSettings& settings = Field->Settings;
    CellsLockHittingById(hitting.Id);
    activity.TryStart(Field);
    destroyTimer.Reset({this, &Lump::Destroy});
    // The end takes two waits in turn: LumpDestroyDuration until Destroy, then
    // LumpLockFallingDuration until the kill. With .3 and .5 the lump is gone after .8 seconds.
    destroyTimer->Wait(settings.LumpDestroyDuration);
    LockCells(CellLocks::Hitting | CellLocks::Creating);
    LockFalling(settings.LumpLockFallingDuration);
    RemoveFromCellAll();
    CellsCancelHitting();
}

void Lump::Destroy() {
    // This runs from destroyTimer's own callback and sets the same timer again for the second
    // wait.
    destroyTimer.Reset([this] { KillAfterHit(); });
    destroyTimer->Wait(Field->Settings.LumpLockFallingDuration);
    // The stone timer and both stone activities end here, so a retry can't keep the board busy for
    // a lump that is going.
    stonesTimer.Kill();
    stonesActivityDelayed.TryStop(Field);
    stonesActivity.TryStop(Field);
    if (lumpView) lumpView->PlayDestroy();
    if (Task* task = Field->Tasks->FindEnabledToCollect(this)) task->DecCount();
    // No more stones come from here: their number may be told now.
    if (Task* stones = Field->Tasks->FindDestroyItems(ItemType::Stone))
        static_cast<TaskDestroyItemsWithCreatorsX4*>(stones)->UpdateMarkAndCountVisible();
}

void Lump::Clear() {
    // The lump may be cleared at any stage, even halfway through a wait, so all three activities
    // are stopped whichever of them had begun.
    for (FieldActivity* token : {&stonesActivityDelayed, &stonesActivity, &activity}) token->TryStop(Field);
    stonesTimer.Kill();
    destroyTimer.Kill();
    stonesNumToCreate = 0;
    matchAnimEnded = false;
    lumpView = nullptr;
    ItemX4::Clear();
}

}  // namespace Games
