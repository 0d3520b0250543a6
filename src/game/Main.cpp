#include "game/Main.h"
#include "analytics/StatisticsManager.h"
#include "core/AppPauseManager.h"
#include "core/Game.h"
#include "core/Mouse.h"
#include "core/MusicManagerNative.h"
#include "core/ServerTime.h"
#include "core/SoundsManagerNative.h"
#include "core/state/GameStateSaver.h"
#include "devtools/GameWords.h"
#include "engine/Log.h"
#include "engine/Templates.h"
#include "foundation/resources/Res.h"
#include "game/loading/FirstLoader.h"
#include "interface/InterfacesManager.h"
#include "interface/LayersManager.h"
#include "locations/LocationsManager.h"
#include "popups/LoadErrorPopup.h"
#include "store/VideoAdvertiseManager.h"

namespace Games {

Engine::App::Game Main::Calls() {
    return {{this, &Main::Start}, {this, &Main::Update}, {this, &Main::Stop}, {this, &Main::Pause}};
}

void Main::Start() {
    Game::Create();
    Engine::App::SetFrameRate(60);
    Game::ServerTime->Start();
    Game::Saver->Init();
    Game::VideoAdvertise->Init();
    Game::Statistics->Init();  // asks the saver whether the user is new
    Game::Statistics->TrackPerformanceTime("MainAwake");
    Game::Statistics->TrackInstallForTutorial();
    try {
        InitComponents();
    } catch (const std::exception& e) {
        Engine::Log::Exception(e);
        return Engine::App::Fail(Localization::Choose(Engine::App::GetLanguage()) == Games::Language::Ru
                ? "Файлы игры повреждены. Установите её, пожалуйста, заново."
                : "Some of the game’s files are damaged. Please install it again.");
    }
    Game::Statistics->TrackPerformanceTime("ResInitStart");
    Res::Init("", std::to_string(Game::ServerTime->Now()));
    // Without it no settings are found, and a player who starts so would be saved with nothing.
    Res::Assets->LoadSettings("resources_common", false, {this, &Main::StartFirstLoad}, [] { LoadErrorPopup::Open(); });
}

void Main::InitComponents() {
    Engine::SceneObject* entry = Engine::Templates::Instantiate("Start");
    Game::Layers->Init();
    Game::Interfaces->Init();
    Game::Mouse->Init();
    Game::Locations->Init(entry);
    GameWords::Add();
    Language = Localization::Choose(Engine::App::GetLanguage());
    Game::Localization->Init(Language);
    if (auto* sounds = dynamic_cast<SoundsManagerNative*>(Game::Sounds)) sounds->Init(entry);
    if (auto* music = dynamic_cast<MusicManagerNative*>(Game::Music)) music->Init(entry);
}

void Main::StartFirstLoad() {
    Game::Statistics->TrackPerformanceTime("FirstLoaderStart");
    Game::FirstLoader->OnLoadCompleteListeners.Add(this, &Main::OnLoadComplete);
    Game::FirstLoader->OnPlayClickListeners.Add(this, &Main::OnPlay);
    Game::FirstLoader->Start(FirstLocationId);
}

void Main::OnLoadComplete() {
    Game::FirstLoader->OnLoadCompleteListeners.Remove(this, &Main::OnLoadComplete);
    Game::Saver->SetLocked(true);
    Game::Saver->Save();
}

void Main::OnPlay() {
    Game::FirstLoader->OnPlayClickListeners.Remove(this, &Main::OnPlay);
    Game::Statistics->TrackPerformanceTime("StartGame");
    Game::Statistics->DisablePerformanceTrack();
    started = true;
    Game::PauseManager->SetListening(true);
    Game::Start();
    Game::Locations->Goto(Game::FirstLoader->NextLocationId());
}

void Main::Update() {
    if (!paused) Game::Update();
}

void Main::Pause(bool to) {
    paused = to;
    Game::PauseManager->SetStatus(to);
    if (!started || !Game::PauseManager->IsListening()) return;
    if (to) {
        Game::Saver->SetLocked(false);
        Game::Saver->Save();
        Game::Saver->StopWatch();
        Game::Statistics->StopTrack();
        Game::Statistics->DisablePerformanceTrack();
        Game::Sounds->SetPause(true);
        Game::Music->SetPause(true);
        Game::Locations->SetPause(true);
    } else {
        Game::Sounds->SetPause(false);
        Game::Music->SetPause(false);
        Game::Saver->StartWatch();
        Game::Statistics->StartTrack();
        Game::Statistics->TrackFocusReturn();
        Game::Locations->SetPause(false);
    }
}

void Main::Stop() {
    if (started && !Game::Saver->IsCleared()) {
        if (!paused) Pause(true);  // the last chance to save
        Engine::App::FinishRequests(2);
    }
    started = paused = false;
    Game::Clear();
}

}  // namespace Games
