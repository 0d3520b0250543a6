#include "popups/LevelExitPopup.h"
#include "core/Game.h"
#include "interface/popups/OnePopup.h"
#include "wealth/LivesManager.h"

namespace Games {

void LevelExitPopup::Close() { LevelExitPopupController::OnHardClose(); }

void LevelExitPopup::Appear() {
    SetText("Title", "LevelExitPopup_Title");
    SetText("Desc", Game::Lives->HasOccupied() ? "LevelExitPopup_DescLife" : "LevelExitPopup_Desc");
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

LevelExitPopup* LevelExitPopupController::Open(
    int, const std::vector<Task*>& tasks, Engine::Call<void()> onContinue, Engine::Call<void()> onExit) {
    HidePopup(false);
    auto* popup = OnePopup<LevelExitPopup>::Create("LevelExitPopup");
    popup->OnContinue = std::move(onContinue);
    popup->OnExit = std::move(onExit);
    popup->SetTasks(tasks);
    popup->SetTextFile("level_exit_popup_texts");
    popup->LoadAndShow();
    return popup;
}
void LevelExitPopupController::HidePopup(bool goesOn) {
    LevelExitPopup* popup = OnePopup<LevelExitPopup>::Take();
    if (!popup) return;
    if (goesOn) popup->Hide(std::move(popup->OnContinue));
    else popup->HideAndLeave(std::move(popup->OnExit));
}
void LevelExitPopupController::OnHardClose() {
    LevelExitPopup* popup = OnePopup<LevelExitPopup>::Take();
    if (popup && Game::Popups) popup->Hide();  // when the game ends, popups go before levels
}

}  // namespace Games
