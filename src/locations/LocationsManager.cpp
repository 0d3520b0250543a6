#include "locations/LocationsManager.h"
#include "core/Game.h"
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
    OnGoToLocation(id);
}

void LocationsManager::Goto(Location* location) {
    if (Effect) {
        next = location;
        return;
    }
    mouse.Lock();
    if (Game::Tooltip) Game::Tooltip->Hide();  // what it points at goes
    previous = current;
    if (previous) previous->Stop();
    current = location;
    Effect = Effects.Get(previous, current);
    Effect->OnCompleteListeners.Add(this, &LocationsManager::OnCovered);
    Effect->Appear(current);
}

void LocationsManager::OnCovered() {
    Effect->OnCompleteListeners.Remove(this, &LocationsManager::OnCovered);
    if (current->LoadedForShowing()) return Show();
    current->OnLoadCompleteListeners.Add(this, &LocationsManager::Show);
    current->Load();
}

void LocationsManager::Show() {
    current->OnLoadCompleteListeners.Remove(this, &LocationsManager::Show);
    if (previous) previous->RemoveFromScene();
    current->AddToScene();
    if (current->Id == LocationId::M3) m3Visits++;
    Effect->OnCompleteListeners.Add(this, &LocationsManager::OnShown);
    Effect->Disappear();
}

void LocationsManager::OnShown() {
    Effect->OnCompleteListeners.Remove(this, &LocationsManager::OnShown);
    std::exchange(Effect, nullptr)->Clear();
    mouse.Unlock();
    current->Start();
    OnStartLocation(current->Id);
    if (Location* waiting = std::exchange(next, nullptr)) Goto(waiting);
}

void LocationsManager::StartFromCreatedLoadScreen(Location* loadScreen) {
    current = loadScreen;
    current->AddToScene();
    current->Start();
}

void LocationsManager::SetPause(bool paused) {
    if (current) current->SetPause(paused);
}

}  // namespace Games
