#include "popups/LevelStartPopup.h"
#include "core/Game.h"
#include "core/TextsManager.h"
#include "engine/Assets.h"
#include "engine/Fields.h"
#include "events/YarEventsManager.h"
#include "interface/popups/OnePopup.h"
#include "interface/popups/PopupBg.h"
#include "locations/GlintmereM3Location.h"
#include "locations/LocationsManager.h"
#include "locations/TimeOfDay.h"
#include "popups/BuyLivesPopup.h"
#include "store/VideoAdvertiseManager.h"
#include "tutorials/TutorialsManager.h"
#include "wealth/LevelsManager.h"
#include "wealth/LivesManager.h"
#include "wealth/rewards/Reward.h"
#include "wealth/rewards/RewardKinds.h"

namespace Games {

static Engine::Registered<LevelStartPopupComponents> registered("LevelStartPopupComponents");

void LevelStartPopupComponents::Describe(Engine::Fields& f) {
    f("TitleTextField", TitleTextField)("TasksTextField", TasksTextField)(
        "PrestartBoostersTextField", PrestartBoostersTextField)("Stamps", Stamps);
    f("TasksContainer", TasksContainer)("PrestartBoostersContainer", PrestartBoostersContainer)(
        "AdsContainer", AdsContainer);
    f("BtnOkContainer", BtnOkContainer)("BtnClose", BtnClose)("BtnAds", BtnAds)("BtnOk", BtnOk)(
        "TasksViews", TasksViews);
    f("BtnPrestartBoosters", BtnPrestartBoosters);
}

void LevelStartPopup::Load() {
    levelTasks.Load(LevelNumber, {});
    Engine::Sprites::Prepare(TimeOfDay::Of(LevelNumber).LevelPicture);  // the next thing to be seen
    Popup::Load();
}
std::vector<std::string> LevelStartPopup::GetIdsToLoad() {
    auto ids = levelTasks.GetIdsToLoad();
    for (std::string& id : Popup::GetIdsToLoad()) ids.push_back(std::move(id));
    return ids;
}

void LevelStartPopup::CreateSceneObject() {
    Popup::CreateSceneObject();
    components = SceneObject()->Get<LevelStartPopupComponents>();
    levelTasks.SetView(components->TasksViews.Get());
    if (!popupBg) return;
    popupBg->AddDescTitle(components->TasksTextField.Get());
    popupBg->AddDescTitle(components->PrestartBoostersTextField.Get());
}

void LevelStartPopup::Appear() {
    for (auto& button : components->BtnPrestartBoosters) button->StartListeningBooster(LevelNumber);
    offer.Open({this, &LevelStartPopup::Redraw});
    Redraw();
    stamp.TryAppear(components->Stamps.Get());
    Popup::Appear();
}

void LevelStartPopup::Redraw() {
    if (popupBg) popupBg->SetTitle(name + "_Title", LevelNumber, longHardText);
    components->TasksTextField->SetText(Game::Texts->Get(name + "_Tasks"));
    components->PrestartBoostersTextField->SetText(Game::Texts->Get(name + "_PrestartBoosters"));
    components->BtnOk->SetText(Game::Texts->Get(name + "_BtnOk"));
    components->BtnAds->SetText(VideoAdOffer::GetBtnText(name + "_BtnAds"));
    offer.Redraw(components->AdsContainer.Get(), components->BtnAds.Get());
    levelTasks.Redraw();
}

void LevelStartPopup::SetMouseListening(bool on) {
    Popup::SetMouseListening(on);
    // One listener a button: the popup's own.
    components->BtnOk->OnClickListeners.Clear();
    components->BtnClose->OnClickListeners.Clear();
    components->BtnAds->OnClickListeners.Clear();
    if (!on) return;
    components->BtnOk->OnClickListeners.Add(this, &LevelStartPopup::OnBtnOkClick);
    components->BtnClose->OnClickListeners.Add(this, &LevelStartPopup::OnBtnCloseClick);
    components->BtnAds->OnClickListeners.Add(this, &LevelStartPopup::OnBtnAdsClick);
}
void LevelStartPopup::OnBtnAdsClick() {
    if (!offer.Ready()) return;
    videoAdsController.Init();  // another offer may be open by now, or none
    offer.Take({this, &LevelStartPopup::OnVideoAdComplete});
}
void LevelStartPopup::OnVideoAdComplete() {
    Reward* reward = offer.GetReward();
    auto* booster = reward ? reward->FindFirst<RewardPrestartBooster>() : nullptr;
    if (!booster) return Redraw();
    const auto chosen = GetSelectedPrestartBoosters();
    reward->Take();
    for (auto& button : components->BtnPrestartBoosters)
        if (!button->Selected() && std::ranges::find(chosen, button->Id()) != chosen.end()) button->SetSelected(true);
    if (Game::VideoAdvertise->IsPurchased()) return Redraw();  // without a video there is no hurry
    OnBoosterWon(booster->GetId());
}
void LevelStartPopup::OnBoosterWon(PrestartBoosterId id) { LevelStartPopupController::GotoMatch3(id); }
void LevelStartPopup::OnBtnOkClick() { LevelStartPopupController::OnBtnOkClick(); }
void LevelStartPopup::OnBlackScreenClick() { LevelStartPopupController::OnBtnCloseClick(); }
void LevelStartPopup::OnKeyBackClick() { LevelStartPopupController::OnKeyBackClick(); }

void LevelStartPopup::Disappear() {
    offer.Close();
    for (auto& button : components->BtnPrestartBoosters) button->StopListeningBooster();
    Popup::Disappear();
}
void LevelStartPopup::Clear() {
    Popup::Clear();
    stamp.Hide();
    levelTasks.Clear();
}

std::vector<PrestartBoosterId> LevelStartPopup::GetSelectedPrestartBoosters() const {
    std::vector<PrestartBoosterId> chosen;
    for (auto& button : components->BtnPrestartBoosters)
        if (button->Selected()) chosen.push_back(button->Id());
    return chosen;
}
void LevelStartPopup::RefreshPreboostersInfin() {
    for (auto& button : components->BtnPrestartBoosters) button->RefreshInfin(LevelNumber);
}

// ---- Controller

void LevelStartPopupController::Open(int levelNumber) {
    if (levelNumber > Game::Levels->NumTotal()) return;
    if (!Game::Lives->IsInfin() && Game::Lives->Count() < 1) return BuyLivesPopup::Open();
    HidePopup();
    auto* popup = OnePopup<LevelStartPopup>::Create(PrefabName);
    popup->LevelNumber = levelNumber;
    popup->SetTextFile(TextFile);
    popup->LoadAndShow();
}
void LevelStartPopupController::OpenCurrentLevel() { Open(Game::Levels->NumCompleted() + 1); }

void LevelStartPopupController::HidePopup() {
    if (auto* popup = OnePopup<LevelStartPopup>::Take()) popup->Hide();
}

void LevelStartPopupController::GotoMatch3(PrestartBoosterId first) {
    LevelStartPopup* popup = OnePopup<LevelStartPopup>::Get();
    popup->RefreshPreboostersInfin();
    auto chosen = popup->GetSelectedPrestartBoosters();
    if (first != PrestartBoosterId::None) chosen.insert(chosen.begin(), first);
    Game::YarEvents->Logic.PrepareM3LocationData(
        Game::Locations->M3().Data.Reset(popup->LevelNumber).SetPreBoosters(chosen));
    Game::Locations->Goto(LocationId::M3);
    if (auto* left = OnePopup<LevelStartPopup>::Take()) left->HideAndLeave({});
}
void LevelStartPopupController::OnKeyBackClick() {
    if (!Game::Tutorial->IsActive()) OnBtnCloseClick();
}
void LevelStartPopupController::OnBtnOkClick() { GotoMatch3(); }

}  // namespace Games
