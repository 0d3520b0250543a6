#pragma once
#include "wealth/rewards/RewardCount.h"

namespace Games {

class RewardYarEventsX2 : public RewardInfin {
public:
    explicit RewardYarEventsX2(int secs = 0) : RewardInfin(RewardType::YarEventsX2, secs) {}
    void Take() override;
    void HideValue() override;
    void ShowValue() override;
    std::string GetIconTexture() const override { return "icon_label_x2"; }
    std::optional<HomeScreenPanelsName> GetFlyTarget() const override { return HomeScreenPanelsName::BtnPlay; }
    const LootLook* GetLootLook() const override {
        static constexpr LootLook look{800, "LootFlyingYarEventsX2View", LootLook::Amount::One};
        return &look;
    }
};

}  // namespace Games
