#pragma once
#include "foundation/tweens/OwnTween.h"
#include "interface/buttons/InteractiveObject.h"
#include "locations/panels/GlintmereM3HandAnim.h"
#include "match3/rules/FieldUserListenerLocker.h"
#include "store/ads/VideoAdvertiseController.h"

namespace Games {

/// The raccoon on the goals panel. It greets the player and cheers at the last blast; now and then it holds spinners
/// out, for a video.
class GlintmereM3Hand {
public:
    static constexpr float TimerDuration = 30, ClickNoticeScale = .8f, AdsNoticeScale = 1.2f, WaitNoticeScale = 1.2f,
                           NoticeDuration = .35f;
    static constexpr float ScaleToDuration = .15f;
    static constexpr float AdsWaitingSize = .5f;  // of the video's sign, until a touch can start one

    GlintmereM3Hand() = default;
    GlintmereM3Hand(const GlintmereM3Hand&) = delete;
    void CreateSceneObject(Engine::SceneObject* object);
    void Appear() { anim.Appear(); }
    /// The offers of this level begin.
    void OnAppearComplete();
    void Disappear();
    void StartLastBlast();

private:
    void OnClick();
    void OnChangeAdAvailable(bool ready);
    void OnVideoAdError();
    void OnVideoAdComplete();
    Engine::Async<> TakeAdsReward();
    void ClearVideoAd();
    void StopWatching();

    void StartAdsTimer();
    void OnAdsTimerComplete();
    void StopAdsTimer();
    void HideOffer();
    void PlayAds();

    void Notice(float scale);
    void NoticeWait();
    void ScaleTo(float scale);

    Engine::Ref<Engine::SceneObject> transform;
    Engine::Ref<InteractiveObject> interactiveObject;
    Engine::Vec3 defaultScale{1, 1, 1};
    GlintmereM3HandAnim anim;
    RewardVideoAdController videoAdsController{VideoAdvertisePlacementType::Match3Hand};
    OwnTween noticeTween, adsTimerTween;
    FieldUserListenerLocker boardLocker;  // while a video runs
    bool adsEnabled = false, adsCanShow = false;
    int visit = 0;  // what was awaited in an earlier level is of no interest
};

}  // namespace Games
