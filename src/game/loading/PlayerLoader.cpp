#include "game/loading/PlayerLoader.h"
#include "analytics/StatisticsManager.h"
#include "core/Game.h"
#include "core/PlayerManager.h"
#include "core/state/GameStateSaver.h"
#include "engine/Log.h"
#include "popups/ChooseSavingPopup.h"
#include "store/PurchasesManager.h"
#include "wealth/GameSettings.h"

namespace Games {

Engine::Async<> PlayerLoader::Start() {
    co_await LoadServerState();
    co_await ProcessStateCheck();
    Game::Saver->UnlockServerSaves(serverState && !isUndecided);
    Complete();
}

Engine::Async<> PlayerLoader::LoadServerState() {
    if (!Game::Saver->ServerStorage.IsAvailableSync()) co_return;
    try {
        serverState = co_await Game::Saver->LoadFromServer();
    } catch (const std::exception& e) {
        Engine::Log::Warning("GameStateLoader.Load error. Reason: {0}", e.what());
    }
}

Engine::Async<> PlayerLoader::ProcessStateCheck() {
    if (!serverState) return ApplyLocalState();
    if (!serverState->IsWhole() && Game::Saver->LocalState->IsWhole()) {
        Engine::Log::Error("The server's copy of the save lacks parts");
        GameStateLocalStorage::KeepAside(*serverState);
        return ApplyLocalState();
    }
    switch (Game::Saver->LocalState->Compare(*serverState)) {
        case GameStateEquality::Younger:
            return ApplyServerState();
        case GameStateEquality::OutOfSync:
            return ResolveSync();
        default:
            return ApplyLocalState();
    }
}

Engine::Async<> PlayerLoader::ResolveSync() {
    choice.Reset();
    ChooseSavingPopup::Open({ChooseSavingType::Local, Game::Saver->LocalState.get(), [this] { OnChoice(false); }},
        {ChooseSavingType::Server, &*serverState, [this] { OnChoice(true); }}, [this] { choice.Cancel(); });
    auto takesServer = co_await choice;
    isUndecided = !takesServer;
    if (takesServer.value_or(false)) co_return co_await ApplyServerState();
    co_await ApplyLocalState();
    if (!isUndecided) Game::Purchases->KeepLostPurchases(serverState->States["purchases"]["lost"]);
}

void PlayerLoader::OnChoice(bool takesServer) {
    const GameState& local = *Game::Saver->LocalState;
    Game::Statistics->TrackResolveConflicts("Server", takesServer ? "isChanged" : "isKept", local.GetCoins(),
        serverState->GetCoins(), local.GetNumLevelsCompleted(), serverState->GetNumLevelsCompleted());
    choice.Set(takesServer);
}

Engine::Async<> PlayerLoader::ApplyLocalState() {
    bool isNewUser = Game::Saver->IsNewUser && !serverState;
    if (isNewUser) {
        if (Reward* reward = Game::Settings->NewPlayer.Reward) reward->Take();
        Game::Saver->SaveLocal();  // takes the reward into the record that is applied now
    }
    Game::Player->SetNewUser(isNewUser);
    Game::Statistics->TrackOnLoadGameStates(isNewUser);
    if (!Game::Saver->LocalState->ApplyToGameManagers()) GameStateLocalStorage::KeepAside();
    co_await Engine::NextFrame();
}

Engine::Async<> PlayerLoader::ApplyServerState() {
    const Engine::Json paid = Game::Saver->LocalState->States["purchases"]["lost"];
    Game::Saver->ApplyState(*serverState);
    if (!Game::Saver->LocalState->ApplyToGameManagers()) GameStateLocalStorage::KeepAside(*serverState);
    Game::Purchases->KeepLostPurchases(paid);
    co_await Engine::NextFrame();
}

}  // namespace Games
