#pragma once
#include "events/YarEventSharedId.h"

namespace Games {

/// What conditions ask about timed events.
class YarEventsManagerAccess {
public:
    bool IsActive(YarEventSharedId sid) const;
    bool IsActive(YarEventType type) const;
    /// Seconds since then; false when it never ran.
    bool GetDelayBetweenStart(YarEventSharedId sid, std::int64_t& delay) const;
    bool GetDelayBetweenEnd(YarEventSharedId sid, std::int64_t& delay) const;
};

/// What reports tell about them.
class YarEventsManagerStatistics {
public:
    /// In percent; 0 when it doesn't run.
    int GetEventProgress(YarEventSharedId sid) const;
    /// The best of that type; -1 when none runs.
    int GetEventProgress(YarEventType type) const;
};

/// For trying things out.
class YarEventsManagerCheats {
public:
    void Clear();
    void ShowActive() const;
    /// False when it doesn't run.
    bool Complete(YarEventSharedId sid);
    void CompleteAll();
    /// False when nothing starts such an event.
    bool StartEvent(YarEventSharedId sid);
    /// Points of a running collecting event, as if a level had brought them.
    void AddKeys(YarEventSharedId sid, int amount);
};

}  // namespace Games
