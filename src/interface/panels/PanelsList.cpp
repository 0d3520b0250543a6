/*
 * Shows and hides a set of panels together and holds input from the start of a movement to its
 * end. The wish to be open is kept apart from the phase: popups can hide an opened list, and their
 * closing brings it back. A timer of the same length as the panels' slides ends each movement,
 * unlocks input and tells the listeners. Each direction stops the other's timer, so a reversal
 * midway has one end.
 */
#include "interface/panels/PanelsList.h"
#include "core/Game.h"
#include "core/SoundsManager.h"
#include "engine/Templates.h"
#include "interface/InterfacesManager.h"
#include "interface/PopupsManager.h"
#include <stdexcept>

namespace Games {

PanelsList::~PanelsList() {
    mouseLocker.Unlock();
    if (autoHideByPopups && Game::Popups) Game::Popups->OnChangeListeners.Remove(this, &PanelsList::OnPopupsChange);
}

void PanelsList::Add(Panel* panel) {
    panels.push_back(panel);
    if (sceneObject) panel->SetParent(sceneObject.Get());
}
void PanelsList::Remove(Panel* panel) { std::erase(panels, panel); }

std::vector<std::string> PanelsList::GetIdsToLoad() {
    std::vector<std::string> ids;
    for (Panel* panel : panels)
        for (std::string& id : panel->GetIdsToLoad()) ids.push_back(std::move(id));
    // The result may hold repeats: the two panel sounds share one name, and panels may share
    // files.
    if (playSounds && Game::Sounds->EnabledPreloading())
        for (std::string_view id :
            {std::string_view("click_sound"), PanelsSettings::AppearSound, PanelsSettings::DisappearSound})
            ids.emplace_back(id);
    return ids;
}

void PanelsList::OpenMax(bool onTop, bool byShop) {
    opened = true;
    if (!parent) parent = Game::Interfaces->Panels();
    // Index 0 puts the list beneath its siblings; the child count puts it above them.
    int index = onTop ? parent->GetChildCount() : 0;
    autoHideByShop = byShop;
    if (sceneObject) {
        if (sceneObject->GetParent() != parent.Get()) sceneObject->SetParent(parent.Get());
    } else {
        CreateSceneObject();
    }
    sceneObject->SetSiblingIndex(index);
    // A list that may not appear now still counts as opened, so the closing of the last popup can
    // show it when it hides by popups.
    if (MayAppear()) Appear();
}

void PanelsList::CreateSceneObject() {
    sceneObject = Engine::Templates::Instantiate("Panels", parent.Get());
    if (!sceneObject) throw std::runtime_error("There is no template \"Panels\"");
    sceneObject->SetName(name);
    // At the first opening the phase is still Hidden, so the object stays inactive until Appear.
    sceneObject->SetActive(Visible());
    Game::Interfaces->SafeArea.Apply(*sceneObject);
    for (Panel* panel : panels) panel->SetParent(sceneObject.Get());
}

bool PanelsList::MayAppear() const { return !(autoHideByPopups && UnderPopup()) && !autoHideByShop; }
bool PanelsList::UnderPopup() const { return Game::Popups->CountOpened() > 0; }

void PanelsList::Appear() {
    mouseLocker.Lock();
    phase = Phase::Appearing;
    if (sceneObject) sceneObject->SetActive(true);
    // Otherwise the end of an earlier disappearance would deactivate the list while it is coming
    // in.
    disappearTimer.Kill();
    AppearPanels();
    appearTimer.Reset();
    appearTimer->DoAfter(PanelsSettings::AppearDuration, {this, &PanelsList::OnAppeared});
}
void PanelsList::AppearPanels() {
    for (Panel* panel : panels) Engine::Scene::Guard([panel] { panel->Show(PanelsSettings::AppearDuration); });
}
void PanelsList::OnAppeared() {
    phase = Phase::Shown;
    mouseLocker.Unlock();
    appearTimer.Kill();
    OnAppearCompleteListeners();
}

// Without the opened flag and the subscription, a popup that closes later can't bring the list
// back. Auto-hiding has to be set again for the next opening.
void PanelsList::ForgetOpening() {
    opened = autoHideByShop = false;
    SetAutoHideByPopups(false);
}
void PanelsList::Close() {
    ForgetOpening();
    if (Appeared()) Disappear(PanelsSettings::DisappearDuration);
}
void PanelsList::CloseFast() {
    ForgetOpening();
    // Runs in every phase, so the listeners hear of a disappearance even when the list was hidden
    // already. Close leaves a hidden or disappearing list alone.
    Disappear(0);
}

void PanelsList::Disappear(float duration) {
    mouseLocker.Lock();
    // A hidden list stays Hidden here. Once the phase is Disappearing, Appeared is false, and
    // another popup doesn't start the hiding again.
    if (Appeared()) phase = Phase::Disappearing;
    appearTimer.Kill();
    DisappearPanels(duration);
    if (duration <= 0) return OnDisappeared();
    disappearTimer.Reset();
    disappearTimer->DoAfter(duration, {this, &PanelsList::OnDisappeared});
}
void PanelsList::DisappearPanels(float duration) {
    for (Panel* panel : panels) Engine::Scene::Guard([=] { panel->Hide(duration); });
}
void PanelsList::OnDisappeared() {
    // Lock, timer, phase and object are settled before the listeners are told, so one that opens
    // the list again finds it fully hidden.
    mouseLocker.Unlock();
    disappearTimer.Kill();
    phase = Phase::Hidden;
    if (sceneObject) sceneObject->SetActive(false);
    OnDisappearCompleteListeners();
}

void PanelsList::SetAutoHideByPopups(bool on) {
    // Keeps the subscription single. Switching doesn't look at the popups that are open now; the
    // next change or opening does.
    if (autoHideByPopups == on) return;
    autoHideByPopups = on;
    if (on) Game::Popups->OnChangeListeners.Add(this, &PanelsList::OnPopupsChange);
    else Game::Popups->OnChangeListeners.Remove(this, &PanelsList::OnPopupsChange);
}
// As the count of popups goes 0, 1, 2, 1, 0, the list hides at the first 1, does nothing at 2 and
// the second 1, and returns at 0, if it is still opened.
void PanelsList::OnPopupsChange() {
    const bool free = !UnderPopup();
    if (free && opened && !Appeared()) Appear();
    else if (!free && Appeared()) Disappear(PanelsSettings::DisappearDuration);
}

void PanelsList::SetMaxSiblingIndex() {
    if (sceneObject) sceneObject->SetAsLastSibling();
}

}  // namespace Games
