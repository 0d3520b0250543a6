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
    if (Field) Field->Items->OnChange.Unsubscribe(&CreatorsChange);
    CreatorsTypes = {};
    CreatorsTasks.clear();
    CountTotalWasSet = MarkAndCountVisible = false;
    TaskDestroyItems::Clear();
}

void TaskDestroyItemsWithCreatorsX4::Prepare() {
    CreatorsTypes = FindCreators(ItemType);
    CreatorsTasks.clear();
    for (Games::ItemType type : CreatorsTypes)
        if (Task* task = Field->Tasks->FindDestroyItems(type)) CreatorsTasks.push_back(task);
    CountTotalWasSet = CountTotal > 0;
    MarkAndCountVisible = CalcMarkAndCountVisible();
    if (!CreatorsTypes.IsEmpty()) Field->Items->OnChange.Subscribe(&CreatorsChange);
    else Field->Items->OnChange.Unsubscribe(&CreatorsChange);
    TaskDestroyItems::Prepare();
}

bool TaskDestroyItemsWithCreatorsX4::CalcMarkAndCountVisible() const {
    if (CountTotalWasSet) return true;
    for (const Task* task : CreatorsTasks)
        if (!task->Completed) return false;
    for (Games::ItemType type : CreatorsTypes)
        if (Field->Items->Any(type)) return false;
    return true;
}

void TaskDestroyItemsWithCreatorsX4::OnCreatorsChange(Games::ItemType type) {
    if (CreatorsTypes.Has(type)) Update(false);
}

void TaskDestroyItemsWithCreatorsX4::Update(bool decCount) {
    if (Completed) return;
    if (CountTotalWasSet || MarkAndCountVisible) {
        if (decCount) TaskDestroyItems::DecCount();
        return;
    }
    MarkAndCountVisible = CalcMarkAndCountVisible();
    if (MarkAndCountVisible) Recount();
    TryUpdateView(false);
}

void TaskDestroyItemsWithCreatorsX4::ForceUpdateCount() {
    if (Completed) return;
    MarkAndCountVisible = CalcMarkAndCountVisible();
    Recount();
    TryUpdateView(false);
}

void TaskDestroyItemsWithCreatorsX4::Recount() {
    Count = CalcCountOnField();
    CountTotal = std::max(Count, CountTotal);
    TryComplete();
}

}  // namespace Games
