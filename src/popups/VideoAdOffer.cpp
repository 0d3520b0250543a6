#include "popups/VideoAdOffer.h"
#include "analytics/StatisticsManager.h"
#include "core/Game.h"
#include "store/VideoAdvertiseManager.h"

namespace Games {

void VideoAdOffer::Open(Engine::Call<void()> toRedraw) {
    Close();
    redraw = std::move(toRedraw);
    VideoAdsController.Init();
    CanShowAds = VideoAdsController.IsAvailableReward();
    BtnAdsEnabled = VideoAdsController.CanShow();
    VideoAdsController.StartListening();
    VideoAdsController.OnChangeAvaialble.Add(this, &VideoAdOffer::OnAdChangeAvailable);
}
void VideoAdOffer::Close() {
    EndVideo();
    CanShowAds = false;
    VideoAdsController.OnChangeAvaialble.Remove(this, &VideoAdOffer::OnAdChangeAvailable);
    VideoAdsController.Clear();
    redraw = {};
}

bool VideoAdOffer::Visible() const { return CanShowAds && !Game::VideoAdvertise->IsPurchased(); }
void VideoAdOffer::Redraw(Engine::SceneObject* container, BtnAds* button) const {
    container->SetActive(Visible());
    button->SetAdState(BtnAdsEnabled ? BtnAdsState::Idle : BtnAdsState::Wait);
}

void VideoAdOffer::OnAdChangeAvailable(bool ready) {
    if (std::exchange(BtnAdsEnabled, ready) != ready && redraw) redraw();
}

void VideoAdOffer::Take(Engine::Call<void()> toOnWatched) {
    if (plays || !CanShowAds || !BtnAdsEnabled) return;
    VideoAdsController.Init();  // another offer may be open by now, or none
    if (!VideoAdsController.IsAvailableReward()) return OnVideoAdError();
    Game::Statistics->SetCurrentAdsPlace(place);
    onWatched = std::move(toOnWatched);
    if (Game::VideoAdvertise->IsPurchased()) return OnVideoAdComplete();  // bought off while the popup was open
    plays = true;
    VideoAdsController.OnError.Add(this, &VideoAdOffer::OnVideoAdError);
    VideoAdsController.OnShowComplete.Add(this, &VideoAdOffer::OnVideoAdComplete);
    VideoAdsController.Show();
}
void VideoAdOffer::EndVideo() {
    plays = false;
    VideoAdsController.OnError.Remove(this, &VideoAdOffer::OnVideoAdError);
    VideoAdsController.OnShowComplete.Remove(this, &VideoAdOffer::OnVideoAdComplete);
}
void VideoAdOffer::OnVideoAdError() {
    EndVideo();
    CanShowAds = false;
    if (redraw) redraw();
}
void VideoAdOffer::OnVideoAdComplete() {
    EndVideo();
    CanShowAds = false;
    if (auto callback = std::exchange(onWatched, {})) callback();
}

}  // namespace Games
