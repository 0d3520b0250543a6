#pragma once
#include "interface/panels/LootDropDisplay.h"
#include "interface/panels/PanelsList.h"
#include "interface/slides/InterfaceLocker.h"
#include "popups/loot/BoughtFlights.h"
#include "popups/loot/Loot.h"
#include "store/CurrencyPanel.h"
#include <memory>
#include <string>
#include <vector>

namespace Games {

class Reward;

/// What was won and still has to fly to its panel. It is credited long before, so nothing is lost when nobody sees it
/// fly.
class LootManager {
public:
    static std::vector<std::string> GetResIds();

    LootManager();
    ~LootManager();
    /// The reward has been taken.
    void AddLoot(const Reward& reward);
    /// On the home screen: lets all that waits fly. True while something does.
    bool TryDrop();
    /// The home screen closes: all of it shows at once.
    void StopDrop();

private:
    void OnDisplayOpened() { DropNext(); }
    void OnDisplayClick();
    void DropNext();
    void OnHalfLanded();
    void OnComplete(const Loot* loot);
    void Complete();

    InterfaceLocker locker{"Loot"};
    LootDropDisplay display;
    // No screen counts gems all the time.
    GemsPanel gems{"GemsPanel", false};
    PanelsList gemsPanels{"LootGems", false};
    BoughtFlights bought;
    std::vector<std::unique_ptr<Loot>> lootToDrop, lootDropped;  // the last flies first
    Loot* droppingLoot = nullptr;                                // the first half of it flies
};

}  // namespace Games
