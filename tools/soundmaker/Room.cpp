#include "Room.h"

#include <cmath>

namespace Soundmaker {

Room::Room(double seconds) : early(4096) {
    constexpr std::array<std::size_t, 8> lengths{1103, 1327, 1559, 1777, 1999, 2213, 2423, 2687};
    for (std::size_t i = 0; i < lines.size(); ++i) {
        lines[i].memory.resize(lengths[i]);
        lines[i].keep = std::pow(10.0, -3.0 * lengths[i] / (seconds * SampleRate));
    }
}

void Room::Hear(const Wave& dry, Wave& left, Wave& right) {
    struct Tap {
        std::size_t delay;
        double left, right;
    };
    constexpr Tap taps[] = {{331, 0.42, 0.10}, {487, 0.12, 0.38}, {739, 0.28, 0.15}, {1013, -0.10, -0.26},
        {1427, 0.18, 0.08}, {1801, 0.06, 0.16}};
    left.resize(dry.size());
    right.resize(dry.size());
    for (std::size_t i = 0; i < dry.size(); ++i) {
        early[earlyPlace] = dry[i];
        double l = 0, r = 0;
        for (const Tap& tap : taps) {
            const double heard = early[(earlyPlace - tap.delay) % early.size()];
            l += tap.left * heard;
            r += tap.right * heard;
        }
        earlyPlace = (earlyPlace + 1) % early.size();

        double out[8], sum = 0;
        for (std::size_t n = 0; n < 8; ++n) {
            Line& line = lines[n];
            line.dull += 0.42 * (line.memory[line.place] - line.dull);
            out[n] = line.dull * line.keep;
            sum += out[n];
            (n % 2 ? r : l) += 0.3 * (n < 4 ? out[n] : -out[n]);
        }
        for (std::size_t n = 0; n < 8; ++n) {
            Line& line = lines[n];
            line.memory[line.place] = float(out[n] - sum / 4 + 0.5 * dry[i] * (n % 3 ? 1 : -1));
            line.place = (line.place + 1) % line.memory.size();
        }
        left[i] = float(l);
        right[i] = float(r);
    }
}

}  // namespace Soundmaker
