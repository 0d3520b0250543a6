#include "engine/Random.h"
#include <random>

namespace Engine {

namespace {

struct Generator {
    std::uint64_t state = std::random_device()() * 0x9E3779B97F4A7C15ull + std::random_device()();
    std::vector<int> script;
    std::size_t played = 0;

    std::uint32_t Next() {  // PCG-XSH-RR 64/32
        std::uint64_t old = state;
        state = old * 6364136223846793005ull + 1442695040888963407ull;
        std::uint32_t x = std::uint32_t(((old >> 18) ^ old) >> 27), r = old >> 59;
        return x >> r | x << (-r & 31);
    }
};

}  // namespace

// Shared by all games of a run: a seeded run stays one sequence.
static Generator& Shared() {
    static Generator generator;
    return generator;
}

void Random::Seed(std::uint64_t seed) {
    auto& g = Shared();
    g.script.clear();
    g.state = seed + 1442695040888963407ull;
    g.Next();
}

int Random::Range(int from, int to) {
    auto& g = Shared();
    if (to <= from) return from;
    if (g.played < g.script.size()) return std::clamp(g.script[g.played++], from, to - 1);
    auto span = std::uint64_t(std::int64_t(to) - from);
    return int(from + std::int64_t(g.Next() * span >> 32));
}

float Random::Range(float from, float to) { return from + (to - from) * (float(Shared().Next() >> 8) / 16777215.f); }

Vec2 Random::InsideCircle() {
    float angle = Range(0.f, 2 * Pi), radius = std::sqrt(Value());
    return {std::cos(angle) * radius, std::sin(angle) * radius};
}

void Random::Script(std::vector<int> draws) {
    Shared().script = std::move(draws);
    Shared().played = 0;
}

}  // namespace Engine
