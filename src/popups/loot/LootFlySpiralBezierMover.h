#pragma once
#include "engine/Math.h"

namespace Games {

/// Loot's way home on a spiral: away from the target at first, and round to it in a wide bow.
class LootFlySpiralBezierMover {
public:
    LootFlySpiralBezierMover(Engine::Vec2 from, Engine::Vec2 to);
    /// The place at a progress of 0 … 1.
    Engine::Vec2 At(float progress) const;

private:
    Engine::Vec2 from, to;
    float xOffset, yOffset1, yOffset2;
};

}  // namespace Games
