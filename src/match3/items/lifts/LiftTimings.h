/*
 * Three durations for lifts, 0 until set, each also named in the TIMINGS list.
 */
#pragma once
#include "match3/board/Timings.h"

namespace Games {

struct LiftTimings {
    float LiftNormalDuration = 0, LiftSnakeCellDuration = 0, LiftSwitchOffDuration = 0;

    TIMINGS(LiftNormalDuration, LiftSnakeCellDuration, LiftSwitchOffDuration)
};

}  // namespace Games
