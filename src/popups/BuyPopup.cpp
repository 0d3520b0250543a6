#include "popups/BuyPopup.h"
#include "core/Game.h"
#include "core/SoundsManager.h"
#include "core/TextsManager.h"
#include "interface/icons/RewardRows.h"
#include "store/ShopPopupController.h"
#include "wealth/RewardsManager.h"
#include <stdexcept>

namespace Games {

void BuyPopup::WriteBuyButton(std::string_view textId) {
    if (!buying->Price || !buying->Reward) throw std::runtime_error("what it sells has no price or nothing in it");
    WriteButton("BtnBuy", Game::Texts->Get(textId, "[price]", buying->Price->GetBtnText()));
}

void BuyPopup::FlyHome(std::string_view picture) {
    const Engine::Vec2 from = SceneObject()->Need(picture)->GetTransform().GetPosition().XY();
    for (const RewardItem* item : RewardRows::Choose(*buying->Reward)) Game::Rewards->OnBoughtListeners(*item, from);
}

void BuyPopup::Appear() {
    coins.Open();
    InformationPopup::Appear();
}
void BuyPopup::Disappear() {
    coins.Close(Covered());
    InformationPopup::Disappear();
}
void BuyPopup::OnBlackScreenClick() {
    if (!paying) Hide();
}

void BuyPopup::OnButton(const std::string& name) {
    if (name != "BtnBuy") return OnBlackScreenClick();
    if (paying) return;
    if (!buying->Price->CanSpend()) return ShopPopupController::Instance().Open();
    paying = true;
    try {
        buying->Price->Spend({this, &BuyPopup::OnSpent});
    } catch (...) {
        paying = false;  // or it could never be closed
        throw;
    }
}
void BuyPopup::OnSpent(bool paid) {
    paying = false;
    if (!paid) return OnNotPaid();
    OnPaid();
    buying->Reward->Take();
    Game::Sounds->Play("buy_item_sound");
    OnBought();
    Hide();
}

}  // namespace Games
