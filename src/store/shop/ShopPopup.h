#pragma once
#include "interface/panels/PanelsList.h"
#include "interface/popups/Popup.h"
#include "store/CurrencyPanel.h"
#include "store/shop/ShopContentScroller.h"

namespace Games {

/// The shop's window. Its controller fills it and hears of everything that happens in it.
class ShopPopup final : public Popup {
public:
    ShopPopup();
    /// Another page in the open popup.
    void ChangePage(std::vector<ShopPopupSlotData> slots);
    void SetPage(std::vector<ShopPopupSlotData> slots) { scroller.SlotsData = std::move(slots); }

    /// The coins stay to be seen over the popup that tells what was bought.
    void RaiseCoins() { panels.SetMaxSiblingIndex(); }

    // For the popup that comes in its place when the store can't be reached.
    BlackScreen* CutBlackScreen() { return std::exchange(blackScreen, nullptr); }
    LoadingIcon* CutLoadingIcon() { return std::exchange(loadingIcon, nullptr); }

    void Load() override;
    std::vector<std::string> GetIdsToLoad() override;
    void CreateSceneObject() override;
    void Appear() override;
    void OnAppearComplete() override;
    void SetMouseListening(bool on) override;
    void OnBlackScreenClick() override;
    void OnKeyBackClick() override { OnBlackScreenClick(); }
    void Disappear() override;
    void OnDisappearComplete() override;
    void Clear() override;

private:
    void OnInitialized(bool success);

    PanelsList panels{"ShopPopupPanels", false};
    CoinsPanel coins{"CoinsPanel_TopLeft", false};
    ShopContentScroller scroller;
    OwnTween placesFade;  // of what stands for the offers at first
};

}  // namespace Games
