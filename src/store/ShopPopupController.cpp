#include "store/ShopPopupController.h"
#include "analytics/StatisticsManager.h"
#include "core/Game.h"
#include "engine/App.h"
#include "engine/Static.h"
#include "interface/popups/LostConnectionPopup.h"
#include "interface/popups/PurchasePopup.h"
#include "locations/Homescreen.h"
#include "locations/LocationsManager.h"
#include "store/PurchasesManager.h"
#include "store/ShopManager.h"
#include "store/shop/ShopPopup.h"
#include "wealth/rewards/RewardKinds.h"

namespace Games {

ShopPopupController& ShopPopupController::Instance() {
    static Engine::Static<ShopPopupController> instance;
    return *instance;
}

void ShopPopupController::Open(Engine::Call<void()> callback) {
    Close();
    this->callback = std::move(callback);
    popup = Popup::CreateToOpen<ShopPopup>("ShopPopup");
    popup->SetTextFile("shop_popup_texts");
    popup->SetPage(CreateSlots(ShopSlotUIPage::HotOffer));
    popup->LoadAndShow();
}
void ShopPopupController::Close() {
    auto callback = std::exchange(this->callback, {});
    if (ShopPopup* open = std::exchange(popup, nullptr)) open->Hide(std::move(callback));
}

std::vector<ShopPopupSlotData> ShopPopupController::CreateSlots(ShopSlotUIPage page) {
    std::vector<ShopPopupSlotData> slots;
    for (const ShopSlotSettings* slot : Game::Shop->Settings.GetEnabled()) {
        const ShopSlotUISettings* ui = Game::Shop->Settings.FindUI(slot->Id, page);
        if (!ui) continue;
        int coins = 0;
        for (const RewardCoins* item : slot->Reward->Find<RewardCoins>()) coins += item->Count;
        slots.push_back(
            {slot->Id, ui->Prefab, ui->SlotType, ui->Header, ui->Label, slot->Reward, slot->Price.get(), coins});
    }
    if (page == ShopSlotUIPage::HotOffer) slots.push_back({.Prefab = "ShopSlotLineMore"});
    return slots;
}

std::string_view ShopPopupController::WhyNot(const Price& price) {
    if (price.Type == PriceType::Coins) return "_NoCoins";
    if (price.Type != PriceType::Cash) return "_Desc";
    if (Game::Purchases->Unanswered()) return "_Unanswered";
    return Engine::App::GetNetwork() == Engine::App::Network::None ? "_Offline" : "_Desc";
}

// ---- Heard from the popup

void ShopPopupController::OnPopupLoadError() {
    ShopPopup* popup = std::exchange(this->popup, nullptr);
    BlackScreen* blackScreen = popup->CutBlackScreen();
    LoadingIcon* loadingIcon = popup->CutLoadingIcon();
    popup->Kill();
    auto* home = dynamic_cast<Homescreen*>(Game::Locations->Current());
    if (home && home->NavigationPanels.Visible()) home->NavigationPanels.SetAutoHideByPopups(true);
    LostConnectionPopup::Open(blackScreen, loadingIcon, std::exchange(callback, {}));
}

void ShopPopupController::OnPopupStartAppear() {
    Game::Statistics->TrackInterfacesEvent("ShopPopup", StatEventInterfaces::Open);
}
void ShopPopupController::OnPopupCompleteAppear() {
    Game::Shop->PurchasePublisher.Remove(this, &ShopPopupController::OnBuyComplete);
    Game::Shop->PurchasePublisher.Add(this, &ShopPopupController::OnBuyComplete);
}
void ShopPopupController::OnPopupDisappear() {
    Game::Statistics->TrackInterfacesEvent("ShopPopup", StatEventInterfaces::Close);
    Game::Shop->PurchasePublisher.Remove(this, &ShopPopupController::OnBuyComplete);
}

void ShopPopupController::OnBuyClick(int slotId) {
    const ShopSlotSettings* slot = Game::Shop->Settings.Get(slotId);
    if (!popup || !slot || !slot->IsEnabled()) return;
    Game::Statistics->TrackInterfacesEvent("ShopPopup", "Click" + slot->Name);
    Game::Shop->BuySlot(*slot);
}
void ShopPopupController::OnBtnMoreClick() {
    if (popup) popup->ChangePage(CreateSlots(ShopSlotUIPage::Simple));
}
void ShopPopupController::OnBuyComplete(const ShopSlotSettings& slot, bool success) {
    PurchasePopupController::Open(success, {}, slot.Reward, true, WhyNot(*slot.Price));
    if (popup) popup->RaiseCoins();
}

}  // namespace Games
