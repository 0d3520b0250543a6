#pragma once
#include "match3/rules/Task.h"

namespace Games {

/// So many items of a type.
class TaskDestroyItems : public Task {
public:
    int CalcCountOnField() const override { return CountCells(); }
    bool EnabledToCollect(const Item* item) const override;
    bool EnabledToCollect(Games::ItemType type) const override { return !Completed && type == ItemType; }
    bool EnabledToHit(const Cell* cell) const override;
    void GetSpinnerTargets(std::vector<SpinnerTarget>& targets) const override;
    std::string GetIcon() const override;
    TaskCheatPriority CheatGetPriority() const override;
};

}  // namespace Games
