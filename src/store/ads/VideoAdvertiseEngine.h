#pragma once
#include "engine/Event.h"
#include "engine/Json.h"
#include "foundation/tweens/OwnTween.h"
#include "interface/WaitingLocker.h"

namespace Games {

class IRewardedAdLayer;
class StatisticsManager;

/// Between the game and the ad network: one load at a time, every event reported and passed on.
class VideoAdvertiseEngine {
public:
    /// How long the player waits for a network that is silent. The time stands still under a video.
    static constexpr float MaxWait = 20;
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
    void OnVideoGone();
    IRewardedAdLayer* layer = nullptr;
    OwnTween patience;                        // while a video plays
    WaitingLocker waiting{"VideoAdvertise"};  // until the network covers the game, a moment after the press
    bool isLoading = false;
};

}  // namespace Games
