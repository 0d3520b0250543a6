#include "locations/effects/LocationSwitchEffectsManager.h"
#include "locations/Location.h"
#include "locations/effects/SwitchScreenBlack.h"
#include "locations/effects/SwitchScreenGuide.h"

namespace Games {

using Type = LocationSwitchEffectType;

Type LocationSwitchEffectsManager::ChooseType(const Location* previous, const Location* next) {
    if (!previous || !next) return Type::Empty;
    for (const Location* location : {previous, next})
        if (location->Id == LocationId::M3 || location->Id == LocationId::M3Editor) return Type::Guide;
    return Type::BlackScreen;
}

LocationSwitchEffect* LocationSwitchEffectsManager::Get(const Location* previous, const Location* next) {
    Type type = ChooseType(previous, next);
    auto& effect = effects[std::size_t(type)];
    if (!effect) {
        if (type == Type::BlackScreen) effect = std::make_unique<SwitchScreenBlack>();
        else if (type == Type::Guide) effect = std::make_unique<SwitchScreenGuide>();
        else effect = std::make_unique<LocationSwitchEffect>(type);
    }
    return effect.get();
}

}  // namespace Games
