#pragma once
#include "events/YarEventsManagerAccess.h"
#include "events/YarEventsManagerLogic.h"
#include "events/YarEventsManagerStarters.h"
#include "events/YarEventsManagerStates.h"
#include "wealth/ServerTimer.h"

namespace Games {

/// Timed events.
class YarEventsManager {
public:
    YarEventsManagerStates States;
    YarEventsManagerStarters Starters;
    YarEventsManagerLogic Logic;
    YarEventsManagerAccess Access;
    ServerTimer X2;  // rewards count double

    void Clear()
    {
        States.Clear();
        X2.Clear();
    }
};

}  // namespace Games
