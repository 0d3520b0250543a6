/*
 * Groups the generator's timings with the flight data of its candies, so that they can be read as
 * one part of the settings.
 */
#pragma once
#include "match3/board/Timings.h"
#include "match3/items/candies/CandyMoveEffectData.h"

namespace Games {

struct CandyTimings {
    float CandyGeneratorTapDuration = 0, CandyGeneratorHitDuration = 0, CandyGeneratorFallingDelay = 0,
          CandyGeneratorAbortDelay = 0;
    Games::CandyMoveEffectData CandyMoveEffectData;

    TIMINGS(CandyGeneratorTapDuration, CandyGeneratorHitDuration, CandyGeneratorFallingDelay, CandyGeneratorAbortDelay,
        CandyMoveEffectData)
};

}  // namespace Games
