#include "popups/LevelExitPopup.h"
#include "core/Game.h"
#include "engine/Static.h"
#include "locations/GlintmereM3Location.h"
#include "locations/LocationsManager.h"

namespace Games {

void LevelExitPopup::Close() { LevelExitPopupController::OnHardClose(); }

void LevelExitPopup::Appear() {
    SetText("Title", "LevelExitPopup_Title");
    SetText("Desc", "LevelExitPopup_Desc");
    SetText("TasksTextField", "LevelExitPopup_Tasks");
    SetButton("BtnOk", "LevelExitPopup_BtnOk");
    SetButton("BtnExit", "LevelExitPopup_BtnExit");
    LevelTasksPopup::Appear();
}
void LevelExitPopup::OnBlackScreenClick() { LevelExitPopupController::OnBtnOkClick(); }
void LevelExitPopup::OnButton(const std::string& name) {
    if (name == "BtnExit") LevelExitPopupController::OnBtnExitClick();
    else LevelExitPopupController::OnBtnOkClick();
}

// ---- Controller

namespace {
struct Opened {
    LevelExitPopup* Popup = nullptr;
    Engine::Call<void()> ContinueCallback, ExitCallback;
};
}  // namespace
static Engine::Static<Opened> opened;

LevelExitPopup* LevelExitPopupController::Open(
    int, const std::vector<Task*>& tasks, Engine::Call<void()> onContinue, Engine::Call<void()> onExit) {
    HidePopup(false);
    auto* popup = Popup::CreateToOpen<LevelExitPopup>("LevelExitPopup");
    *opened = {popup, std::move(onContinue), std::move(onExit)};
    popup->SetTasks(tasks);
    popup->SetTextFile("level_exit_popup_texts");
    popup->LoadAndShow();
    return popup;
}
void LevelExitPopupController::HidePopup(bool goesOn) {
    Opened was = std::exchange(*opened, {});
    if (was.Popup) was.Popup->Hide(std::move(goesOn ? was.ContinueCallback : was.ExitCallback));
}
void LevelExitPopupController::OnBtnExitClick() {
    Game::Locations->M3().OnLevelLoseOrExit(false);
    HidePopup(false);
}
void LevelExitPopupController::OnHardClose() {
    LevelExitPopup* popup = std::exchange(*opened, {}).Popup;
    if (popup && Game::Popups) popup->Hide();  // when the game ends, popups go before levels
}

}  // namespace Games
