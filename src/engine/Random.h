#pragma once
#include "engine/Math.h"
#include <cstdint>
#include <vector>

namespace Engine {

/// The one generator that everything draws from. Unseeded in the game; scripts and tests seed it.
class Random {
public:
    static void Seed(std::uint64_t seed);
    /// A whole number from `from` up to, not including, `to`; `from` when there is none between.
    static int Range(int from, int to);
    /// Any number from `from` to `to`, both included.
    static float Range(float from, float to);
    /// 0 … 1.
    static float Value() { return Range(0.f, 1.f); }
    /// A point inside a circle of radius 1.
    static Vec2 InsideCircle();
    /// The next whole-number draws, in order, for a test.
    static void Script(std::vector<int> draws);
};

}  // namespace Engine
