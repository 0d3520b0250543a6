/*
 * Opens the reward popup with places read from a template, which is loaded along with the pictures
 * and measured when the scene object is created.
 */
#include "popups/RewardPopupV2.h"

namespace Games {

RewardPopupV2* RewardPopupV2::Create(const Reward& reward, bool vip) {
    auto* popup = CreateToOpen<RewardPopupV2>("RewardPopupV2");
    popup->Init(std::make_unique<RewardFixPositionsIcons>(popup->rewardPositions));
    // Unsorted, because the order decides the place: the first item gets the first one.
    popup->Add(reward, vip, false);
    return popup;
}

std::vector<std::string> RewardPopupV2::GetIdsToLoad() {
    auto ids = RewardPopup::GetIdsToLoad();
    ids.emplace_back(RewardsPositionsMesh::PrefabName);
    return ids;
}
void RewardPopupV2::CreateSceneObject() {
    RewardPopup::CreateSceneObject();
    rewardPositions.Init();
}

}  // namespace Games
