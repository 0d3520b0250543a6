#pragma once
#include "interface/effects/LoopingEffect.h"

namespace Games {

/// Lets its object drift about its place: out to a random point and back, then to another.
class LevitationEffect : public LoopingEffect {
public:
    float DurationMin = 0, DurationMax = 0;
    Engine::Vec2 OffsetMin, OffsetMax;
    EaseType Ease = EaseType::SineInOut;

    void Play() override;
    void Describe(Engine::Fields& f) override;

protected:
    void Created() override;

private:
    void Move();
    Engine::Vec2 positionNormal;
};

}  // namespace Games
