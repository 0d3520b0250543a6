#pragma once
#include "core/MouseLocker.h"
#include "locations/home/HomeScreenSection.h"
#include <map>

namespace Games {

using HomeScreenSections = std::map<HomeScreenSectionType, std::unique_ptr<BaseHomeScreenSection>>;

/// Knows the section that is shown, and leads from one to another.
class HomeScreenNavigationSystem {
public:
    /// That section comes onto the screen now.
    Engine::Event<HomeScreenSectionType> OnChangeListeners;

    void Init(HomeScreenSections* sections) { this->sections = sections; }
    /// Without switching anything.
    void SetCurrentSection(HomeScreenSectionType type);
    void SetNavigationPanel(NavigationPanel* panel);
    void StopListenPanel();
    void SetSectionsParent(Engine::SceneObject* parent);
    void NavigateTo(HomeScreenSectionType type);
    BaseHomeScreenSection* CurrentSection() const { return currentSection; }
    /// The one that comes now, while it comes.
    BaseHomeScreenSection* LastChosen() const { return nextSection ? nextSection : currentSection; }
    BaseHomeScreenSection* PrevSection() const { return prevSection; }

private:
    BaseHomeScreenSection* Find(HomeScreenSectionType type) const;
    void OnClickItem(HomeScreenSectionType type);
    void OnLoaded();
    void HearQuickThumb();

    BaseHomeScreenSection *currentSection = nullptr, *prevSection = nullptr, *nextSection = nullptr;
    bool isSwitching = false;
    std::optional<HomeScreenSectionType> waiting;  // chosen while another came
    NavigationPanel* panel = nullptr;
    HomeScreenSections* sections = nullptr;
    OwnTween quickThumb;
    std::optional<Engine::Vec2> lastTouch;
    MouseLocker mouseLocker{"HomeScreenNavigationSystem"};
};

}  // namespace Games
