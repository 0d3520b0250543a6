#pragma once
#include "match3/rules/tasks/TaskDestroyItems.h"

namespace Games {

/// So many birds that bring the mail. The level must say how many.
class TaskDestroyMails : public TaskDestroyItems {
public:
    int CalcCountOnField() const override;
    void GetSpinnerTargets(std::vector<SpinnerTarget>& targets) const override;
};

}  // namespace Games
