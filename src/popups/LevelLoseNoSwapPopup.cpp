#include "popups/LevelLoseNoSwapPopup.h"
#include "analytics/StatisticsManager.h"
#include "core/Game.h"
#include "interface/popups/OnePopup.h"
#include "locations/GlintmereM3Location.h"
#include "locations/LocationsManager.h"

namespace Games {

void LevelLoseNoSwapPopup::Appear() {
    SetText("Title", "LevelLoseNoSwapPopup_Title");
    SetText("Desc", "LevelLoseNoSwapPopup_Desc");
    SetText("TasksTextField", "LevelLoseNoSwapPopup_Tasks");
    SetButton("BtnOk", "LevelLoseNoSwapPopup_BtnOk");
    LevelTasksPopup::Appear();
}
void LevelLoseNoSwapPopup::OnKeyBackClick() { LevelLoseNoSwapPopupController::OnBtnCloseClick(); }

// ---- Controller

void LevelLoseNoSwapPopupController::Open(int, const std::vector<Task*>& tasks, Engine::Call<void()> onExit) {
    HidePopup();
    auto* popup = OnePopup<LevelLoseNoSwapPopup>::Create("LevelLoseNoSwapPopup");
    popup->OnExit = std::move(onExit);
    popup->SetTasks(tasks);
    popup->SetTextFile("level_lose_no_swap_popup_texts");
    popup->LoadAndShow();
}
void LevelLoseNoSwapPopupController::HidePopup() {
    if (auto* popup = OnePopup<LevelLoseNoSwapPopup>::Take()) popup->HideAndLeave(std::move(popup->OnExit));
}
void LevelLoseNoSwapPopupController::OnBtnCloseClick() {
    Game::Statistics->TrackShowLosePopup("CloseWindowNoSwap");
    Game::Locations->M3().OnLevelLoseOrExit(true);
    HidePopup();
}

}  // namespace Games
