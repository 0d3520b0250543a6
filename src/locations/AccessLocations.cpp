#include "core/Game.h"
#include "core/access/AccessShapes.h"
#include "locations/LocationsManager.h"

namespace Games {

using Engine::Json, Engine::Log;
using T = AccessType;

using AccessSessionLevelPlayed = AccessFlag<AccessType::SessionLevelPlayed>;
template <> bool AccessSessionLevelPlayed::IsEnabled() const { return Game::Locations->M3VisitsThisSession() > 0; }

class AccessCurrentLocation : public Access {
public:
    bool TryInit(const Engine::Json& json) override;
    bool IsEnabled() const override;

private:
    LocationId location = LocationId::None;
};

bool AccessCurrentLocation::TryInit(const Json& json) {
    if (std::string id = Read(json, "Id"); !id.empty()) {
        if (auto number = Numbers::TryParse<int>(id)) {
            location = static_cast<LocationId>(*number);
            return true;
        }
        Log::Error("AccessCurrentLocation cant parse Id: {0}", id);
    }
    std::string value = Read(json, "Value");
    if (value.empty()) return false;
    auto found = EnumUtils::TryParseAnyCase<LocationId>(value);
    if (found) location = *found;
    else Log::Error("AccessCurrentLocation cant parse Value: {0}", value);
    return found.has_value();
}
bool AccessCurrentLocation::IsEnabled() const { return Game::Locations->CurrentId() == location; }

static const AccessKinds kinds{
    {T::CurrentLocation, New<AccessCurrentLocation>},
    {T::SessionLevelPlayed, New<AccessSessionLevelPlayed>},
};

}  // namespace Games
