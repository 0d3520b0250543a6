#pragma once
#include "engine/Call.h"
#include "store/shop/ShopSlot.h"
#include <vector>

namespace Games {

class ShopPopup;

/// Opens and closes the shop, fills its pages, and buys what is clicked. It opens on the hot offers.
class ShopPopupController {
public:
    static ShopPopupController& Instance();
    /// The callback comes once it has closed.
    void Open(Engine::Call<void()> callback = {});
    void Close();
    void SetCallback(Engine::Call<void()> callback) { this->callback = std::move(callback); }

    static std::vector<ShopPopupSlotData> CreateSlots(ShopSlotUIPage page);

    // From the popup and its offers.
    void OnPopupLoadError();
    void OnPopupStartAppear();
    void OnPopupCompleteAppear();
    void OnPopupDisappear();
    void OnBuyClick(int slotId);
    void OnBtnMoreClick();

private:
    void OnBuyComplete(const ShopSlotSettings& slot, bool success);
    ShopPopup* popup = nullptr;
    Engine::Call<void()> callback;
};

}  // namespace Games
