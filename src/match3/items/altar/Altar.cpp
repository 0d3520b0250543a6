/*
 * Takes hits on coloured buttons and, once they are all pressed, sends a wave over the whole
 * field. HitReally locks the area and lifts the altar off its cells; TryHitField waits until the
 * field is at rest; HitField schedules a hit for each cell; OnWaveComplete leads to the kill. One
 * tween carries these steps in turn, and Clear undoes what an unfinished run has left.
 */
#include "match3/items/altar/Altar.h"
#include "core/Game.h"
#include "core/SoundsManager.h"
#include "match3/board/Cell.h"
#include "match3/board/Field.h"
#include "match3/board/FieldCells.h"
#include "match3/board/ItemsFactory.h"
#include "match3/items/altar/AltarView.h"
#include "match3/items/loaches/FieldLoaches.h"
#include "match3/rules/FieldFaller.h"
#include "match3/rules/FieldTasks.h"
#include <numeric>

namespace Games {

static ItemKind<Altar> altar(ItemType::Altar,
    {.Size = {2, 2},
        .Task = TaskType::DestroyAltar,
        .Views = {ViewType::M3AltarView},
        .Particles = {{"m3_altar_blow_particles", 3}, {"m3_altar_blow_particles2", 3}}});

void Altar::Read(const ItemJson& json) {
    ItemX4Colored::Read(json);
    Colors = {1, 4, 3, 2};  // those of the pictures
    buttons.fill(ButtonsOfColor);
}

M3View* Altar::CreateView() {
    altarView = M3View::Create<AltarView>(ViewType::M3AltarView);
    altarView->Field = Field;
    return altarView;
}

void Altar::DrawHead(Engine::SceneObject* parent, Engine::Vec3 position) {
    ItemX4Colored::DrawHead(parent, position);
    Power = ViewsCount;
}

void Altar::PlayTapEffect() {
    if (Parent) return Parent->PlayTapEffect();
    if (altarView) altarView->PlayTapEffect();
}

// As many spinners as buttons are left, but at least one.
int Altar::GetSpinnersTotal() const { return std::max(1, std::accumulate(buttons.begin(), buttons.end(), 0)); }

void Altar::HitReally(int position) {
    DecPower(1);
    Game::Sounds->Play("m3_lump_ring_hit_sound");
    // The number pressed before this hit. If ButtonsOfColor were 3 with 2 left at position 1, this
    // is 1, and the view collects button 1 * 3 + 1 = 4.
    const int pressed = ButtonsOfColor - buttons[std::size_t(position)]--;
    if (altarView) altarView->Collect(position * ButtonsOfColor + pressed);
    if (!ColorsAreEmpty()) return;
    activity.TryStart(Field);
    if (Task* task = Field->Tasks->FindEnabledToCollect(this)) task->DecCount();
    // Locked before the pieces leave, so that nothing takes the emptied cells ahead of the wave.
    LockCells(CellLocks::Hitting | CellLocks::Creating);
    LockFalling();
    RemoveFromCellAll();
    TryHitField();
}

// ---- The wave

void Altar::After(float seconds, void (Altar::*step)()) {
    tween.Reset({this, step});
    tween->Wait(seconds);
}

void Altar::TryHitField() {
    // Asks again every quarter of a second while something still moves.
    if (Field->Faller->Moving()) After(.25f, &Altar::TryHitField);
    else HitField();
}

void Altar::HitField() {
    Game::Sounds->Play("m3_altar_burst_sound");
    if (altarView) altarView->Destroy();
    // The flag pairs this with RemoveFixedTime in Clear, once for each.
    if (!std::exchange(fixedLoaches, true)) Field->Loaches->AddFixedTime();
    wave = Hitting::Create(HittingType::ByBonus);
    tween.Reset({this, &Altar::OnWaveComplete});
    for (Games::Cell* cell : Field->Cells->List) {
        // In cells from the global origin: a cell 3 across and 4 down is hit after 5 delays.
        const float distance = cell->PosGlobal().XY().Length() / Games::Cell::Size;
        tween->DoAfter(Field->Settings.SunsUnionBetweenCellsDelay * distance, [this, cell] { HitCell(cell); });
    }
}

void Altar::HitCell(Games::Cell* cell) {
    // For the cells that the altar itself covered; their cans are refreshed before the hit.
    if (cell == CellHitting ||
        std::ranges::any_of(Children, [cell](const MultiCellItem* part) { return part->CellHitting == cell; }))
        cell->RefreshCans();
    cell->HitByAltar(wave);
}

void Altar::OnWaveComplete() {
    UnlockFalling(Field->Settings.ChipDestroyDuration);
    TryKillAfterHit();
}

void Altar::TryKillAfterHit() {
    // The view's end animation may outlast the wave; without a view there is nothing to wait for.
    if (altarView && !altarView->DestroyAnimFinished) After(.15f, &Altar::TryKillAfterHit);
    else KillAfterHit();
}

void Altar::Clear() {
    activity.TryStop(Field);
    // Pending steps hold `this` and must not reach a recycled altar.
    tween.Kill();
    if (std::exchange(fixedLoaches, false)) Field->Loaches->RemoveFixedTime();
    buttons = {};
    altarView = nullptr;
    ItemX4Colored::Clear();
}

}  // namespace Games
