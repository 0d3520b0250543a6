#include "popups/BuyLivesPopup.h"
#include "analytics/StatisticsManager.h"
#include "core/Game.h"
#include "core/ServerTime.h"
#include "wealth/LivesManager.h"
#include "wealth/RewardsManager.h"
#include "wealth/rewards/RewardKinds.h"

namespace Games {

void BuyLivesPopup::Open() {
    auto* popup = CreateToOpen<BuyLivesPopup>("BuyLivesPopup");
    popup->SetTextFile("buy_lives_popup_texts");
    popup->LoadAndShow();
}

void BuyLivesPopup::Appear() {
    SetText("Title", "BuyLivesPopup_Title");
    SetText("TimerTitle", "BuyLivesPopup_TimerTitle");
    buying = &Game::Lives->Settings.Buying;
    WriteBuyButton("BuyLivesPopup_BtnBuy");
    UpdateView();
    Listen(true);
    BuyPopup::Appear();
}
void BuyLivesPopup::Clear() {
    Listen(false);
    BuyPopup::Clear();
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
    if (Paying()) return;  // that ends first
    Listen(false);
    Hide();
}

void BuyLivesPopup::OnPaid() {
    Listen(false);  // full lives would close it too
    missing = Game::Lives->MaxLives() - Game::Lives->Count();
}
void BuyLivesPopup::OnBought() {
    Game::Statistics->TrackBuyLives(missing);
    const Engine::SceneObject* heart = SceneObject()->Need("Heart");
    Game::Rewards->OnBoughtListeners(RewardLives(missing), heart->GetTransform().GetPosition().XY());
}

}  // namespace Games
