#include "analytics/StatEvents.h"

namespace Games {

std::string_view StatCurrencies::GetBoosterCurrency(BoosterId id) {
    switch (id) {
        case BoosterId::Shovel:
            return "BoosterShovel";
        case BoosterId::RakeV:
            return "BoosterRakeV";
        case BoosterId::Rake:
            return "BoosterRake";
        case BoosterId::Glove:
            return "BoosterSwap";
        default:
            return {};
    }
}

std::string_view StatCurrencies::GetPreBoosterCurrency(PrestartBoosterId id) {
    switch (id) {
        case PrestartBoosterId::Light:
            return "PreBoosterLight";
        case PrestartBoosterId::Bomb:
            return "PreBoosterBomb";
        case PrestartBoosterId::Sun:
            return "PreBoosterSun";
        default:
            return {};
    }
}

std::string_view StatCurrencies::GetPreBoosterAmulet(PrestartBoosterId id) {
    switch (id) {
        case PrestartBoosterId::Light:
            return "AmuletLights";
        case PrestartBoosterId::Bomb:
            return "AmuletBomb";
        case PrestartBoosterId::Sun:
            return "AmuletSun";
        default:
            return {};
    }
}

std::string_view StatCurrencies::GetAmuletName(PrestartBoosterId id) {
    static constexpr std::string_view names[] = {"None", "Lights", "Bomb", "Sun", "LightV", "LightH", "Moves"};
    return names[int(id)];
}

int StatCurrencies::EncodePreBoosters(std::span<const PrestartBoosterId> ids) {
    int code = 0;
    for (PrestartBoosterId id : ids)
        code |= id == PrestartBoosterId::Light ? 1
            : id == PrestartBoosterId::Bomb    ? 2
            : id == PrestartBoosterId::Sun     ? 4
                                               : 0;
    return code;
}

}  // namespace Games
