#pragma once
#include "core/Localization.h"
#include "core/LocationId.h"
#include "engine/App.h"

namespace Games {

/// Where the engine enters the game:
///     Games::Main main;
///     return Engine::App::Run(options, main.Calls());
class Main {
public:
    /// For the engine.
    Engine::App::Game Calls();

    void Start();
    void Update();
    void Pause(bool paused);
    void Stop();

    LocationId FirstLocationId = LocationId::None;
    Games::Language Language = Games::Language::En;
    /// Play has begun: the first load is over.
    bool Started() const { return started; }
    bool IsPaused() const { return paused; }

private:
    void InitComponents();
    void StartFirstLoad();
    void OnLoadComplete();
    void OnPlay();

    bool started = false, paused = false;
};

}  // namespace Games
