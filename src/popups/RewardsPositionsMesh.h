#pragma once
#include "popups/RewardIcons.h"
#include <string_view>
#include <vector>

namespace Games {

/// Places for reward icons, as a template lays them out: the children of its "Positions", in their order.
class RewardsPositionsMesh {
public:
    static constexpr std::string_view PrefabName = "RewardsPositionsMesh";
    std::vector<RewardIconPositionData> IconPositions;
    void Init();
};

/// Icons that stand in such places.
class RewardFixPositionsIcons final : public RewardIcons {
public:
    explicit RewardFixPositionsIcons(const RewardsPositionsMesh& mesh) : positionsMesh(mesh) {}

private:
    std::vector<RewardIconPositionData> Align(const std::vector<int>& itemsOfRewards) const override;
    const RewardsPositionsMesh& positionsMesh;
};

}  // namespace Games
