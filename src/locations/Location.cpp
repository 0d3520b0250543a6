/*
 * Carries a location through its life: ids go to a loader, its completion is announced to
 * listeners, and the scene object is created at the first showing and switched on and off later.
 * The object stays between showings, but loadedForShowing is used up by each, so the next visit
 * loads again.
 */
#include "locations/Location.h"
#include "analytics/StatisticsManager.h"
#include "core/Game.h"
#include "core/KeysManager.h"
#include "core/MusicManager.h"
#include "engine/Assets.h"
#include "engine/Enum.h"
#include "engine/Templates.h"
#include "foundation/resources/ResLoader.h"
#include "locations/LocationsManager.h"

namespace Games {

void Location::PlayMusic() {
    if (!musicName.empty()) Game::Music->Play(musicName);
}

Location::~Location() { Location::StopLoading(); }

void Location::LoadAtlases(std::initializer_list<std::string_view> names) {
    for (std::string_view name : names) Engine::Sprites::LoadAtlas("atlases/" + std::string(name) + ".json");
}

void Location::LoadResources() {
    Game::Statistics->TrackPerformanceTime("LocationLoadResourcesStart");
    // Ends a load still running, so that two never report to the same location. The class name in
    // front skips any override.
    Location::StopLoading();
    resourcesLoader = ResLoader::Create();
    resourcesLoader->Add(GetIdsToLoad());
    resourcesLoader->Load({this, &Location::OnResourcesLoaded});
}

void Location::OnResourcesLoaded() {
    Game::Statistics->TrackPerformanceTime("LocationLoadResourcesComplete");
    // The loader is let go before the listeners hear of it, so one that starts a new load does not
    // lose its loader here.
    StopLoading();
    OnLoadComplete();
}

void Location::StopLoading() {
    // The pointer is cleared before Kill, so a call from within it finds nothing left to stop.
    if (resourcesLoader) std::exchange(resourcesLoader, nullptr)->Kill();
}

float Location::GetLoadingProgress() const { return resourcesLoader ? resourcesLoader->GetProgress() : 0; }

void Location::OnLoadComplete() {
    loadedForShowing = true;
    OnLoadCompleteListeners();
}

void Location::AddToScene() {
    loadedForShowing = false;
    if (object) object->SetActive(true);
    else CreateSceneObject();
    PlayMusic();
}

void Location::CreateSceneObject() {
    Engine::SceneObject* parent = Game::Locations->Parent();
    object = prefabName.empty() ? nullptr : Engine::Templates::Instantiate(prefabName, parent);
    // A location without a prefab, or whose prefab gave nothing, gets an empty object to hold its
    // content.
    if (!object) object = Engine::SceneObject::Create("", parent);
    object->SetName(Engine::EnumName(Id));
}

void Location::DestroySceneObject() {
    if (object) object->Destroy();
}

void Location::Start() {
    SetKeysListening(true);
    OnStartListeners();
}

void Location::RemoveFromScene() {
    if (object) object->SetActive(false);
}

void Location::SetKeysListening(bool on) {
    // Built from the same object and method both times, so that Remove finds what Add put in.
    Engine::Call<void()> listener(this, &Location::OnBackKeyClick);
    if (on) Game::KeysManager->OnBackListeners.Add(listener);
    else Game::KeysManager->OnBackListeners.Remove(listener);
}

}  // namespace Games
