#pragma once
#include "engine/Component.h"
#include "foundation/tweens/OwnTween.h"

namespace Games {

/// Base of what keeps a part of a view moving: it runs from enable to disable and needs no code to start it.
class LoopingEffect : public Engine::Component {
public:
    LoopingEffect() = default;
    /// A copy runs by itself.
    LoopingEffect(const LoopingEffect& o) : Component(o) {}

    virtual void Play() = 0;
    virtual void Stop() { tween.Kill(); }
    void Restart() {
        Stop();
        Play();
    }

protected:
    void Enabled() override { Play(); }
    void Disabled() override { Stop(); }

    OwnTween tween;
};

}  // namespace Games
