#pragma once
#include "locations/home/HomeScreenSection.h"

namespace Games {

/// The shop's tab: the shop itself is a popup. Closing that leads home.
class ShopScreenSection final : public BaseHomeScreenSection {
public:
    /// Told when the player has closed it.
    Engine::Event<> OnClosedListeners;
    ShopScreenSection();
    void Start() override;
    void Close() override;
};

}  // namespace Games
