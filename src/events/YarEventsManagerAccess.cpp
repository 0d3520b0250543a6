#include "events/YarEventsManagerAccess.h"
#include "core/Game.h"
#include "core/ServerTime.h"
#include "core/state/GameStateSaver.h"
#include "events/YarEventsManager.h"
#include "events/mini_event/PickingRubies.h"
#include "events/mini_event/RewardYarEventPickingRubies.h"
#include "wealth/rewards/Reward.h"
#include <cstdlib>

namespace Games {

bool YarEventsManagerAccess::IsActive(YarEventSharedId sid) const { return Game::YarEvents->Storage.Find(sid); }
bool YarEventsManagerAccess::IsActive(YarEventType type) const {
    return Game::YarEvents->Storage.Any([type](YarEvent& event) { return event.SharedId.Type() == type; });
}

static bool GetDelay(YarEventSharedId sid, std::int64_t YarEventStates::* time, std::int64_t& delay) {
    const YarEventStates* states = Game::YarEvents->States.FindStates(sid);
    delay = states ? std::abs(Game::ServerTime->Now() - states->*time) : 0;
    return states;
}
bool YarEventsManagerAccess::GetDelayBetweenStart(YarEventSharedId sid, std::int64_t& delay) const {
    return GetDelay(sid, &YarEventStates::StartTime, delay);
}
bool YarEventsManagerAccess::GetDelayBetweenEnd(YarEventSharedId sid, std::int64_t& delay) const {
    return GetDelay(sid, &YarEventStates::EndTime, delay);
}

// ---- Statistics

static int Percent(const YarEvent& event) { return int(event.GetProgress() * 100); }

int YarEventsManagerStatistics::GetEventProgress(YarEventSharedId sid) const {
    const YarEvent* event = Game::YarEvents->Storage.Find(sid);
    return event ? Percent(*event) : 0;
}
int YarEventsManagerStatistics::GetEventProgress(YarEventType type) const {
    int best = -1;
    Game::YarEvents->Storage.Each([&](YarEvent& event) {
        if (event.SharedId.Type() == type) best = std::max(best, Percent(event));
    });
    return best;
}

// ---- Cheats

void YarEventsManagerCheats::Clear() {
    Game::YarEvents->Clear();
    Game::Saver->Save();
}
void YarEventsManagerCheats::ShowActive() const {
    std::string ids;
    for (const YarEvent* event : Game::YarEvents->Storage.GetAndSortByStart())
        ids += (ids.empty() ? "" : "; ") + event->SharedId.ToString();
    Engine::Log::Info("Active YarEvents: {0}", ids);
}
bool YarEventsManagerCheats::Complete(YarEventSharedId sid) {
    YarEvent* event = Game::YarEvents->Storage.Find(sid);
    if (event) event->Complete();
    return event;
}
void YarEventsManagerCheats::CompleteAll() {
    for (YarEvent* event : Game::YarEvents->Storage.GetAndSortByStart()) event->Complete();
}
void YarEventsManagerCheats::AddKeys(YarEventSharedId sid, int amount) {
    const auto* event = dynamic_cast<const PickingRubies*>(Game::YarEvents->Storage.Find(sid));
    if (amount <= 0 || !event) return;
    auto points = std::make_unique<RewardYarEventPickingRubies>(amount);
    points->Icon = event->Settings.Match3.Icon;
    Reward reward;
    reward.AddRewardItem(std::move(points));
    reward.TakeLoot();
}
bool YarEventsManagerCheats::StartEvent(YarEventSharedId sid) { return Game::YarEvents->Starters.CheatStart(sid); }

}  // namespace Games
