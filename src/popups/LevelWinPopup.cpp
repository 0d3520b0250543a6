#include "popups/LevelWinPopup.h"
#include "analytics/StatisticsManager.h"
#include "core/Game.h"
#include "engine/Static.h"
#include "foundation/display/GameObjectUtils.h"
#include "foundation/tweens/YarTween.h"
#include "interface/InterfacesManager.h"
#include "interface/particles/ParticlesManager.h"
#include "locations/GlintmereM3Location.h"
#include "locations/LocationsManager.h"
#include "wealth/rewards/RewardKinds.h"

namespace Games {

void LevelWinPopup::CreateSceneObject() {
    InformationPopup::CreateSceneObject();
    RewardCounter.Init(GameObjectUtils::Find<Engine::Text>(SceneObject(), "RewardCounter"));
}

void LevelWinPopup::Appear() {
    SetText("Title", "LevelWinPopup_Title");
    SetButton("BtnOk", "LevelWinPopup_btnOk");
    const auto* coins = Game::Locations->M3().LastWinReward.FindFirst<RewardCoins>();
    SceneObject()->Find("RewardContainer")->SetActive(coins);
    if (coins) RewardCounter.SetCount(coins->Count);
    InformationPopup::Appear();
}

void LevelWinPopup::OnAppearComplete() {
    InformationPopup::OnAppearComplete();
    Cheer("confetti", {0, -250});
    Cheer("confetti_rain", {0, 1150});
    cheers = YarTween::Reset(cheers);
    cheers->DoAfter(.25f, [this] { Cheer("coin_burst", {-150, 0}); });
}
void LevelWinPopup::Cheer(std::string_view particles, Engine::Vec2 place) {
    Game::Interfaces->Particles()->Play(particles, Engine::Vec3(SceneObject()->GetTransform().TransformPoint(place)));
}

void LevelWinPopup::OnBlackScreenClick() { LevelWinPopupController::OnOkClick(); }
void LevelWinPopup::Clear() {
    if (cheers) std::exchange(cheers, nullptr)->Kill();
    Game::Interfaces->Particles()->StopSoft("confetti_rain");
    InformationPopup::Clear();
}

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
void LevelWinPopupController::OnOkClick() {
    HidePopup();
    if (Game::Locations->M3().Data.LevelNumber != 1) return;
    Game::Statistics->FTUEEvent("Level1_WinPopupClose");
    Game::Statistics->TrackLevel1WinPopupNext();
}

}  // namespace Games
