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
    /// The text that tells why nothing was bought for that price just now: the ending of its id.
    static std::string_view WhyNot(const Price& price);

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
