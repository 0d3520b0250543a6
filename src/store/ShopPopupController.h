#pragma once
#include "popups/InformationPopups.h"

namespace Games {

/// Opens and closes the shop. There is nothing to sell yet, and the popup says so.
class ShopPopupController {
public:
    static ShopPopupController& Instance();
    /// The callback comes once it has closed.
    void Open(Engine::Call<void()> callback = {}) { popup.Open("ComingSoonPopup_Title_Shop", std::move(callback)); }
    void Close() { popup.Close(); }

private:
    ComingSoonPopupController popup;
};

}  // namespace Games
