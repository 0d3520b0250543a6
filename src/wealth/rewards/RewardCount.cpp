/*
 * Copies, multiplies and words rewards that have a count.
 */
#include "wealth/rewards/RewardCount.h"
#include "core/LocalizationNumbers.h"
#include "core/ServerTime.h"
#include "wealth/rewards/RewardItemFactory.h"

namespace Games {

std::unique_ptr<RewardItem> RewardCount::Clone() const {
    // The factory makes the class that belongs to Type, so the copy is no bare RewardCount.
    // Subclasses add their own fields.
    auto clone = RewardItemFactory::Create(Type);
    static_cast<RewardCount&>(*clone).Count = Count;
    return clone;
}

std::string RewardCount::GetIconText() const { return "×" + LocalizationNumbers::ToStringLocalized(Count); }

std::string RewardInfin::GetIconText() const { return ServerTime::SecsToTextBeauty(Count); }

void RewardCountWithMultiply::Multiply(int by) {
    // Count 50 doubled twice becomes 200, with MultiplyKoff 4.
    Count *= by;
    MultiplyKoff *= by;
}

std::unique_ptr<RewardItem> RewardCountWithMultiply::Clone() const {
    auto clone = RewardCount::Clone();
    static_cast<RewardCountWithMultiply&>(*clone).MultiplyKoff = MultiplyKoff;
    return clone;
}

}  // namespace Games
