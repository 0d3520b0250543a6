/*
 * Turns hits on a bed into beets thrown onto the board. HitHead raises owed and pending, and a
 * short timer leads to CreateBeets, which locks a target cell and has the view pull a beet. The
 * view calls back when the beet jumps, to throw it at the oldest target, and when a new one has
 * grown, to serve what is still owed. When the shared count runs out, Finish waits until nothing
 * is pending or moving, then withers the bed.
 */
#include "match3/items/beet/BeetGenerator.h"
#include "core/Game.h"
#include "core/SoundsManager.h"
#include "engine/Random.h"
#include "match3/board/Chip.h"
#include "match3/board/Field.h"
#include "match3/board/FieldCells.h"
#include "match3/board/FieldView.h"
#include "match3/board/ItemsFactory.h"
#include "match3/items/beet/BeetGeneratorView.h"
#include "match3/items/beet/FieldBeetGenerator.h"

namespace Games {

static ItemKind<BeetGenerator> beetGenerator(ItemType::BeetGenerator,
    {.Size = {1, 2}, .Views = {ViewType::M3BeetGeneratorView}, .Particles = {{"m3_beet_generator_hit_particles", 3}}});

M3View* BeetGenerator::CreateView() {
    bedView = M3View::Create<BeetGeneratorView>(ViewType::M3BeetGeneratorView);
    bedView->Field = Field;
    return bedView;
}

void BeetGenerator::DrawHead(Engine::SceneObject* parent, Engine::Vec3 position) {
    ItemX4::DrawHead(parent, position);
    bedView->OnJump = {this, &BeetGenerator::CreateBeet};
    bedView->OnFree = {this, &BeetGenerator::CreateBeets};
    // A bed can be drawn when no more beets are needed; a duration of zero then removes them at
    // once, without an animation.
    if (Power > 0) bedView->ShowFull();
    else bedView->Wither(0);
    Field->OnExecuteActivitiesDelayed.Add(this, &BeetGenerator::OnDelayed);
}

void BeetGenerator::PlayTapEffect() {
    if (Parent) return Parent->PlayTapEffect();
    if (Power > 0 && bedView) bedView->PlayTapEffect();
}

int BeetGenerator::GetSpinnersTotal() const { return bedView ? bedView->FreeBeetCount() : 0; }

void BeetGenerator::HitByCaterpillar(const Hitting& hitting) {
    auto* head = static_cast<BeetGenerator*>(GetHead());
    head->CellHitting->HitByCaterpillar(head, hitting);
}

void BeetGenerator::HitHead(const Hitting& hitting, MultiCellItem* part) {
    // Both cells of the bed can pass on the same hitting; saving it makes it count once, so one
    // blast pulls one beet.
    if (IsSavedHitting(hitting) || Power <= 0) return;
    SaveHitting(hitting);
    Game::Sounds->Play("m3_flower_hit_sound");
    if (View) Field->View->PlayParticles("m3_beet_generator_hit_particles", part->CellHitting->PosGlobal());
    activity.TryStart(Field);
    owed++;
    pending++;
    // Hits that come close together are served together.
    WaitAndCreateBeets(.15f);
    // Lowers the count shared by all beds. On the last beet this comes back into Finish before it
    // returns; pending, raised above, then holds off the withering.
    Field->BeetGenerator->OnHit();
}

void BeetGenerator::WaitAndCreateBeets(float seconds) {
    timer.Reset();
    timer->DoAfter(seconds, {this, &BeetGenerator::CreateBeets});
}

void BeetGenerator::CreateBeets() {
    while (owed > 0) {
        Games::Cell* cell = FindEnabledCell();
        if (!cell) {
            // With no cell to fill, waitActivity takes over from activity until OnDelayed finds a
            // cell or a beet is pulled. If only a free beet is missing, activity is left as it is.
            activity.TryStop(Field);
            waitActivity.TryStart(Field, true);
        }
        if (!cell || !bedView->FreeBeetCount()) {
            WaitAndCreateBeets(.1f);
            return Field->SetUnstable();
        }
        waitActivity.TryStop(Field);
        activity.TryStop(Field);
        owed--;
        targets.push_back(cell);
        // Locked at once, since the next turn of the loop searches again and would otherwise be
        // able to pick the same cell.
        cell->Lock(CellLocks::Creating);
        // With Power at 0 and two beets owed, the first pull leaves owed at 1 and its beet grows
        // again; the second leaves 0 and is the last.
        bedView->Hit(Power <= 0 && owed <= 0);
    }
}

// Picks at random among unlocked cells that hold a plain chip of another colour than the beets',
// or that are empty with a background. Returns null if there are none.
Cell* BeetGenerator::FindEnabledCell() const {
    std::array<Games::Cell*, FieldCells::Count> free;
    int count = 0;
    for (Games::Cell* cell : Field->Cells->List) {
        if (cell->Locked()) continue;
        const bool plain = cell->HittingItemType == ItemType::SimpleChip && cell->Chip &&
            cell->Chip->Color != FieldBeetGenerator::Color;
        if (plain || (cell->HittingItemType == ItemType::None && cell->Items.Has(ItemType::Bg))) free[count++] = cell;
    }
    return count ? free[Engine::Random::Range(0, count)] : nullptr;
}

/// From a place on the bed.
void BeetGenerator::CreateBeet(Engine::Vec2 place) {
    pending--;
    // Targets are served in the order they were locked, so a cell goes to whichever beet jumps
    // next and isn't tied to a certain one.
    Games::Cell* cell = targets.front();
    targets.erase(targets.begin());
    Field->BeetGenerator->Throw(Cell->Pos + Engine::Vec3(place.x, place.y, 0), cell);
}

void BeetGenerator::OnDelayed() {
    if (!waitActivity.Active() || !FindEnabledCell()) return;
    activity.TryStart(Field);
    waitActivity.TryStop(Field);
}

// ---- The end

void BeetGenerator::Finish() {
    HardLockCells(CellHardLocks::Hitting);
    // SetPower may call Finish again while the bed is waiting to wither; a timer that is already
    // there is kept.
    if (!witherTimer) TryWither();
}

/// When the last beet is on its way.
void BeetGenerator::TryWither() {
    witherTimer.Reset();
    witherTimer->DoAfter(.2f, [this] {
        // Looks again every .2 seconds. Pending covers beets that haven't jumped, IsBusy those
        // whose animation still runs after the jump.
        if (pending > 0 || (bedView && bedView->IsBusy())) return TryWither();
        if (bedView) bedView->Wither(Field->Settings.BeetGeneratorDisappearDuration);
    });
}

void BeetGenerator::Clear() {
    Field->OnExecuteActivitiesDelayed.Remove(this, &BeetGenerator::OnDelayed);
    activity.TryStop(Field);
    waitActivity.TryStop(Field);
    timer.Kill();
    witherTimer.Kill();
    if (CellHitting) CellHitting->RemoveHardLock(CellHardLocks::Hitting, true);
    owed = pending = 0;
    targets.clear();
    bedView = nullptr;
    ItemX4::Clear();
}

}  // namespace Games
