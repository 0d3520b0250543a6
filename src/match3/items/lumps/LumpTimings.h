/*
 * Holds the lump's delays and durations, each zero until set and named a second time in the
 * TIMINGS list.
 */
#pragma once
#include "match3/board/Timings.h"

namespace Games {

struct LumpTimings {
    float LumpCreateStoneDelay = 0, LumpLockFallingDuration = 0, LumpMatchDuration = 0, LumpDestroyDuration = 0,
          LumpIdleDelayMin = 0, LumpIdleDelayMax = 0;

    TIMINGS(LumpCreateStoneDelay, LumpLockFallingDuration, LumpMatchDuration, LumpDestroyDuration, LumpIdleDelayMin,
        LumpIdleDelayMax)
};

}  // namespace Games
