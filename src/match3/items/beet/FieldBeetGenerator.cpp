/*
 * Keeps the number of beets still to be made and carries thrown beets to their cells. Prepare
 * works out the count, and each hit lowers it through SetPower, which hands it to all beds and
 * finishes them at zero. Throw creates a chip outside the cells and starts its flight; OnLanded
 * removes the flight and puts the chip into the cell.
 */
#include "match3/items/beet/FieldBeetGenerator.h"
#include "match3/board/Field.h"
#include "match3/board/FieldCells.h"
#include "match3/board/FieldItems.h"
#include "match3/board/FieldView.h"
#include "match3/board/M3View.h"
#include "match3/board/ViewDepth.h"
#include "match3/items/beet/BeetGenerator.h"
#include "match3/items/candies/ItemFlyEffect.h"
#include "match3/items/simplechips/SimpleChip.h"
#include "match3/rules/FieldTasks.h"
#include <algorithm>

namespace Games {

// Held by pointer, so the address that the landing callback captured stays valid while the vector
// grows.
struct FieldBeetGenerator::Flight {
    ItemFlyEffect effect;
    SimpleChip* beet;  // in no cell yet
    Cell* to;
};

FieldBeetGenerator::FieldBeetGenerator(Games::Field* field) : FieldPart(field) {}
FieldBeetGenerator::~FieldBeetGenerator() = default;

void FieldBeetGenerator::Prepare() { SetPower(std::max(0, CalcCount())); }

void FieldBeetGenerator::Clear() {
    CountToCreate = 0;
    flights.clear();
}

int FieldBeetGenerator::CalcCount() const {
    const Task* task = Field->Tasks->Find(TaskType::DestroyBeet);
    if (!task) return 0;
    const auto chips = Field->Items->Find(ItemType::SimpleChip);
    // A goal of 10 with 3 beets on the board gives 7. More beets than the goal asks for give a
    // negative number, which Prepare raises to zero.
    return task->CountTotal - int(std::ranges::count_if(chips, [](const Item* chip) { return chip->Color == Color; }));
}

void FieldBeetGenerator::SetPower(int count) {
    CountToCreate = count;
    const auto beds = Field->Items->Find<MultiCellItem>(ItemType::BeetGenerator);
    for (MultiCellItem* bed : beds) bed->SetPower(count);
    if (count > 0) return;
    // Every part receives the power, but Finish runs once for each bed, on its head.
    for (MultiCellItem* bed : beds)
        if (bed->IsHead()) static_cast<BeetGenerator*>(bed)->Finish();
}

void FieldBeetGenerator::Throw(Engine::Vec3 from, Cell* to) {
    auto* beet = Field->Items->Create<SimpleChip>(ItemType::SimpleChip);
    beet->SetColor(Color);
    beet->Draw(Field->View->SceneObject, from);
    beet->View->SetDepth(ViewDepth::Particles);
    Flight* flight = flights.emplace_back(new Flight{{}, beet, to}).get();
    flight->effect.Start(beet->View->SceneTransform, Field->Settings.BeetMoveEffectData, from.XY(), to->Pos.XY(),
        to->Chip, [this, flight] { OnLanded(flight); });
}

void FieldBeetGenerator::OnLanded(Flight* flight) {
    SimpleChip* beet = flight->beet;
    Cell* cell = flight->to;
    // Destroys the flight, so beet and cell are copied out of it first.
    std::erase_if(flights, [flight](const auto& one) { return one.get() == flight; });
    // Has to come before the test below, where the bed's own Creating lock would make the cell
    // count as locked.
    cell->UnlockSoft(CellLocks::Creating);
    if (cell->Chip && !cell->Locked()) {
        cell->SetHitting(Hitting::Create(HittingType::ByBonus));
        cell->Lock(CellLocks::Hitting);
        cell->HitItem();
    }
    beet->AddToCell(cell);
    beet->View->SetPosition(cell->Pos);
    beet->View->SetDepth(ViewDepth::Chips);
    cell->Refresh();
}

}  // namespace Games
