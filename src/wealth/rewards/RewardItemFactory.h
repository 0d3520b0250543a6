#pragma once
#include "foundation/utils/Kinds.h"
#include "wealth/rewards/RewardItem.h"

namespace Games {

using RewardKinds = Kinds<RewardType, RewardItem>;

class RewardItemFactory {
public:
    /// Throws for None and unknown types.
    static std::unique_ptr<RewardItem> Create(RewardType type);
};

}  // namespace Games
