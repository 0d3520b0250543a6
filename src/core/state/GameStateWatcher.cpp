/*
 * Gathers the changes that the managers report into one call: the first starts a timer of no
 * delay, later ones find it running and add nothing, and its end makes the call.
 */
#include "core/state/GameStateWatcher.h"
#include "core/Game.h"
#include "core/state/GameStateSaver.h"
#include "engine/Log.h"

namespace Games {

void GameStateWatcher::Start(Engine::Call<void()> onChangeSomething) {
    callback = std::move(onChangeSomething);
    SetListening(true);
    if (std::exchange(markedToSave, false)) OnAcceptSomething();
}

void GameStateWatcher::Stop() {
    StopTimer();
    callback = nullptr;
    SetListening(false);
}

void GameStateWatcher::MarkToSave() {
    markedToSave = !listening;
    if (listening) OnAcceptSomething();
}

void GameStateWatcher::OnAcceptSomething() {
    if (timer) return;
    timer.Reset();
    timer->DoAfter({this, &GameStateWatcher::CallCallback}, 0);
}

void GameStateWatcher::CallCallback() {
    // The timer goes first, so that a change made inside the callback can start a new one.
    StopTimer();
    if (callback) callback();
}

void GameStateWatcher::StopTimer() { timer.Kill(); }

void GameStateWatcher::SetListening(bool on) {
    // Leaving here keeps managers from being subscribed twice.
    if (listening == on) return Engine::Log::Error("GameStateWatcher already listening: {0}", on ? "True" : "False");
    listening = on;
    for (const SavedManager& manager : Game::Saver->Managers)
        if (manager.listen) manager.listen(*this, on);
}

}  // namespace Games
