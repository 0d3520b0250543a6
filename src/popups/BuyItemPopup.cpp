#include "popups/BuyItemPopup.h"
#include "analytics/StatisticsManager.h"
#include "core/Game.h"
#include "engine/Canvas.h"
#include "foundation/display/GameObjectUtils.h"
#include "wealth/BoostersManager.h"
#include "wealth/PrestartBoostersManager.h"
#include "wealth/rewards/RewardKinds.h"

namespace Games {

void BuyItemPopup::Reborn(std::string_view name) {
    Popup::Reborn(name);
    PrefabName = "BuyItemPopup";
    SetTextFile("buy_booster_popup_texts");
}

void BuyItemPopup::Appear() {
    SetText("Title", TitleId);
    SetText("Desc", DescId);
    if (auto* icon = GameObjectUtils::Find<Engine::Image>(SceneObject(), "Icon")) icon->SetSprite(IconName);
    auto* count = SceneObject()->Need<Engine::Text>("Count");
    count->GetObject().SetActive(Count != 1);
    count->SetText("×" + std::to_string(Count));

    WriteBuyButton("BuyBoosterPopup_BtnBuy");
    BuyPopup::Appear();
}

// ---- Tools

void BuyBoosterPopup::Open(BoosterId id) {
    const BoosterSettings* settings = Game::Boosters->Settings.Find(id);
    const auto* pack = settings && settings->Buying.Price && settings->Buying.Reward
        ? settings->Buying.Reward->FindFirst<RewardBooster>()
        : nullptr;
    if (!pack) return;  // not for sale
    auto* popup = CreateToOpen<BuyBoosterPopup>("BuyBoosterPopup");
    popup->Settings = settings;
    popup->TitleId = settings->Title, popup->DescId = settings->Desc;
    popup->IconName = BoostersManager::GetIcon(id);
    popup->Buying = &settings->Buying;
    popup->Count = pack->Count;
    popup->LoadAndShow();
}

void BuyBoosterPopup::OnBought() {
    Game::Statistics->TrackBuyBooster(*Settings);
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
    popup->Settings = settings;
    popup->TitleId = settings->Title, popup->DescId = settings->Desc;
    popup->IconName = PrestartBoostersManager::GetIconPopup(id);
    popup->Buying = settings->Buying.get();
    popup->Count = pack->Count;
    popup->Callback = std::move(callback);
    popup->LoadAndShow();
}

void BuyPrestartBoosterPopup::OnBought() {
    Game::Statistics->TrackBuyPrestartBooster(*Settings);
    if (auto bought = std::exchange(Callback, {})) bought(true);
}

void BuyPrestartBoosterPopup::Clear() {
    BuyItemPopup::Clear();
    Callback = {};
}

}  // namespace Games
