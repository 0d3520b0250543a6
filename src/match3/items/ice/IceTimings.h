/*
 * Durations between which Ice::Hit chooses: the update while layers remain, the destruction for
 * the last.
 */
#pragma once
#include "match3/board/Timings.h"

namespace Games {

struct IceTimings {
    float IceUpdateDuration = 0, IceDestroyDuration = 0;

    TIMINGS(IceUpdateDuration, IceDestroyDuration)
};

}  // namespace Games
