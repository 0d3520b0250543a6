#pragma once
#include "locations/home/HomeScreenSection.h"

namespace Games {

/// The shop's tab: the shop itself is a popup.
class ShopScreenSection final : public BaseHomeScreenSection {
public:
    ShopScreenSection();
    void Start() override;
    void Close() override;
};

}  // namespace Games
