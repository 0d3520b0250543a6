/*
 * Holds waiting events in memory by priority and keeps each queue in a JSON file, so that they
 * outlive a run. Enqueue numbers an event and returns a reference for filling it in. Save writes a
 * changed queue and Load brings its events back. Peek hands events out without taking them; Remove
 * drops them by id.
 */
#include "analytics/own/YarEventsQueue.h"
#include "engine/Files.h"
#include "engine/Static.h"
#include "foundation/utils/SmallJson.h"
#include <algorithm>
#include <utility>

namespace Games {

using Engine::Files, Engine::Json;
using StatEvent = Events::YarEvent;

static Engine::Static<std::uint64_t> lastId;

YarEventsQueue::YarEventsQueue(int priority, int maxCount)
    : filePath("stat_events_" + std::to_string(priority) + ".json"), maxCount(maxCount) {}

StatEvent& YarEventsQueue::Enqueue(StatEvent event) {
    saved = false;
    // The check comes before the adding, so a queue settles at one above the limit: with 10, the
    // eleventh event still fits and the twelfth pushes out the first.
    if (Count() > maxCount) events.pop_front();
    // One counter serves all queues, so an id is never in two of them and the same list can be
    // given to each.
    event.Id = ++*lastId;
    return events.emplace_back(std::move(event));
}

void YarEventsQueue::Remove(std::span<const std::uint64_t> ids) {
    if (std::erase_if(events, [&](const StatEvent& event) { return std::ranges::find(ids, event.Id) != ids.end(); }))
        saved = false;
}

void YarEventsQueue::Save() {
    // Marked as saved before the writing starts; Write takes the mark back if it fails.
    if (std::exchange(saved, true)) return;
    std::string text = "{";
    for (int i = 0; StatEvent & event : events) {
        // The text is made once and kept, so fields set after an event's first save don't reach
        // the file.
        if (event.Text.empty()) event.Text = SmallJson::Write(Json::Object().Set(event.Name, event.Params));
        text += (i ? ",\"" : "\"") + std::to_string(i) + "\":" + event.Text;
        i++;
    }
    Write(text + "}").Forget();
}

Engine::Async<> YarEventsQueue::Write(std::string text) {
    if (!co_await Files::WriteAsync(filePath, std::move(text))) saved = false;
}

void YarEventsQueue::Load() {
    const Json all = Json::Parse(Files::Read(filePath).value_or(""));
    for (const auto& [number, item] : all.Entries()) {
        for (const auto& [name, params] : item.Entries()) {
            StatEvent event;
            event.Name = name;
            if (name.empty()) event.RPCMethod = StatEvent::UserMethod;  // the file doesn't tell
            if (params.IsObject()) event.Params = params;
            Enqueue(std::move(event));
        }
    }
    // Enqueue has marked the queue as changed, but the file holds these events already.
    saved = true;
}

void YarEventsQueue::ClearUser() {
    saved = true;
    events.clear();
    Files::Delete(filePath);
}

// ---- All three

StatEvent& YarEventsQueues::Enqueue(std::string_view name, int priority) {
    StatEvent event;
    event.Name = name;
    return queues[Index(priority)].Enqueue(std::move(event));
}

std::vector<const StatEvent*> YarEventsQueues::Peek(int maxCount) const {
    std::vector<const StatEvent*> oldest;
    for (const YarEventsQueue& queue : queues)
        for (const StatEvent& event : queue.GetAll())
            if (int(oldest.size()) < maxCount) oldest.push_back(&event);
    return oldest;
}

void YarEventsQueues::Remove(std::span<const std::uint64_t> ids) {
    for (YarEventsQueue& queue : queues) queue.Remove(ids);
}

int YarEventsQueues::Count() const {
    int count = 0;
    for (const YarEventsQueue& queue : queues) count += queue.Count();
    return count;
}

void YarEventsQueues::Save() {
    for (YarEventsQueue& queue : queues) queue.Save();
}
void YarEventsQueues::ReadFromFiles() {
    for (YarEventsQueue& queue : queues) queue.Load();
}
void YarEventsQueues::ClearUser() {
    for (YarEventsQueue& queue : queues) queue.ClearUser();
}

}  // namespace Games
