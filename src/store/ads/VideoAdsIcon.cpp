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
    if (Locker.Locked()) return true;
    if (Game::VideoAdvertise->IsPurchased()) return false;
    AdController.Init();
    return AdController.IsAvailableReward();
}

void VideoAdsIconController::OnIconClick() {
    if (!Locker.Locked() && AdController.IsAvailableReward()) Watch().Forget();
}
Engine::Async<> VideoAdsIconController::Watch() {
    Game::Statistics->SetCurrentAdsPlace(DevToDevVideoAdsPlaces::AdsIconHomescreen);
    Reward* reward = AdController.GetReward();
    Locker.Lock();
    if (co_await AdController.ShowAsync()) reward->TakeLoot();
    Locker.Unlock();
    Change();
}

}  // namespace Games
