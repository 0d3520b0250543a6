#pragma once
#include "match3/board/Timings.h"

namespace Games {

struct SoapBubbleTimings {
    float SoapBubbleDestroyDuration = 0, SoapBubbleMovingDelay = 0, SoapBubbleMovingDuration = 0,
          SoapBubbleIdleDurationMin = 0, SoapBubbleIdleDurationMax = 0;

    TIMINGS(SoapBubbleDestroyDuration, SoapBubbleMovingDelay, SoapBubbleMovingDuration, SoapBubbleIdleDurationMin,
        SoapBubbleIdleDurationMax)
};

}  // namespace Games
