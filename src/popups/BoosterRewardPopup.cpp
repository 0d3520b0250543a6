#include "popups/BoosterRewardPopup.h"
#include "popups/RewardPopup.h"
#include "wealth/BoosterSettings.h"

namespace Games {

void BoosterRewardPopup::Open(std::vector<const BoosterSettings*> boosters, Engine::Call<void()> callback) {
    Stop();
    Boosters = std::move(boosters);
    Callback = std::move(callback);
    Reward merged;
    for (const BoosterSettings* settings : Boosters)
        if (settings->Reward) merged.Merge(*settings->Reward);
    RewardPopup = RewardPopup::Create(merged);
    RewardPopup->OnTakeRewardListeners.Add(this, &BoosterRewardPopup::OnRewardAccept);
    RewardPopup->OnCompleteListeners.Add(this, &BoosterRewardPopup::OnRewardComplete);
    RewardPopup->Open();
}

/// The gift won't be offered again.
void BoosterRewardPopup::OnRewardAccept() {
    for (const BoosterSettings* settings : Boosters) settings->SaveShowingRewardPopup();
}

void BoosterRewardPopup::OnRewardComplete() {
    auto callback = std::move(Callback);
    Stop();
    if (callback) callback();
}

void BoosterRewardPopup::Stop() {
    Callback = {};
    auto* popup = std::exchange(RewardPopup, nullptr);
    if (!popup) return;
    popup->OnTakeRewardListeners.Remove(this, &BoosterRewardPopup::OnRewardAccept);
    popup->OnCompleteListeners.Remove(this, &BoosterRewardPopup::OnRewardComplete);
}

}  // namespace Games
