/*
 * Trades a watched video for a reward through an icon on the home screen. The manager's events and
 * the end of a video all lead to Change, and Enabled picks an offer anew each time it is asked
 * while no video plays. The lock that Watch holds keeps Enabled from replacing that offer under a
 * running video.
 */
#include "store/ads/VideoAdsIcon.h"
#include "analytics/StatisticsManager.h"
#include "core/Game.h"
#include "store/VideoAdvertiseManager.h"
#include "wealth/rewards/Reward.h"

namespace Games {

VideoAdsIconController::VideoAdsIconController() : IconController("VideoAdsIcon", {IconLocation::Left, 0}) {
    Game::VideoAdvertise->OnChangeListeners.Add(this, &VideoAdsIconController::Change);
    Game::VideoAdvertise->Impl.OnChangeAvailableListeners.Add(this, &VideoAdsIconController::OnAvailable);
}
VideoAdsIconController::~VideoAdsIconController() {
    if (!Game::VideoAdvertise) return;
    Game::VideoAdvertise->OnChangeListeners.Remove(this, &VideoAdsIconController::Change);
    Game::VideoAdvertise->Impl.OnChangeAvailableListeners.Remove(this, &VideoAdsIconController::OnAvailable);
}

bool VideoAdsIconController::Enabled() {
    // Init would choose again, and perhaps find nothing, while the video of the present offer
    // still plays.
    if (locker.Locked()) return true;
    if (Game::VideoAdvertise->IsPurchased()) return false;
    adController.Init();
    return adController.IsAvailableReward();
}

void VideoAdsIconController::OnIconClick() {
    if (!locker.Locked() && adController.IsAvailableReward()) Watch().Forget();
}
Engine::Async<> VideoAdsIconController::Watch() {
    Game::Statistics->SetCurrentAdsPlace(DevToDevVideoAdsPlaces::AdsIconHomescreen);
    // Fetched before the wait, so what is paid is what was offered at the press, whatever
    // adController holds afterwards.
    Reward* reward = adController.GetReward();
    locker.Lock();
    if (co_await adController.ShowAsync()) reward->TakeLoot();
    // Must come before Change: under the lock Enabled answers true at once and no new offer would
    // be chosen.
    locker.Unlock();
    Change();
}

}  // namespace Games
