/*
 * Makes, starts, updates and deletes the managers that the game reaches through its static fields.
 * Create fills those fields and hooks the resources up to them; Start uses them, so it has to come
 * later, with the scene's canvas already there if there is one. Update passes the turn on to the
 * parts that need it regularly. Clear takes everything down again, after which Create may run
 * anew.
 */
#include "core/Game.h"
#include "analytics/StatisticsManager.h"
#include "core/ABCampaignsManager.h"
#include "core/AppPauseManager.h"
#include "core/BuildSetting.h"
#include "core/KeysManager.h"
#include "core/Localization.h"
#include "core/MigrationsManager.h"
#include "core/Mouse.h"
#include "core/MouseLocker.h"
#include "core/MusicManagerNative.h"
#include "core/PlayerManager.h"
#include "core/ServerTime.h"
#include "core/SoundsManagerNative.h"
#include "core/TextsManager.h"
#include "core/state/GameStateSaver.h"
#include "engine/App.h"
#include "engine/SceneObject.h"
#include "engine/Static.h"
#include "events/YarEventsManager.h"
#include "foundation/resources/Res.h"
#include "foundation/tweens/YarTween.h"
#include "game/SavedManagers.h"
#include "game/loading/FirstLoader.h"
#include "interface/IconsManager.h"
#include "interface/InterfacesManager.h"
#include "interface/LayersManager.h"
#include "interface/PopupsManager.h"
#include "interface/tooltips/TooltipManager.h"
#include "locations/GlintmereM3CameraUtils.h"
#include "locations/LocationsManager.h"
#include "popups/AppRatingManager.h"
#include "popups/DownloadContentManager.h"
#include "popups/loot/LootManager.h"
#include "store/PurchasesManagerDirect.h"
#include "store/PurchasesManagerMobile.h"
#include "store/ShopManager.h"
#include "store/VideoAdvertiseManager.h"
#include "tutorials/TutorialsManager.h"
#include "wealth/AlbumsManager.h"
#include "wealth/BoostersManager.h"
#include "wealth/CoinsManager.h"
#include "wealth/GameSettings.h"
#include "wealth/GemsManager.h"
#include "wealth/LevelsManager.h"
#include "wealth/LivesManager.h"
#include "wealth/PrestartBoostersManager.h"
#include "wealth/RewardsManager.h"
#include "wealth/TimestampsManager.h"
#include <vector>

