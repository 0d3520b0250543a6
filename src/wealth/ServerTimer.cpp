#include "wealth/ServerTimer.h"
#include "core/Game.h"
#include "core/ServerTime.h"

namespace Games {

void ServerTimer::ReadStates(const Engine::Json& data) {
    EndTime = data.IsNull() ? 0 : Game::ServerTime->ReadPeriod(data, "end");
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
