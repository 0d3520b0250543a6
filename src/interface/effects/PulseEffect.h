#pragma once
#include "interface/effects/LoopingEffect.h"

namespace Games {

/// Grows and shrinks its object.
class PulseEffect : public LoopingEffect {
public:
    float ScaleDuration = 0, ScaleFrom = 0, ScaleTo = 0;
    EaseType ScaleEase = EaseType::None;

    void Play() override;
    void Describe(Engine::Fields& f) override;
};

/// Turns it as well.
class GlowEffect : public PulseEffect {
public:
    bool RotateClockwise = false;
    float RotateDuration = 0;

    void Play() override;
    void Describe(Engine::Fields& f) override;
};

}  // namespace Games
