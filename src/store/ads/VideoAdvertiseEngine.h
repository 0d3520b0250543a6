#pragma once
#include "engine/Event.h"
#include "engine/Json.h"

namespace Games {

class IRewardedAdLayer;
class StatisticsManager;

/// Between the game and the ad network: one load at a time, every event reported and passed on.
class VideoAdvertiseEngine {
public:
    Engine::Event<> OnAdLoadedEvent, OnAdLoadFailedEvent, OnAdDisplayFailedEvent, OnAdHiddenEvent,
        OnAdReceivedRewardEvent;
    /// Whether a video is ready, after all that may have changed it.
    Engine::Event<bool> OnChangeAvailableListeners;

    /// The network has started.
    void Init(IRewardedAdLayer* layer);
    bool IsInited() const { return layer; }
    bool IsReadyAd() const;
    void LoadRewardedVideoAd();
    void ShowRewardedAd();

private:
    void OnChangeAvailable() { OnChangeAvailableListeners(IsReadyAd()); }
    IRewardedAdLayer* layer = nullptr;
    bool IsLoading = false;
};

}  // namespace Games
