#include "events/x2/RewardYarEventsX2.h"
#include "core/Game.h"
#include "events/YarEventsManager.h"
#include "wealth/rewards/RewardItemFactory.h"

namespace Games {

void RewardYarEventsX2::Take() { Game::YarEvents->X2.Add(Count); }
void RewardYarEventsX2::HideValue() { Game::YarEvents->X2.AddHidden(Count); }
void RewardYarEventsX2::ShowValue() {
    Game::YarEvents->X2.RemoveHidden(Count);
    YarEventStates::Save();
}

static const RewardKinds kinds{
    {RewardType::YarEventsX2, New<RewardYarEventsX2>},
};

}  // namespace Games
