#include "match3/rules/tasks/TaskDestroyColors.h"
#include "match3/board/Chip.h"
#include "match3/board/Field.h"
#include "match3/board/FieldItems.h"
#include "match3/board/ItemsSettings.h"
#include "match3/rules/TaskFactory.h"

namespace Games {

/// Purple chips are beets: their beds look for this goal.
class TaskDestroyBeet : public TaskDestroyColors {
public:
    TaskCheatPriority CheatGetPriority() const override { return TaskCheatPriority::Beet; }
};

static TaskKind<TaskDestroyColors> destroyColors(TaskType::DestroyColors);
static TaskKind<TaskDestroyBeet> destroyBeet(TaskType::DestroyBeet);

void TaskDestroyColors::Clear() {
    Color = 0;
    Task::Clear();
}

void TaskDestroyColors::Read(const TaskJson& json) {
    Task::Read(json);
    ItemType = ItemType::SimpleChip;
    Color = json.Color;
}

bool TaskDestroyColors::EnabledToCollect(const Item* item) const {
    return !Completed && item->Type == ItemType::SimpleChip && item->Color == Color;
}

bool TaskDestroyColors::EnabledToHit(const Cell* cell) const {
    return cell->Items.Has(ItemType::SimpleChip) && cell->Chip && cell->Chip->Color == Color;
}

void TaskDestroyColors::GetSpinnerTargets(std::vector<SpinnerTarget>& targets) const {
    AddTargets(Field->Items->Find(ItemType::SimpleChip), 1000, targets);
}

std::string TaskDestroyColors::GetIcon() const {
    return ItemsViewsSettings::Get(ItemType::SimpleChip).TaskIcon + std::to_string(Color);
}

}  // namespace Games
