#include "popups/LevelReplayPopup.h"
#include "core/Game.h"
#include "events/YarEventsManager.h"
#include "interface/popups/OnePopup.h"
#include "locations/GlintmereM3Location.h"
#include "locations/LocationsManager.h"
#include "popups/BuyLivesPopup.h"
#include "wealth/LivesManager.h"

namespace Games {

void LevelReplayPopup::OnBlackScreenClick() { LevelReplayPopupController::OnBtnCloseClick(); }
void LevelReplayPopup::OnBtnOkClick() { LevelReplayPopupController::Replay(); }
void LevelReplayPopup::OnBoosterWon(PrestartBoosterId id) {
    if (LevelReplayPopupController::Replay(id)) return;
    Redraw();
    SelectPrestartBooster(id);
}
void LevelReplayPopup::SelectPrestartBooster(PrestartBoosterId id) {
    for (auto& button : GetBoosterButtons())
        if (button->Id() == id) return button->Selected() ? void() : button->OnClick();
}

// ---- Controller

void LevelReplayPopupController::Open(int levelNumber, Engine::Call<void()> onRestart, Engine::Call<void()> onExit) {
    HidePopup(false);
    auto* popup = OnePopup<LevelReplayPopup>::Create("LevelReplayPopup");
    popup->OnRestart = std::move(onRestart);
    popup->OnExit = std::move(onExit);
    popup->LevelNumber = levelNumber;
    popup->SetTextFile("level_replay_popup_texts");
    popup->LoadAndShow();
}
void LevelReplayPopupController::HidePopup(bool restarts) {
    if (auto* popup = OnePopup<LevelReplayPopup>::Take())
        popup->HideAndLeave(std::move(restarts ? popup->OnRestart : popup->OnExit));
}
bool LevelReplayPopupController::Replay(PrestartBoosterId first) {
    LevelReplayPopup* popup = OnePopup<LevelReplayPopup>::Get();
    popup->RefreshPreboostersInfin();
    if (Game::Lives->Count() <= 0) return BuyLivesPopup::Open(), false;
    auto boosters = popup->GetSelectedPrestartBoosters();
    if (first != PrestartBoosterId::None) boosters.insert(boosters.begin(), first);
    auto& data = Game::Locations->M3().Data;
    Game::YarEvents->Logic.PrepareM3LocationData(data.Reset(data.LevelNumber).SetPreBoosters(boosters));
    HidePopup(true);
    return true;
}

}  // namespace Games
