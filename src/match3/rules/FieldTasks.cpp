#include "match3/rules/FieldTasks.h"
#include "engine/Log.h"
#include "match3/board/Field.h"
#include "match3/board/FieldJson.h"
#include "match3/items/mails/FieldMails.h"
#include "match3/rules/TaskFactory.h"
#include "match3/rules/tasks/TaskDestroyColors.h"
#include "match3/rules/tasks/TaskDestroyItems.h"
#include "match3/rules/tasks/TaskDestroyItemsWithCreatorsX4.h"

namespace Games {

void FieldTasks::Read(const FieldJson& json) {
    for (const TaskJson& record : json.Tasks) {
        if (TaskType type = TaskFactory::GetTaskType(record); !TaskFactory::Has(type)) {
            Engine::Log::Error("A goal that can't be played yet: {0}", type);
            continue;
        }
        Task* task = Task::Create(record);
        task->Field = Field;
        task->Read(record);
        List.push_back(task);
    }
}

void FieldTasks::Prepare() {
    int total = 0, count = 0;
    for (Task* task : List) {
        task->Prepare();
        total += task->CountTotal;
        count += task->Count;
    }
    TasksTotal = std::max(total, count);
}

void FieldTasks::Clear() {
    for (Task* task : List) task->Kill();
    List.clear();
    TasksTotal = 0;
}

template <class F> static Task* First(const std::vector<Task*>& list, F&& fits) {
    auto found = std::ranges::find_if(list, fits);
    return found == list.end() ? nullptr : *found;
}

Task* FieldTasks::Find(TaskType type) const {
    return First(List, [=](const Task* task) { return task->Type == type; });
}

Task* FieldTasks::FindDestroyItems(ItemType type) const {
    return First(
        List, [=](const Task* task) { return task->ItemType == type && dynamic_cast<const TaskDestroyItems*>(task); });
}

Task* FieldTasks::FindDestroyColors(int color) const {
    return First(List, [=](const Task* task) {
        return task->Type == TaskType::DestroyColors && static_cast<const TaskDestroyColors*>(task)->Color == color;
    });
}

Task* FieldTasks::FindEnabledToCollect(const Item* item) const {
    return First(List, [=](const Task* task) { return task->EnabledToCollect(item); });
}

bool FieldTasks::AllCompleted() const {
    return std::ranges::all_of(List, [](const Task* task) { return task->Completed; });
}

void FieldTasks::CheatSetLastTask() {
    Task* last = nullptr;
    for (Task* task : List)
        if (!task->Completed && (!last || task->CheatGetPriority() > last->CheatGetPriority())) last = task;
    if (!last) return;
    for (Task* task : List) {
        if (task->Completed) continue;
        task->Count = task == last ? 1 : 0;
        task->Completed = task != last;
        task->TryUpdateView(false);
    }
    if (const Task* mails = Find(TaskType::DestroyMails); mails && mails->Completed) Field->Mails->Close();
    if (auto* created = static_cast<TaskDestroyItemsWithCreatorsX4*>(Find(TaskType::DestroyItemsWithCreatorsX4));
        created && created->Completed)
        created->ShowMarkAndCount();
}

}  // namespace Games
