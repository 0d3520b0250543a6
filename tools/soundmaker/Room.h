#pragma once

#include "Wave.h"

#include <array>

namespace Soundmaker {

/// A small wooden room: a few early reflections, then a soft tail. It remembers what it has heard,
/// so a loop that is played through it twice carries its own tail into its beginning.
class Room {
public:
    /// `seconds`: until the tail has fallen by 60 dB.
    explicit Room(double seconds);

    /// Writes what is heard left and right of `dry`, without the dry sound itself.
    void Hear(const Wave& dry, Wave& left, Wave& right);

private:
    struct Line {
        Wave memory;
        std::size_t place = 0;
        double keep = 0, dull = 0;
    };
    std::array<Line, 8> lines;
    Wave early;
    std::size_t earlyPlace = 0;
};

}  // namespace Soundmaker
