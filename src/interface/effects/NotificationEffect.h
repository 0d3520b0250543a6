#pragma once
#include "interface/effects/LoopingEffect.h"
#include "interface/effects/RotationEffect.h"

namespace Games {

/// Draws the eye now and then: its object wobbles and swells.
class NotificationEffect : public LoopingEffect {
public:
    float DelayMin = 0, DelayMax = 0;
    Wobble Rotation{0, 0, 0, EaseType::None, EaseType::None, EaseType::None};
    float ScaleDuration = 0, ScaleOffset = 0;
    EaseType ScaleEaseIn = EaseType::None, ScaleEaseOut = EaseType::None;

    NotificationEffect() = default;
    NotificationEffect(const NotificationEffect& o);
    void Play() override;
    void Stop() override;
    void Describe(Engine::Fields& f) override;

protected:
    void Created() override;

private:
    void Wait();
    void PlayEffects();
    void OnEffectComplete();

    // The base's group waits, then swells.
    RotationEffect wobbling;
    Engine::Vec3 rotationNormal, scaleNormal;
};

}  // namespace Games
