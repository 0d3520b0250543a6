#pragma once
#include "core/state/GameState.h"
#include "game/loading/Preloader.h"
#include <optional>

namespace Games {

/// Finds the player's save, on the device or on the server, and hands it to the managers.
class PlayerLoader : public Preloader {
public:
    Engine::Async<> Start() override;

private:
    Engine::Async<> LoadServerState();
    Engine::Async<> ProcessStateCheck();
    Engine::Async<> ResolveSync();
    Engine::Async<> ApplyLocalState();
    Engine::Async<> ApplyServerState();
    void OnChoice(bool takesServer);

    std::optional<GameState> serverState;  // none when the server has none, or didn't tell
    Engine::Source<bool> choice;
    bool isUndecided = false;
};

}  // namespace Games
