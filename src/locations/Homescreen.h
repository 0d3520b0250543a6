/*
 * Keeps the navigation panels, the system that knows the current section and the sections
 * themselves for as long as the screen exists. Other code reads the current panels or sends the
 * player home through the public methods, while the overrides are the steps that LocationsManager
 * takes it through.
 */
#pragma once
#include "engine/Renderer.h"
#include "locations/Location.h"
#include "locations/home/HomeScreenNavigationSystem.h"
#include "locations/home/InterfaceDistributor.h"

namespace Games {

/// Between levels: five sections behind a navigation bar. Only the home section has something of its own.
class Homescreen final : public Location {
public:
    explicit Homescreen(LocationId id);
    ~Homescreen() override;

    // Null as long as no section is current, so a caller that may come before Load has to check.
    HomeScreenPanelsList* Panels() const {
        return NavigationSystem.CurrentSection() ? NavigationSystem.CurrentSection()->GetPanels() : nullptr;
    }
    BaseHomeScreenSection* CurrentSection() const { return NavigationSystem.CurrentSection(); }
    void NavigateHome();
    void PromptExitGame();

    void Load() override;
    std::vector<std::string> GetIdsToLoad() override;
    void CreateSceneObject() override;
    void AddToScene() override;
    void Start() override;
    void Stop() override;
    void RemoveFromScene() override;
    void OnBackKeyClick() override;

    // The member has the name of its type, so the type needs its namespace in front.
    Games::NavigationPanels NavigationPanels;
    HomeScreenNavigationSystem NavigationSystem;

private:
    // The second half of Load, run when the current section has finished loading.
    void OnSectionLoaded() { Location::Load(); }
    void OnScreenChange();
    void OnSectionChange(HomeScreenSectionType to);
    Engine::Ref<Engine::SpriteRenderer> bg;
    HomeScreenSections sections;
    InterfaceDistributor interfaceDistributor;
};

}  // namespace Games
