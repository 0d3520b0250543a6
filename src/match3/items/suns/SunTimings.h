/*
 * Holds the delays, durations, flight ease and shake strength that suns read from the field
 * settings, and names them to TIMINGS.
 */
#pragma once
#include "foundation/tweens/EaseFunctions.h"
#include "match3/board/Timings.h"

namespace Games {

struct SunTimings {
    // SunFlyDurationMax counts twice in a flight: as the upper random bound, and a twelfth of it
    // for each cell of distance.
    float SunAppearDuration = 0, SunFlyDurationMin = 0, SunFlyDurationMax = 0, SunFlyDelay = 0,
          SunShakeChipsStrength = 0, SunHitChipsDelay = 0, SunHitBonusesDelay = 0, SunHitBonusesDelayBetween = 0,
          SunsUnionBetweenCellsDelay = 0;
    EaseType SunFlyEase = EaseType::Linear;

    TIMINGS(SunAppearDuration, SunFlyDurationMin, SunFlyDurationMax, SunFlyDelay, SunFlyEase, SunShakeChipsStrength,
        SunHitChipsDelay, SunHitBonusesDelay, SunHitBonusesDelayBetween, SunsUnionBetweenCellsDelay)
};

}  // namespace Games
