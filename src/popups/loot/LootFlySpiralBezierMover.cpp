#include "popups/loot/LootFlySpiralBezierMover.h"
#include "foundation/tweens/EaseFunctions.h"
#include <algorithm>
#include <cmath>

namespace Games {

LootFlySpiralBezierMover::LootFlySpiralBezierMover(Engine::Vec2 from, Engine::Vec2 to) : from(from), to(to) {
    constexpr float JumpK = .4f;
    const float jump = JumpK * std::min(std::abs(from.x - to.x), std::abs(from.y - to.y));
    xOffset = from.x + (from.x > to.x ? jump : -jump);
    const float towards = from.y > to.y ? -jump / 2 : jump / 2;
    yOffset1 = from.y + towards;
    yOffset2 = from.y - towards;
}

Engine::Vec2 LootFlySpiralBezierMover::At(float progress) const {
    // From one turning point to the next, `begin` and `end` being their progress.
    auto leg = [progress](float a, float b, float begin, float end) {
        return a + (b - a) * EaseFunctions::SineInOut((progress - begin) / (end - begin));
    };
    if (progress >= 1) return to;
    return {progress < .3f ? leg(from.x, xOffset, 0, .3f) : leg(xOffset, to.x, .3f, 1),
        progress < .2f       ? leg(from.y, yOffset1, 0, .2f)
            : progress < .5f ? leg(yOffset1, yOffset2, .2f, .5f)
                             : leg(yOffset2, to.y, .5f, 1)};
}

}  // namespace Games
