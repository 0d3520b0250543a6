#include "popups/AppRatingManager.h"
#include "core/Game.h"
#include "engine/App.h"
#include "locations/GlintmereM3Location.h"
#include "locations/LocationsManager.h"
#include "popups/AppRatingPopup.h"
#include "wealth/GameSettings.h"
#include "wealth/LevelsManager.h"
#include "wealth/TimestampsManager.h"

namespace Games {

bool AppRatingManager::TryOpenPopup() {
    if (Game::Levels->NumCompleted() < FromLevel || Game::Locations->M3VisitsThisSession() <= 0 ||
        !Game::Locations->M3().Won())
        return false;
    if (Game::Timestamps->Has(TimestampId::RateFromRatingPopup)) return false;
    if (Game::Timestamps->HasCooldown(TimestampId::DisplayRatingPopup, DisplayBetweenDelay)) return false;
    Game::Timestamps->Set(TimestampId::DisplayRatingPopup);
    AppRatingPopup::Open();
    return true;
}

void AppRatingManager::Rate() {
    Game::Timestamps->Set(TimestampId::RateFromRatingPopup);
    Engine::App::OpenAddress(Game::Settings->AppUrlAndroid);
}

}  // namespace Games
