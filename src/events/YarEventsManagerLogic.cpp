#include "events/YarEventsManagerLogic.h"
#include "wealth/rewards/Reward.h"

namespace Games {

std::unique_ptr<Reward> YarEventsManagerLogic::TryCreateRewardAfterWin(const M3LocationData&, const Field&) { return nullptr; }

}  // namespace Games
