#pragma once
#include "engine/Animator.h"
#include "foundation/effects/YarEffectSetters.h"
#include "foundation/effects/YarEffects.h"
#include "foundation/tweens/EaseFunctions.h"
#include "foundation/tweens/OwnTween.h"

namespace Games {

/// Base of the effects: answers one event and owns the tween that runs it, which goes with the component.
class YarViewEffect : public Engine::Component, public IYarEffect {
public:
    YarViewEffect() = default;
    YarViewEffect(const YarViewEffect& o) : Component(o), Event(o.Event), Delay(o.Delay) {}

    YarEffectEvent EffectEvent() const override { return Event; }
    void Reset() override {}
    void Describe(Engine::Fields& f) override;

    YarEffectEvent Event = YarEffectEvent::Appear;
    float Delay = 0;

protected:
    void Destroyed() override { KillTween(); }
    void KillTween();
    OwnTween tween;
};

/// Plays a named state of an animator after a delay.
class YarAnimControllerEffect : public YarViewEffect {
public:
    void Execute() override;
    void Describe(Engine::Fields& f) override;

    Engine::Ref<Engine::Animator> Animator;  // its own object's when the template names none
    std::string StateName;

protected:
    void Created() override;

private:
    void Play();
};

/// The same, for an animation that names its clip.
class YarAnimationEffect : public YarAnimControllerEffect {
public:
    void Describe(Engine::Fields& f) override;
};

/// Plays a clip on its own object, again and again if wanted; the delay comes before each time.
class YarAnimEffect : public YarViewEffect {
public:
    void Execute() override;
    void Describe(Engine::Fields& f) override;

    bool InfinRepeat = false;
    std::string AnimationClip;

protected:
    void Created() override;

private:
    void Play();
    void OnExecuteComplete();
    Engine::Ref<Engine::Animator> animation;
};

/// Moves its object out by an offset and back.
class YarJumpEffect : public YarViewEffect {
public:
    YarJumpEffect() = default;
    YarJumpEffect(const YarJumpEffect& o)
        : YarViewEffect(o),
          InfinRepeat(o.InfinRepeat),
          Offset(o.Offset),
          Duration(o.Duration),
          StartEaseType(o.StartEaseType),
          EndEaseType(o.EndEaseType) {}
    void Reset() override;
    void Execute() override;
    void Describe(Engine::Fields& f) override;

    bool InfinRepeat = false;
    Engine::Vec3 Offset;
    float Duration = .2f;  // of each half
    EaseType StartEaseType = EaseType::None, EndEaseType = EaseType::None;

protected:
    void Created() override;

private:
    void Revert();
    void OnExecuteComplete();
    void SoftAddValue(float progress) { setter->SoftAddValue(progress); }
    void SoftAddRevertValue(float progress) { setter->SoftAddValue(1 - progress); }
    std::unique_ptr<YarEffectPositionSetter> setter;
};

}  // namespace Games
