#include "popups/LevelWinPopup.h"
#include "engine/Static.h"

namespace Games {

void LevelWinPopup::Appear() {
    SetText("Title", "LevelWinPopup_Title");
    SetButton("BtnOk", "LevelWinPopup_btnOk");
    InformationPopup::Appear();
}
void LevelWinPopup::OnBlackScreenClick() { LevelWinPopupController::OnOkClick(); }

// ---- Controller

namespace {
struct Opened {
    LevelWinPopup* Popup = nullptr;
    Engine::Call<void()> Callback;
};
}  // namespace
static Engine::Static<Opened> opened;

void LevelWinPopupController::OpenPopup(Engine::Call<void()> onClose) {
    HidePopup();
    auto* popup = Popup::CreateToOpen<LevelWinPopup>("LevelWinPopup");
    *opened = {popup, std::move(onClose)};
    popup->SetTextFile("level_win_popup_texts");
    popup->LoadAndShow();
}
void LevelWinPopupController::HidePopup() {
    Opened was = std::exchange(*opened, {});
    if (was.Popup) was.Popup->Hide(std::move(was.Callback));
}
void LevelWinPopupController::OnOkClick() { HidePopup(); }

}  // namespace Games
