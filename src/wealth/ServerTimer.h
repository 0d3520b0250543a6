#pragma once
#include "engine/Json.h"
#include <cstdint>

namespace Games {

/// A period that grants extend, in seconds of the game's clock. Seconds that were just granted may stay hidden until
/// the reward that carries them has landed; shown, they count in full from that moment.
class ServerTimer {
public:
    std::int64_t EndTime = 0;

    void Clear() { *this = {}; }
    void ReadStates(const Engine::Json& data);
    Engine::Json GetStates() const { return Engine::Json::Object().Set("end", EndTime); }

    bool IsActiveNow() const;
    bool IsActiveAt(std::int64_t serverTime) const { return serverTime < EndTime; }
    bool IsActiveVisible() const { return CalcLeftVisible() > 0; }
    std::int64_t CalcLeftVisible() const;
    void Add(std::int64_t secs);
    void AddHidden(std::int64_t secs) { hiddenSecs += secs; }
    void RemoveHidden(std::int64_t secs);

private:
    std::int64_t hiddenSecs = 0;
};

/// Something that costs nothing for a while.
class InfinManager : public ServerTimer {};

}  // namespace Games
