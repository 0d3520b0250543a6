/*
 * Holds the durations, delays and eases for the bed's fade and the butterfly's flight, and lists
 * them in TIMINGS.
 */
#pragma once
#include "foundation/tweens/EaseFunctions.h"
#include "match3/board/Timings.h"

namespace Games {

struct ButterflyTimings {
    // ButterflyFlyOffset counts in cells, as FlyTo multiplies it by Cell::Size. A
    // ButterflyFlyMaxRandomDelay of zero means no wait before the flight.
    float ButterflyGroundDestroyDuration = 0, ButterflyFlyOffset = 0, ButterflyFlyDuration = 0,
          ButterflyFlyMaxRandomDelay = 0, ButterflyFlyParticlesDelay = 0, ButterflyFlyParticlesLifeTime = 0;
    EaseType ButterflyFlyUpEase = EaseType::Linear, ButterflyFlyBottomEase = EaseType::Linear;
    bool ButterflyFlyRandom = false;

    TIMINGS(ButterflyGroundDestroyDuration, ButterflyFlyUpEase, ButterflyFlyBottomEase, ButterflyFlyOffset,
        ButterflyFlyDuration, ButterflyFlyMaxRandomDelay, ButterflyFlyRandom, ButterflyFlyParticlesDelay,
        ButterflyFlyParticlesLifeTime)
};

}  // namespace Games
