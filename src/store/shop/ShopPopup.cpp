/*
 * Takes the shop's window through loading, appearing, changes of page and disappearing. Loading
 * goes on only when purchases are ready; the offers start when the popup has fully appeared and
 * stop when it has fully gone. The controller hears of load errors and of these stages, and clicks
 * on the close button, the black screen or the back key all end in its Close.
 */
#include "store/shop/ShopPopup.h"
#include "core/Game.h"
#include "core/TextsManager.h"
#include "engine/App.h"
#include "engine/Canvas.h"
#include "engine/Text.h"
#include "foundation/display/GameObjectUtils.h"
#include "foundation/tweens/YarTween.h"
#include "interface/buttons/YarButton.h"
#include "store/PurchasesManager.h"
#include "store/ShopManager.h"
#include "store/ShopPopupController.h"

namespace Games {

ShopPopup::ShopPopup() {
    coins.SetShowedPositionOffset({0, 18});
    panels.Add(&coins);
}

// ---- Loading

void ShopPopup::Load() {
    if (Game::Purchases->ReadyToExecute()) return Popup::Load();
    // Purchases that are initialized and still not ready count as a failure, so Load can't wait
    // for a second result that wouldn't come.
    if (Engine::App::GetNetwork() == Engine::App::Network::None || Game::Purchases->Initialized())
        return ShopPopupController::Instance().OnPopupLoadError();
    // Added before Init, so that a result given within that call is heard too.
    Game::Purchases->OnInitializedListeners.Add(this, &ShopPopup::OnInitialized);
    Game::Purchases->Init();
}
void ShopPopup::OnInitialized(bool success) {
    Game::Purchases->OnInitializedListeners.Remove(this, &ShopPopup::OnInitialized);
    // Load checks readiness again, as success alone doesn't prove it.
    if (success) Load();
    else ShopPopupController::Instance().OnPopupLoadError();
}

std::vector<std::string> ShopPopup::GetIdsToLoad() {
    auto ids = Popup::GetIdsToLoad();
    auto add = [&ids](const std::vector<std::string>& more) { ids.insert(ids.end(), more.begin(), more.end()); };
    add(Game::Shop->Settings.GetIdsToLoad(Game::Shop->Settings.GetEnabled()));
    add(panels.GetIdsToLoad());
    add(ShopContentScroller::GetIdsToLoad());
    ids.emplace_back(PurchasesManager::TextsFileName);
    return ids;
}

void ShopPopup::Clear() {
    placesFade.Kill();
    // Otherwise a late result would start loading in a popup already cleared.
    if (Game::Purchases) Game::Purchases->OnInitializedListeners.Remove(this, &ShopPopup::OnInitialized);
    Popup::Clear();
}

// ---- On the screen

void ShopPopup::CreateSceneObject() {
    Popup::CreateSceneObject();
    scroller.SetList(GameObjectUtils::Find<Engine::ScrollList>(SceneObject(), "Scroller"));
}

void ShopPopup::Appear() {
    ShopPopupController::Instance().OnPopupStartAppear();
    SceneObject()->Need<Engine::Text>("Title")->SetText(Game::Texts->Get("ShopPopup_Title"));
    // The fade in OnAppearComplete left it at 0 if the popup was open before.
    SceneObject()->Need<Engine::CanvasGroup>("Places")->SetAlpha(1);
    Popup::Appear();
}
void ShopPopup::OnAppearComplete() {
    panels.Open();
    ShopPopupController::Instance().OnPopupCompleteAppear();
    // Slots are made from SlotsData here, so the page has to be set by now.
    scroller.Start();
    placesFade.Reset();
    placesFade->Alpha(SceneObject()->Need<Engine::CanvasGroup>("Places"), 0, ShopSlot::AppearAnimDuration);
    Popup::OnAppearComplete();
}

void ShopPopup::ChangePage(std::vector<ShopPopupSlotData> slots) {
    SetPage(std::move(slots));
    scroller.RedrawSlots();
}

void ShopPopup::SetMouseListening(bool on) {
    Popup::SetMouseListening(on);
    auto* close = GameObjectUtils::Find<YarButton>(SceneObject(), "BtnClose");
    if (!close) return;
    // Taken off first in both cases, so that turning listening on twice leaves one listener.
    close->OnClickListeners.Remove(this, &ShopPopup::OnBlackScreenClick);
    if (on) close->OnClickListeners.Add(this, &ShopPopup::OnBlackScreenClick);
}
void ShopPopup::OnBlackScreenClick() { ShopPopupController::Instance().Close(); }

void ShopPopup::Disappear() {
    panels.Close();
    ShopPopupController::Instance().OnPopupDisappear();
    Popup::Disappear();
}
void ShopPopup::OnDisappearComplete() {
    scroller.Stop();
    Popup::OnDisappearComplete();
}

}  // namespace Games
