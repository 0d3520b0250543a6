#include "game/loading/FirstLoader.h"
#include "analytics/StatisticsManager.h"
#include "analytics/own/YarStatistics.h"
#include "core/Game.h"
#include "core/MigrationsManager.h"
#include "core/PlayerManager.h"
#include "core/server/GameServerConnection.h"
#include "core/server/ServerSettings.h"
#include "engine/App.h"
#include "engine/Log.h"
#include "foundation/utils/Numbers.h"
#include "locations/FirstLoadScreen.h"
#include "locations/GlintmereM3Location.h"
#include "locations/LocationsManager.h"
#include "popups/LoadErrorPopup.h"
#include "popups/PrivacyPolicyPopup.h"
#include "wealth/LevelsManager.h"
#include <fstream>
#include <sstream>

namespace Games {

void FirstLoader::Start(LocationId nextLocation) {
    nextLocationId = nextLocation;
    skipsScreens = !Engine::App::Options().level.empty();
    Run().Forget();
}

Engine::Async<> FirstLoader::Run() {
    if (!skipsScreens) ShowLoadScreen();
    InitServerConnection();
    try {
        co_await Load();
    } catch (const std::exception& e) {
        Engine::Log::Exception(e);
        StopProgress();
        LoadErrorPopup::Open();
        co_return;
    }
    if (skipsScreens) OnPlayClickListeners();
    else CompleteProgress();
}

void FirstLoader::ShowLoadScreen() {
    loadScreen = static_cast<FirstLoadScreen*>(Game::Locations->FindOrCreate(LocationId::FirstLoadScreen));
    loadScreen->CheckCreated();
    Game::Statistics->TrackLoadScreenShow();
    if (loadScreen->Created()) Game::Locations->StartFromCreatedLoadScreen(loadScreen);
    else Game::Locations->Goto(loadScreen);
}

void FirstLoader::InitServerConnection() {
    ServerConnectionConfig config;
    config.ServerUrl = ServerSettings::Url();
    GameServerConnection::Init(config);
    YarStatistics::InitServerConnection();
}

Engine::Async<> FirstLoader::Load() {
    StatisticsManager& statistics = *Game::Statistics;
    if (!skipsScreens) {
        progressUpdater.Reset();
        progressUpdater->DoEvery(.2f, {this, &FirstLoader::UpdateProgress});
    }
    statistics.TrackPerformanceTime("FirstLoaderUnityServicesInit");
    Engine::Async<> services = UnityGameServicesLoader.Start();
    statistics.TrackPerformanceTime("FirstLoaderLoadSettings");
    co_await settingsLoader.Start();
    statistics.TrackPerformanceTime("FirstLoaderLoadSettingsComplete");
    co_await services;
    statistics.TrackPerformanceTime("FirstLoaderUnityServicesInitComplete");

    statistics.TrackPerformanceTime("PlayerLoaderStart");
    co_await playerLoader.Start();
    statistics.TrackPerformanceTime("PlayerLoaderComplete");
    Game::Migrations->Start();

    ChooseNextLocation();
    statistics.TrackPerformanceTime("NextLocationStartLoad");
    nextLocationLoader.Init(nextLocationId);
    co_await nextLocationLoader.Start();
    statistics.TrackPerformanceTime("NextLocationCompleteLoad");
    OnLoadCompleteListeners();
}

/// From the command line: a number, or a file that is played as number 0.
static void ChooseLevel(const std::string& asked) {
    const std::optional<int> number = Numbers::TryParse<int>(asked);
    M3LocationData& data = Game::Locations->M3().Data.Reset(number.value_or(0));
    if (number) return;
    std::ifstream file(asked);
    std::ostringstream text;
    text << file.rdbuf();
    if (file) data.Json = FieldJson::Load(text.str(), asked);
    else Engine::Log::Error("There is no file {0}", asked);
    if (!data.Json) Engine::App::Fail("There is no level " + asked);  // another one would be played in its place
}

void FirstLoader::ChooseNextLocation() {
    if (skipsScreens) {
        nextLocationId = LocationId::M3;
        return ChooseLevel(Engine::App::Options().level);
    }
    if (nextLocationId == LocationId::None) nextLocationId = Game::Locations->GetStartGameLocationId();
    if (Game::Levels->NumCompleted() > 0) return;
    nextLocationId = LocationId::M3;
    Game::Levels->ChooseSettings();  // they may name the level's file
    Game::Locations->M3().Data.Reset(1);
}

void FirstLoader::UpdateProgress() {
    float now = CalcProgress();
    if (now <= progress) return;
    progress = now;
    loadScreen->GotoProgress(progress);
}

float FirstLoader::CalcProgress() const {
    if (!settingsLoader.Completed()) return settingsLoader.CalcProgress() * .2f;
    if (!playerLoader.Completed()) return settingsLoader.CalcProgress() * .3f;
    if (!nextLocationLoader.Completed()) return nextLocationLoader.CalcProgress() * .75f;
    return .95f;
}

void FirstLoader::StopProgress() { progressUpdater.Kill(); }

void FirstLoader::CompleteProgress() {
    StopProgress();
    progress = 1;
    loadScreen->OnPlayClickListeners.Add(this, &FirstLoader::OnPlay);
    loadScreen->GotoProgress(1);
}

void FirstLoader::OnPlay() {
    FirstLoadScreen* screen = std::exchange(loadScreen, nullptr);
    screen->OnPlayClickListeners.Remove(this, &FirstLoader::OnPlay);
    Game::Statistics->TrackPerformanceTime("FirstLoaderComplete");
    if (!Game::Player->RequireAcceptPolicy || Game::Player->IsAcceptedPolicy) return OnPlayClickListeners();
    screen->FadeFigures();
    PrivacyPolicyPopup::Open([this] {
        if (Game::Player->IsAcceptedPolicy) Game::Statistics->TrackPolicyAccept();
        OnPlayClickListeners();
    });
}

}  // namespace Games
