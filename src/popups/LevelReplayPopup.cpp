#include "popups/LevelReplayPopup.h"
#include "core/Game.h"
#include "engine/Static.h"
#include "events/YarEventsManager.h"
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

namespace {
struct Opened {
    LevelReplayPopup* Popup = nullptr;
    Engine::Call<void()> RestartCallback, ExitCallback;
};
}  // namespace
static Engine::Static<Opened> opened;

void LevelReplayPopupController::Open(int levelNumber, Engine::Call<void()> onRestart, Engine::Call<void()> onExit) {
    HidePopup(false);
    auto* popup = Popup::CreateToOpen<LevelReplayPopup>("LevelReplayPopup");
    *opened = {popup, std::move(onRestart), std::move(onExit)};
    popup->LevelNumber = levelNumber;
    popup->SetTextFile("level_replay_popup_texts");
    popup->LoadAndShow();
}
void LevelReplayPopupController::HidePopup(bool restarts) {
    Opened was = std::exchange(*opened, {});
    if (was.Popup) was.Popup->Hide(std::move(restarts ? was.RestartCallback : was.ExitCallback));
}
bool LevelReplayPopupController::Replay(PrestartBoosterId first) {
    opened->Popup->RefreshPreboostersInfin();
    if (Game::Lives->Count() <= 0) return BuyLivesPopup::Open(), false;
    auto boosters = opened->Popup->GetSelectedPrestartBoosters();
    if (first != PrestartBoosterId::None) boosters.insert(boosters.begin(), first);
    auto& data = Game::Locations->M3().Data;
    Game::YarEvents->Logic.PrepareM3LocationData(data.Reset(data.LevelNumber).SetPreBoosters(boosters));
    HidePopup(true);
    return true;
}

}  // namespace Games
