/*
 * Holds the durations and scales of a stone's deformation and names the same five fields to the
 * TIMINGS macro.
 */
#pragma once
#include "match3/board/Timings.h"

namespace Games {

struct StoneTimings {
    float DeformDownDurationStone = 0, DeformUpDurationStone = 0, DeformEndDurationStone = 0;
    Engine::Vec2 DeformDownScaleStone, DeformUpScaleStone;

    TIMINGS(DeformDownDurationStone, DeformDownScaleStone, DeformUpDurationStone, DeformUpScaleStone,
        DeformEndDurationStone)
};

}  // namespace Games
