/*
 * Runs one video offer through its states: Gone, Offered when a reward is available at opening,
 * Plays while the video is shown, then Gone again whether it was watched or failed. Whether a
 * video is ready is tracked apart from the state, and a change in it redraws the popup.
 */
#include "popups/VideoAdOffer.h"
#include "analytics/StatisticsManager.h"
#include "core/Game.h"
#include "core/TextsManager.h"
#include "store/VideoAdvertiseManager.h"

namespace Games {

void VideoAdOffer::Open(Engine::Call<void()> toRedraw) {
    // Drops what an earlier opening left, and has to come first because it also clears redraw.
    Close();
    redraw = std::move(toRedraw);
    videoAdsController.Init();
    if (videoAdsController.IsAvailableReward()) state = State::Offered;
    videoReady = videoAdsController.CanShow();
    videoAdsController.StartListening();
    videoAdsController.OnChangeAvaialble.Add(this, &VideoAdOffer::OnAdChangeAvailable);
}
void VideoAdOffer::Close() {
    End();
    videoAdsController.OnChangeAvaialble.Remove(this, &VideoAdOffer::OnAdChangeAvailable);
    videoAdsController.Clear();
    redraw = {};
}

bool VideoAdOffer::Visible() const { return state != State::Gone && !Game::VideoAdvertise->IsPurchased(); }
void VideoAdOffer::Redraw(Engine::SceneObject* container, BtnAds* button) const {
    container->SetActive(Visible());
    button->SetAdState(videoReady ? BtnAdsState::Idle : BtnAdsState::Wait);
}
std::string VideoAdOffer::GetBtnText(const std::string& id) {
    return Game::Texts->Get(Game::VideoAdvertise->IsPurchased() ? id + "_Take" : id);
}

void VideoAdOffer::OnAdChangeAvailable(bool ready) {
    // Repeated news of the same readiness causes no redraw.
    if (std::exchange(videoReady, ready) != ready && redraw) redraw();
}

void VideoAdOffer::Take(Engine::Call<void()> toOnWatched) {
    if (!Ready()) return;
    Game::Statistics->SetCurrentAdsPlace(place);
    // The reward may have run out since the popup opened; the offer is then withdrawn as after a
    // failed video, and the callback isn't kept.
    if (!videoAdsController.IsAvailableReward()) return OnVideoAdError();
    onWatched = std::move(toOnWatched);
    if (Game::VideoAdvertise->IsPurchased()) return OnVideoAdComplete();  // bought off while the popup was open
    state = State::Plays;
    // Listened to only while the video plays; End removes both, however it finishes.
    videoAdsController.OnError.Add(this, &VideoAdOffer::OnVideoAdError);
    videoAdsController.OnShowComplete.Add(this, &VideoAdOffer::OnVideoAdComplete);
    videoAdsController.Show();
}
void VideoAdOffer::End() {
    state = State::Gone;
    videoAdsController.OnError.Remove(this, &VideoAdOffer::OnVideoAdError);
    videoAdsController.OnShowComplete.Remove(this, &VideoAdOffer::OnVideoAdComplete);
}
void VideoAdOffer::OnVideoAdError() {
    End();
    if (redraw) redraw();
}
void VideoAdOffer::OnVideoAdComplete() {
    // The state is Gone before the callback runs, so whatever it redraws no longer shows the offer
    // as playing.
    End();
    if (auto callback = std::exchange(onWatched, {})) callback();
}

}  // namespace Games
