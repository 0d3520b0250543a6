#pragma once
#include "engine/Renderer.h"
#include "foundation/tweens/OwnTween.h"
#include <vector>

namespace Games {

/// A light that sweeps over pictures every four seconds.
class ShineEffect {
public:
    static constexpr float Delay = 3, Duration = 1, ShineLocationFrom = 0, ShineLocationTo = 1;

    ShineEffect() = default;
    ShineEffect(const ShineEffect&) = delete;
    ~ShineEffect() { Stop(); }
    /// An image or a sprite; one added to a running effect joins at once.
    void Add(Engine::Renderer* target);
    void Start();
    void Stop();
    void Play();
    void SetShineLocation(float value);

private:
    std::vector<Engine::Ref<Engine::Renderer>> targets;
    OwnTween tween;
    float shineLocation = 0;
    bool started = false;
};

}  // namespace Games
