#pragma once
#include "engine/Event.h"
#include "engine/Json.h"
#include <string_view>

namespace Games {

/// What an ad network tells about its videos, each with what it knows of the ad.
struct AdRewardedEvents {
    using Event = Engine::Event<const Engine::Json&>;
    Event OnAdLoadedEvent, OnAdLoadFailedEvent, OnAdDisplayedEvent, OnAdDisplayFailedEvent, OnAdClickedEvent,
        OnAdDismissedEvent;
    Event OnAdReceivedRewardEvent, OnAdUnAvailableEvent;
    /// After each of the failures above.
    Engine::Event<> OnAdFailedSomeHow;
};

/// An ad network. The id of a placement may be empty.
class IRewardedAdLayer {
public:
    AdRewardedEvents RewardedEvents;
    /// Comes later: networks start in the background.
    Engine::Event<> OnSdkInitializedEvent;

    virtual ~IRewardedAdLayer() = default;
    virtual void Init() = 0;
    virtual void SetPaused(bool paused) = 0;
    virtual bool IsAdReady(std::string_view id) const = 0;
    virtual void LoadAd(std::string_view id) = 0;
    virtual void ShowAd(std::string_view id) = 0;
};

}  // namespace Games
