#include "locations/FirstLoadScreen.h"
#include "locations/LocationsFactory.h"

namespace Games {

static LocationsFactory::Kind<LoadScreen> loadScreen(LocationId::LoadScreen);
static LocationsFactory::Kind<FirstLoadScreen> firstLoadScreen(LocationId::FirstLoadScreen);

void FirstLoadScreen::CreateSceneObject() {
    LoadScreen::CreateSceneObject();
    ShowBar(true);
}

void FirstLoadScreen::FadeFigures() {
    fading.Reset([this] { fading.Kill(); });
    for (const char* name : {"Title", "Raccoon"})
        if (Engine::SceneObject* figure = object->FindDeep(name))
            figure->Each<Engine::Renderer>([this](Engine::Renderer& part) { fading->Alpha(&part, 0, .2f); });
}

void FirstLoadScreen::OnShowLoadingComplete() {
    if (!CheckLoadingState()) return FillSlowly();
    ShowBar(false);
    OnPlayClickListeners();
}

}  // namespace Games
