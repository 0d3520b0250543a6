#pragma once
#include "engine/Async.h"
#include "engine/Json.h"
#include <array>
#include <cstdint>
#include <deque>
#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace Games::Events {

/// Something for our own statistics server.
struct YarEvent {
    static constexpr std::string_view BatchMethod = "EventNew.processBatch", UserMethod = "User.saveParams";

    std::string Name;  // empty for what describes the player
    std::string RPCMethod{BatchMethod};
    Engine::Json Params = Engine::Json::Object();
    std::uint64_t Id = 0;  // in this run
    std::string Text;  // as its file holds it, from the first save on: move logs are long, and others come after them

    template <class T> YarEvent& Set(std::string_view key, const T& value) {
        Params.Set(key, value);
        return *this;
    }
};

}  // namespace Games::Events

namespace Games {

/// Events of one priority and the file that keeps them between runs. The newest are kept when there are too many.
class YarEventsQueue {
public:
    YarEventsQueue(int priority, int maxCount);

    /// The oldest goes when more than `maxCount` wait already.
    Events::YarEvent& Enqueue(Events::YarEvent event);
    void Remove(std::span<const std::uint64_t> ids);
    const std::deque<Events::YarEvent>& GetAll() const { return events; }
    int Count() const { return int(events.size()); }

    /// Off the main thread, when anything changed. What couldn't be written is tried again with the next save.
    void Save();
    void Load();
    void ClearUser();

private:
    Engine::Async<> Write(std::string text);

    std::string filePath;
    int maxCount;
    std::deque<Events::YarEvent> events;
    bool saved = true;
};

/// The three queues, the most urgent first.
class YarEventsQueues {
public:
    /// Of priority 1 to 3; any other is the last one.
    Events::YarEvent& Enqueue(std::string_view name, int priority);
    /// The oldest of the first queue, then of the next. They stay until they are removed.
    std::vector<const Events::YarEvent*> Peek(int maxCount) const;
    void Remove(std::span<const std::uint64_t> ids);
    int Count() const;

    void Save();
    void ReadFromFiles();
    void ClearUser();
    const YarEventsQueue& GetQueue(int priority) const { return queues[Index(priority)]; }

private:
    static std::size_t Index(int priority) { return priority < 1 || priority > 3 ? 2 : std::size_t(priority - 1); }

    std::array<YarEventsQueue, 3> queues{YarEventsQueue{1, 10}, YarEventsQueue{2, 50}, YarEventsQueue{3, 50}};
};

}  // namespace Games
