#pragma once
#include "match3/rules/tasks/TaskDestroyItems.h"

namespace Games {

/// So many items that cover several cells: only their heads count.
class TaskDestroyItemsX4 : public TaskDestroyItems {
public:
    int CalcCountOnField() const override;
    bool EnabledToHit(const Cell* cell) const override { return FindHead(cell); }
    TaskCheatPriority CheatGetPriority() const override { return TaskCheatPriority::ItemX4; }

protected:
    /// How much of the goal one such item is.
    virtual int CountOf(const Item* head) const { return 1; }
    /// The goal's item whose head lies in that cell, or none.
    Item* FindHead(const Cell* cell) const;
};

}  // namespace Games
