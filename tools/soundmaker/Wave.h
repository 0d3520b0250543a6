#pragma once

#include <cstddef>
#include <vector>

namespace Soundmaker {

constexpr double SampleRate = 44100;

/// One channel of sound.
using Wave = std::vector<float>;

/// Adds `sound` to `wave`, starting at `at` seconds; the wave grows as needed.
void Mix(Wave& wave, double at, double gain, const Wave& sound);

/// As Mix, in a ring: what runs over the end sounds at the beginning. For loops.
void MixRound(Wave& ring, double at, double gain, const Wave& sound);

double Peak(const Wave& wave);

void Scale(Wave& wave, double gain);

/// Fades the last `seconds` to silence.
void FadeOut(Wave& wave, double seconds);

double FromDecibels(double decibels);
double ToDecibels(double gain);

}  // namespace Soundmaker
