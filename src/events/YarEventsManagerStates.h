#pragma once
#include "events/YarEventStates.h"
#include <map>
#include <memory>

namespace Games {

/// What is saved of all events that ever ran.
class YarEventsManagerStates {
public:
    /// Gets the whole save, and lets the events go on that ran when it was written. Throws PartlyRead at the end when
    /// one was damaged.
    void ReadStates(const Engine::Json& save);
    Engine::Json GetStates() const;

    /// A fresh record when there is none.
    YarEventStates& GetStates(YarEventSharedId sid);
    YarEventStates* FindStates(YarEventSharedId sid) const;
    void Clear() { dict.clear(); }

private:
    bool TryAddStates(const Engine::Json& record);
    std::map<YarEventSharedId, std::unique_ptr<YarEventStates>> dict;
};

}  // namespace Games
