#include "events/YarEventsManagerTimer.h"
#include "core/Game.h"
#include "core/ServerTime.h"
#include "events/YarEventsManager.h"

namespace Games {

void YarEventsManagerTimer::SetListeners(bool on) {
    if (listening == on) return;
    listening = on;
    if (!Game::ServerTime) return;  // the game closes
    if (on) Game::ServerTime->OnChangeListeners.Add(this, &YarEventsManagerTimer::Update);
    else Game::ServerTime->OnChangeListeners.Remove(this, &YarEventsManagerTimer::Update);
}
void YarEventsManagerTimer::Update() {
    const auto& running = Game::YarEvents->Storage;
    if (running.Empty()) return SetListeners(false);
    running.Each([](YarEvent& event) { event.TryComplete(); });
}

}  // namespace Games
