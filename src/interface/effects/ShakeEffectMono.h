#pragma once
#include "engine/Component.h"
#include "engine/Math.h"
#include <vector>

namespace Games {

/// Shakes its object for a while, by a curve. Blasts that come together make it stronger and longer, not twice.
class ShakeEffectMono : public Engine::Component {
public:
    /// Strength over the time: points [time, value] from 0 to 1, in order.
    std::vector<Engine::Vec2> Curve{{0, 0}, {.1f, 1}, {1, 0}};

    void TryPlay(float duration, float strength);
    /// Its object stands where it did before.
    void End();
    bool Playing() const { return playing; }
    /// How far its object is from its place now.
    Engine::Vec3 Offset() const;
    void Describe(Engine::Fields& f) override;

protected:
    void Update() override;
    void Disabled() override { End(); }

private:
    float Evaluate(float t) const;

    float duration = 1, strength = 0, playingTime = 0;
    bool playing = false;
    Engine::Vec3 startPosition;
};

}  // namespace Games
