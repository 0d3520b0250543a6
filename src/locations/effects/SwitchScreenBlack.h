#pragma once
#include "locations/effects/LocationSwitchEffect.h"

namespace Games {

class BlackScreen;

/// Fades to dark and back.
class SwitchScreenBlack final : public LocationSwitchEffect {
public:
    static constexpr float AppearDuration = .25f, DisappearDuration = .25f;

    SwitchScreenBlack() : LocationSwitchEffect(LocationSwitchEffectType::BlackScreen) {}
    void Appear(Location* next) override;
    void Disappear() override;

private:
    BlackScreen* blackScreen = nullptr;
};

}  // namespace Games
