#pragma once
#include "core/MouseLocker.h"
#include "locations/Location.h"
#include "locations/effects/LocationSwitchEffectsManager.h"
#include <map>
#include <memory>

namespace Games {

class GlintmereM3Location;

/// Decides which location is on screen. Makes each once, when first asked for.
class LocationsManager {
public:
    Engine::Event<LocationId> OnGoToLocation, OnStartLocation;

    /// Locations are put under that object.
    void Init(Engine::SceneObject* toParent) { parent = toParent; }
    Engine::SceneObject* Parent() const { return parent; }

    Location* FindOrCreate(LocationId id);
    /// Plays the levels.
    GlintmereM3Location& M3();
    bool Created(LocationId id) const { return locations.contains(id); }
    void Goto(LocationId id);
    void Goto(Location* location);
    void GotoMap(bool firstTime = false) { Goto(LocationId::Homescreen); }
    /// Shows a load screen whose view stands in the start scene already.
    void StartFromCreatedLoadScreen(Location* loadScreen);
    LocationId GetStartGameLocationId() const { return LocationId::Homescreen; }
    void SetPause(bool paused);

    Location* Current() const { return current; }
    /// How often a level was entered since the app started.
    int M3VisitsThisSession() const { return m3Visits; }
    LocationId CurrentId() const { return current ? current->Id : LocationId::None; }

private:
    void OnCovered();
    void Show();
    void OnShown();

    Engine::Ref<Engine::SceneObject> parent;
    std::map<LocationId, std::unique_ptr<Location>> locations;
    Location *current = nullptr, *previous = nullptr, *next = nullptr;
    LocationSwitchEffectsManager effects;
    LocationSwitchEffect* effect = nullptr;  // of the running switch
    bool loading = false;
    int m3Visits = 0;
    MouseLocker mouse{"LocationsManager"};
};

}  // namespace Games
