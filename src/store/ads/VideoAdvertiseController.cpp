/*
 * Turns the engine's broadcast events into one outcome for each video shown: OnShowComplete if a
 * reward came before the video was hidden, otherwise OnError. The shows flag marks the controller
 * whose video it is, and the first ending takes it down, so later ones do nothing. ShowAsync wraps
 * the same path for a caller that waits.
 */
#include "store/ads/VideoAdvertiseController.h"
#include "core/Game.h"
#include "engine/Random.h"
#include "store/VideoAdvertiseManager.h"
#include "wealth/LevelsManager.h"

namespace Games {

void VideoAdvertiseController::SetListeners(bool on) {
    // A repeated call changes nothing, so no handler is added twice. Without a manager there are
    // no events left to leave.
    if (listening == on || !Game::VideoAdvertise) return;
    listening = on;
    VideoAdvertiseEngine& engine = Game::VideoAdvertise->Impl;
    auto set = [this, on](auto& event, auto handler) { on ? event.Add(this, handler) : event.Remove(this, handler); };
    set(engine.OnAdDisplayFailedEvent, &VideoAdvertiseController::OnFailed);
    set(engine.OnAdReceivedRewardEvent, &VideoAdvertiseController::OnReward);
    set(engine.OnAdHiddenEvent, &VideoAdvertiseController::OnHidden);
    set(engine.OnChangeAvailableListeners, &VideoAdvertiseController::OnAvailable);
}
void VideoAdvertiseController::Clear() {
    shows = rewardReceived = false;
    SetListeners(false);
    // A ShowAsync that still waits gets an empty value, which it turns into false.
    watched.Cancel();
}

bool VideoAdvertiseController::CanShow() const { return Game::VideoAdvertise->CanShowRewardedAd(); }
void VideoAdvertiseController::Show() {
    rewardReceived = false;  // of an earlier video
    shows = true;
    // A refusal takes the same way as a failure told by the network. If both report it, shows is
    // already down the second time and OnError runs once.
    if (!Game::VideoAdvertise->ShowRewardedAd()) OnFailed();
}
void VideoAdvertiseController::OnFailed() {
    if (std::exchange(shows, false)) OnError();
}
// The reward event only sets a flag; the outcome waits until the video is off the screen. Reward,
// then hidden, gives Complete; hidden alone gives OnError.
void VideoAdvertiseController::OnHidden() {
    if (!std::exchange(shows, false)) return;
    if (std::exchange(rewardReceived, false)) Complete();
    else OnError();
}

Engine::Async<bool> VideoAdvertiseController::ShowAsync() {
    Clear();
    // Nothing is shown and Complete doesn't run, so no use of an offer is counted here.
    if (Game::VideoAdvertise->IsPurchased()) co_return true;
    watched.Reset();
    Engine::Call<void()> complete = [this] { watched.Set(true); }, fail = [this] { watched.Set(false); };
    // Handlers of an earlier call would answer again. Those that others added to these two events
    // go as well.
    OnShowComplete.Clear();
    OnError.Clear();
    OnShowComplete.Add(complete);
    OnError.Add(fail);
    StartListening();
    Show();
    bool result = (co_await watched).value_or(false);
    Clear();
    co_return result;
}

// ---- With a reward

void RewardVideoAdController::Init() {
    std::vector<const VideoAdvertiseSettings*> offers;
    // The pointers lead into Settings itself, so the chosen offer holds only as long as that
    // collection stays in place.
    for (const VideoAdvertiseSettings& offer : Game::VideoAdvertise->Settings)
        if (offer.Placement == PlacementType && (!offer.Access || offer.Access->IsEnabled())) offers.push_back(&offer);
    advertise = offers.empty() ? nullptr : ChooseAdvertise(offers);
}
const VideoAdvertiseSettings* RewardVideoAdController::ChooseAdvertise(
    const std::vector<const VideoAdvertiseSettings*>& offers) {
    // The list must not be empty; Init sees to that before it calls.
    return offers[std::size_t(Engine::Random::Range(0, int(offers.size())))];
}
Reward* RewardVideoAdController::GetReward() const { return advertise ? advertise->Reward : nullptr; }

void RewardVideoAdController::Complete() {
    // Counted first: whoever hears of it may ask for the next offer.
    if (advertise) Game::VideoAdvertise->IncLvlUseCount(advertise->Id, Game::Levels->GetCurrLevelNumber(), 1);
    VideoAdvertiseController::Complete();
}

}  // namespace Games
