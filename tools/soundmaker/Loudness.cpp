#include "Loudness.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace Soundmaker {

namespace {

struct Biquad {
    double b0, b1, b2, a1, a2;
    double x1 = 0, x2 = 0, y1 = 0, y2 = 0;

    double Next(double x) {
        const double y = b0 * x + b1 * x1 + b2 * x2 - a1 * y1 - a2 * y2;
        x2 = x1, x1 = x, y2 = y1, y1 = y;
        return y;
    }
};

}  // namespace

/// ITU-R BS.1770's two filters, worked out for our sample rate.
static Biquad HeadShelf() {
    const double k = std::tan(std::numbers::pi * 1681.974450955533 / SampleRate), q = 0.7071752369554196;
    const double high = std::pow(10.0, 3.999843853973347 / 20), band = std::pow(high, 0.4996667741545416);
    const double a0 = 1 + k / q + k * k;
    return {(high + band * k / q + k * k) / a0, 2 * (k * k - high) / a0, (high - band * k / q + k * k) / a0,
        2 * (k * k - 1) / a0, (1 - k / q + k * k) / a0};
}

static Biquad LowCut() {
    const double k = std::tan(std::numbers::pi * 38.13547087602444 / SampleRate), q = 0.5003270373238773;
    const double a0 = 1 + k / q + k * k;
    return {1, -2, 1, 2 * (k * k - 1) / a0, (1 - k / q + k * k) / a0};
}

double Loudness(const std::vector<Wave>& channels, double window) {
    const std::size_t length = channels[0].size();
    const std::size_t width = window > 0 ? std::size_t(window * SampleRate) : length;
    std::vector<double> power(length, 0.0);
    for (const Wave& channel : channels) {
        Biquad shelf = HeadShelf(), cut = LowCut();
        for (std::size_t i = 0; i < length; ++i) {
            const double heard = cut.Next(shelf.Next(channel[i]));
            power[i] += heard * heard;
        }
    }
    double sum = 0, most = 0;
    for (std::size_t i = 0; i < length; ++i) {
        sum += power[i];
        if (i >= width) sum -= power[i - width];
        most = std::max(most, sum);
    }
    return -0.691 + 10 * std::log10(std::max(most / double(width), 1e-12));
}

}  // namespace Soundmaker
