#pragma once
#include "match3/rules/Task.h"

namespace Games {

/// So many coloured boxes.
class TaskDestroyBoxColored : public Task {
public:
    using Task::EnabledToCollect;
    int CalcCountOnField() const override { return CountCells(); }
    bool EnabledToCollect(const Item* item) const override;
    bool EnabledToHit(const Cell* cell) const override { return cell->Items.Has(ItemType); }
    void GetSpinnerTargets(std::vector<SpinnerTarget>& targets) const override;
    std::string GetIcon() const override { return "level_task_icon_ColorBox"; }
};

}  // namespace Games
