/*
 * Holds the altar's delays, zero until set; TIMINGS names each field again.
 */
#pragma once
#include "match3/board/Timings.h"

namespace Games {

struct AltarTimings {
    float AltarEffectDelay1 = 0, AltarEffectDelay2 = 0, DelayShadowAppearsOnButton = 0;

    TIMINGS(AltarEffectDelay1, AltarEffectDelay2, DelayShadowAppearsOnButton)
};

}  // namespace Games
