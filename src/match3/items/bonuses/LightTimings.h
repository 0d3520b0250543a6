/*
 * Holds the timings and the blow reaction of the lights, with zeros and false as defaults.
 */
#pragma once
#include "match3/board/ChipDeformByBlowSettings.h"
#include "match3/board/Timings.h"

namespace Games {

struct LightTimings {
    // V holds back falling in the columns of a blow, H in its rows.
    bool LightBlockFallingV = false, LightBlockFallingH = false;
    float LightAppearDuration = 0, LightFlyCellDuration = 0;
    ChipDeformByBlowSettings LightReact;

    TIMINGS(LightBlockFallingV, LightBlockFallingH, LightAppearDuration, LightReact, LightFlyCellDuration)
};

}  // namespace Games
