/*
 * Groups the durations of the caterpillar's idle, tap and blink clips with two switches that block
 * falling in its line, for vertical and horizontal runs.
 */
#pragma once
#include "match3/board/Timings.h"

namespace Games {

struct CaterpillarTimings {
    float CaterpillarIdleDuration = 0, CaterpillarTapDuration = 0, CaterpillarBlinkDuration = 0,
          CaterpillarBlinkDelayMin = 0, CaterpillarBlinkDelayMax = 0;
    bool CaterpillarBlockFallingV = false, CaterpillarBlockFallingH = false;

    TIMINGS(CaterpillarIdleDuration, CaterpillarTapDuration, CaterpillarBlinkDuration, CaterpillarBlinkDelayMin,
        CaterpillarBlinkDelayMax, CaterpillarBlockFallingV, CaterpillarBlockFallingH)
};

}  // namespace Games
