#include "interface/popups/PurchasePopup.h"
#include "core/Game.h"
#include "engine/App.h"
#include "interface/InterfacesManager.h"
#include "interface/icons/RewardRows.h"
#include "interface/particles/ParticlesManager.h"
#include "interface/popups/OnePopup.h"
#include "wealth/rewards/Reward.h"

namespace Games {

void PurchasePopupController::Open(bool success, Engine::Call<void()> callback, const Reward* bought) {
    Close();
    auto* popup = OnePopup<PurchasePopup>::Create(success ? "PurchaseSuccessfulPopup" : "PurchaseCancelledPopup");
    popup->SetTextFile(success ? "purchase_successful_popup_texts" : "purchase_cancelled_popup_texts");
    popup->SetBought(success ? bought : nullptr);
    popup->OnClose = std::move(callback);
    popup->LoadAndShow();
}
void PurchasePopupController::Close() {
    if (auto* popup = OnePopup<PurchasePopup>::Take()) popup->Hide(std::move(popup->OnClose));
}

void PurchasePopup::Appear() {
    SoundAppear = Name == "PurchaseSuccessfulPopup" ? "buy_item_sound" : PopupsSettings::AppearSound;
    SetText("Title", Name + "_Title");
    const bool offline = Engine::App::GetNetwork() == Engine::App::Network::None;
    SetText("Desc", Name == "PurchaseCancelledPopup" && offline ? Name + "_Offline" : Name + "_Desc");
    SetButton("BtnOk", Name + "_BtnOk");
    if (Engine::SceneObject* rows = SceneObject()->Find("Slots")) {
        std::vector<const RewardItem*> items;
        if (Bought)
            for (const auto& item : Bought->Items)
                if (item->ShownInShop() || item->Type == RewardType::Coins) items.push_back(item.get());
        rows->SetActive(!items.empty());
        RewardRows::Fill(rows, items);
        // Few things are shown large.
        rows->Find("Slots1")->GetTransform().SetLocalScale(items.size() <= 2 ? 2 : items.size() <= 4 ? 1.3f : 1);
        const float height = items.empty() ? 600 : 860;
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
