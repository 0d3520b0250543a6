/*
 * Holds the frame rates, delays and durations of the boxes, all zero at first, and names the same
 * ten fields in TIMINGS. BoxX4Spinners and its view read theirs through the field's settings.
 */
#pragma once
#include "match3/board/Timings.h"

namespace Games {

struct BoxTimings {
    int BoxSwfAnimsFps = 0, BoxSpinnersHitFps = 0, BoxSpinnersTapFps = 0;
    // BoxSpinnersShootFallLockDuration counts from the launch of the spinners, not from the last
    // hit.
    float BoxLockFallingDuration = 0, BoxSpinnersHit1ParticlesDelay = 0, BoxSpinnersHit2ParticlesDelay = 0,
          BoxSpinnersHit3ParticlesDelay = 0, BoxSpinnersHit4ParticlesDelay = 0, BoxSpinnersFirstShootDelay = 0,
          BoxSpinnersShootFallLockDuration = 0;

    TIMINGS(BoxSwfAnimsFps, BoxLockFallingDuration, BoxSpinnersHitFps, BoxSpinnersHit1ParticlesDelay,
        BoxSpinnersHit2ParticlesDelay, BoxSpinnersHit3ParticlesDelay, BoxSpinnersHit4ParticlesDelay, BoxSpinnersTapFps,
        BoxSpinnersFirstShootDelay, BoxSpinnersShootFallLockDuration)
};

}  // namespace Games
