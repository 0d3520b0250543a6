#pragma once
#include "match3/rules/tasks/TaskDestroyItems.h"

namespace Games {

/// So many candies brought to a receiver. What lies on their way down is worth a hit, not the candies.
class TaskDestroyCandies : public TaskDestroyItems {
public:
    void GetSpinnerTargets(std::vector<SpinnerTarget>& targets) const override;
    void FillTargetsMap(Grid<int>& grid, int mass) const override;
    TaskCheatPriority CheatGetPriority() const override { return TaskCheatPriority::Candy; }
};

}  // namespace Games
