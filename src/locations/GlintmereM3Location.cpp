#include "locations/GlintmereM3Location.h"
#include "analytics/StatisticsManager.h"
#include "core/Game.h"
#include "engine/Camera.h"
#include "engine/Log.h"
#include "events/YarEventsManager.h"
#include "foundation/display/SpritesUtils.h"
#include "interface/InterfacesManager.h"
#include "interface/PopupsManager.h"
#include "interface/panels/PanelsList.h"
#include "locations/GlintmereM3CameraUtils.h"
#include "locations/HelpTypeChooser.h"
#include "locations/LocationsFactory.h"
#include "locations/LocationsManager.h"
#include "match3/board/Field.h"
#include "match3/board/FieldView.h"
#include "match3/items/keys/FieldKeys.h"
#include "match3/rules/FieldBoosters.h"
#include "match3/rules/FieldCollectInfo.h"
#include "match3/rules/FieldExitLogic.h"
#include "match3/rules/FieldPreBoosters.h"
#include "match3/rules/FieldStatistics.h"
#include "match3/rules/FieldTasks.h"
#include "match3/rules/FieldUserListener.h"
#include "match3/rules/FieldWinningLogic.h"
#include "popups/LevelExitPopup.h"
#include "popups/LevelLoseNoSwapPopup.h"
#include "popups/LevelLosePopup.h"
#include "popups/LevelReplayPopup.h"
#include "popups/LevelWinPopup.h"
#include "tutorials/TutorialsManager.h"
#include "wealth/LevelsManager.h"
#include "wealth/LivesManager.h"
#include "wealth/rewards/RewardKinds.h"

