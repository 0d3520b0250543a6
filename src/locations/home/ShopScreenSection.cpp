/*
 * Opens the shop's popup when the section starts and closes it with the section. The base starts
 * first, so the section is already listening to the keys when OnPopupClosed asks.
 */
#include "locations/home/ShopScreenSection.h"
#include "interface/popups/PurchasePopup.h"
#include "store/ShopPopupController.h"

namespace Games {

// The popup brings the coins along.
ShopScreenSection::ShopScreenSection()
    : BaseHomeScreenSection(HomeScreenSectionType::Shop, "ShopScreenSection",
          std::make_unique<HomeScreenPanelsList>("ShopScreenSection", false)) {}

void ShopScreenSection::Start() {
    BaseHomeScreenSection::Start();
    ShopPopupController::Instance().Open([this] { OnPopupClosed(); });
}
void ShopScreenSection::Close() {
    PurchasePopupController::Close();
    // The controller is shared and the callback holds this section, so it is cleared before the
    // closing that isn't the player's.
    ShopPopupController::Instance().SetCallback({});
    ShopPopupController::Instance().Close();
    BaseHomeScreenSection::Close();
}

}  // namespace Games
