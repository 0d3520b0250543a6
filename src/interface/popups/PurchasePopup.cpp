#include "interface/popups/PurchasePopup.h"
#include "core/Game.h"
#include "engine/App.h"
#include "interface/InterfacesManager.h"
#include "interface/icons/RewardRows.h"
#include "interface/particles/ParticlesManager.h"
#include "interface/popups/OnePopup.h"
#include "wealth/RewardsManager.h"
#include "wealth/rewards/RewardKinds.h"

namespace Games {

void PurchasePopupController::Open(bool success, Engine::Call<void()> callback, const Reward* bought, bool fliesHome) {
    Close();
    auto* popup = OnePopup<PurchasePopup>::Create(success ? "PurchaseSuccessfulPopup" : "PurchaseCancelledPopup");
    popup->SetTextFile(success ? "purchase_successful_popup_texts" : "purchase_cancelled_popup_texts");
    popup->SetBought(success ? bought : nullptr, fliesHome);
    popup->OnClose = std::move(callback);
    popup->LoadAndShow();
}
void PurchasePopupController::Close() {
    if (auto* popup = OnePopup<PurchasePopup>::Take()) popup->Hide(std::move(popup->OnClose));
}

void PurchasePopup::SetBought(const Reward* reward, bool fliesHome) {
    Bought = reward;
    FliesHome = reward && fliesHome;
    if (!FliesHome) return;
    for (const RewardCoins* coins : reward->Find<RewardCoins>())
        Hidden.push_back(std::make_unique<HiddenValue>(*coins));
}
void PurchasePopup::Disappear() {
    if (FliesHome)
        for (std::size_t i = 0; i < Pictures.size(); i++)
            Game::Rewards->OnBoughtListeners(*Items[i], Pictures[i]->Need("Icon")->GetTransform().GetPosition().XY());
    Hidden.clear();
    InformationPopup::Disappear();
}
void PurchasePopup::Clear() {
    Hidden.clear();
    Items.clear();
    Pictures.clear();
    InformationPopup::Clear();
}

void PurchasePopup::Appear() {
    SoundAppear = Name == "PurchaseSuccessfulPopup" ? "buy_item_sound" : PopupsSettings::AppearSound;
    const bool offline = Name == "PurchaseCancelledPopup" && Engine::App::GetNetwork() == Engine::App::Network::None;
    SetText("Title", Name + (offline ? "_OfflineTitle" : "_Title"));
    SetText("Desc", Name + (offline ? "_Offline" : "_Desc"));
    SetButton("BtnOk", Name + "_BtnOk");
    if (Engine::SceneObject* rows = SceneObject()->Find("Slots")) {
        if (Bought) Items = RewardRows::Choose(*Bought);
        rows->SetActive(!Items.empty());
        Pictures = RewardRows::Fill(rows, Items);
        // Few things are shown large.
        for (const char* row : {"Slots1", "Slots2"})
            rows->Need(row)->GetTransform().SetLocalScale(Items.size() <= 2 ? 2 : 1.28f);
        const float height = Items.empty() ? 600 : 820;
        SetFrameHeight(height);
        SceneObject()->Need("BtnOk")->GetRect()->SetAnchoredPosition({0, 368 - height});
    }
    InformationPopup::Appear();
}
void PurchasePopup::OnAppearComplete() {
    InformationPopup::OnAppearComplete();
    if (Name != "PurchaseSuccessfulPopup") return;
    Engine::Vec2 place = SceneObject()->GetTransform().TransformPoint({0, 300});
    for (const char* particles : {"confetti", "coin_burst"})
        Game::Interfaces->Particles()->Play(particles, Engine::Vec3(place));
}
void PurchasePopup::OnBlackScreenClick() { PurchasePopupController::Close(); }

}  // namespace Games
