#pragma once
#include "popups/RewardPopup.h"
#include "popups/RewardsPositionsMesh.h"

namespace Games {

/// The same with the first item large in the middle and the others round it: a template fixes the places.
class RewardPopupV2 final : public RewardPopup {
public:
    static RewardPopupV2* Create(const Reward& reward, bool vip = false);
    std::vector<std::string> GetIdsToLoad() override;
    void CreateSceneObject() override;

private:
    RewardsPositionsMesh rewardPositions;
};

}  // namespace Games
