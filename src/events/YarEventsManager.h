#pragma once
#include "events/YarEventsManagerStarters.h"

namespace Games {

/// Timed events.
class YarEventsManager {
public:
    YarEventsManagerStarters Starters;
};

}  // namespace Games
