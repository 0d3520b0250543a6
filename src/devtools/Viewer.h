#pragma once
#include "engine/App.h"

namespace Games {

/// Shows one template, clip or particle effect by itself (--show NAME), or several ("bg_level,GlintmereM3TasksPanel"):
///     Games::Viewer viewer;
///     return Engine::App::Run(options, viewer.Calls());
class Viewer {
public:
    Engine::App::Game Calls();

private:
    void Start();
    void Update();
    void Stop();
    void Show(std::string_view name);
    void ReadTexts();
};

}  // namespace Games
