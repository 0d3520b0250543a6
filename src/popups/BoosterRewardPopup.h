#pragma once
#include "engine/Call.h"
#include <vector>

namespace Games {

class BoosterSettings;
class RewardPopup;

/// Gives the player the first ones of new tools, several in one popup.
class BoosterRewardPopup {
public:
    void Open(std::vector<const BoosterSettings*> boosters, Engine::Call<void()> callback);

private:
    void OnRewardAccept();
    void OnRewardComplete();
    void Stop();

    std::vector<const BoosterSettings*> boosters;
    RewardPopup* rewardPopup = nullptr;
    Engine::Call<void()> callback;
};

}  // namespace Games
