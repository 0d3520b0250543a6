#pragma once
#include "match3/rules/Task.h"

namespace Games {

/// So many lights, whichever way they shine.
class TaskDestroyLights : public Task {
public:
    using Task::EnabledToCollect;
    int CalcCountOnField() const override { return CountCells(); }
    bool EnabledToCollect(const Item* item) const override;
    bool EnabledToHit(const Cell* cell) const override;
    void GetSpinnerTargets(std::vector<SpinnerTarget>& targets) const override;
    std::string GetIcon() const override;
};

}  // namespace Games
