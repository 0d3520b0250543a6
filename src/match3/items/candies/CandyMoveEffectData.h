/*
 * Holds the tuning that ItemFlyEffect reads for one flight.
 */
#pragma once
#include "match3/board/Timings.h"

namespace Games {

/// The flight of candies and beets from their generator.
struct CandyMoveEffectData {
    // One random factor between the two Koef values stretches the flight, scale and rotation times
    // alike. DelayAcceleration is compared with progress from 0 to 1, so it isn't in seconds.
    float KoefDurationMin = 1, KoefDurationMax = 1, Acceleration = 0, DelayAcceleration = 0, DurationFly = 0;
    float ScaleMin = 1, ScaleBetween = 1, ScaleMax = 1, DurationMinToBetween = 0, DurationBetweenToMax = 0,
          DurationMaxToBase = 0;
    float DurationRotation1 = 0, DurationRotation2 = 0, SpeedRotation1 = 0, SpeedRotation2 = 0;

    TIMINGS(KoefDurationMin, KoefDurationMax, Acceleration, DelayAcceleration, DurationFly, ScaleMin, ScaleBetween,
        ScaleMax, DurationMinToBetween, DurationBetweenToMax, DurationMaxToBase, DurationRotation1, DurationRotation2,
        SpeedRotation1, SpeedRotation2)
};

}  // namespace Games
