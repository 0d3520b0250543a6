#include "locations/panels/GlintmereM3Hand.h"
#include "analytics/StatisticsManager.h"
#include "core/Game.h"
#include "locations/GlintmereM3Location.h"
#include "locations/LocationsManager.h"
#include "match3/board/Field.h"
#include "match3/rules/FieldBonusesSpreader.h"
#include "store/VideoAdvertiseManager.h"

namespace Games {

void GlintmereM3Hand::CreateSceneObject(Engine::SceneObject* object) {
    Transform = object;
    InteractiveObject = object->Need<Games::InteractiveObject>("ClickArea");
    DefaultScale = object->GetTransform().GetLocalScale();
    Anim.Init(object);
}

// ---- A level's offers

void GlintmereM3Hand::OnAppearComplete() {
    VideoAdsController.Init();
    Anim.PlayWave();
    AdsEnabled = !Game::VideoAdvertise->IsPurchased() && VideoAdsController.IsAvailableReward();
    if (!AdsEnabled) return;
    AdsCanShow = VideoAdsController.CanShow();
    VideoAdsController.StartListening();
    VideoAdsController.OnChangeAvaialble.Add(this, &GlintmereM3Hand::OnChangeAdAvailable);
    InteractiveObject->OnClickListeners.Add(this, &GlintmereM3Hand::OnClick);
    PlayAds();
    StartAdsTimer();
}

void GlintmereM3Hand::Disappear() {
    visit++;
    ClearVideoAd();
    if (InteractiveObject) InteractiveObject->OnClickListeners.Remove(this, &GlintmereM3Hand::OnClick);
    StopAdsTimer();
    NoticeTween.Kill();
    if (Transform) Transform->GetTransform().SetLocalScale(DefaultScale);
    Anim.Disappear();
}
void GlintmereM3Hand::StartLastBlast() {
    ClearVideoAd();
    Anim.PlayHandState(GlintmereM3HandState::Yar);
    AdsEnabled = false;
    Anim.HideAds();
    Anim.SetProgress(0);
    StopAdsTimer();
}
void GlintmereM3Hand::ClearVideoAd() {
    VideoAdsController.OnError.Remove(this, &GlintmereM3Hand::OnVideoAdError);
    VideoAdsController.OnShowComplete.Remove(this, &GlintmereM3Hand::OnVideoAdComplete);
    VideoAdsController.OnChangeAvaialble.Remove(this, &GlintmereM3Hand::OnChangeAdAvailable);
    VideoAdsController.Clear();
}

void GlintmereM3Hand::PlayAds() { AdsCanShow ? Anim.PlayAdsIdle() : Anim.PlayAdsWait(); }
void GlintmereM3Hand::OnChangeAdAvailable(bool ready) {
    if (std::exchange(AdsCanShow, ready) != ready) PlayAds();
}

void GlintmereM3Hand::StartAdsTimer() {
    if (AdsTimerTween) return;
    AdsTimerTween.Reset({this, &GlintmereM3Hand::OnAdsTimerComplete});
    AdsTimerTween->DoProgress({&Anim, &GlintmereM3HandAnim::SetProgress}, TimerDuration);
    Anim.SetAdsSize(AdsWaitingSize);
}
void GlintmereM3Hand::StopAdsTimer() { AdsTimerTween.Kill(); }
void GlintmereM3Hand::OnAdsTimerComplete() {
    StopAdsTimer();
    Anim.PlayHandState(GlintmereM3HandState::Spinners);
    Anim.SetProgress(0);
    Anim.SetAdsSize(1);
    Notice(AdsNoticeScale);
}

// ---- The video

void GlintmereM3Hand::OnClick() {
    if (!AdsEnabled || AdsTimerTween || !AdsCanShow) return;
    AdsEnabled = false;
    Game::Statistics->SetCurrentAdsPlace(DevToDevVideoAdsPlaces::AdsOnLevel);
    Notice(ClickNoticeScale);
    VideoAdsController.OnError.Add(this, &GlintmereM3Hand::OnVideoAdError);
    VideoAdsController.OnShowComplete.Add(this, &GlintmereM3Hand::OnVideoAdComplete);
    VideoAdsController.Show();
}
void GlintmereM3Hand::HideOffer() {
    VideoAdsController.OnError.Remove(this, &GlintmereM3Hand::OnVideoAdError);
    VideoAdsController.OnShowComplete.Remove(this, &GlintmereM3Hand::OnVideoAdComplete);
    Anim.PlayHandState(GlintmereM3HandState::ThumbsUp);
    Anim.SetProgress(0);
    Anim.SetAdsSize(0);
    StopAdsTimer();
    AdsEnabled = false;
}
void GlintmereM3Hand::OnVideoAdError() { HideOffer(); }
void GlintmereM3Hand::OnVideoAdComplete() {
    HideOffer();
    TakeAdsReward().Forget();
}

Engine::Async<> GlintmereM3Hand::TakeAdsReward() {
    const Reward* reward = VideoAdsController.GetReward();
    if (reward) {
        const int now = visit;
        NoticeWait();
        co_await Game::Locations->M3().Field->BonusesSpreader->GiveOutRewardForAds(
            Transform->GetTransform().GetPosition(), reward);
        if (now != visit) co_return;
    }
    ScaleTo(1);
    HideOffer();
    if (!reward) co_return;
    AdsEnabled = true;
    StartAdsTimer();
}

// ---- Pulses

void GlintmereM3Hand::Notice(float scale) {
    Engine::Vec2 normal = DefaultScale.XY();
    NoticeTween.Reset();
    NoticeTween->Scale(Transform, normal * scale, NoticeDuration).SetEase(EaseType::BackIn);
    NoticeTween->Scale(Transform, normal * scale, normal, NoticeDuration)
        .SetDelay(NoticeDuration)
        .SetEase(EaseType::BounceOut);
}
void GlintmereM3Hand::NoticeWait() {
    Engine::Vec2 normal = DefaultScale.XY();
    NoticeTween.Reset({this, &GlintmereM3Hand::NoticeWait});
    NoticeTween->Scale(Transform, normal * WaitNoticeScale, NoticeDuration).SetEase(EaseType::SineIn);
    NoticeTween->Scale(Transform, normal * WaitNoticeScale, normal, NoticeDuration)
        .SetDelay(NoticeDuration)
        .SetEase(EaseType::SineOut);
}
void GlintmereM3Hand::ScaleTo(float scale) {
    NoticeTween.Reset();
    NoticeTween->Scale(Transform, DefaultScale.XY() * scale, ScaleToDuration).SetEase(EaseType::SineInOut);
}

}  // namespace Games