namespace Games {

namespace {

std::vector<Engine::Call<void()>> owned;  // what deletes each manager, in the order of making

}  // namespace

// Puts a new manager into its field and notes how to delete it. The field is held by reference, so
// it must outlive the entry in `owned`. The field is emptied before the delete, so a destructor
// that looks there finds null. The delete goes through the type that was made, which matters where
// the field is declared with a base type.
template <class T, class Field> static void Make(Field*& field) {
    field = new T();
    owned.push_back([&field] { delete static_cast<T*>(std::exchange(field, nullptr)); });
}

/// GLINTMERE_STORE=direct sells without a store. Builds for players don't even hold the code for it.
static void MakePurchases() {
#if GLINTMERE_DRIVE
    // The return matters: a second Make on the same field would overwrite the pointer, and the
    // first manager would never be deleted.
    if (BuildSetting("GLINTMERE_STORE", "") == "direct") return Make<PurchasesManagerDirect>(Game::Purchases);
#endif
    Make<PurchasesManagerMobile>(Game::Purchases);
}

/// Resources know nothing of the game.
static void ConnectResources() {
    // The functions look the managers up when they are called, not when they are stored here. They
    // may therefore be set at any time, but must be gone before the managers are, which Clear sees
    // to.
    ResSettings& settings = *Res::Settings;
    settings.Clock = [] { return Game::ServerTime->Now(); };
    settings.LocalizePath = [](const std::string& path, bool hasEnglish, bool isBundle) {
        return Game::Localization->PreparePath(path, hasEnglish, isBundle);
    };
    settings.ReadTexts = [](std::string_view text) { Game::Texts->Read(text); };
    settings.ReportFailure = [](const ResSettings::Failure& failure) {
        // One member pointer holds either tracker, so the two must keep the same signature.
        auto track = failure.preload ? &StatisticsManager::TrackPreloadError : &StatisticsManager::TrackResLoadError;
        (Game::Statistics->*track)(failure.file, failure.result, failure.reason, failure.attempt);
    };
}

// The order counts: a constructor can rely only on managers made above it, and Clear deletes them
// from the last to the first. A manager's own field is set only once its constructor has returned.
void Game::Create() {
    // A second call does nothing until Clear has emptied the list.
    if (!owned.empty()) return;
    Make<ABCampaignsManager>(AbCampaigns);
    Make<AppPauseManager>(PauseManager);
    Make<BoostersManager>(Boosters);
    Make<CoinsManager>(Coins);
    Make<DownloadContentManager>(DownloadContent);
    Make<Games::FirstLoader>(FirstLoader);
    Make<GameSettings>(Settings);
    Make<GameStateSaver>(Saver);
    Make<GemsManager>(Gems);
    Make<InterfacesManager>(Interfaces);
    Make<Games::KeysManager>(KeysManager);
    Make<LayersManager>(Layers);
    Make<LevelsManager>(Levels);
    Make<LivesManager>(Lives);
    Make<LocationsManager>(Locations);
    Make<Games::Localization>(Localization);
    Make<YarEventsManager>(YarEvents);
    Make<Games::Mouse>(Mouse);
    Make<MusicManagerNative>(Music);
    Make<PlayerManager>(Player);
    Make<PopupsManager>(Popups);
    Make<PrestartBoostersManager>(PrestartBoosters);
    MakePurchases();
    Make<RewardsManager>(Rewards);
    Make<Games::ServerTime>(ServerTime);
    Make<ShopManager>(Shop);
    Make<SoundsManagerNative>(Sounds);
    Make<StatisticsManager>(Statistics);
    Make<TextsManager>(Texts);
    Make<TimestampsManager>(Timestamps);
    Make<TooltipManager>(Tooltip);
    Make<TutorialsManager>(Tutorial);
    Make<MigrationsManager>(Migrations);
    Make<AlbumsManager>(Albums);
    Make<IconsManager>(Icons);
    Make<LootManager>(Loot);
    Make<VideoAdvertiseManager>(VideoAdvertise);
    Make<AppRatingManager>(AppRating);
    Saver->Managers = SavedManagers();
    ConnectResources();
}

// The order is part of the work: first the outside hooks into the managers go, then the managers,
// then the statics and the scene.
void Game::Clear() {
    MouseLocker::Init({}, {});  // who still holds the lock now needn't let go
    *Res::Settings = {};        // nor do resources ask managers that are gone
    // Each entry runs before it is removed, so the list isn't empty until the last manager is
    // gone.
    for (; !owned.empty(); owned.pop_back()) owned.back()();
    // The canvas belongs to the scene, so the pointer is only dropped here, before the scene is
    // cleared.
    Canvas = nullptr;
    Engine::StaticBase::ClearAll();
    Engine::Scene::Clear();
}

float Game::CameraSizeM3() { return GlintmereM3CameraUtils::GetCameraSize(); }

// Needs the managers from Create, as it uses their fields unchecked.
void Game::Start() {
    Engine::SceneObject* canvas = Engine::Scene::Find("Canvas");
    // A scene without a canvas leaves null here, and the start goes on.
    Canvas = canvas ? canvas->GetRect() : nullptr;
    Statistics->OnGameStart();
    Lives->StartUpdating(ServerTime);
    Saver->StartWatch();
    Layers->Init();
    Purchases->Init();
    Tutorial->Init();
    Levels->ChooseSettings();
    Albums->ChooseSettings();
    YarEvents->Starters.StartByStartGame();
    // Raised after the event starters have run and before the session is tracked, so moving this
    // line changes which number those two can see.
    Player->IncSessionNum();
    Player->SetInstallTime();
    Statistics->TrackStartSession();
    // Comes last, when the steps above have been gone through.
    KeysManager->UnLock(Engine::Key::Back);
}

// ServerTime goes before the input and the tweens, so that what these set off finds the clock
// already updated.
void Game::Update() {
    Interfaces->SafeArea.Update();
    ServerTime->Update();
    Mouse->Update();
    KeysManager->Update();
    YarTween::Update();
}

// Quitting waits for the saver to finish clearing; without the co_await the app could end in the
// middle of it.
static Engine::Async<> ClearAndQuit() {
    Game::Statistics->ClearUser();
    co_await Game::Saver->ClearUser();
    Engine::App::Quit();
}

// Nobody waits for the outcome, so a caller mustn't take the user's data as cleared when this
// returns.
void Game::ClearUser() { ClearAndQuit().Forget(); }

}  // namespace Games
