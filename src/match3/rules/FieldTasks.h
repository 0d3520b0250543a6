#pragma once
#include "match3/board/FieldPart.h"
#include "match3/rules/Task.h"
#include <vector>

namespace Games {

struct FieldJson;

/// The level's goals.
class FieldTasks : public FieldPart {
public:
    using FieldPart::FieldPart;

    std::vector<Task*> List;  // in the level file's order
    int TasksTotal = 0;

    void Read(const FieldJson& json);
    void Prepare() override;
    void Clear() override;

    /// The first that fits, or none.
    Task* Find(TaskType type) const;
    Task* FindDestroyItems(ItemType type) const;
    Task* FindDestroyColors(int color) const;
    /// The goal that counts this item now. Every kind asks when one of its items is hit for the last time or collected.
    Task* FindEnabledToCollect(const Item* item) const;
    bool AllCompleted() const;
    void CheatSetLastTask();
};

}  // namespace Games
