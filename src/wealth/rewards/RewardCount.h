#pragma once
#include "wealth/rewards/RewardItem.h"
#include <algorithm>

namespace Games {

/// So many of something.
class RewardCount : public RewardItem {
public:
    RewardCount(RewardType type, int count) : RewardItem(type), Count(count) {}

    int Count = 0;
    void SetCount(int count) { Count = count; }

    static constexpr int Most = 100'000'000;  // sums of many stay numbers
    void Init(const Engine::Json& json) override { Count = std::clamp(json["Count"].Int(), 0, Most); }
    void Merge(const RewardItem& item) override { Count += static_cast<const RewardCount&>(item).Count; }
    std::unique_ptr<RewardItem> Clone() const override;
    bool HasIconTexture() const override { return true; }
    /// "×3"
    std::string GetIconText() const override;
};

/// So many seconds of something.
class RewardInfin : public RewardCount {
public:
    using RewardCount::RewardCount;
    std::string GetIconText() const override;
};

/// What a period of double rewards multiplies.
class RewardCountWithMultiply : public RewardCount {
public:
    using RewardCount::RewardCount;

    int MultiplyKoff = 1;
    void Multiply(int by);
    std::unique_ptr<RewardItem> Clone() const override;
};

}  // namespace Games
