/*
 * Runs the offer of a video for spinners. OnAppearComplete starts a countdown if ads can be
 * offered; when it runs out the spinners come out and a click may start the video. The board is
 * locked while it is watched, and once the reward has been given the countdown starts over.
 * adsEnabled, adsCanShow and adsTimerTween together decide whether a click counts, and visit tells
 * a resumed reward that its level is gone.
 */
#include "locations/panels/GlintmereM3Hand.h"
#include "analytics/StatisticsManager.h"
#include "core/Game.h"
#include "core/SoundsManager.h"
#include "locations/GlintmereM3Location.h"
#include "locations/LocationsManager.h"
#include "match3/board/Field.h"
#include "match3/rules/FieldBonusesSpreader.h"
#include "match3/rules/FieldSteps.h"
#include "store/VideoAdvertiseManager.h"

namespace Games {

void GlintmereM3Hand::CreateSceneObject(Engine::SceneObject* object) {
    transform = object;
    interactiveObject = object->Need<InteractiveObject>("ClickArea");
    defaultScale = object->GetTransform().GetLocalScale();
    anim.Init(object);
}

// ---- A level's offers

void GlintmereM3Hand::OnAppearComplete() {
    videoAdsController.Init();
    anim.PlayWave();
    adsEnabled = !Game::VideoAdvertise->IsPurchased() && videoAdsController.IsAvailableReward();
    if (!adsEnabled) return;
    // Read here because OnChangeAdAvailable reacts to later changes, while PlayAds below needs a
    // first value.
    adsCanShow = videoAdsController.CanShow();
    videoAdsController.StartListening();
    videoAdsController.OnChangeAvaialble.Add(this, &GlintmereM3Hand::OnChangeAdAvailable);
    interactiveObject->OnClickListeners.Add(this, &GlintmereM3Hand::OnClick);
    PlayAds();
    StartAdsTimer();
}

void GlintmereM3Hand::Disappear() {
    // Makes a TakeAdsReward that is still waiting stop at its check.
    visit++;
    ClearVideoAd();
    if (interactiveObject) interactiveObject->OnClickListeners.Remove(this, &GlintmereM3Hand::OnClick);
    StopAdsTimer();
    // NoticeWait restarts itself, so it has to be killed; the scale is then put back because the
    // pulse may have been cut halfway.
    noticeTween.Kill();
    if (transform) transform->GetTransform().SetLocalScale(defaultScale);
    anim.Disappear();
}
void GlintmereM3Hand::StartLastBlast() {
    ClearVideoAd();
    anim.PlayHandState(GlintmereM3HandState::Yar);
    adsEnabled = false;
    anim.HideAds();
    anim.SetProgress(0);
    StopAdsTimer();
}
void GlintmereM3Hand::ClearVideoAd() {
    StopWatching();
    videoAdsController.OnChangeAvaialble.Remove(this, &GlintmereM3Hand::OnChangeAdAvailable);
    videoAdsController.Clear();
}

void GlintmereM3Hand::PlayAds() { adsCanShow ? anim.PlayAdsIdle() : anim.PlayAdsWait(); }
void GlintmereM3Hand::OnChangeAdAvailable(bool ready) {
    // The exchange stores the new state and yields the old one, so a repeated report doesn't
    // restart the clip.
    if (std::exchange(adsCanShow, ready) != ready) PlayAds();
}

void GlintmereM3Hand::StartAdsTimer() {
    if (adsTimerTween) return;
    adsTimerTween.Reset({this, &GlintmereM3Hand::OnAdsTimerComplete});
    adsTimerTween->DoProgress({&anim, &GlintmereM3HandAnim::SetProgress}, TimerDuration);
    anim.SetAdsSize(AdsWaitingSize);
}
void GlintmereM3Hand::StopAdsTimer() { adsTimerTween.Kill(); }
void GlintmereM3Hand::OnAdsTimerComplete() {
    // OnClick turns clicks away while this tween is set, so it goes before the spinners are
    // offered.
    StopAdsTimer();
    anim.PlayHandState(GlintmereM3HandState::Spinners);
    anim.SetProgress(0);
    anim.SetAdsSize(1);
    Notice(AdsNoticeScale);
}

// ---- The video

void GlintmereM3Hand::OnClick() {
    if (!adsEnabled || adsTimerTween || !adsCanShow) return;
    Field* field = Game::Locations->M3().Field.get();
    if (field->Steps->Left() <= 0) return;  // spinners without a move are worth no video
    // Blocks further clicks while the video and its reward are under way.
    adsEnabled = false;
    Game::Sounds->Play("click_sound");
    Game::Statistics->SetCurrentAdsPlace(DevToDevVideoAdsPlaces::AdsOnLevel);
    Notice(ClickNoticeScale);
    videoAdsController.OnError.Add(this, &GlintmereM3Hand::OnVideoAdError);
    videoAdsController.OnShowComplete.Add(this, &GlintmereM3Hand::OnVideoAdComplete);
    boardLocker.TryStart(field);  // touches on the video mustn't move the chips below
    videoAdsController.Show();
}
void GlintmereM3Hand::StopWatching() {
    videoAdsController.OnError.Remove(this, &GlintmereM3Hand::OnVideoAdError);
    videoAdsController.OnShowComplete.Remove(this, &GlintmereM3Hand::OnVideoAdComplete);
    boardLocker.TryStop(Game::Locations->M3().Field.get());
}
void GlintmereM3Hand::HideOffer() {
    StopWatching();
    anim.PlayHandState(GlintmereM3HandState::ThumbsUp);
    anim.SetProgress(0);
    anim.SetAdsSize(0);
    StopAdsTimer();
    adsEnabled = false;
}
// No new countdown after an error: the offers are over until the next OnAppearComplete.
void GlintmereM3Hand::OnVideoAdError() { HideOffer(); }
void GlintmereM3Hand::OnVideoAdComplete() {
    HideOffer();
    TakeAdsReward().Forget();
}

Engine::Async<> GlintmereM3Hand::TakeAdsReward() {
    const Reward* reward = videoAdsController.GetReward();
    if (reward) {
        // If 4 is kept here and Disappear raises visit to 5 during the wait, the rest is dropped.
        const int now = visit;
        NoticeWait();
        co_await Game::Locations->M3().Field->BonusesSpreader->GiveOutRewardForAds(
            transform->GetTransform().GetPosition(), reward);
        if (now != visit || !Game::Locations) co_return;  // the level or the game was left meanwhile
    }
    ScaleTo(1);
    HideOffer();
    // Nothing was given, so adsEnabled stays false and no countdown follows.
    if (!reward) co_return;
    adsEnabled = true;
    StartAdsTimer();
}

// ---- Pulses

void GlintmereM3Hand::Notice(float scale) {
    // Sizes are relative to the template's scale: with a default of 2, ClickNoticeScale shrinks it
    // to 1.6 and back.
    Engine::Vec2 normal = defaultScale.XY();
    noticeTween.Reset();
    noticeTween->Scale(transform, normal * scale, NoticeDuration).SetEase(EaseType::BackIn);
    noticeTween->Scale(transform, normal * scale, normal, NoticeDuration)
        .SetDelay(NoticeDuration)
        .SetEase(EaseType::BounceOut);
}
void GlintmereM3Hand::NoticeWait() {
    Engine::Vec2 normal = defaultScale.XY();
    // Passing itself as the completion call makes the pulse repeat, each round lasting two times
    // .35 seconds, until ScaleTo or another Reset takes the tween over.
    noticeTween.Reset({this, &GlintmereM3Hand::NoticeWait});
    noticeTween->Scale(transform, normal * WaitNoticeScale, NoticeDuration).SetEase(EaseType::SineIn);
    noticeTween->Scale(transform, normal * WaitNoticeScale, normal, NoticeDuration)
        .SetDelay(NoticeDuration)
        .SetEase(EaseType::SineOut);
}
void GlintmereM3Hand::ScaleTo(float scale) {
    noticeTween.Reset();
    noticeTween->Scale(transform, defaultScale.XY() * scale, ScaleToDuration).SetEase(EaseType::SineInOut);
}

}  // namespace Games
