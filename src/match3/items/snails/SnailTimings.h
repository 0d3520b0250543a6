#pragma once
#include "match3/board/Timings.h"

namespace Games {

struct SnailTimings {
    float SnailBetweenPetardsDelay = 0, PetardSpeed = 0, PetardTurnDuration = 0, PetardFirstTargetDelay = 0,
          SnailIdleDelayMin = 0, SnailIdleDelayMax = 0, PetardTurnSpeed = 0, PetardTurnSpeedMax = 0;

    TIMINGS(SnailBetweenPetardsDelay, PetardSpeed, PetardTurnDuration, PetardFirstTargetDelay, SnailIdleDelayMin,
        SnailIdleDelayMax, PetardTurnSpeed, PetardTurnSpeedMax)
};

}  // namespace Games
