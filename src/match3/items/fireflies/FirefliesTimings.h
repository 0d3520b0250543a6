#pragma once
#include "foundation/tweens/EaseFunctions.h"
#include "match3/board/Timings.h"

namespace Games {

struct FirefliesTimings {
    float FireflyBasketShadowChangeDuration = 0, FireflyBasketShadowDisappearDuration = 0,
          FireflyBasketDestroyDuration = 0, FireflyBasketDestroyDelay = 0, FireflyBasketDestroyParticlesDelay = 0,
          FireflyNoTaskDisappearDuration = 0, FireflyHitOrTapAnimDelay = 0, FireflyFlyDuration = 0, FireflyFlyDelay = 0,
          FireflyFlyParticlesLifeTime = 0, FireflyFlyBezierMiddlePos = 0, FireflyFlyBezierBeginOffset = 0,
          FireflyFlyBezierMiddleOffset = 0, FireflyFlyBezierEndOffset = 0, FireflyFlyParticlesDelay = 0,
          FireflyFlyMaxRandomDelay = 0;
    EaseType FireflyBasketDestroyEase = EaseType::Linear, FireflyNoTaskDisappearEase = EaseType::Linear,
             FireflyHitOrTapAnimDelayEase = EaseType::Linear, FireflyFlyBezierBeginToMiddleEase = EaseType::Linear,
             FireflyFlyBezierMiddleToEndEase = EaseType::Linear;
    bool FireflyTapParticles = false, FireflySwitchColorParticles = false, FireflyFlyBezierRandomYRevert = false;

    TIMINGS(FireflyBasketShadowChangeDuration, FireflyBasketShadowDisappearDuration, FireflyBasketDestroyDuration,
        FireflyBasketDestroyDelay, FireflyBasketDestroyParticlesDelay, FireflyBasketDestroyEase,
        FireflyNoTaskDisappearDuration, FireflyNoTaskDisappearEase, FireflyHitOrTapAnimDelay,
        FireflyHitOrTapAnimDelayEase, FireflyTapParticles, FireflySwitchColorParticles, FireflyFlyDuration,
        FireflyFlyDelay, FireflyFlyParticlesLifeTime, FireflyFlyBezierMiddlePos, FireflyFlyBezierBeginOffset,
        FireflyFlyBezierMiddleOffset, FireflyFlyBezierEndOffset, FireflyFlyBezierBeginToMiddleEase,
        FireflyFlyBezierMiddleToEndEase, FireflyFlyBezierRandomYRevert, FireflyFlyParticlesDelay,
        FireflyFlyMaxRandomDelay)
};

}  // namespace Games
