#pragma once
#include "engine/App.h"
#include "engine/SceneObject.h"

namespace Games {

/// A stage for whoever draws and animates: --show NAME plays a template, clip, particle effect or sprite by itself,
/// again and again. "A,B" stand side by side, "bg_level+GlintmereM3TasksPanel" lie on one another.
///     Games::Viewer viewer;
///     return Engine::App::Run(options, viewer.Calls());
class Viewer {
public:
    Engine::App::Game Calls();

private:
    void Start();
    void Update();
    void Stop();
    Engine::SceneObject* Show(std::string_view name);
    void ReadTexts();
};

}  // namespace Games
