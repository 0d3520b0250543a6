#pragma once
#include "core/Game.h"
#include "interface/PopupsManager.h"
#include "interface/panels/PanelsList.h"
#include "locations/GlintmereM3Location.h"
#include "locations/LocationsManager.h"
#include "store/CurrencyPanel.h"

namespace Games {

/// The player's coins, over a popup that sells something. A press on them opens the shop.
class PopupCoins {
public:
    PopupCoins() {
        coins.SetShowedPositionOffset({0, 18});  // where the shop shows them
        panels.Add(&coins);
    }
    void Open() {
        panels.Open();
        SetGoalsAside(true);
    }
    /// At once when nobody sees it: a panel that slides away stops every finger.
    void Close(bool atOnce = false) {
        atOnce ? panels.CloseFast() : panels.Close();
        // The shop over it shows the coins, too.
        if (atOnce) Game::Popups->OnCloseAllListeners.Add(&BringGoalsBack);
        else SetGoalsAside(false);
    }

private:
    static void BringGoalsBack() {
        Game::Popups->OnCloseAllListeners.Remove(&BringGoalsBack);
        SetGoalsAside(false);
    }
    /// A level's goals hang where the coins come.
    static void SetGoalsAside(bool aside) {
        if (auto* level = dynamic_cast<GlintmereM3Location*>(Game::Locations->Current()))
            level->Panels.Tasks.MoveTo({0, aside ? 400.f : 0.f});
    }

    PanelsList panels{"PopupCoins", false};
    CoinsPanel coins{"CoinsPanel_TopLeft", true};
};

}  // namespace Games
