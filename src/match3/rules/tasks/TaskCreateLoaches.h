#pragma once
#include "match3/rules/Task.h"

namespace Games {

/// Loaches have to grow over the whole board.
class TaskCreateLoaches : public Task {
public:
    int CalcCountOnField() const override;
    void GetSpinnerTargets(std::vector<SpinnerTarget>& targets) const override;
    void FillTargetsMap(Grid<int>& grid, int mass) const override;
    std::string GetIcon() const override;
};

}  // namespace Games
