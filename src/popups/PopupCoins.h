#pragma once
#include "interface/panels/PanelsList.h"
#include "locations/home/CurrencyPanel.h"

namespace Games {

/// The player's coins, over a popup that sells something. A press on them opens the shop.
class PopupCoins {
public:
    PopupCoins() {
        Coins.SetShowedPositionOffset({0, 18});  // where the shop shows them
        Panels.Add(&Coins);
    }
    void Open() { Panels.Open(); }
    void Close() { Panels.Close(); }

private:
    PanelsList Panels{"PopupCoins", false};
    CoinsPanel Coins{"CoinsPanel_TopLeft", true};
};

}  // namespace Games
