#include "match3/board/Chip.h"
#include "match3/board/Cell.h"
#include "match3/board/ChipDeform.h"
#include "match3/board/Field.h"
#include "match3/board/ItemsSettings.h"
#include "match3/board/M3View.h"
#include "match3/board/ViewDepth.h"

namespace Games {

Chip::Chip() : Path(new ChipPath), Deformation(new ChipDeform) {}
Chip::~Chip() = default;

void Chip::Clear() {
    Deformation->StopIfActive();
    TimeFallingComplete = 0;
    Path->Clear();
    Items.Clear();
    Moving = false;
    if (CellPrev && CellPrev->ChipPrev == this) CellPrev->ChipPrev = nullptr;
    CellPrev = nullptr;
    Item::Clear();
}

void Chip::AddToCell(Games::Cell* cell) {
    Item::AddToCell(cell);
    cell->Chip = this;
}

void Chip::RemoveFromCell() {
    if (Cell->Chip == this) Cell->Chip = nullptr;
    Item::RemoveFromCell();
}

void Chip::Draw(Engine::SceneObject* parent, Engine::Vec3 position) {
    Item::Draw(parent, position);
    View->SetDepth(ViewDepth::Chips);
}

void Chip::AddItemsToCell() {
    for (ItemType type : ItemsSettings::OnChip())
        if (Item* rider = Items.Get(type)) {
            rider->AddToCell(Cell);
            Items.Remove(type);
        }
}

void Chip::RemoveItemsFromCell() {
    for (ItemType type : ItemsSettings::OnChip())
        if (Item* rider = Cell->Items.Get(type)) {
            rider->RemoveFromCell();
            Items.Add(rider);
        }
}

void Chip::AddToCellWithItems(Games::Cell* cell) {
    AddToCell(cell);
    AddItemsToCell();
}

void Chip::RemoveFromCellWithItems() {
    RemoveItemsFromCell();
    RemoveFromCell();
}

void Chip::RemoveItemsFromChip(Chip* other) {
    for (ItemType type : ItemsSettings::OnChip())
        if (Item* rider = other->Items.Get(type)) {
            other->Items.Remove(type);
            Items.Add(rider);
        }
}

// The motion comes next.
void Chip::StartTeleport(int) {}
void Chip::StopTeleport() {}
Item* Chip::CreateClone() { return Item::CreateClone(); }
YarTween* Chip::FlyToTask(YarTween* tween, Task* task, Engine::Call<void()> onComplete) {
    return Item::FlyToTask(tween, task, std::move(onComplete));
}
void Chip::GetSpinnerTarget(std::vector<SpinnerTarget>& targets) { Item::GetSpinnerTarget(targets); }
void Chip::SetDelay(float, float) {}
bool Chip::TryStartMoving() { return false; }
bool Chip::Move(float) { return true; }
void Chip::UpdateDelay(float, float) {}
bool Chip::CanGoToNextCell() const { return false; }
void Chip::MoveToLastCell(Games::Cell*) {}
void Chip::SwapPaths(Chip*) {}
void Chip::CompleteMoving() {}
void Chip::PlayNearBlowEffect(float, float, const ChipDeformByBlowSettings&) {}

}  // namespace Games
