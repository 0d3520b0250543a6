#include "store/CurrencyPanel.h"
#include "core/Game.h"
#include "foundation/display/GameObjectUtils.h"
#include "interface/popups/InformationPopups.h"
#include "store/ShopPopupController.h"
#include "wealth/CoinsManager.h"
#include "wealth/GemsManager.h"

namespace Games {

void CurrencyPanel::CreateSceneObject() {
    Panel::CreateSceneObject();
    icon = SceneObject()->Find("Image/Icon");
    interactive = SceneObject()->Get<InteractiveObject>();
    if (interactive) interactive->SetEnabled(interactiveEnabled);
    counterEffect.Init(GameObjectUtils::Find<Engine::Text>(SceneObject(), "TmpCount"));
}

void CurrencyPanel::Appear(float duration) {
    counterEffect.SetCount(GetManager()->CountVisible());
    Follow(GetManager());
    Panel::Appear(duration);
}
void CurrencyPanel::Disappear(float duration) {
    Follow(nullptr);
    Panel::Disappear(duration);
}
void CurrencyPanel::Follow(CountManager* balance) {
    if (followed) followed->OnChangeListeners.Remove(this, &CurrencyPanel::OnChange);
    followed = balance;
    if (followed) followed->OnChangeListeners.Add(this, &CurrencyPanel::OnChange);
}
void CurrencyPanel::OnChange() { counterEffect.Follow(GetManager()->CountVisible()); }

void CurrencyPanel::SetMouseListening(bool on) {
    Panel::SetMouseListening(on);
    if (!interactiveEnabled || !interactive) return;
    if (on) interactive->OnClickListeners.Add(this, &CurrencyPanel::OnClick);
    else interactive->OnClickListeners.Remove(this, &CurrencyPanel::OnClick);
}

// ---- Coins

CoinsPanel::CoinsPanel(std::string_view prefabName, bool interactiveEnabled)
    : CurrencyPanel(prefabName, interactiveEnabled) {
    SetHidingAlign(PanelHidingAlign::Top);
    OpenShop = [] { ShopPopupController::Instance().Open(); };
}
CountManager* CoinsPanel::GetManager() const { return Game::Coins; }
void CoinsPanel::CreateSceneObject() {
    CurrencyPanel::CreateSceneObject();
    if (Engine::SceneObject* plus = SceneObject()->Find("Image/Plus")) plus->SetActive(interactiveEnabled);
}
void CoinsPanel::Appear(float duration) {
    AddShowed(this);
    CurrencyPanel::Appear(duration);
}
void CoinsPanel::Disappear(float duration) {
    RemoveShowed(this);
    CurrencyPanel::Disappear(duration);
}

// ---- Gems

CountManager* GemsPanel::GetManager() const { return Game::Gems; }
void GemsPanel::Appear(float duration) {
    AddShowed(this);
    CurrencyPanel::Appear(duration);
}
void GemsPanel::Disappear(float duration) {
    RemoveShowed(this);
    CurrencyPanel::Disappear(duration);
}
void GemsPanel::OnClick() { InfographicPopup::Open(); }

}  // namespace Games
