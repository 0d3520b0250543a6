/*
 * Handles a rectangular item whose size is read from the level and can change in the editor. Size,
 * power and placement start at the head and are passed to its parts, and drawing the head draws
 * them too. LastCell remembers where each piece was put, which ChangeSize needs to build the item
 * again in the same place.
 */
#include "match3/board/ItemXN.h"
#include "match3/board/Cell.h"
#include "match3/board/Field.h"
#include "match3/board/FieldCells.h"
#include "match3/board/FieldJson.h"
#include "match3/board/FieldView.h"
#include "match3/board/M3View.h"

namespace Games {

void ItemXN::Kill() {
    if (Field && Field->Editing) KillAll();
    else Item::Kill();
}

void ItemXN::Clear() {
    MultiCellItem::Clear();
    DrawComplete = false;
    LastCell = nullptr;
    Size = {1, 1};
}

void ItemXN::Read(const ItemJson& json) {
    Item::Read(json);
    // A missing or zero side becomes 1: values 0 and 3 give a size of 1 by 3.
    Size = {std::max(1, json.Int1), std::max(1, json.Int2)};
}

bool ItemXN::CreateJson(ItemJson& json) const {
    if (!MultiCellItem::CreateJson(json)) return false;
    json.Int1 = Size.x;
    json.Int2 = Size.y;
    return true;
}

void ItemXN::SetPower(int power) {
    Item::SetPower(power);
    for (MultiCellItem* part : Children) part->SetPower(power);
}

void ItemXN::CreateParts(Games::Cell* headCell) {
    MultiCellItem::CreateParts(headCell);
    // Parts have just been made, so the head's power is set again to reach them.
    SetPower(Power);
}

void ItemXN::AddToCell(Games::Cell* cell) {
    // A part ignores this call; the head's call records LastCell for all pieces.
    if (Parent) return;
    MultiCellItem::AddToCell(cell);
    LastCell = Cell;
    for (MultiCellItem* part : Children) static_cast<ItemXN*>(part)->LastCell = part->Cell;
}

void ItemXN::Draw(Engine::SceneObject* parent, Engine::Vec3 position) {
    // A part's position is in field space, so it goes through global space into that of the
    // parent; z is kept.
    if (Parent)
        position = {
            parent->GetTransform().InverseTransformPoint(Field->View->CalcPosGlobal(position).XY()), position.z};
    Item::Draw(parent, position);
    DrawComplete = true;
    // Parts take the same path but skip the final hook. With three parts, Draw runs four times and
    // OnAllDrawComplete once.
    for (MultiCellItem* part : Children) part->Draw(parent, part->Cell->Pos);
    if (!Parent) return OnAllDrawComplete();
}

void ItemXN::Hit() {
    if (Power > 0) MultiCellItem::Hit();
}

void ItemXN::ClearViewAll() {
    ForAll([](MultiCellItem* piece) { piece->ClearView(); });
}

void ItemXN::KillAfterHit() {
    Games::Cell* cell = CellHitting;
    Kill();
    cell->Refresh();
    OnKillAfterHitComplete();
}

void ItemXN::ChangeSize(ItemSize size) {
    // Each part is unlinked before its Kill, since Kill in the editor turns into KillAll and
    // should find no way back to the head.
    while (!Children.empty()) {
        MultiCellItem* part = Children.back();
        Children.pop_back();
        part->Parent = nullptr;
        part->Kill();
    }
    Size = size;
    // Needs an earlier AddToCell, as Clear leaves LastCell null.
    Games::Cell* cell = LastCell;
    CreateParts(cell);
    RemoveFromCell();
    AddToCell(cell);
    Draw(Field->View->SceneObject, cell->Pos);
}

bool ItemXN::ExpandSettingsIsRight(ItemXN* item, ItemSize size) { return EditSettingsIsRight(item, item->Size, size); }

Engine::Vec3 ItemXN::GetGlobalCenter() const {
    Engine::Vec3 sum = View->PosGlobal();
    for (const MultiCellItem* part : Children) sum = sum + part->View->PosGlobal();
    // The head counts too: three parts divide the sum by 4. Every piece needs a view.
    return sum * (1.f / float(Children.size() + 1));
}
Engine::Vec3 ItemXN::GetLocalCenterInside() const {
    return View->SceneTransform->InverseTransformPoint(GetGlobalCenter().XY());
}
Engine::Vec3 ItemXN::GetLocalInFieldCenter() const {
    return Field->View->SceneTransform->InverseTransformPoint(GetGlobalCenter().XY());
}

}  // namespace Games
