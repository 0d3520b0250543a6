#pragma once
#include "wealth/rewards/RewardCount.h"

namespace Games {

/// Counts only while that event runs.
class RewardYarEventPickingRubies : public RewardCountWithMultiply {
public:
    explicit RewardYarEventPickingRubies(int count = 0)
        : RewardCountWithMultiply(RewardType::YarEventPickingRubies, count) {}
    std::string Icon;
    void Init(const Engine::Json& json) override;
    void Take() override;
    void HideValue() override;
    void ShowValue() override;
    std::unique_ptr<RewardItem> Clone() const override;
    bool HasIconTexture() const override { return !Icon.empty(); }
    std::string GetIconTexture() const override { return Icon; }
    std::optional<HomeScreenPanelsName> GetFlyTarget() const override { return HomeScreenPanelsName::PickingRubies; }
    /// None while no such event runs: it would have nowhere to fly.
    const LootLook* GetLootLook() const override;
};

}  // namespace Games
