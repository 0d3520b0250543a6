#pragma once
#include "foundation/tweens/OwnTween.h"

namespace Games {

/// While nothing has the player's attention, offers the home screen to whoever waits to show something: one at a time,
/// the most important first. What starts locks the interface, and the rest wait.
class InterfaceDistributor {
public:
    static constexpr float DistributeDelay = .1f;

    InterfaceDistributor() = default;
    InterfaceDistributor(const InterfaceDistributor&) = delete;
    ~InterfaceDistributor() { Stop(); }
    void Start();
    void Stop();
    void Pause();
    void Resume();

private:
    void OnLockersChange();
    void Distribute();
    bool started = false, paused = true;
    OwnTween tween;
};

}  // namespace Games
