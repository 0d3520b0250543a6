#include "game/loading/NextLocationLoader.h"
#include "core/Game.h"
#include "locations/LocationsManager.h"

namespace Games {

void NextLocationLoader::Init(LocationId id) {
    location = Game::Locations->FindOrCreate(id);
    location->PlayMusic();
}

Engine::Async<> NextLocationLoader::Start() {
    location->OnLoadCompleteListeners.Add(this, &NextLocationLoader::OnLoaded);
    location->Load();
    return Preloader::Start();
}

void NextLocationLoader::Stop() {
    if (location) Preloader::Stop();
}

void NextLocationLoader::Clear() {
    if (location) location->OnLoadCompleteListeners.Remove(this, &NextLocationLoader::OnLoaded);
    location = nullptr;
}

float NextLocationLoader::CalcProgress() const {
    return location ? location->GetLoadingProgress() : Preloader::CalcProgress();
}

}  // namespace Games
