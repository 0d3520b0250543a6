#pragma once
#include "match3/board/Timings.h"

namespace Games {

struct FlowersTimings {
    float FlowersLockFallingDuration = 0, FlowersDestroyDelay = 0, FlowerFlyEffectDelay = 0, FlowersDestroyDuration = 0,
          FlowerBlowEffectDelay = 0, FlowerMinTapDelay = 0, FlowerMaxTapDelay = 0;

    TIMINGS(FlowersLockFallingDuration, FlowersDestroyDelay, FlowerFlyEffectDelay, FlowersDestroyDuration,
        FlowerBlowEffectDelay, FlowerMinTapDelay, FlowerMaxTapDelay)
};

}  // namespace Games
