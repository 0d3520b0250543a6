#include "locations/home/HomeScreenNavigationSystem.h"
#include "engine/Log.h"
#include <stdexcept>

namespace Games {

BaseHomeScreenSection* HomeScreenNavigationSystem::Find(HomeScreenSectionType type) const {
    auto found = Sections->find(type);
    if (found == Sections->end())
        throw std::runtime_error(Engine::Format("Not exists section for HomeScreen location with type {0}", type));
    return found->second.get();
}

void HomeScreenNavigationSystem::SetCurrentSection(HomeScreenSectionType type) { currentSection = Find(type); }

void HomeScreenNavigationSystem::SetNavigationPanel(NavigationPanel* panel) {
    Panel = panel;
    Panel->OnClickItemListeners.Add(this, &HomeScreenNavigationSystem::OnClickItem);
}
void HomeScreenNavigationSystem::StopListenPanel() {
    Panel->OnClickItemListeners.Remove(this, &HomeScreenNavigationSystem::OnClickItem);
}

void HomeScreenNavigationSystem::SetSectionsParent(Engine::SceneObject* parent) {
    for (auto& [type, section] : *Sections) section->SetParent(parent);
}

void HomeScreenNavigationSystem::OnClickItem(HomeScreenSectionType type) {
    if (!currentSection || currentSection->SectionType != type) NavigateTo(type);
}

void HomeScreenNavigationSystem::NavigateTo(HomeScreenSectionType type) {
    nextSection = Find(type);
    MouseLocker.Lock();
    nextSection->Load({this, &HomeScreenNavigationSystem::OnLoaded});
}

void HomeScreenNavigationSystem::OnLoaded() {
    OnChangeListeners(nextSection->SectionType);
    Panel->SetActiveItem(nextSection->SectionType);
    if (currentSection) currentSection->Stop();
    nextSection->AddToScene();
    if (currentSection) currentSection->Close();
    prevSection = currentSection;
    currentSection = std::exchange(nextSection, nullptr);
    currentSection->Start();  // a section that has nothing to show leads home at once
    if (!nextSection) MouseLocker.Unlock();
}

}  // namespace Games
