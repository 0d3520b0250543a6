/*
 * Holds the dragon's times, zero by default, and lists them to TIMINGS; DragonDestroyDuration
 * paces both the clip and the item's end.
 */
#pragma once
#include "match3/board/Timings.h"

namespace Games {

struct DragonTimings {
    float DragonTapDuration = 0, DragonDestroyDuration = 0, DragonHitDuration = 0, DragonSmokeDuration = 0,
          DragonSmokeDelay = 0, DragonFallLockDuration = 0;

    TIMINGS(DragonTapDuration, DragonDestroyDuration, DragonHitDuration, DragonSmokeDuration, DragonSmokeDelay,
        DragonFallLockDuration)
};

}  // namespace Games
