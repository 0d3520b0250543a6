#include "wealth/LootManager.h"
#include "wealth/rewards/Reward.h"

namespace Games {

void LootManager::AddLoot(const Reward& reward)
{
    // Of all kinds only these have hidden themselves for the flight.
    for (const auto& item : reward.Items)
        if (item->Type == RewardType::LivesInfin) item->ShowValue();
}

}  // namespace Games
