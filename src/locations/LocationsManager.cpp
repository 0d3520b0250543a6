/*
 * Switches locations in a chain of callbacks: Goto stops the old one and covers the screen,
 * OnCovered loads the new one, Show swaps them in the scene and OnShown starts the new one. effect
 * is set while a switch runs. Errors are logged and the chain goes on, so the mouse does not stay
 * locked.
 */
#include "locations/LocationsManager.h"
#include "core/Game.h"
#include "engine/Log.h"
#include "interface/tooltips/TooltipManager.h"
#include "locations/GlintmereM3Location.h"
#include "locations/LocationsFactory.h"

namespace Games {

Location* LocationsManager::FindOrCreate(LocationId id) {
    auto found = locations.find(id);
    if (found == locations.end()) found = locations.emplace(id, LocationsFactory::Create(id)).first;
    return found->second.get();
}

GlintmereM3Location& LocationsManager::M3() { return static_cast<GlintmereM3Location&>(*FindOrCreate(LocationId::M3)); }

void LocationsManager::Goto(LocationId id) {
    Goto(FindOrCreate(id));
    // Raised for a request that only waits, too. The overload with a pointer does not raise it.
    OnGoToLocation(id);
}

void LocationsManager::Goto(Location* location) {
    if (effect) {
        // There is one waiting place, so a later request replaces an earlier one.
        next = location;
        return;
    }
    mouse.Lock();
    if (Game::Tooltip) Game::Tooltip->Hide();  // what it points at goes
    previous = current;
    // What is damaged in one location must not keep the player from the next.
    if (previous) Engine::Scene::Guard([this] { previous->Stop(); });
    current = location;
    effect = effects.Get(previous, current);
    effect->OnCompleteListeners.Add(this, &LocationsManager::OnCovered);
    try {
        effect->Appear(current);
    } catch (const std::exception& e) {
        Engine::Log::Exception(e);
        OnCovered();  // without its picture
    }
}

void LocationsManager::OnCovered() {
    // Covering and uncovering end with the same event, so each handler takes itself off before the
    // next is added.
    effect->OnCompleteListeners.Remove(this, &LocationsManager::OnCovered);
    if (current->LoadedForShowing()) return Show();
    current->OnLoadCompleteListeners.Add(this, &LocationsManager::Show);
    // Load may finish at once and call Show from within. The flag then tells the catch below that
    // Show has run, so it is not run twice.
    loading = true;
    try {
        current->Load();
    } catch (const std::exception& e) {
        Engine::Log::Exception(e);
        if (loading) Show();  // with what there is
    }
}

void LocationsManager::Show() {
    loading = false;
    current->OnLoadCompleteListeners.Remove(this, &LocationsManager::Show);
    if (previous) Engine::Scene::Guard([this] { previous->RemoveFromScene(); });
    Engine::Scene::Guard([this] { current->AddToScene(); });
    if (current->Id == LocationId::M3) m3Visits++;
    effect->OnCompleteListeners.Add(this, &LocationsManager::OnShown);
    try {
        effect->Disappear();
    } catch (const std::exception& e) {
        Engine::Log::Exception(e);
        OnShown();
    }
}

void LocationsManager::OnShown() {
    effect->OnCompleteListeners.Remove(this, &LocationsManager::OnShown);
    // effect is cleared before Start, so a location that calls Goto from there begins a switch at
    // once instead of queueing it.
    Engine::Scene::Guard([effect = std::exchange(effect, nullptr)] { effect->Clear(); });
    mouse.Unlock();
    Engine::Scene::Guard([this] { current->Start(); });
    OnStartLocation(current->Id);
    if (Location* waiting = std::exchange(next, nullptr)) Goto(waiting);
}

// Goes around the chain: no effect, no loading, and OnStartLocation is not raised.
void LocationsManager::StartFromCreatedLoadScreen(Location* loadScreen) {
    current = loadScreen;
    current->AddToScene();
    current->Start();
}

void LocationsManager::SetPause(bool paused) {
    if (current) current->SetPause(paused);
}

}  // namespace Games
