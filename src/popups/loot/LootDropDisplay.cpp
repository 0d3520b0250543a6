/*
 * Sets the stage for flying loot: a dark background, a screen that catches clicks and the back
 * key, and the panels raised so that their counters can be seen. Open and Close work as a pair,
 * and a repeated call to either does nothing. Close puts back what Open changed in the panels'
 * hiding by popups.
 */
#include "popups/loot/LootDropDisplay.h"
#include "core/Game.h"
#include "core/KeysShield.h"
#include "foundation/resources/Res.h"
#include "interface/InterfacesManager.h"
#include "interface/blackscreen/BlackScreen.h"
#include "interface/panels/PanelsList.h"

namespace Games {

void LootDropDisplay::Open(PanelsList* toPanels) {
    if (std::exchange(IsOpened, true)) return;
    panels = toPanels;
    // Remembered before it is switched off, so Close can restore the panels' own setting.
    AutoHideByPopups = panels && panels->AutoHideByPopups();
    if (panels) panels->SetAutoHideByPopups(false);
    BlackScreen = BlackScreen::Create();
    BlackScreen->Show(.2f, .45f);

    // The screen is made once and then only hidden, which is why Close must remove the listeners:
    // they would pile up with each opening.
    if (Screen) Screen->SetActive(true);
    else Screen = Res::Prefabs->Instantiate("LootDropScreen", &Game::Interfaces->CanvasLoot()->GetObject());
    Screen->SetAsFirstSibling();
    Screen->Need<InteractiveObject>()->OnClickListeners.Add(this, &LootDropDisplay::OnClick);
    Screen->Need<KeysShield>()->OnBackListeners.Add(this, &LootDropDisplay::OnClick);
    if (panels) {
        if (!panels->Appeared()) panels->Open();
        panels->SetMaxSiblingIndex();
    }
    Tween.Reset();
    Tween->DoAfter(.25f, [this] { OnOpenedListeners(); });
}

void LootDropDisplay::Close() {
    if (!std::exchange(IsOpened, false)) return;
    Games::BlackScreen* fading = std::exchange(BlackScreen, nullptr);
    fading->Hide(.35f, [fading] { fading->Kill(); });
    Screen->Need<InteractiveObject>()->OnClickListeners.Remove(this, &LootDropDisplay::OnClick);
    Screen->Need<KeysShield>()->OnBackListeners.Remove(this, &LootDropDisplay::OnClick);
    Screen->SetActive(false);
    // Closing within the first .25 seconds also cancels the news that the display has opened.
    Tween.Kill();
    if (panels) std::exchange(panels, nullptr)->SetAutoHideByPopups(AutoHideByPopups);
}

}  // namespace Games
