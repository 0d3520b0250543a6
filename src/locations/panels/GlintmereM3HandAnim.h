#pragma once
#include "foundation/clips/AnimSwf.h"
#include "foundation/tweens/OwnTween.h"
#include <array>
#include <optional>
#include <string>
#include <vector>

namespace Games {

enum class GlintmereM3HandState { Fists, Spinners, ThumbsUp, Wave, Yar };

/// Plays the clips of the one who sits on the goals panel: the hand itself, how far the next offer is, and its sign.
class GlintmereM3HandAnim {
public:
    static std::vector<std::string> GetIdsToLoad();

    /// The children "HandSwf", "Background" and "Ads".
    void Init(Engine::SceneObject* hand);
    void Appear();
    void Disappear();
    void PlayHandState(GlintmereM3HandState state);
    /// Then it holds its thumb up.
    void PlayWave();
    void PlayAdsIdle() { LoopAds("gl_m3_hand_ads_idle"); }
    void PlayAdsWait() { LoopAds("gl_m3_hand_ads_wait"); }
    void HideAds();
    /// Of the video's sign: 1 in the dial's place, smaller at its edge, 0 unseen.
    void SetAdsSize(float to);
    /// 0 … 1
    void SetProgress(float to);

private:
    using State = GlintmereM3HandState;
    void Play(std::string_view clip, Engine::Call<void()> onComplete);
    void Enter(State state);
    void Idle();
    void LoopAds(std::string_view clip);

    std::optional<AnimSwf> hand, bg, ads;
    State state = State::Fists, next = State::Fists;
    float progress = 0;
    Engine::Ref<Engine::SceneObject> adsObject;
    Engine::Vec2 adsPlace, adsScale;
    OwnTween adsTween;
};

}  // namespace Games
