/*
 * Opens and closes the stage, with the pointer to the dark screen serving as the open flag, so a
 * repeated Open or Close returns at once. What Open borrows or switches, Close gives back: the
 * dark, the listeners and the panels' auto-hiding. The screen object is only hidden and serves
 * again.
 */
#include "interface/panels/LootDropDisplay.h"
#include "core/Game.h"
#include "core/KeysShield.h"
#include "core/Mouse.h"
#include "foundation/resources/Res.h"
#include "interface/InterfacesManager.h"
#include "interface/PopupsManager.h"
#include "interface/blackscreen/BlackScreen.h"
#include "interface/panels/PanelsList.h"

namespace Games {

void LootDropDisplay::Open(PanelsList* toPanels) {
    if (blackScreen) return;
    panels = toPanels;
    // Auto-hiding goes off before the panels are opened below, since an open popup would otherwise
    // keep them from appearing. Close restores the setting kept here.
    autoHideByPopups = panels && panels->AutoHideByPopups();
    if (panels) panels->SetAutoHideByPopups(false);
    blackScreen = Game::Popups->TakeDark();
    blackScreen->Show(.2f, .45f);

    if (screen) screen->SetActive(true);
    else screen = Res::Prefabs->Instantiate("LootDropScreen", &Game::Interfaces->CanvasLoot()->GetObject());
    screen->SetAsFirstSibling();
    screen->Need<InteractiveObject>()->OnClickListeners.Add(this, &LootDropDisplay::OnClick);
    screen->Need<KeysShield>()->OnBackListeners.Add(this, &LootDropDisplay::OnBack);
    if (panels) {
        if (!panels->Appeared()) panels->Open();
        panels->SetMaxSiblingIndex();
    }
    // Close kills this tween, so an opening cut short isn't announced.
    tween.Reset();
    tween->DoAfter(.25f, [this] { OnOpenedListeners(); });
}

void LootDropDisplay::Close() {
    if (!blackScreen) return;
    if (std::exchange(hurried, false)) Game::Mouse->IgnoreSecondTap();  // the thumb would press what lies there now
    Game::Popups->LeaveDark(std::exchange(blackScreen, nullptr), .2f, .15f);  // the event's gift may come next
    screen->Need<InteractiveObject>()->OnClickListeners.Remove(this, &LootDropDisplay::OnClick);
    screen->Need<KeysShield>()->OnBackListeners.Remove(this, &LootDropDisplay::OnBack);
    screen->SetActive(false);
    tween.Kill();
    if (panels) std::exchange(panels, nullptr)->SetAutoHideByPopups(autoHideByPopups);
}

}  // namespace Games
