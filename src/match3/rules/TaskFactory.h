#pragma once
#include "match3/rules/Task.h"

namespace Games {

/// Which goal a record of the level file asks for, and which class makes it. Kinds register themselves:
///     static TaskKind<TaskDestroyItems> destroyItems(TaskType::DestroyItems);
class TaskFactory {
public:
    using Maker = std::unique_ptr<Task> (*)();
    static TaskType GetTaskType(const TaskJson& json);
    /// Throws for a type that has no class.
    static std::unique_ptr<Task> Create(TaskType type);
    static bool Has(TaskType type) { return makers[int(type)]; }
    static void Register(TaskType type, Maker maker) { makers[int(type)] = maker; }

private:
    static constinit Maker makers[TaskTypesCount];  // filled before main
};

template <class T> struct TaskKind {
    explicit TaskKind(TaskType type) {
        TaskFactory::Register(type, [] { return std::unique_ptr<Task>(new T()); });
    }
};

}  // namespace Games
