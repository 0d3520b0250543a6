#include "Wave.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace Soundmaker {

void Mix(Wave& wave, double at, double gain, const Wave& sound) {
    const auto start = std::size_t(std::lround(at * SampleRate));
    wave.resize(std::max(wave.size(), start + sound.size()));
    for (std::size_t i = 0; i < sound.size(); ++i) wave[start + i] += float(gain * sound[i]);
}

void MixRound(Wave& ring, double at, double gain, const Wave& sound) {
    const auto length = long(ring.size());
    long place = std::lround(at * SampleRate) % length;
    if (place < 0) place += length;
    for (float sample : sound) {
        ring[std::size_t(place)] += float(gain * sample);
        if (++place == length) place = 0;
    }
}

void Scale(Wave& wave, double gain) {
    for (float& sample : wave) sample *= float(gain);
}

double Peak(const Wave& wave) {
    double peak = 0;
    for (float sample : wave) peak = std::max(peak, std::abs(double(sample)));
    return peak;
}

void FadeOut(Wave& wave, double seconds) {
    const std::size_t length = std::min(wave.size(), std::size_t(seconds * SampleRate));
    for (std::size_t i = 0; i < length; ++i) {
        const double angle = std::numbers::pi * double(i) / double(length);
        wave[wave.size() - 1 - i] *= float(0.5 - 0.5 * std::cos(angle));
    }
}

double FromDecibels(double decibels) { return std::pow(10.0, decibels / 20); }
double ToDecibels(double gain) { return 20 * std::log10(std::max(gain, 1e-9)); }

}  // namespace Soundmaker
