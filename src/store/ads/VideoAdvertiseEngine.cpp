/*
 * Stands between an ad network's events and the game: each goes to the statistics or to listeners,
 * mostly to both. The isLoading flag admits one load until success or failure takes it down. A
 * show raises a waiting lock and starts the patience timer, and whichever comes first, the
 * network's ending or the timeout, clears both through OnVideoGone.
 */
#include "store/ads/VideoAdvertiseEngine.h"
#include "analytics/StatisticsManager.h"
#include "core/Game.h"
#include "core/Mouse.h"
#include "engine/Log.h"
#include "interface/PopupsManager.h"
#include "store/ads/IRewardedAdLayer.h"

namespace Games {

using Engine::Json;

// Call it once for a layer: the handlers are added each time and not removed here. They capture
// this engine, so it must live as long as they can be called.
void VideoAdvertiseEngine::Init(IRewardedAdLayer* toLayer) {
    layer = toLayer;
    AdRewardedEvents& events = layer->RewardedEvents;
    events.OnAdLoadedEvent.Add([this](const Json& info) {
        // Down before the event goes out, so that a listener may ask for the next load at once.
        isLoading = false;
        OnAdLoadedEvent();
        Game::Statistics->TrackVideoAdLoaded(info);
        OnChangeAvailable();
    });
    events.OnAdLoadFailedEvent.Add([this](const Json& info) {
        isLoading = false;
        OnAdLoadFailedEvent();
        Game::Statistics->TrackVideoAdLoadFailed(info);
        OnChangeAvailable();
    });
    events.OnAdDisplayFailedEvent.Add([this](const Json& info) {
        OnVideoGone();
        OnAdDisplayFailedEvent();
        Game::Statistics->TrackVideoAdDisplayError(info);
        OnChangeAvailable();
    });
    events.OnAdDisplayedEvent.Add([this](const Json& info) {
        waiting.Unlock();
        Game::Statistics->TrackVideoAdDisplayed(info);
        OnChangeAvailable();
    });
    events.OnAdClickedEvent.Add([](const Json& info) { Game::Statistics->TrackVideoAdClicked(info); });
    events.OnAdDismissedEvent.Add([this](const Json& info) {
        OnVideoGone();
        OnAdHiddenEvent();
        Game::Statistics->TrackVideoAdDismiss(info);
    });
    events.OnAdReceivedRewardEvent.Add([this](const Json& info) {
        OnAdReceivedRewardEvent();
        Game::Statistics->TrackVideoAdRevenue(info);
    });
    events.OnAdUnAvailableEvent.Add([this](const Json&) { OnChangeAvailable(); });
}

bool VideoAdvertiseEngine::IsReadyAd() const { return layer && layer->IsAdReady({}); }

void VideoAdvertiseEngine::LoadRewardedVideoAd() {
    if (std::exchange(isLoading, true))
        return Engine::Log::Warning("Can not start new loading while exist active loader");
    layer->LoadAd({});
}
void VideoAdvertiseEngine::ShowRewardedAd() {
    if (!IsReadyAd()) return;
    waiting.Lock();
    // The timeout counts as a hidden video. A controller that already has its reward completes,
    // and one without it reports an error, so nobody waits forever.
    patience.Reset([this] {
        Engine::Log::Error("The ad network doesn't say how the video has ended");
        OnVideoGone();
        OnAdHiddenEvent();
    });
    patience->Wait(MaxWait);
    // Comes last, because an answer given within this very call must already find the lock and the
    // timer to clear.
    layer->ShowAd({});
}
void VideoAdvertiseEngine::OnVideoGone() {
    // An ending that comes after the timeout has nothing left to release, and must not make the
    // mouse ignore a tap.
    if (!patience) return;
    patience.Kill();
    waiting.Unlock();
    Game::Mouse->IgnoreSecondTap();  // it was closed in a corner, where a popup's dark screen may lie below
}

}  // namespace Games
