#include "events/YarEvent.h"
#include "analytics/StatisticsManager.h"
#include "core/Game.h"
#include "core/ServerTime.h"
#include "events/YarEventsManager.h"

namespace Games {

void YarEvent::TryComplete() {
    if (Completed()) return Destroy();
    std::int64_t now = Game::ServerTime->Now();
    if (EndTime() >= now) return;
    Complete();
    TrackLeftTime(now);
}

void YarEvent::Complete() {
    BaseStates.EndTime = Game::ServerTime->Now();
    BaseStates.Status = YarEventStatus::Completed;
    YarEventStates::Save();
    Destroy();
}

void YarEvent::CompleteDisabled() {
    Complete();
    Game::Statistics->MiniEvent(StatEventMiniEvents::Close, SharedId.Value, EndTime(), false);
}

void YarEvent::Destroy() {
    OnDestroyListeners();
    Game::YarEvents->Storage.Remove(this);
}

}  // namespace Games
