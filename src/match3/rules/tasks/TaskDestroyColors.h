#pragma once
#include "match3/rules/Task.h"

namespace Games {

/// So many chips of a colour.
class TaskDestroyColors : public Task {
public:
    int Color = 0;

    using Task::EnabledToCollect;
    void Clear() override;
    void Read(const TaskJson& json) override;
    int CalcCountOnField() const override { return CountCells(); }
    bool EnabledToCollect(const Item* item) const override;
    bool EnabledToHit(const Cell* cell) const override;
    void GetSpinnerTargets(std::vector<SpinnerTarget>& targets) const override;
    std::string GetIcon() const override;
};

}  // namespace Games
