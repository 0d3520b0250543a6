/*
 * Goal of destroying items of one type, ItemType, which Read takes from the level. The same type
 * decides what the board count includes, which cells are worth a hit and where spinners may aim.
 */
#include "match3/rules/TaskDestroyItems.h"
#include "match3/board/Field.h"
#include "match3/board/FieldItems.h"
#include "match3/board/ItemsSettings.h"
#include "match3/items/spinners/SpinnerTarget.h"
#include "match3/rules/TaskFactory.h"

namespace Games {

static TaskKind<TaskDestroyItems> destroyItems(TaskType::DestroyItems);

// Counts cells, not items: a cell holding the type adds 1 however many it has, so five such cells
// give 5.
int TaskDestroyItems::CalcCountOnField() const {
    const auto& cells = Field->Cells->List;
    return int(std::count_if(cells.begin(), cells.end(), [this](const Cell* cell) { return cell->Items.Has(ItemType); }));
}

bool TaskDestroyItems::EnabledToCollect(const Item* item) const { return EnabledToCollect(item->Type); }
bool TaskDestroyItems::EnabledToHit(const Cell* cell) const { return cell->Items.Has(ItemType); }

void TaskDestroyItems::GetSpinnerTargets(std::vector<SpinnerTarget>& targets) const {
    for (Item* item : Field->Items->GetAll()) {
        if (!EnabledToCollect(item)) continue;
        std::size_t first = targets.size();
        item->GetSpinnerTarget(targets);
        // Covers just the targets this item appended; their weight comes from the item's own
        // settings.
        for (; first < targets.size(); first++) targets[first].Mass = item->Settings().TaskMass;
    }
}

std::string TaskDestroyItems::GetIcon() const { return ItemsViewsSettings::Get(ItemType).TaskIcon; }

TaskCheatPriority TaskDestroyItems::CheatGetPriority() const {
    return ItemType == Games::ItemType::TinCan ? TaskCheatPriority::TinCan : TaskCheatPriority::Other;
}

}  // namespace Games
