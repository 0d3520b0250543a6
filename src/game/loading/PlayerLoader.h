#pragma once
#include "core/state/GameState.h"
#include "game/loading/Preloader.h"
#include <memory>

namespace Games {

/// Finds the player's save, on the device or on the server, and hands it to the managers.
class PlayerLoader : public Preloader {
public:
    Engine::Async<> Start() override;

private:
    enum class Answer { None, NothingSaved, State };
    Engine::Async<Answer> LoadServerState();
    Engine::Async<> ProcessStateCheck(Answer answer);
    Engine::Async<> ResolveSync();
    Engine::Async<> ApplyLocalState();
    Engine::Async<> ApplyServerState();
    void OnChoice(bool takesServer);

    std::unique_ptr<GameState> serverState;
    Engine::Source<bool> choice;
    bool isUndecided = false;
};

}  // namespace Games
