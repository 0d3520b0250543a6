#pragma once

#include <cmath>
#include <cstdint>
#include <string_view>

namespace Soundmaker {

/// Random numbers that are the same in every run: each sound throws its own dice, named after it.
class Dice {
public:
    explicit Dice(std::string_view name) {
        for (char c : name) state = (state ^ uint8_t(c)) * 0x100000001b3ull;
        for (int i = 0; i < 8; ++i) Throw();
    }

    /// In [0, 1).
    double Throw() {
        state ^= state << 13;
        state ^= state >> 7;
        state ^= state << 17;
        return double(state >> 11) * 0x1.0p-53;
    }

    double Between(double from, double to) { return from + (to - from) * Throw(); }

    /// Evenly spread for the ear: as many low octaves as high ones.
    double Pitch(double from, double to) { return from * std::pow(to / from, Throw()); }

private:
    uint64_t state = 0xcbf29ce484222325ull;
};

}  // namespace Soundmaker
