#pragma once
#include "locations/effects/LocationSwitchEffect.h"
#include <array>
#include <memory>

namespace Games {

/// Chooses how one location gives way to the next. Only one switch runs at a time, so each effect exists once.
class LocationSwitchEffectsManager {
public:
    LocationSwitchEffect* Get(const Location* previous, const Location* next);
    static LocationSwitchEffectType ChooseType(const Location* previous, const Location* next);

private:
    std::array<std::unique_ptr<LocationSwitchEffect>, 3> effects;
};

}  // namespace Games
