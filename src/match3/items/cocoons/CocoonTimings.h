/*
 * Holds the delay before a cocoon grows and the growth's duration.
 */
#pragma once
#include "match3/board/Timings.h"

namespace Games {

struct CocoonTimings {
    float CocoonCreateDelay = 0, CocoonCreateDuration = 0;

    TIMINGS(CocoonCreateDelay, CocoonCreateDuration)
};

}  // namespace Games
