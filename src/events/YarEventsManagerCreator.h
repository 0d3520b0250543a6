#pragma once
#include "engine/Async.h"
#include "events/YarEventSharedId.h"
#include <vector>

namespace Games {

class YarEvent;

/// Brings events to life from their saved states.
class YarEventsManagerCreator {
public:
    /// None when the event is over, hasn't begun, runs already, or has no settings.
    Engine::Async<YarEvent*> Create(YarEventSharedId sid);
    /// It waits for its settings.
    bool IsCreating(YarEventSharedId sid) const;
    /// Gives up those that wait.
    void Reset();

private:
    std::vector<YarEventSharedId> creating;
    int version = 0;
};

}  // namespace Games
