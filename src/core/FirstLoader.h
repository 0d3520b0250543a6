#pragma once
#include "engine/Event.h"
#include "locations/LocationId.h"

namespace Games {

/// Brings the app from a cold start to its first location.
class FirstLoader {
public:
    /// The player's state is applied and the next location loaded.
    Engine::Event<> OnLoadCompleteListeners;
    Engine::Event<> OnPlayListeners;

    void Start(LocationId firstLocation);
    LocationId NextLocationId() const { return nextLocationId; }

private:
    LocationId nextLocationId = LocationId::None;
};

}  // namespace Games
