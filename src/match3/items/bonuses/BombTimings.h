/*
 * Holds the bomb's delays, shakes, animation lengths and chip reactions. Blow takes the BombBomb
 * values for a radius other than the default.
 */
#pragma once
#include "match3/board/ChipDeformByBlowSettings.h"
#include "match3/board/Timings.h"

namespace Games {

struct BombTimings {
    // BombBetweenCellsDelay is per cell of distance: at .05, a cell three away is hit after .15
    // seconds.
    float BombBetweenCellsDelay = 0, BombShakeDuration = 0, BombShakeStrength = 0, BombAppearDuration = 0,
          BombIdleDurationMin = 0, BombIdleDurationMax = 0, BombPrepareBlowDuration = 0, BombBombShakeDuration = 0,
          BombBombShakeStrength = 0;
    ChipDeformByBlowSettings BombBombReact, BombReact;

    TIMINGS(BombBetweenCellsDelay, BombShakeDuration, BombShakeStrength, BombAppearDuration, BombIdleDurationMin,
        BombIdleDurationMax, BombPrepareBlowDuration, BombBombShakeDuration, BombBombShakeStrength, BombBombReact,
        BombReact)
};

}  // namespace Games
