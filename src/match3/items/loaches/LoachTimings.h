/*
 * Two loach durations, 0 until set, both in the TIMINGS list.
 */
#pragma once
#include "match3/board/Timings.h"

namespace Games {

struct LoachTimings {
    float LoachGrowDuration = 0, LoachActiveDuration = 0;

    TIMINGS(LoachGrowDuration, LoachActiveDuration)
};

}  // namespace Games
