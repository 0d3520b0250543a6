/*
 * Holds the durations of the bed's animations and the settings for a beet's flight; the durations
 * are zero until set, and TIMINGS lists each field.
 */
#pragma once
#include "match3/board/Timings.h"
#include "match3/items/candies/CandyMoveEffectData.h"

namespace Games {

struct BeetTimings {
    float BeetGeneratorTapDuration = 0, BeetGeneratorHitDuration = 0, BeetGeneratorLastHitDuration = 0,
          BeetGeneratorDisappearDuration = 0;
    CandyMoveEffectData BeetMoveEffectData;

    TIMINGS(BeetGeneratorTapDuration, BeetGeneratorHitDuration, BeetGeneratorLastHitDuration,
        BeetGeneratorDisappearDuration, BeetMoveEffectData)
};

}  // namespace Games
