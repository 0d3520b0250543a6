#include "popups/BuyItemPopup.h"
#include "analytics/StatisticsManager.h"
#include "core/Game.h"
#include "engine/Canvas.h"
#include "foundation/display/GameObjectUtils.h"
#include "store/ShopManager.h"
#include "wealth/BoostersManager.h"
#include "wealth/PrestartBoostersManager.h"
#include "wealth/rewards/RewardKinds.h"

namespace Games {

void BuyItemPopup::Reborn(std::string_view name) {
    Popup::Reborn(name);
    prefabName = "BuyItemPopup";
    SetTextFile("buy_booster_popup_texts");
}

void BuyItemPopup::Appear() {
    SetText("Title", titleId);
    SetText("Desc", descId);
    if (auto* icon = GameObjectUtils::Find<Engine::Image>(SceneObject(), "Icon")) icon->SetSprite(iconName);
    auto* count = SceneObject()->Need<Engine::Text>("Count");
    count->GetObject().SetActive(pack->Count != 1);
    count->SetText("×" + std::to_string(pack->Count));

    WriteBuyButton("BuyBoosterPopup_BtnBuy");
    Game::Shop->PurchasePublisher.Add(this, &BuyItemPopup::OnShopSold);
    BuyPopup::Appear();
}
void BuyItemPopup::Clear() {
    Game::Shop->PurchasePublisher.Remove(this, &BuyItemPopup::OnShopSold);
    BuyPopup::Clear();
}

void BuyItemPopup::OnShopSold(const ShopSlotSettings& slot, bool sold) {
    if (sold && std::ranges::any_of(slot.Reward->Items, [this](const auto& item) { return item->CanMerge(*pack); }))
        Hide();
}

// ---- Tools

void BuyBoosterPopup::Open(BoosterId id) {
    const BoosterSettings* settings = Game::Boosters->Settings.Find(id);
    const auto* pack = settings && settings->Buying.Price && settings->Buying.Reward
        ? settings->Buying.Reward->FindFirst<RewardBooster>()
        : nullptr;
    if (!pack) return;  // not for sale
    auto* popup = CreateToOpen<BuyBoosterPopup>("BuyBoosterPopup");
    popup->settings = settings;
    popup->titleId = settings->Title, popup->descId = settings->Desc;
    popup->iconName = BoostersManager::GetIcon(id);
    popup->buying = &settings->Buying;
    popup->pack = pack;
    popup->LoadAndShow();
}

void BuyBoosterPopup::OnBought() {
    Game::Statistics->TrackBuyBooster(*settings);
    FlyHome("Icon");
}

// ---- What is chosen before a level

void BuyPrestartBoosterPopup::Open(PrestartBoosterId id, Engine::Call<void(bool)> callback) {
    const PrestartBoosterSettings* settings = Game::PrestartBoosters->Settings.Find(id);
    const auto* pack = settings && settings->Buying && settings->Buying->Reward
        ? settings->Buying->Reward->FindFirst<RewardPrestartBooster>()
        : nullptr;
    if (!pack) return;
    auto* popup = CreateToOpen<BuyPrestartBoosterPopup>("BuyPrestartBoosterPopup");
    popup->settings = settings;
    popup->titleId = settings->Title, popup->descId = settings->Desc;
    popup->iconName = PrestartBoostersManager::GetIconPopup(id);
    popup->buying = settings->Buying.get();
    popup->pack = pack;
    popup->callback = std::move(callback);
    popup->LoadAndShow();
}

void BuyPrestartBoosterPopup::OnBought() {
    Game::Statistics->TrackBuyPrestartBooster(*settings);
    FlyHome("Icon");
    if (auto bought = std::exchange(callback, {})) bought(true);
}

void BuyPrestartBoosterPopup::Clear() {
    BuyItemPopup::Clear();
    callback = {};
}

}  // namespace Games
