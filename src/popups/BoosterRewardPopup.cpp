#include "popups/BoosterRewardPopup.h"
#include "popups/RewardPopup.h"
#include "wealth/BoosterSettings.h"

namespace Games {

void BoosterRewardPopup::Open(std::vector<const BoosterSettings*> boosters, Engine::Call<void()> callback) {
    Stop();
    this->boosters = std::move(boosters);
    this->callback = std::move(callback);
    Reward merged;
    for (const BoosterSettings* settings : this->boosters)
        if (settings->Reward) merged.Merge(*settings->Reward);
    rewardPopup = RewardPopup::Create(merged);
    rewardPopup->OnTakeRewardListeners.Add(this, &BoosterRewardPopup::OnRewardAccept);
    rewardPopup->OnCompleteListeners.Add(this, &BoosterRewardPopup::OnRewardComplete);
    rewardPopup->Open();
}

/// The gift won't be offered again.
void BoosterRewardPopup::OnRewardAccept() {
    for (const BoosterSettings* settings : boosters) settings->SaveShowingRewardPopup();
}

void BoosterRewardPopup::OnRewardComplete() {
    auto callback = std::move(this->callback);
    Stop();
    if (callback) callback();
}

void BoosterRewardPopup::Stop() {
    callback = {};
    auto* popup = std::exchange(rewardPopup, nullptr);
    if (!popup) return;
    popup->OnTakeRewardListeners.Remove(this, &BoosterRewardPopup::OnRewardAccept);
    popup->OnCompleteListeners.Remove(this, &BoosterRewardPopup::OnRewardComplete);
}

}  // namespace Games
