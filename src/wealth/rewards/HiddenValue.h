#pragma once
#include "wealth/rewards/RewardItem.h"

namespace Games {

/// What was credited counts, but its panel doesn't show it as long as this lives.
class HiddenValue {
public:
    explicit HiddenValue(const RewardItem& credited) : item(credited.Clone()) { item->HideValue(); }
    HiddenValue(const HiddenValue&) = delete;
    ~HiddenValue() { item->ShowValue(); }

private:
    std::unique_ptr<RewardItem> item;
};

}  // namespace Games
