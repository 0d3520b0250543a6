#pragma once
#include "engine/Event.h"
#include "engine/Json.h"
#include "wealth/TimestampId.h"
#include <cstdint>
#include <map>

namespace Games {

/// When things that matter once happened, in seconds of the game's clock. Any number is an id; TimestampId names the
/// known ones.
class TimestampsManager {
public:
    Engine::Event<> OnChangeListeners;

    bool Has(int id) const { return times.contains(id); }
    bool Has(TimestampId id) const { return Has(int(id)); }
    /// It happened within the last so many seconds.
    bool HasCooldown(int id, float duration) const;
    bool HasCooldown(TimestampId id, float duration) const { return HasCooldown(int(id), duration); }
    void Set(int id, std::int64_t time);
    void Set(TimestampId id, std::int64_t time) { Set(int(id), time); }
    /// Now.
    void Set(int id);
    void Set(TimestampId id) { Set(int(id)); }
    void Remove(int id);
    void Clear();

    void ReadStates(const Engine::Json& data);
    Engine::Json GetStates() const;

private:
    std::map<int, std::int64_t> times;
};

}  // namespace Games
