#include "match3/rules/tasks/TaskCoins.h"
#include "match3/rules/GlintmereM3ResBridge.h"
#include "match3/rules/TaskFactory.h"

namespace Games {

static TaskKind<TaskCoins> coins(TaskType::Coins);

std::string TaskCoins::GetIcon() const { return GlintmereM3ResBridge::CoinsTaskIcon; }

void TaskCoins::Add(int coins) {
    Count += coins;
    CountTotal += coins;
    TryUpdateView(coins > 0);
}

}  // namespace Games
