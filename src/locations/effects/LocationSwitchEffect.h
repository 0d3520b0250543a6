#pragma once
#include "engine/Event.h"

namespace Games {

class Location;

enum class LocationSwitchEffectType { Empty, BlackScreen, Guide };

/// Covers the screen while one location goes and the next comes: Appear, then Disappear, each of which tells when it is
/// done.
class LocationSwitchEffect {
public:
    Engine::Event<> OnCompleteListeners;

    explicit LocationSwitchEffect(LocationSwitchEffectType type) : Type(type) {}
    LocationSwitchEffect(const LocationSwitchEffect&) = delete;
    virtual ~LocationSwitchEffect() = default;

    const LocationSwitchEffectType Type;
    virtual void Appear(Location* next) { Complete(); }
    virtual void Disappear() { Complete(); }
    /// It waits for its next use.
    virtual void Clear() {}

protected:
    void Complete() { OnCompleteListeners(); }
};

}  // namespace Games
