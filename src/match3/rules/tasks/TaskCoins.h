#pragma once
#include "match3/rules/Task.h"

namespace Games {

/// Stands on the panel instead of the level's goals while the moves that are left blow up.
class TaskCoins : public Task {
public:
    TaskCoins() { Type = TaskType::Coins; }
    std::string GetIcon() const override;
    void Add(int coins);
};

}  // namespace Games
