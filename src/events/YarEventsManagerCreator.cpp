#include "events/YarEventsManagerCreator.h"
#include "core/Game.h"
#include "core/ServerTime.h"
#include "engine/Log.h"
#include "events/YarEventsFactory.h"
#include "events/YarEventsManager.h"
#include <algorithm>

namespace Games {

bool YarEventsManagerCreator::IsCreating(YarEventSharedId sid) const { return std::ranges::count(creating, sid); }
void YarEventsManagerCreator::Reset() {
    version++;
    creating.clear();
}

Engine::Async<YarEvent*> YarEventsManagerCreator::Create(YarEventSharedId sid) {
    auto& events = *Game::YarEvents;
    YarEventStates& states = events.States.GetStates(sid);
    bool started = states.EndTime != 0;
    if (!started || states.Status == YarEventStatus::Completed || Game::ServerTime->Now() < states.StartTime)
        co_return nullptr;
    if (events.Storage.Find(sid) || IsCreating(sid)) co_return nullptr;

    int version = this->version;
    creating.push_back(sid);
    const YarEventSettings* settings = co_await events.Settings.GetSettings(sid);
    if (this->version != version) co_return nullptr;
    std::erase(creating, sid);
    if (!settings) {
        Engine::Log::Error("Can't find settings json for YarEvent {0}", sid.ToString());
        co_return nullptr;
    }
    auto created = YarEventsFactory::Create(sid, *settings, states);
    if (!created) co_return nullptr;
    YarEvent* event = events.Storage.Add(std::move(created));
    events.Timer.Start();
    if (!settings->Enabled) {
        event->CompleteDisabled();
        co_return nullptr;
    }
    event->TryComplete();
    co_return event;
}

}  // namespace Games
