#pragma once
#include "foundation/tweens/EaseFunctions.h"
#include "match3/board/ChipDeformByBlowSettings.h"
#include "match3/board/Timings.h"

namespace Games {

struct SpinnerTimings {
    float BUnionDuration = 0, BUnionScaleNormal = 0, BUnionScaleOver = 0, BUnionScaleUnder = 0,
          BUnionShadowAlphaMin = 0, BUnionShadowAlphaMax = 0, SpinnerScaleMin = 0, SpinnerScaleMax = 0,
          SpinnerLockFallingDuration = 0, SpinnerUpdateTargetsPeriod = 0, SpinnerUpdateDepthPeriod = 0,
          SpinnerAppearDuration = 0, SpinnerFlyStartDuration = 0, SpinnerFlyDurationMin = 0, SpinnerFlyDurationMax = 0,
          SpinnerScaleDurationIn = 0, SpinnerScaleDurationOut = 0, SpinnerUpdateSmoothing = 0,
          SpinnerFlyBezierMiddlePos = 0, SpinnerFlyBezierBeginOffset = 0, SpinnerFlyBezierMiddleOffset = 0,
          SpinnerFlyBezierEndOffset = 0, SpinnerFlyParticlesLifeTime = 0;
    EaseType BUnionEase = EaseType::Linear, SpinnerFlyBezierBeginToMiddleEase = EaseType::Linear,
             SpinnerFlyBezierMiddleToEndEase = EaseType::Linear;
    Engine::Vec2 BUnionShadowOffsetMin, BUnionShadowOffsetMax;
    ChipDeformByBlowSettings SpinnerReact;
    bool SpinnerFlyBezierRandomXRevert = false;

    TIMINGS(BUnionDuration, BUnionScaleNormal, BUnionScaleOver, BUnionScaleUnder, BUnionEase, BUnionShadowOffsetMin,
        BUnionShadowOffsetMax, BUnionShadowAlphaMin, BUnionShadowAlphaMax, SpinnerScaleMin, SpinnerScaleMax,
        SpinnerLockFallingDuration, SpinnerUpdateTargetsPeriod, SpinnerUpdateDepthPeriod, SpinnerReact,
        SpinnerAppearDuration, SpinnerFlyStartDuration, SpinnerFlyDurationMin, SpinnerFlyDurationMax,
        SpinnerScaleDurationIn, SpinnerScaleDurationOut, SpinnerUpdateSmoothing, SpinnerFlyBezierMiddlePos,
        SpinnerFlyBezierBeginOffset, SpinnerFlyBezierMiddleOffset, SpinnerFlyBezierEndOffset,
        SpinnerFlyBezierRandomXRevert, SpinnerFlyBezierBeginToMiddleEase, SpinnerFlyBezierMiddleToEndEase,
        SpinnerFlyParticlesLifeTime)
};

}  // namespace Games
