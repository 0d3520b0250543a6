#pragma once
#include "events/YarEventsManagerAccess.h"
#include "events/YarEventsManagerCreator.h"
#include "events/YarEventsManagerLogic.h"
#include "events/YarEventsManagerSettings.h"
#include "events/YarEventsManagerStarters.h"
#include "events/YarEventsManagerStates.h"
#include "events/YarEventsManagerStorage.h"
#include "events/YarEventsManagerTimer.h"
#include "events/x2/YarEventsManagerX2.h"

namespace Games {

/// Timed events. Starters begin them on schedules from settings files; what they reached is saved; each ends by itself.
class YarEventsManager {
public:
    YarEventsManagerSettings Settings;
    YarEventsManagerStates States;
    YarEventsManagerStorage Storage;
    YarEventsManagerStarters Starters;
    YarEventsManagerCreator Creator;
    YarEventsManagerLogic Logic;
    YarEventsManagerAccess Access;
    YarEventsManagerTimer Timer;
    YarEventsManagerPopups Popups;
    YarEventsManagerStatistics Statistics;
    YarEventsManagerCheats Cheats;
    YarEventsManagerX2 X2;

    /// Before another save is applied. The settings stay.
    void Clear() {
        X2.Clear();
        Creator.Reset();
        Storage.Clear();
        States.Clear();
    }
};

}  // namespace Games
