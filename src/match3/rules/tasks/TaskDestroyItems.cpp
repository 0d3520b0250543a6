#include "match3/rules/tasks/TaskDestroyItems.h"
#include "match3/board/Field.h"
#include "match3/board/FieldItems.h"
#include "match3/board/ItemsSettings.h"
#include "match3/rules/TaskFactory.h"

namespace Games {

static TaskKind<TaskDestroyItems> destroyItems(TaskType::DestroyItems);

/// The butterflies on the ground are what counts.
class TaskDestroyButterflies : public TaskDestroyItems {
    bool EnabledToHit(const Cell* cell) const override { return cell->Items.Has(ItemType::Butterfly); }
};
static TaskKind<TaskDestroyButterflies> destroyButterflies(TaskType::DestroyButterflies);

bool TaskDestroyItems::EnabledToCollect(const Item* item) const { return EnabledToCollect(item->Type); }
bool TaskDestroyItems::EnabledToHit(const Cell* cell) const { return cell->Items.Has(ItemType); }

void TaskDestroyItems::GetSpinnerTargets(std::vector<SpinnerTarget>& targets) const {
    AddTargets(Field->Items->Find(ItemType), 0, targets);
}

std::string TaskDestroyItems::GetIcon() const { return ItemsViewsSettings::Get(ItemType).TaskIcon; }

TaskCheatPriority TaskDestroyItems::CheatGetPriority() const {
    return ItemType == ItemType::TinCan ? TaskCheatPriority::TinCan : TaskCheatPriority::Other;
}

}  // namespace Games
