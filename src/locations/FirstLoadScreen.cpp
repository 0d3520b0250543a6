#include "locations/FirstLoadScreen.h"
#include "locations/LocationsFactory.h"

namespace Games {

static LocationsFactory::Kind<LoadScreen> loadScreen(LocationId::LoadScreen);
static LocationsFactory::Kind<FirstLoadScreen> firstLoadScreen(LocationId::FirstLoadScreen);

void FirstLoadScreen::CreateSceneObject()
{
    LoadScreen::CreateSceneObject();
    ShowBar(true);
}

void FirstLoadScreen::OnShowLoadingComplete()
{
    if (!CheckLoadingState()) return FillSlowly();
    OnPlayClickListeners();
}

}  // namespace Games
