/*
 * Holds the coconut's three durations, zero by default, and lists them to TIMINGS.
 */
#pragma once
#include "match3/board/Timings.h"

namespace Games {

struct CoconutTimings {
    float CoconutUpdateDuration = 0, CoconutLockFallerDuration = 0, CoconutTapDuration = 0;

    TIMINGS(CoconutUpdateDuration, CoconutLockFallerDuration, CoconutTapDuration)
};

}  // namespace Games
