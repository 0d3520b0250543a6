/*
 * Carries items from one cell to another as a piece of floor. PrepareMoving takes the riders out
 * of the cell into the lift's own container and hangs their views on the lift's view; LiftGroup
 * then chooses NextCell and moves that one view; FinaliseMoving puts lift and riders into the new
 * cell. Between the two the lift belongs to no cell. In the editor it shows its group's number,
 * and in play the outline of a group with a switch.
 */
#include "match3/items/lifts/Lift.h"
#include "match3/board/Cell.h"
#include "match3/board/Chip.h"
#include "match3/board/ChipDeform.h"
#include "match3/board/Field.h"
#include "match3/board/FieldCells.h"
#include "match3/board/FieldJson.h"
#include "match3/board/FieldView.h"
#include "match3/board/ItemsFactory.h"
#include "match3/board/ItemsSettings.h"
#include "match3/board/ShortName.h"
#include "match3/board/ViewDepth.h"
#include "match3/items/lifts/FieldLifts.h"
#include "match3/items/lifts/LiftBordersView.h"
#include "match3/items/lifts/LiftGroup.h"
#include "match3/items/lifts/LiftView.h"

namespace Games {

static ItemKind<Lift> lift(ItemType::Lift,
    {.Views = {ViewType::M3LiftView, ViewType::M3LiftBordersView},
        .Particles = {{"LiftViewDestroy", 6}, {"LiftSwitchViewDestroy", 5}, {"LiftSwitchViewMatch", 3},
            {"LiftSwitchViewPrep", 3}}});

void Lift::Read(const ItemJson& json) {
    Item::Read(json);
    GroupId = json.Int1;
    Index = json.Int2;
    FirstCell = {json.I, json.J};
}

bool Lift::CreateJson(ItemJson& json) const {
    Item::CreateJson(json);
    json.Int1 = GroupId;
    json.Int2 = Index;
    return true;
}

void Lift::AddToCell(Games::Cell* cell) {
    Item::AddToCell(cell);
    // The cell's direct pointer is what LiftGroup searches by, so it is kept in step with the item
    // list here and in RemoveFromCell.
    cell->Lift = this;
}

void Lift::RemoveFromCell() {
    // Goes first, while Cell can still be relied on.
    Cell->Lift = nullptr;
    Item::RemoveFromCell();
}

// ---- Its look

M3View* Lift::CreateView() {
    if (Field->Editing) return M3View::Create<LiftViewEditor>(ViewType::M3LiftViewEditor);
    return M3View::Create<LiftView>(ViewType::M3LiftView);
}

void Lift::Draw(Engine::SceneObject* parent, Engine::Vec3 position) {
    Item::Draw(parent, position);
    View->SetDepth(Field->Editing ? ViewDepth::EditorLift : ViewDepth::Lifts);
    if (Field->Editing) TryUpdateEditorView();
    else DrawBorders();
}

void Lift::TryUpdateEditorView() {
    const LiftGroup* group = Field->Lifts->FindGroup(GroupId);
    if (!Field->Editing || !View || !group) return;
    // Group 3 shows "3", or "3.2" on the second lift of a snake. The cast holds because CreateView
    // makes this type of view when editing.
    static_cast<LiftViewEditor*>(View)->SetLabel(Snake ? ShortName("%d.%d", GroupId, Index) : ShortName("%d", GroupId));
    View->SetSpriteColor(group->GetColor());
}

void Lift::DrawBorders() {
    const LiftGroup* group = Field->Lifts->FindGroup(GroupId);
    // The outline is made once. Its colour is the one FieldLifts::Prepare gives through
    // SetLiftsColor.
    if (!group || !group->Switchable() || bordersView) return;
    bordersView = M3View::Create<LiftBordersView>(ViewType::M3LiftBordersView);
    bordersView->Draw(View->SceneObject, {});
    bordersView->SetDepth(ViewDepth::LiftsBorders);
    // A neighbour closes up with this lift if it is of the same group and has floor. A lift
    // without floor of its own counts as having no neighbours.
    auto joins = [this](const Item* other) {
        return other->Cell->LiftGroup() == GroupId && other->Cell->Items.Has(ItemType::Bg);
    };
    const bool floor = Cell->Items.Has(ItemType::Bg);
    bordersView->Redraw(
        floor ? CalcNeighbors(joins) : DirectionNeighbors::None, floor ? CalcCorners(joins) : Corners::None, Color);
}

void Lift::SetBordersAlpha(float alpha) {
    if (bordersView) bordersView->SetAlpha(alpha);
}

// ---- On the way

void Lift::PrepareMoving() {
    // Both start at the present cell. If the step leads to where a snake already lies, nothing
    // changes them and FinaliseMoving sets the lift down where it was.
    LastCell = NextCell = {Cell->Col, Cell->Row};
    for (ItemType type : ItemsSettings::OnLift()) {
        Item* rider = Cell->Items.Get(type);
        if (!rider || !rider->EnabledMoveOnLift()) continue;
        // Asked before the rider leaves, while the cell still knows its chip. The chip's
        // deformation is brought to its end and the chip's own items are taken from the cell
        // before the chip goes.
        if (rider == Cell->Chip) {
            Cell->Chip->Deformation->CompleteIfActive();
            Cell->Chip->RemoveItemsFromCell();
        }
        // Hung on the lift's view, the rider moves along without a tween of its own.
        if (rider->View && View) rider->View->SetParent(View->SceneObject);
        rider->RemoveFromCell();
        items.Add(rider);
    }
    // The lock belongs to the floor, so it is noted, taken off the old cell and put on the new one
    // in FinaliseMoving.
    closed = HasAny(Cell->HardLocks, CellHardLocks::Showel);
    Cell->RemoveHardLock(CellHardLocks::Showel, true);
    // Comes last, as everything above reads Cell.
    RemoveFromCell();
}

void Lift::FinaliseMoving() {
    // The cell is used unchecked: LiftGroup::FindFault has refused groups whose steps lead off the
    // board.
    Games::Cell* cell = Field->Cells->Find(NextCell.col, NextCell.row);
    AddToCell(cell);
    for (ItemType type : items.GetTypes()) {
        Item* rider = items.Get(type);
        items.Remove(type);
        rider->AddToCellLift(cell);
        // Works once the chip is in the new cell; this returns what RemoveItemsFromCell took out.
        if (rider == cell->Chip) cell->Chip->AddItemsToCell();
        if (!rider->View || !Field->View->SceneObject) continue;
        // The parent changes before the position, since the cell's position is meant for the board
        // and not for the lift's view.
        rider->View->SetParent(Field->View->SceneObject);
        rider->View->SetPosition(cell->Pos);
    }
    if (std::exchange(closed, false)) cell->AddHardLock(CellHardLocks::Showel);
    if (View) View->SetPosition(cell->Pos);
}

void Lift::Clear() {
    items.Clear();
    closed = false;
    if (LiftBordersView* borders = std::exchange(bordersView, nullptr)) borders->Kill();
    GroupId = Index = 0;
    Snake = false;
    Item::Clear();
}

}  // namespace Games
