#pragma once
#include "events/YarEventSharedId.h"

namespace Games {

/// What conditions ask about timed events. None runs yet.
class YarEventsManagerAccess {
public:
    bool IsActive(YarEventSharedId sid) const { return false; }
    bool IsActive(YarEventType type) const { return false; }
    /// False when it never ran.
    bool GetDelayBetweenStart(YarEventSharedId sid, std::int64_t& delay) const { return false; }
    bool GetDelayBetweenEnd(YarEventSharedId sid, std::int64_t& delay) const { return false; }
};

}  // namespace Games
