/*
 * Covers a cell with sand in two layers, which hits take off one at a time. Pour creates sand or
 * fills it up again; Hit lowers Power, lets a copy of the lost layer fade and then either redraws
 * or ends the item. CalcNeighbors stores how each layer joins the sand around it, and RedrawView
 * draws from that store, so it shows old joins unless they are computed first. What is drawn
 * follows ShownPower, while hits count on Power.
 */
#include "match3/items/sand/Sand.h"
#include "core/Game.h"
#include "core/SoundsManager.h"
#include "match3/board/Cell.h"
#include "match3/board/Field.h"
#include "match3/board/FieldItems.h"
#include "match3/board/FieldView.h"
#include "match3/board/ItemsFactory.h"
#include "match3/items/sand/SandView.h"
#include "match3/rules/FieldTasks.h"
#include "match3/rules/tasks/TaskDestroyItemsWithCreatorsX4.h"

namespace Games {

static ItemKind<Sand> sand(ItemType::Sand,
    {.Task = TaskType::DestroyItemsWithCreatorsX4,
        .Views = {ViewType::M3SandView},
        .Particles = {{"SandDestroyParticles", 10}, {"SandUpdateParticles", 10}}});

M3View* Sand::CreateView() { return sandView = M3View::Create<SandView>(ViewType::M3SandView); }

void Sand::Draw(Engine::SceneObject* parent, Engine::Vec3 position) {
    Item::Draw(parent, {position.x, position.y, 0});
    RedrawAfterLifts();
}

// ---- Poured by creators and jars

void Sand::Pour(Games::Cell* cell, const std::vector<std::int64_t>& hittingIds, float delay) {
    constexpr int layers = 2;
    Games::Field* field = cell->Field;
    Sand* sand = cell->Items.Sand();
    const bool poured = !sand;
    if (poured) {
        sand = field->Items->Create<Sand>(ItemType::Sand);
        sand->SetPower(layers);
        sand->AddToCell(cell);
        if (field->View->SceneObject) sand->Draw(field->View->SceneObject, cell->Pos);
    } else if (sand->Power != layers) {
        sand->SetPower(layers);
        // For the game the power is 2 at once; the fake power of 1 stands until the delay is over.
        if (delay > 0) sand->SetFakePower(1, delay);
    }
    sand->SendHittingIds(hittingIds);
    sand->RedrawBySandCreator();
    cell->RefreshCans();
    cell->RefreshCamouflagedCell();
    // Under a pool it is hidden, and comes into sight with all that lies there.
    if (poured && sand->sandView && sand->sandView->Alpha() > 0) sand->sandView->Appear(delay);
    field->SetDirtySand();
}

void Sand::UpdateTask(const Games::Field& field) {
    // The cast gives null when there is no task or one of another type, and then nothing is
    // updated.
    if (auto* task = dynamic_cast<TaskDestroyItemsWithCreatorsX4*>(field.Tasks->FindDestroyItems(ItemType::Sand)))
        task->ForceUpdateCount();
}

// ---- Hits

void Sand::SendHittingIds(const std::vector<std::int64_t>& ids) {
    HittingIds.insert(HittingIds.end(), ids.begin(), ids.end());
}

void Sand::Hit() {
    // Read and cleared in one step, so the mark holds for this hit alone, even if the next check
    // returns.
    const bool ricochet = std::exchange(Ricochet, false);
    Games::Cell* cell = Cell;
    if (IsSavedHitting(cell->Hitting)) return;
    DecPower(1);
    Field->SetDirtySand();
    Game::Sounds->Play("m3_sand_hit_sound");
    if (View) Field->View->PlayParticles(Power < 1 ? "SandDestroyParticles" : "SandUpdateParticles", View->PosGlobal());
    // Uses the stored joins, which Hit does not compute anew, so the copy fades in the shape last
    // worked out.
    FadeTopLayer();
    if (Power < 1) {
        // Found before the item is killed and counted down after it, through a local pointer.
        Task* task = Field->Tasks->FindEnabledToCollect(this);
        TrackCollect();
        // In a ricochet the cell's Hitting lock belongs to someone else. The sand goes straight to
        // Kill, and with a layer left it returns before the Unlock below.
        if (ricochet) Kill();
        else Item::Hit();
        if (task) task->DecCount();
        return;
    }
    RedrawView();
    if (ricochet) return;
    tween.Reset();
    tween->DoAfter(Field->Settings.SandUpdateDuration, [this] { Field->SetDirtySand(); });
    cell->Unlock(CellLocks::Hitting);
}

void Sand::HitByCaterpillar(const Hitting& hitting) {
    if (IsSavedHitting(hitting)) return;
    Games::Cell* cell = Cell;
    // Takes all layers in one go: a power of 2 needs two calls of Hit. A call that leaves Power as
    // it was ends the loop, which would otherwise run forever.
    while (Power > 0) {
        const int before = Power;
        // Hit lets go of the lock when a layer is left, so each round looks again and takes it
        // anew if it is free.
        const bool locks = !HasAny(cell->Locks, CellLocks::Hitting);
        if (locks) cell->Lock(CellLocks::Hitting);
        Ricochet = !locks;  // what lay on it may still fire, and lets go of the cell itself
        Hit();
        if (Power < before) continue;
        if (locks) cell->UnlockSoft(CellLocks::Hitting);  // the cell knows that hit already
        return;
    }
}

// ---- Looks

Sand::Joins Sand::CalcJoins(int layer) const {
    // With a shown power of 1 the second layer gets empty joins. A neighbour counts for that layer
    // only if it is in the same lift group and shows a power of 2 or more.
    if (ShownPower() < layer || Cell->LiftSnake()) return {};
    const int lift = Cell->LiftGroup();
    auto joins = [lift, layer](const Item* other) {
        return other->Cell->LiftGroup() == lift && static_cast<const Sand*>(other)->ShownPower() >= layer;
    };
    return {Item::CalcNeighbors(joins), CalcCorners(joins)};
}

void Sand::CalcNeighbors() {
    if (!Cell) return;
    joins1 = CalcJoins(1);
    joins2 = CalcJoins(2);
}

void Sand::Redraw(bool force) {
    const Joins before1 = joins1, before2 = joins2;
    CalcNeighbors();
    // The power can change while the joins stay equal, as with sand that has no neighbours, so
    // OnFakePowerEnd has to force the redraw.
    if (force || joins1 != before1 || joins2 != before2) RedrawView();
}

void Sand::RedrawView() {
    if (!sandView) return;
    sandView->SceneObject->SetActive(ShownPower() != 0);
    sandView->DrawLayer(0, joins1.neighbors, joins1.corners, true);
    sandView->DrawLayer(1, joins2.neighbors, joins2.corners, ShownPower() > 1);
}

/// In a view of its own: the rest shows at once what it is now.
void Sand::FadeTopLayer() const {
    if (!sandView) return;
    auto* layer = M3View::Create<SandView>(ViewType::M3SandView);
    layer->Draw(sandView->SceneObject->GetParent(), sandView->Pos());
    // Power is already lowered here: 0 means that the bottom layer has just gone, 1 that the top
    // one has.
    layer->DrawLayer(0, joins1.neighbors, joins1.corners, Power == 0);
    layer->DrawLayer(1, joins2.neighbors, joins2.corners, Power == 1);
    layer->SetDepth(sandView->Depth());
    layer->Disappear(sandView->Alpha());
}

void Sand::RedrawAfterLifts() {
    CalcNeighbors();
    RedrawView();
    UpdateDepth();
}

void Sand::UpdateDepth() {
    if (sandView) sandView->SetDepth(Cell->Items.Has(ItemType::Lift) ? 22 : 7);
}

void Sand::SetFakePower(int power, float time) {
    fakePower = power;
    fakeVisualsTween.Reset();
    fakeVisualsTween->DoAfter(time, {this, &Sand::OnFakePowerEnd});
}

void Sand::OnFakePowerEnd() {
    // No fake power is written as -1, because 0 is a power in its own right.
    fakePower = -1;
    Redraw(true);
    Field->SetDirtySand();
}

void Sand::Clear() {
    sandView = nullptr;
    fakePower = -1;
    Ricochet = false;
    joins1 = joins2 = {};
    // Both timers call back into this item and use its Field, so they must not outlive the
    // clearing.
    tween.Kill();
    fakeVisualsTween.Kill();
    Item::Clear();
}

}  // namespace Games
