/*
 * Keeps one maker function for each location id: Kind objects register them, and Create looks them
 * up.
 */
#include "locations/LocationsFactory.h"
#include "engine/Log.h"
#include <map>
#include <stdexcept>

namespace Games {

// Filled before main runs, never changed after.
static std::map<LocationId, LocationsFactory::Maker>& Makers() {
    // Made at first use, so registration works in whatever order the source files' statics are set
    // up.
    static std::map<LocationId, LocationsFactory::Maker> makers;
    return makers;
}

void LocationsFactory::Add(LocationId id, Maker maker) { Makers()[id] = maker; }

std::unique_ptr<Location> LocationsFactory::Create(LocationId id) {
    auto found = Makers().find(id);
    if (found == Makers().end()) throw std::invalid_argument(Engine::Format("Cant create {0}", id));
    return found->second(id);
}

}  // namespace Games
