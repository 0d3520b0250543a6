#pragma once
#include "engine/Event.h"
#include "engine/SceneObject.h"
#include "foundation/tweens/OwnTween.h"
#include <string>
#include <string_view>
#include <vector>

namespace Games {

struct LootFlyEffectData {
    Engine::Vec2 FromGlobal;
    Engine::Ref<Engine::SceneObject> Target, Parent;
    std::string_view FlyingView;  // a template
    std::string Icon;             // its picture, when it has none of its own
    int MaxViews = 15;
    bool Spiral = false;
};

/// Pictures of a reward pop out of one place, scatter, and fly to a panel one behind the other, under a rising "+120".
/// The pictures are used again by later flights.
class LootFlyEffect {
public:
    static constexpr float FlyDuration = .55f, SkipFlyDuration = .25f, AppearDuration = .5f, SkipAppearDuration = .15f;
    static constexpr float Spread = .6f, CollectViewDelay = .25f, CounterDuration = .75f, SkipCounterDuration = .35f;

    /// At every landing; once half of them have landed; at the end.
    Engine::Event<> OnFlyToTargetListeners, OnHalfViewsFlyToTargetListeners, OnFlyCompleteListeners;

    LootFlyEffect() = default;
    LootFlyEffect(const LootFlyEffect&) = delete;
    ~LootFlyEffect();
    /// The bonus is a part of its own in the counter.
    void Play(const LootFlyEffectData& data, int count, int bonus = 0);
    /// Also before it has begun.
    void Skip();
    /// When the next one starts, after `appeared` of all have found their places.
    static float NextDelay(float delay, int appeared, int all);

private:
    struct View {
        Engine::Ref<Engine::SceneObject> object;
        OwnTween tween;
        Engine::Vec2 from;
        float progress = 0;
        bool flies = false, landed = false;
    };
    Engine::Vec2 FindTarget() const;
    void Appear(View& view);
    void Fly(View& view);
    void FlyOn(View& view);
    void OnLanded(View& view);
    void ShowCounter(int count, int bonus);
    /// The rest of its way up.
    void RaiseCounter(float delay, float duration);

    LootFlyEffectData data;
    std::vector<View> views;
    Engine::Ref<Engine::SceneObject> counter;
    OwnTween counterTween;
    int appeared = 0, left = 0;
    float moveDelay = 0, lastCollectTime = -1, counterProgress = 0;
    bool isSkiped = false;
};

}  // namespace Games
