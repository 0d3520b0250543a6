#include "core/Game.h"
#include "analytics/StatisticsManager.h"
#include "core/ABCampaignsManager.h"
#include "core/AppPauseManager.h"
#include "core/GameSettings.h"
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
#include "foundation/tweens/YarTween.h"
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
#include "store/PurchasesManagerMobile.h"
#include "store/ShopManager.h"
#include "store/VideoAdvertiseManager.h"
#include "tutorials/TutorialsManager.h"
#include "wealth/AlbumsManager.h"
#include "wealth/BoostersManager.h"
#include "wealth/CoinsManager.h"
#include "wealth/GemsManager.h"
#include "wealth/LevelsManager.h"
#include "wealth/LivesManager.h"
#include "wealth/PrestartBoostersManager.h"
#include "wealth/RewardsManager.h"
#include "wealth/TimestampsManager.h"
#include <vector>

namespace Games {

Engine::RectTransform* Game::Canvas = nullptr;
Games::ABCampaignsManager* Game::AbCampaigns = nullptr;
Games::AppPauseManager* Game::PauseManager = nullptr;
Games::BoostersManager* Game::Boosters = nullptr;
Games::CoinsManager* Game::Coins = nullptr;
Games::DownloadContentManager* Game::DownloadContent = nullptr;
Games::FirstLoader* Game::FirstLoader = nullptr;
Games::GameSettings* Game::Settings = nullptr;
Games::GameStateSaver* Game::Saver = nullptr;
Games::GemsManager* Game::Gems = nullptr;
Games::InterfacesManager* Game::Interfaces = nullptr;
Games::KeysManager* Game::KeysManager = nullptr;
Games::LayersManager* Game::Layers = nullptr;
Games::LevelsManager* Game::Levels = nullptr;
Games::LivesManager* Game::Lives = nullptr;
Games::LocationsManager* Game::Locations = nullptr;
Games::Localization* Game::Localization = nullptr;
Games::YarEventsManager* Game::YarEvents = nullptr;
Games::Mouse* Game::Mouse = nullptr;
Games::MusicManager* Game::Music = nullptr;
Games::PlayerManager* Game::Player = nullptr;
Games::PopupsManager* Game::Popups = nullptr;
Games::PrestartBoostersManager* Game::PrestartBoosters = nullptr;
Games::PurchasesManager* Game::Purchases = nullptr;
Games::RewardsManager* Game::Rewards = nullptr;
Games::ServerTime* Game::ServerTime = nullptr;
Games::ShopManager* Game::Shop = nullptr;
Games::SoundsManager* Game::Sounds = nullptr;
Games::StatisticsManager* Game::Statistics = nullptr;
Games::TextsManager* Game::Texts = nullptr;
Games::TimestampsManager* Game::Timestamps = nullptr;
Games::TooltipManager* Game::Tooltip = nullptr;
Games::TutorialsManager* Game::Tutorial = nullptr;
Games::MigrationsManager* Game::Migrations = nullptr;
Games::AlbumsManager* Game::Albums = nullptr;
Games::IconsManager* Game::Icons = nullptr;
Games::LootManager* Game::Loot = nullptr;
Games::VideoAdvertiseManager* Game::VideoAdvertise = nullptr;
Games::AppRatingManager* Game::AppRating = nullptr;

namespace {
std::vector<Engine::Call<void()>> owned;  // what deletes each manager, in the order of making

template <class T, class Field> void Make(Field*& field) {
    field = new T();
    owned.push_back([&field] { delete static_cast<T*>(std::exchange(field, nullptr)); });
}
}  // namespace

void Game::Create() {
    if (!owned.empty()) return;
    Make<Games::ABCampaignsManager>(AbCampaigns);
    Make<Games::AppPauseManager>(PauseManager);
    Make<Games::BoostersManager>(Boosters);
    Make<Games::CoinsManager>(Coins);
    Make<Games::DownloadContentManager>(DownloadContent);
    Make<Games::FirstLoader>(FirstLoader);
    Make<Games::GameSettings>(Settings);
    Make<Games::GameStateSaver>(Saver);
    Make<Games::GemsManager>(Gems);
    Make<Games::InterfacesManager>(Interfaces);
    Make<Games::KeysManager>(KeysManager);
    Make<Games::LayersManager>(Layers);
    Make<Games::LevelsManager>(Levels);
    Make<Games::LivesManager>(Lives);
    Make<Games::LocationsManager>(Locations);
    Make<Games::Localization>(Localization);
    Make<Games::YarEventsManager>(YarEvents);
    Make<Games::Mouse>(Mouse);
    Make<Games::MusicManagerNative>(Music);
    Make<Games::PlayerManager>(Player);
    Make<Games::PopupsManager>(Popups);
    Make<Games::PrestartBoostersManager>(PrestartBoosters);
    Make<Games::PurchasesManagerMobile>(Purchases);
    Make<Games::RewardsManager>(Rewards);
    Make<Games::ServerTime>(ServerTime);
    Make<Games::ShopManager>(Shop);
    Make<Games::SoundsManagerNative>(Sounds);
    Make<Games::StatisticsManager>(Statistics);
    Make<Games::TextsManager>(Texts);
    Make<Games::TimestampsManager>(Timestamps);
    Make<Games::TooltipManager>(Tooltip);
    Make<Games::TutorialsManager>(Tutorial);
    Make<Games::MigrationsManager>(Migrations);
    Make<Games::AlbumsManager>(Albums);
    Make<Games::IconsManager>(Icons);
    Make<Games::LootManager>(Loot);
    Make<Games::VideoAdvertiseManager>(VideoAdvertise);
    Make<Games::AppRatingManager>(AppRating);
}

void Game::Clear() {
    MouseLocker::Init({}, {});  // who still holds the lock now needn't let go
    for (; !owned.empty(); owned.pop_back()) owned.back()();
    Canvas = nullptr;
    Engine::StaticBase::ClearAll();
    Engine::Scene::Clear();
}

float Game::CameraSizeM3() { return GlintmereM3CameraUtils::GetCameraSize(); }

void Game::Start() {
    Engine::SceneObject* canvas = Engine::Scene::Find("Canvas");
    Canvas = canvas ? canvas->GetRect() : nullptr;
    Statistics->OnGameStart();
    Lives->StartUpdating(ServerTime);
    Saver->StartWatch();
    Layers->Init();
    Purchases->Init();
    Tutorial->Init();
    Levels->ChooseSettings();
    Levels->ExtendedLevels.UpdateCache();
    Albums->ChooseSettings();
    YarEvents->Starters.StartByStartGame();
    Player->IncSessionNum();
    Player->SetInstallTime();
    Statistics->TrackStartSession();
    KeysManager->UnLock(Engine::Key::Back);
}

void Game::Update() {
    Interfaces->SafeArea.Update();
    ServerTime->Update();
    Mouse->Update();
    KeysManager->Update();
    YarTween::Update();
}

static Engine::Async<> ClearAndQuit() {
    Game::Statistics->ClearUser();
    co_await Game::Saver->ClearUser();
    Engine::App::Quit();
}

void Game::ClearUser() { ClearAndQuit().Forget(); }

}  // namespace Games
