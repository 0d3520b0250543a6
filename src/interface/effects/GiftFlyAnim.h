#pragma once
#include "engine/Event.h"
#include "foundation/clips/AnimSwf.h"
#include "foundation/tweens/OwnTween.h"
#include <memory>
#include <string>
#include <string_view>

namespace Games {

class BlackScreen;
class LoadingIcon;
class ResLoader;

enum class GiftFlyType { Pink, Red, PinkLighting, RedLighting };

/// A gift box flies from a point to the middle of the screen, opens, sinks and is gone.
class GiftFlyAnim {
public:
    static constexpr std::string_view SoundShudder = "snail_click_sound", SoundFly = "smallwindow_appear_sound";
    static constexpr float FlyDuration = .6f, FlyDy = 3, FlyToScale = 3, PeakDelay = .9f, DownDuration = 1, DownDy = -4,
                           Fps = 30, ShudderPeriod = 2.5f;
    /// It flies off; it has opened, which is the moment to show what was in it.
    Engine::Event<> OnStartListeners, OnPeakListeners;

    GiftFlyAnim() = default;
    GiftFlyAnim(const GiftFlyAnim&) = delete;
    ~GiftFlyAnim() { Kill(); }

    static std::string GetPrefabName(GiftFlyType type);
    /// Calls back when the box is there, also when it was before.
    void Load(GiftFlyType type, Engine::Call<void()> callback);
    /// From a place in the world. What isn't loaded is waited for. The black screen, if any, turns into one over the
    /// whole world while the box is open.
    void Start(Engine::Vec3 from, GiftFlyType type, float scale, BlackScreen* blackScreen = nullptr);
    void Kill();

    void SetGlobalPosition(float x, float y);
    void SetScale(Engine::Vec3 to);
    void SetParent(Engine::SceneObject* to);
    void SetBlackScreen(BlackScreen* to) { blackScreen = to; }

    void PlayStatic() { SetClip("static"); }
    /// Now and then.
    void PlayShudder();
    void PlayShudderAllTime();
    void PlayOpen(Engine::Call<void()> callback);
    void PlayDisappear(Engine::Call<void()> callback);

private:
    void StopLoading();
    void CreateSceneObject();
    void SetClip(std::string_view state);
    void Fly();
    void OnFlyComplete();
    void OnPeak();
    void End();

    ResLoader* loader = nullptr;
    LoadingIcon* loadingIcon = nullptr;
    GiftFlyType type = GiftFlyType::Pink;
    Engine::Ref<Engine::SceneObject> box, rewards;
    float normalScale = 1;
    std::unique_ptr<AnimSwf> anim;
    OwnTween tween, tweenAnim;
    BlackScreen* blackScreen = nullptr;
};

}  // namespace Games
