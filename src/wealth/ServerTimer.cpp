#include "wealth/ServerTimer.h"
#include "core/Game.h"
#include "core/ServerTime.h"
#include "engine/Log.h"

namespace Games {

void ServerTimer::ReadStates(const Engine::Json& data) {
    EndTime = data.IsNull() ? 0 : ServerTime::Read(data, "end");
    const std::int64_t setBack = Game::ServerTime->GetSetBack();
    if (!setBack || !IsActiveNow()) return;
    // No more is left than when it was saved.
    EndTime = std::max<std::int64_t>(0, EndTime - setBack);
    Engine::Log::Error("A period that costs nothing is out of sync by {0} s", setBack);
}

bool ServerTimer::IsActiveNow() const { return IsActiveAt(Game::ServerTime->Now()); }

std::int64_t ServerTimer::CalcLeftVisible() const {
    return std::max<std::int64_t>(0, EndTime - hiddenSecs - Game::ServerTime->Now());
}

void ServerTimer::Add(std::int64_t secs) {
    EndTime = std::max(EndTime, Game::ServerTime->Now()) + std::min(secs, ServerTime::Latest);
}

void ServerTimer::RemoveHidden(std::int64_t secs) {
    if (hiddenSecs > 0) EndTime = std::max(EndTime, Game::ServerTime->Now() + hiddenSecs);  // none ran out unseen
    hiddenSecs = std::max<std::int64_t>(0, hiddenSecs - secs);
}

}  // namespace Games
