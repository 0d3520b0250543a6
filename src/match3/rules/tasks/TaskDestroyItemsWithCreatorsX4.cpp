#include "match3/rules/tasks/TaskDestroyItemsWithCreatorsX4.h"
#include "match3/board/Field.h"
#include "match3/board/FieldItems.h"
#include "match3/rules/FieldTasks.h"
#include "match3/rules/TaskFactory.h"

namespace Games {

static TaskKind<TaskDestroyItemsWithCreatorsX4> destroyItemsWithCreators(TaskType::DestroyItemsWithCreatorsX4);

static ItemTypeSet FindCreators(ItemType type) {
    ItemTypeSet creators;
    if (type == ItemType::Stone) creators.Add(ItemType::Lump);
    if (type == ItemType::Sand) creators.Add(ItemType::SandCreator), creators.Add(ItemType::SandJar);
    return creators;
}

void TaskDestroyItemsWithCreatorsX4::Clear() {
    if (Field) Field->Items->OnChange.Unsubscribe(&creatorsChange);
    creatorsTypes = {};
    creatorsTasks.clear();
    countTotalWasSet = markAndCountVisible = false;
    TaskDestroyItems::Clear();
}

void TaskDestroyItemsWithCreatorsX4::Prepare() {
    creatorsTypes = FindCreators(ItemType);
    creatorsTasks.clear();
    for (Games::ItemType type : creatorsTypes)
        if (Task* task = Field->Tasks->FindDestroyItems(type)) creatorsTasks.push_back(task);
    countTotalWasSet = CountTotal > 0;
    markAndCountVisible = CalcMarkAndCountVisible();
    if (!creatorsTypes.IsEmpty()) Field->Items->OnChange.Subscribe(&creatorsChange);
    else Field->Items->OnChange.Unsubscribe(&creatorsChange);
    TaskDestroyItems::Prepare();
}

bool TaskDestroyItemsWithCreatorsX4::CalcMarkAndCountVisible() const {
    if (countTotalWasSet) return true;
    for (const Task* task : creatorsTasks)
        if (!task->Completed) return false;
    for (Games::ItemType type : creatorsTypes)
        if (Field->Items->Any(type)) return false;
    return true;
}

void TaskDestroyItemsWithCreatorsX4::OnCreatorsChange(Games::ItemType type) {
    if (creatorsTypes.Has(type)) Update(false);
}

void TaskDestroyItemsWithCreatorsX4::Update(bool decCount) {
    if (Completed) return;
    if (countTotalWasSet || markAndCountVisible) {
        if (decCount) TaskDestroyItems::DecCount();
        return;
    }
    markAndCountVisible = CalcMarkAndCountVisible();
    if (markAndCountVisible) Recount();
    TryUpdateView(false);
}

void TaskDestroyItemsWithCreatorsX4::ForceUpdateCount() {
    if (Completed) return;
    markAndCountVisible = CalcMarkAndCountVisible();
    Recount();
    TryUpdateView(false);
}

void TaskDestroyItemsWithCreatorsX4::Recount() {
    Count = CalcCountOnField();
    CountTotal = std::max(Count, CountTotal);
    TryComplete();
}

}  // namespace Games
