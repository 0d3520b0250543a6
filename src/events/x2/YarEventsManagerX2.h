#pragma once
#include "engine/Event.h"
#include "wealth/ServerTimer.h"
#include <string>
#include <vector>

namespace Games {

/// A period in which won levels pay events double. Whether a level does is settled when it begins.
class YarEventsManagerX2 : public ServerTimer {
public:
    /// Time was added, hidden or shown. That it has run out nobody tells: displays look at the clock.
    Engine::Event<> OnChangeListeners;
    bool ActiveAtStartLevel = false;

    void UpdateAfterStartLevel() { ActiveAtStartLevel = IsActiveNow(); }
    /// Pictures of what counts double now.
    std::vector<std::string> GetMultiplyItemsIcons() const;

    void Add(std::int64_t secs) { ServerTimer::Add(secs), OnChangeListeners(); }
    void AddHidden(std::int64_t secs) { ServerTimer::AddHidden(secs), OnChangeListeners(); }
    void RemoveHidden(std::int64_t secs) { ServerTimer::RemoveHidden(secs), OnChangeListeners(); }
    void ReadStates(const Engine::Json& data) { ServerTimer::ReadStates(data), OnChangeListeners(); }
    void Clear() { ServerTimer::Clear(), OnChangeListeners(); }
};

}  // namespace Games
