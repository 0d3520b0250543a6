/*
 * Fills small popups with words and pictures and passes on the player's answer. An Open takes an
 * instance from CreateToOpen, stores what it will show and calls LoadAndShow. The view is there
 * only after loading, so the texts are written in Appear, before the base starts the animation. A
 * click on a button arrives in OnButton with the button's name, and unless a class overrides it,
 * that closes the popup as a click on the dark screen does.
 */
#include "interface/popups/InformationPopups.h"
#include "core/Game.h"
#include "core/TextsManager.h"
#include "engine/App.h"
#include "engine/Ascii.h"
#include "engine/Canvas.h"
#include "foundation/display/GameObjectUtils.h"
#include "wealth/BoostersManager.h"
#include "wealth/PrestartBoostersManager.h"
#include <algorithm>
#include <cctype>

namespace Games {

void InformationPopup::SetMouseListening(bool on) {
    Popup::SetMouseListening(on);
    for (Engine::SceneObject* child : SceneObject()->GetChildren())
        if (auto* button = child->Get<YarButton>()) {
            // Cleared in both cases, so that a button switched on twice still answers a click
            // once.
            button->OnClickListenersWithName.Clear();
            if (on) button->OnClickListenersWithName.Add(this, &InformationPopup::OnClick);
        }
}
// Drops a callback that was never handed to Hide, so that the next opening of this instance
// doesn't call it.
void InformationPopup::Clear() {
    Popup::Clear();
    callback = {};
}
void InformationPopup::SetText(std::string_view name, std::string_view textId) {
    WriteText(name, Game::Texts->Get(textId));
}
void InformationPopup::SetButton(std::string_view name, std::string_view textId) {
    WriteButton(name, Game::Texts->Get(textId));
}
// A view without that element is left as it is, with no error; WriteButton does the same.
void InformationPopup::WriteText(std::string_view name, std::string_view text) {
    if (auto* found = GameObjectUtils::Find<Engine::Text>(SceneObject(), name)) found->SetText(text);
}
void InformationPopup::WriteButton(std::string_view name, std::string_view text) {
    if (auto* found = GameObjectUtils::Find<YarButton>(SceneObject(), name)) found->SetText(text);
}

void InformationPopup::SetFrameHeight(float height) {
    Engine::RectTransform* frame = SceneObject()->Need("PopupBg")->GetRect();
    frame->SetSize({frame->GetRect().width, height});
}

// ---- Gems

void InfographicPopup::Open(Engine::Call<void()> onClose) {
    auto* popup = CreateToOpen<InfographicPopup>("InfographicPopup");
    popup->callback = std::move(onClose);
    popup->SetTextFile("infographic_popup_texts");
    popup->LoadAndShow();
}
void InfographicPopup::Appear() {
    // The number links element and text: text_2 gets InfographicPopup_Text_2.
    for (const char* number : {"1", "2", "3", "4"})
        SetText(std::string("text_") + number, std::string("InfographicPopup_Text_") + number);
    Popup::Appear();
}

// ---- Quit

void GameExitPopup::Open() {
    auto* popup = CreateToOpen<GameExitPopup>("GameExitPopup");
    popup->SetTextFile("game_exit_popup_texts");
    popup->LoadAndShow();
}
void GameExitPopup::Appear() {
    SetText("Title", "GameExitPopup_Title");
    SetText("Desc", "GameExitPopup_Desc");
    SetButton("BtnOk", "GameExitPopup_BtnOk");
    SetButton("BtnCancel", "GameExitPopup_BtnCancel");
    Popup::Appear();
}
void GameExitPopup::OnButton(const std::string& name) {
    // Every other button just closes the popup. Quitting waits in the callback of Hide until the
    // popup has gone.
    if (name != "BtnOk") return Hide();
    Hide([] {
        Engine::App::SetPaused(true);  // what is saved on a pause is saved
        Engine::App::Quit();
    });
}

// ---- Coming soon

void ComingSoonPopup::Appear() {
    // TitleTextId needs an underscore for the picture's name: without one substr throws, and
    // OrClose closes the popup.
    SetText("Title", TitleTextId);
    SetText("Desc", "ComingSoonPopup_Desc");
    // Named like its tab: "…_Cards" shows nav_cards.
    const std::string picture = "nav" + Engine::ToLower(TitleTextId.substr(TitleTextId.rfind('_')));
    if (auto* image = GameObjectUtils::Find<Engine::Image>(SceneObject(), "Picture")) image->SetSprite(picture);
    Popup::Appear();
}
// Doesn't hide by itself: the controller does it, so that it forgets its pointer as well.
void ComingSoonPopup::OnBlackScreenClick() {
    if (OnBtnCloseClick) OnBtnCloseClick();
}

void ComingSoonPopupController::Open(std::string_view titleTextId, Engine::Call<void()> callback) {
    // Has to come before the new callback is stored, or Close would take that one for the popup
    // before.
    Close();
    this->callback = std::move(callback);
    popup = Popup::CreateToOpen<ComingSoonPopup>("ComingSoonPopup");
    popup->TitleTextId = titleTextId;
    popup->OnBtnCloseClick = {this, &ComingSoonPopupController::Close};
    popup->SetTextFile("coming_soon_popup_texts");
    popup->LoadAndShow();
}
// Both members are emptied before Hide, so a callback that opens the next popup finds the
// controller free. If none is open, the callback is dropped uncalled.
void ComingSoonPopupController::Close() {
    auto callback = std::exchange(this->callback, {});
    if (ComingSoonPopup* open = std::exchange(popup, nullptr)) open->Hide(std::move(callback));
}

// ---- Tools

void AboutItemPopup::Open(std::string_view descId, std::string_view icon, Engine::Call<void()> callback) {
    desc = descId;
    this->icon = icon;
    this->callback = std::move(callback);
    SetTextFile("about_item_popup_texts");
    LoadAndShow();
}
void AboutItemPopup::Reborn(std::string_view name) {
    Popup::Reborn(name);
    // The classes derived from this one are created under their own names but share one view. Set
    // after the base's Reborn, so that this value holds.
    prefabName = "AboutItemPopup";
}
void AboutItemPopup::Appear() {
    SetText("Title", "AboutItemPopup_Title");
    SetButton("BtnOk", "AboutItemPopup_BtnOk");
    SetText("Desc", desc);
    // The local icon is the picture element, the member is the name of its sprite.
    if (auto* icon = GameObjectUtils::Find<Engine::Image>(SceneObject(), "Icon")) icon->SetSprite(this->icon);
    Popup::Appear();
}

void AboutBoosterPopup::Open(BoosterId id, Engine::Call<void()> callback) {
    auto* popup = CreateToOpen<AboutBoosterPopup>("AboutBoosterPopup");
    // Set at each opening, also to null, so that a reused instance doesn't keep the tool of the
    // last time.
    popup->settings = Game::Boosters->Settings.Find(id);
    popup->AboutItemPopup::Open(
        popup->settings ? popup->settings->Desc : "", BoostersManager::GetIcon(id), std::move(callback));
}
void AboutBoosterPopup::Disappear() {
    // Hide skips Disappear for a popup that was still loading, so one that never came up isn't
    // saved as shown.
    if (settings) settings->SaveShowingAboutPopup();
    Popup::Disappear();
}

void AboutPrestartBoosterPopup::Open(PrestartBoosterId id, Engine::Call<void()> callback) {
    // The settings serve just for the text here; nothing is saved when the popup leaves.
    const PrestartBoosterSettings* settings = Game::PrestartBoosters->Settings.Find(id);
    CreateToOpen<AboutPrestartBoosterPopup>("AboutPrestartBoosterPopup")
        ->AboutItemPopup::Open(
            settings ? settings->Desc : "", PrestartBoostersManager::GetIconPopup(id), std::move(callback));
}

}  // namespace Games
