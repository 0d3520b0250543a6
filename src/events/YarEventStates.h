#pragma once
#include "engine/Json.h"
#include "events/YarEventSharedId.h"

namespace Games {

enum class YarEventStatus { None, Purchasing, Completed };

/// What is saved of one event. It stays after the event's end, since conditions ask how long ago that was.
class YarEventStates {
public:
    YarEventStates(YarEventSharedId sid, const Engine::Json& record);
    YarEventStates(const YarEventStates&) = delete;
    virtual ~YarEventStates() = default;

    const YarEventSharedId SharedId;
    YarEventStatus Status = YarEventStatus::None;
    std::int64_t StartTime = 0, EndTime = 0;  // in seconds of the game's clock
    int NumOfStarts = 0;

    /// Everything but the number of starts, and what counts over all runs.
    virtual void ClearForStart();
    virtual Engine::Json GetStates() const;
    /// At the next tick.
    static void Save();

    /// Whose record it is; false, with a line in the log, when that can't be read.
    static bool TryGetSharedId(const Engine::Json& record, YarEventSharedId& sid);

private:
    const Engine::Json read;  // may hold what only newer versions know
};

}  // namespace Games
