#include "popups/BuyLivesPopup.h"
#include "analytics/StatisticsManager.h"
#include "core/Game.h"
#include "core/ServerTime.h"
#include "core/SoundsManager.h"
#include "core/TextsManager.h"
#include "store/ShopPopupController.h"
#include "wealth/LivesManager.h"

namespace Games {

void BuyLivesPopup::Open() {
    auto* popup = CreateToOpen<BuyLivesPopup>("BuyLivesPopup");
    popup->SetTextFile("buy_lives_popup_texts");
    popup->LoadAndShow();
}

void BuyLivesPopup::Appear() {
    SetText("Title", "BuyLivesPopup_Title");
    SetText("TimerTitle", "BuyLivesPopup_TimerTitle");
    WriteButton("BtnBuy", Game::Texts->Get("BuyLivesPopup_BtnBuy", "[price]", Game::Lives->Settings.Buying.Price->GetBtnText()));
    UpdateView();
    Listen(true);
    InformationPopup::Appear();
}
void BuyLivesPopup::Clear() {
    Listen(false);
    InformationPopup::Clear();
}
void BuyLivesPopup::Listen(bool on) {
    Game::Lives->OnChangeListeners.Remove(this, &BuyLivesPopup::OnChangeLives);
    Game::ServerTime->OnChangeListeners.Remove(this, &BuyLivesPopup::UpdateView);
    if (!on) return;
    Game::Lives->OnChangeListeners.Add(this, &BuyLivesPopup::OnChangeLives);
    Game::ServerTime->OnChangeListeners.Add(this, &BuyLivesPopup::UpdateView);
}

void BuyLivesPopup::UpdateView() {
    WriteText("LivesCount", std::to_string(Game::Lives->Count()));
    if (Game::Lives->IsRecovering()) WriteText("TimerValue", ServerTime::SecsToText(Game::Lives->GetRecoverSecsLeft()));
}
void BuyLivesPopup::OnChangeLives() {
    if (Game::Lives->IsRecovering()) return UpdateView();
    Listen(false);
    Hide();
}

void BuyLivesPopup::OnButton(const std::string& name) {
    if (name != "BtnBuy") return Hide();
    if (!Game::Lives->Settings.Buying.Price->CanSpend()) return ShopPopupController::Instance().Open();
    if (std::exchange(paying, true)) return;
    Game::Lives->Settings.Buying.Price->Spend({this, &BuyLivesPopup::OnPaid});
}
void BuyLivesPopup::OnPaid(bool paid) {
    paying = false;
    if (!paid) return;
    Listen(false);  // full lives would close it too
    int missing = Game::Lives->MaxLives() - Game::Lives->Count();
    Game::Lives->Settings.Buying.Reward->Take();
    Game::Sounds->Play("buy_item_sound");
    Game::Statistics->TrackBuyLives(missing);
    Hide();
}

}  // namespace Games
