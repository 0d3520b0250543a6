/*
 * Holds the durations, the scale and the ease for the match endings of simple chips. The numbers
 * start at zero and the ease at linear until something fills them in.
 */
#pragma once
#include "foundation/tweens/EaseFunctions.h"
#include "match3/board/Timings.h"

namespace Games {

struct SimpleChipTimings {
    float MatchBonusMovingDuration = 0, MatchSimpleScale = 0, MatchSimpleScaleDuration = 0,
          MatchSimpleParticlesDelay = 0, MatchSimpleLockFallingDuration = 0, MatchBonusLockFallingDuration = 0;
    EaseType MatchBonusMovingEase = EaseType::Linear;

    TIMINGS(MatchBonusMovingDuration, MatchSimpleScale, MatchSimpleScaleDuration, MatchSimpleParticlesDelay,
        MatchSimpleLockFallingDuration, MatchBonusMovingEase, MatchBonusLockFallingDuration)
};

}  // namespace Games
