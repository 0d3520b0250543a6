#include "match3/rules/tasks/TaskCoins.h"
#include "match3/board/M3ResBridge.h"
#include "match3/rules/TaskFactory.h"

namespace Games {

static TaskKind<TaskCoins> coins(TaskType::Coins);

std::string TaskCoins::GetIcon() const { return IM3ResBridge::Current().CoinsTaskIcon; }

void TaskCoins::Add(int coins) {
    Count += coins;
    CountTotal += coins;
    TryUpdateView(coins > 0);
}

}  // namespace Games