namespace Games {

static LocationsFactory::Kind<GlintmereM3Location> kind(LocationId::M3);

static const GlintmereM3ResBridge ownAssets;

Field* GlintmereM3Location::FindPlayedField() {
    auto* location = dynamic_cast<GlintmereM3Location*>(Game::Locations->Current());
    return location ? location->Field.get() : nullptr;
}

GlintmereM3Location::GlintmereM3Location(LocationId id)
    : GlintmereM3Location(id, "GlintmereM3Location", std::make_unique<GlintmereM3Panels>(), ownAssets) {}

GlintmereM3Location::GlintmereM3Location(LocationId id, std::string_view prefabName,
    std::unique_ptr<GlintmereM3Panels> withPanels, const IM3ResBridge& assets)
    : Location(id, prefabName, "match3_music"), panels(std::move(withPanels)) {
    IM3ResBridge::Use(assets);
    Data.Reset(1);
}

GlintmereM3Location::~GlintmereM3Location() { FollowScreen(false); }

void GlintmereM3Location::Load() {
    if (const FieldJson* json = Data.Json ? nullptr : Game::Levels->GetLevelJson(Data.LevelNumber)) Data.Json = *json;
    LoadAtlases({"backgrounds", "board", "effects", "interface"});
    Location::Load();
}

std::vector<std::string> GlintmereM3Location::GetIdsToLoad() {
    std::vector<std::string> ids = Location::GetIdsToLoad();
    auto add = [&ids](std::vector<std::string> more) { ids.insert(ids.end(), more.begin(), more.end()); };
    if (Data.Json) add(M3Preload::GetItemsIds(*Data.Json));
    add(M3Preload::GetCommonItemsIds());
    return ids;
}

void GlintmereM3Location::CreateSceneObject() {
    Location::CreateSceneObject();
    Field = std::make_unique<Games::Field>();
    Field->View->CreateSceneObject(object);
    bg = object->GetBelow<Engine::SpriteRenderer>();
    Shadow.SetParent(object.Get());
    Panels.Boosters.SetShadow(&Shadow);
    Panels.SetParent(&Game::Interfaces->CanvasM3Panels()->GetObject());
    Field->UserListener->SetPanel(&Panels.Options);
    Field->ExitLogic->SetPanel(&Panels.Options);
    Field->Level = this;
    Field->WinningLogic->Panel = &Panels.Tasks;
    Field->WinningLogic->LastBlastTap.OnShowListeners.Add(&Panels, &GlintmereM3Panels::StartLastBlast);
    Game::Statistics->SetField(Field.get());
    Game::Tutorial->Settings.ReadHeads("tutorial_heads");
    Game::Tutorial->Settings.Read("match3_tutorials");
    Field->OnFieldStable.Add(Game::Tutorial, &TutorialsManager::OnFieldCalm);
    Field->Boosters->SetPanel(&Panels.Boosters);
    Field->PreBoosters->Panel = &Panels.Options;
}

void GlintmereM3Location::AddToScene() {
    Location::AddToScene();
    if (Data.Json && Field->View->Particles) Preload.PreloadParticles(*Data.Json, *Field->View->Particles);
    M3Preload::PreloadChips();
    Preload.PreloadSounds();
    won = false;
    FollowScreen(true);
    OnScreenChange();
}

void GlintmereM3Location::FollowScreen(bool on) {
    // A notch comes and goes with the way the device is held; the game hears of that later than of the new size.
    for (Engine::Event<>* change : {&Engine::Screen::OnChange(), &Game::Interfaces->SafeArea.OnChangeListeners}) {
        change->Remove(this, &GlintmereM3Location::OnScreenChange);
        if (on) change->Add(this, &GlintmereM3Location::OnScreenChange);
    }
}

void GlintmereM3Location::OnScreenChange() {
    Engine::Camera::SetSize(Game::CameraSizeM3());
    CenterField();
    Shadow.OnScreenChange();
    if (!bg) return;
    // The picture's middle is as large as the design screen and shows whole; the rest is for other shapes of screens.
    SpritesUtils::StretchCenter(bg.Get());
    Engine::Rect view = Engine::Camera::GetView();
    float middle = std::min(view.width / 10.8f, view.height / 19.2f);
    if (bg->GetTransform().GetLocalScale().x < middle) bg->GetTransform().SetLocalScale({middle, middle, 1});
}

void GlintmereM3Location::Start() {
    Location::Start();
    Field->View->DropPicture();  // started anew, it never left the scene
    Field->Settings.Help = HelpTypeChooser::Choose(Data.LevelNumber);
    Field->Statistics->SetUsedCheats(Data.FromEditor);
    Field->SetLevelNumber(Data.LevelNumber);
    Field->Keys->SetMaxNumOnField(Data.KeysMaxNumOnField);
    Field->CollectInfo->BindToCollect(Data.CollectItems);
    Field->PreBoosters->Add(Data.PreBoosters, Data.PreBoostersByAmulets);
    Field->Draw(Data.Json ? *Data.Json : FieldJson());
    CenterField();
    Field->View->SlideIn(PanelsSettings::AppearDuration);
    OpenPanels();
}

void GlintmereM3Location::CenterField() {
    const Engine::Vec2 center = GetFieldOffset();
    Field->View->Center(center.x, center.y);
}

Engine::Vec2 GlintmereM3Location::GetFieldOffset() const {
    return GlintmereM3CameraUtils::GetFieldCenterOffset() + FieldOffset;
}

void GlintmereM3Location::OpenPanels() {
    Panels.Tasks.SetField(Field.get());
    Panels.Tasks.SetLevelName("file: " + Data.LevelFileName);
    Panels.Tasks.SetTasks(Field->Tasks->List);
    Panels.Boosters.SetLevelNumber(Game::Levels->GetCurrLevelNumber());
    Panels.OnAppearCompleteListeners.Add(this, &GlintmereM3Location::OnPanelsAppearComplete);
    Panels.Open();
    Shadow.SetPanelsTransform(Panels.SceneObject());
    Panels.SetExitButtonBlocked(Data.LevelNumber == 1);
}

void GlintmereM3Location::OnPanelsAppearComplete() {
    Panels.OnAppearCompleteListeners.Remove(this, &GlintmereM3Location::OnPanelsAppearComplete);
    Field->Play();
    StartLevel();
}

// ---- The books

bool GlintmereM3Location::Counts() const {
    return Data.LevelNumber != 0 && Game::Lives->LevelWasStartedButNotCompleted();
}

void GlintmereM3Location::StartLevel() {
    Field->Statistics->OnLevelStart();
    Game::Statistics->Match3.StartLevel();
    TellFirstLevel("Level1_FieldReady");
    if (Data.LevelNumber == 0 || Game::Lives->LevelWasStartedButNotCompleted()) return;
    Game::Lives->Occupy();
    Game::Levels->StartLevel(Data.LevelNumber);
    Game::Levels->IncAttempts(Data.LevelNumber);
    OnAttempt();
    Game::Statistics->TrackStartLevel(Data, 0);
    Game::Tutorial->OnLevelStart(Data.LevelNumber, Data.LevelName);
}

void GlintmereM3Location::OnAttempt() { Game::YarEvents->Logic.UpdateAfterStartLevel(Data.ResetTime); }
void GlintmereM3Location::TellFirstLevel(std::string_view event) {
    if (Data.LevelNumber == 1) Game::Statistics->FTUEEvent(event);
}

bool GlintmereM3Location::CountWin() {
    Game::Statistics->DfAccumulatorProcess();
    won = true;
    LastWinReward = {};
    if (!Counts()) return false;
    Game::Lives->ReturnOccupied();
    Game::Levels->SetNumCompleted(
        std::max(Data.LevelNumber, Game::Levels->NumCompleted()));  // an earlier one may be played again
    // The coins come with the last blast.
    if (const Reward* each = Game::Levels->Settings().EachLevelReward) LastWinReward.Merge(*each);
    if (auto* coins = LastWinReward.FindFirst<RewardCoins>()) coins->SetCount(0);
    if (const Reward* own = Game::Levels->FindReward(Data.LevelNumber)) LastWinReward.Merge(*own);
    return true;
}

void GlintmereM3Location::OnLevelStartWin() {
    if (!CountWin()) return;
    Game::YarEvents->Logic.TryMultiplyReward(LastWinReward);
    LastWinReward.SortItems();
    LastWinReward.TakeLoot();
    Game::YarEvents->Logic.UpdateAfterWinLevel(Data.ResetTime);
    TellFirstLevel("Level1_Completed");
}

void GlintmereM3Location::OnLevelTasksComplete(Engine::Call<void()> startLastBlast) {
    tasksCompleteWaiter.Reset(std::move(startLastBlast));
    tasksCompleteWaiter->Wait(TasksCompleteDelay);
}

void GlintmereM3Location::OnLevelWin(int totalCoins) {
    TellFirstLevel("Level1_WinPopup");
    if (Data.LevelNumber == 1) Game::Statistics->TrackLevel1WinPopup();
    Reward reward;
    reward.AddRewardItem(std::make_unique<RewardCoins>(totalCoins));
    if (auto events = Game::YarEvents->Logic.TryCreateRewardAfterWin(Data, *Field)) reward.Merge(*events);
    Game::YarEvents->Logic.TryMultiplyReward(reward);
    reward.SortItems();
    reward.TakeLoot();
    Panels.Tasks.Hide(.1f);
    LastWinReward.Merge(reward);
    LevelWinPopupController::OpenPopup({this, &GlintmereM3Location::OnWinPopupClosed});
}

void GlintmereM3Location::OnWinPopupClosed() {
    if (Game::Locations->Current() == this && won) LeaveWon();  // not left meanwhile
}
void GlintmereM3Location::LeaveWon() {
    Game::Statistics->TrackRewardBeforeTake(StatSource::WinLevel, LastWinReward);
    Game::Statistics->TrackWinLevel(Data, true);
    Field->View->KeepPicture();
    Field->Clear();
    Panels.Close();
    Engine::Log::Info("Level {0} is won", Data.LevelNumber);
    TellFirstLevel("Level1_UnLoadingWindow");
    if (Data.LevelNumber == 1) Game::Statistics->TrackLevel1Unloading();
    Game::Locations->GotoMap(Data.LevelNumber == 1);
}

void GlintmereM3Location::OnLevelLose(FieldStatus why, Engine::Call<void(int)> resume, Engine::Call<void()> giveUp) {
    const auto& goals = Field->Tasks->List;
    if (why == FieldStatus::NoSwapsAndShuffles)
        LevelLoseNoSwapPopupController::Open(Data.LevelNumber, goals, std::move(giveUp));
    else LevelLosePopupController::Open(Data.LevelNumber, goals, std::move(resume), std::move(giveUp));
}

void GlintmereM3Location::OnLevelGivenUp() {
    Game::Statistics->DfAccumulatorProcess();
    LevelReplayPopupController::Open(
        Data.LevelNumber, [] { Game::Locations->Goto(LocationId::M3); }, [] { Game::Locations->GotoMap(); });
}

void GlintmereM3Location::OnLevelLoseOrExit(bool lose) {
    if (!Counts()) return;
    Game::Levels->Lose();
    Game::YarEvents->Logic.UpdateAfterLoseLevel();
    Game::Lives->SpendOccupied();
    Game::Statistics->TrackLoseLevel(Data, Field->Tasks->List, lose);
}

void GlintmereM3Location::AskToExit(Engine::Call<void()> stay, Engine::Call<void()> leave) {
    LevelExitPopupController::Open(Data.LevelNumber, Field->Tasks->List, std::move(stay), std::move(leave));
}
void GlintmereM3Location::StopAskingToExit() { LevelExitPopupController::OnHardClose(); }
void GlintmereM3Location::Exit() {
    // Not before: what still flies may meet the last goal while the question closes.
    OnLevelLoseOrExit(false);
    Game::Locations->GotoMap();
}

void GlintmereM3Location::OnBackKeyClick() {
    if (Game::Tutorial->IsActive() || Data.LevelNumber == 1 || Game::Popups->CountOpened() > 0 ||
        Panels.Options.Opened())
        return;
    Field->ExitLogic->OnExitClick();
}

bool GlintmereM3Location::AllowsCell(int col, int row) const { return Game::Tutorial->AllowsCell(col, row); }
bool GlintmereM3Location::IsTeaching() const { return Game::Tutorial->IsActive(); }
void GlintmereM3Location::OnMatch() { Game::Tutorial->OnMatch(); }

void GlintmereM3Location::ChangeBgVisability() { bg->GetObject().SetActive(!bg->GetObject().IsActive()); }

void GlintmereM3Location::Stop() {
    Game::Tutorial->Abort();
    Panels.OnAppearCompleteListeners.Remove(this, &GlintmereM3Location::OnPanelsAppearComplete);
    tasksCompleteWaiter.Kill();
    Field->ExitLogic->Stop();  // its panel is a list of its own
    Panels.Close();
    Field->View->KeepPicture();
    Field->Clear();
    LevelLosePopupController::Clear();
    Location::Stop();
}

void GlintmereM3Location::RemoveFromScene() {
    FollowScreen(false);
    Engine::Camera::SetSize(Game::CameraSize);
    Field->View->DropPicture();
    Location::RemoveFromScene();
}

}  // namespace Games
