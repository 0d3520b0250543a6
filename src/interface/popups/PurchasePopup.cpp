/*
 * Tells the player how a purchase ended, with pictures of what was bought. The controller hands
 * over the reward, text ids and callback before loading starts, and Appear turns them into texts
 * and pictures. OnAppearComplete and Disappear then use those pictures' places for particles and
 * for telling Game::Rewards where each item stands.
 */
#include "interface/popups/PurchasePopup.h"
#include "core/Game.h"
#include "interface/InterfacesManager.h"
#include "interface/icons/RewardRows.h"
#include "interface/particles/ParticlesManager.h"
#include "interface/popups/OnePopup.h"
#include "wealth/RewardsManager.h"
#include "wealth/rewards/RewardKinds.h"
#include <algorithm>

namespace Games {

void PurchasePopupController::Open(
    bool success, Engine::Call<void()> callback, const Reward* bought, bool fliesHome, std::string_view whyNot) {
    Close();
    auto* popup = OnePopup<PurchasePopup>::Create(success ? "PurchaseSuccessfulPopup" : "PurchaseCancelledPopup");
    popup->SetTextFile(success ? "purchase_successful_popup_texts" : "purchase_cancelled_popup_texts");
    popup->SetBought(success ? bought : nullptr, fliesHome);
    // With the default `whyNot`, a failed purchase gives "PurchaseCancelledPopup_Desc".
    popup->DescId.assign(popup->GetName()).append(success ? "_Desc" : whyNot);
    popup->OnClose = std::move(callback);
    popup->LoadAndShow();
}
void PurchasePopupController::Close() {
    if (auto* popup = OnePopup<PurchasePopup>::Take()) popup->Hide(std::move(popup->OnClose));
}

void PurchasePopup::SetBought(const Reward* reward, bool fliesHome) {
    // Only the pointer is kept and Appear reads it later, so the reward must live at least until
    // then.
    bought = reward;
    this->fliesHome = reward && fliesHome;
}
void PurchasePopup::Disappear() {
    // Must come before the base's Disappear and before Clear, while the pictures still stand;
    // picture i belongs to item i.
    if (fliesHome)
        for (std::size_t i = 0; i < pictures.size(); i++)
            Game::Rewards->OnBoughtListeners(*items[i], pictures[i]->Need("Icon")->GetTransform().GetPosition().XY());
    InformationPopup::Disappear();
}
void PurchasePopup::Clear() {
    items.clear();
    pictures.clear();
    InformationPopup::Clear();
}

void PurchasePopup::Appear() {
    soundAppear = name == "PurchaseSuccessfulPopup" ? "buy_item_sound" : PopupsSettings::AppearSound;
    SetText("Title", name + "_Title");
    SetText("Desc", DescId);
    SetButton("BtnOk", name + "_BtnOk");
    if (Engine::SceneObject* rows = SceneObject()->Find("Slots")) {
        if (bought) items = RewardRows::Choose(*bought);
        rows->SetActive(!items.empty());
        // Two rows hold alike.
        const std::size_t inRow = items.size() > 4 ? (items.size() + 1) / 2 : 4;
        // Rounded up, 5 items give 3 to a row and 9 give 5; up to 4 items it stays 4.
        pictures = RewardRows::Fill(rows, items, inRow);
        // Few things are shown large; a row of more than four still fits.
        const float scale = items.size() <= 2 ? 2 : std::min(1.28f, 5.12f / float(inRow));
        // With 4 to a row the scale is 1.28, with 5 it is 1.024, so a full row keeps its width.
        for (const char* row : {"Slots1", "Slots2"}) rows->Need(row)->GetTransform().SetLocalScale(scale);
        const float height = items.empty() ? 600 : 820;
        SetFrameHeight(height);
        // The button goes down as the frame grows: y is -232 at height 600 and -452 at 820.
        SceneObject()->Need("BtnOk")->GetRect()->SetAnchoredPosition({0, 368 - height});
    }
    InformationPopup::Appear();
}
void PurchasePopup::OnAppearComplete() {
    InformationPopup::OnAppearComplete();
    if (name != "PurchaseSuccessfulPopup") return;
    ParticlesManager* particles = Game::Interfaces->Particles();
    particles->Play("confetti", Engine::Vec3(SceneObject()->GetTransform().TransformPoint({0, 300})));
    for (Engine::SceneObject* picture : pictures)
        particles->Play("coin_burst", picture->Need("Icon")->GetTransform().GetPosition());
}
void PurchasePopup::OnBlackScreenClick() { PurchasePopupController::Close(); }

}  // namespace Games
