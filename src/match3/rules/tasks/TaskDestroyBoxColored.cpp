#include "match3/rules/tasks/TaskDestroyBoxColored.h"
#include "match3/board/Field.h"
#include "match3/board/FieldItems.h"
#include "match3/rules/TaskFactory.h"

namespace Games {

static TaskKind<TaskDestroyBoxColored> destroyBoxColored(TaskType::DestroyBoxColored);

bool TaskDestroyBoxColored::EnabledToCollect(const Item* item) const { return !Completed && item->Type == ItemType; }

void TaskDestroyBoxColored::GetSpinnerTargets(std::vector<SpinnerTarget>& targets) const {
    AddTargets(Field->Items->Find(ItemType), 1000, targets);
}

}  // namespace Games
