#include "locations/home/HomeScreenNavigationSystem.h"
#include "core/Game.h"
#include "core/Mouse.h"
#include "engine/Input.h"
#include "engine/Log.h"
#include <stdexcept>

namespace Games {

BaseHomeScreenSection* HomeScreenNavigationSystem::Find(HomeScreenSectionType type) const {
    auto found = sections->find(type);
    if (found == sections->end())
        throw std::runtime_error(Engine::Format("Not exists section for HomeScreen location with type {0}", type));
    return found->second.get();
}

void HomeScreenNavigationSystem::SetCurrentSection(HomeScreenSectionType type) { currentSection = Find(type); }

void HomeScreenNavigationSystem::SetNavigationPanel(NavigationPanel* panel) {
    this->panel = panel;
    this->panel->OnClickItemListeners.Add(this, &HomeScreenNavigationSystem::OnClickItem);
}
void HomeScreenNavigationSystem::StopListenPanel() {
    panel->OnClickItemListeners.Remove(this, &HomeScreenNavigationSystem::OnClickItem);
}

void HomeScreenNavigationSystem::SetSectionsParent(Engine::SceneObject* parent) {
    for (auto& [type, section] : *sections) section->SetParent(parent);
}

void HomeScreenNavigationSystem::OnClickItem(HomeScreenSectionType type) {
    if (!currentSection || currentSection->SectionType != type) NavigateTo(type);
}

void HomeScreenNavigationSystem::NavigateTo(HomeScreenSectionType type) {
    if (isSwitching) {
        waiting = type;
        return;
    }
    nextSection = Find(type);
    mouseLocker.Lock();
    nextSection->Load({this, &HomeScreenNavigationSystem::OnLoaded});
}

/// A section without anything to show leads home at once, and a damaged one must not keep the player.
void HomeScreenNavigationSystem::OnLoaded() {
    isSwitching = true;
    OnChangeListeners(nextSection->SectionType);
    panel->SetActiveItem(nextSection->SectionType);
    auto step = [](BaseHomeScreenSection* section, void (BaseHomeScreenSection::*what)()) {
        if (section) Engine::Scene::Guard([&] { (section->*what)(); });
    };
    step(currentSection, &BaseHomeScreenSection::Stop);
    step(nextSection, &BaseHomeScreenSection::AddToScene);
    step(currentSection, &BaseHomeScreenSection::Close);
    step(nextSection, &BaseHomeScreenSection::Start);
    prevSection = currentSection;
    currentSection = std::exchange(nextSection, nullptr);
    isSwitching = false;
    mouseLocker.Unlock();
    if (auto type = std::exchange(waiting, {})) return NavigateTo(*type);
    lastTouch = {};
    quickThumb.Reset();
    quickThumb->DoInfin({this, &HomeScreenNavigationSystem::HearQuickThumb});
}

/// A thumb that flips through the tabs is ahead of popups and panels, which keep touches away while they move: the tab
/// that it touched last comes next.
void HomeScreenNavigationSystem::HearQuickThumb() {
    const Engine::Touch* touch = Engine::Input::FindTouch(0);
    if (touch && touch->phase == Engine::TouchPhase::Began) lastTouch = touch->position;
    if (Game::Mouse->Locked()) return;
    quickThumb.Kill();
    if (lastTouch) panel->Tap(*lastTouch);
}

}  // namespace Games
