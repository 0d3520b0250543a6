#pragma once
#include "wealth/rewards/RewardItem.h"

namespace Games {

class RewardItemFactory {
public:
    /// Throws for None and unknown types.
    static std::unique_ptr<RewardItem> Create(RewardType type);
};

}  // namespace Games
