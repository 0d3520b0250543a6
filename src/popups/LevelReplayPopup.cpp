#include "popups/LevelReplayPopup.h"
#include "core/Game.h"
#include "engine/Static.h"
#include "locations/GlintmereM3Location.h"
#include "locations/LocationsManager.h"
#include "popups/BuyLivesPopup.h"
#include "wealth/LivesManager.h"

namespace Games {

void LevelReplayPopup::OnBlackScreenClick() { LevelReplayPopupController::OnBtnCloseClick(); }
void LevelReplayPopup::OnBtnOkClick() { LevelReplayPopupController::OnBtnOkClick(); }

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
void LevelReplayPopupController::OnBtnOkClick() {
    opened->Popup->RefreshPreboostersInfin();
    if (Game::Lives->Count() <= 0) return BuyLivesPopup::Open();
    auto& data = Game::Locations->M3().Data;
    data.Reset(data.LevelNumber).SetPreBoosters(opened->Popup->GetSelectedPrestartBoosters());
    HidePopup(true);
}

}  // namespace Games
