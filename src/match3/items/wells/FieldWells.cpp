/*
 * Keeps one budget of chips for all wells of the board. Prepare takes it from the level's tasks, a
 * hit on any well spends at most one, and once it is used up every well closes.
 */
#include "match3/items/wells/FieldWells.h"
#include "match3/board/Chip.h"
#include "match3/board/Field.h"
#include "match3/board/FieldCells.h"
#include "match3/board/FieldItems.h"
#include "match3/items/simplechips/SimpleChip.h"
#include "match3/items/wells/Well.h"
#include "match3/rules/FieldTasks.h"

namespace Games {

void FieldWells::Prepare() {
    const Task* task = Field->Tasks->FindDestroyColors(ColorToCreate);
    // The editor makes purple chips a goal for beds.
    if (!task && !Field->Items->Any(ItemType::BeetGenerator)) task = Field->Tasks->Find(TaskType::DestroyBeet);
    // Without a task the budget is 0, and the first hit closes the wells without a throw.
    countToGenerate = task ? task->Count : 0;
}

void FieldWells::OnGeneratorHit(const Well* well) {
    if (countToGenerate > 0) TryGenerate(well);
    // Tested again after the throw: with 1 left, the same hit throws the last chip and closes the
    // wells.
    if (countToGenerate <= 0) Close();
}

void FieldWells::TryGenerate(const Well* well) {
    Cell* cell = FindEnabledCell();
    // With no fitting cell the budget stays whole, so a later hit can try again.
    if (!cell) return;
    auto* chip = Field->Items->Create<SimpleChip>(ItemType::SimpleChip);
    chip->SetColor(ColorToCreate);
    chip->CreateByCreator(well, cell);
    countToGenerate--;
}

Cell* FieldWells::FindEnabledCell() const {
    auto fits = [](const Cell* cell) {
        // A chip that already has the wanted colour is passed over, as replacing it would add
        // nothing to the goal.
        return !cell->Locked() && cell->HittingItemType == ItemType::SimpleChip && cell->Chip &&
            cell->Chip->Color != ColorToCreate;
    };
    const auto& cells = Field->Cells->Shuffled;
    auto found = std::ranges::find_if(cells, fits);
    return found == cells.end() ? nullptr : *found;
}

void FieldWells::Close() {
    for (Well* well : Field->Items->Find<Well>(ItemType::Well)) well->Close();
}

}  // namespace Games
