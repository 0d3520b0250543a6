#include "Take.h"

#include "Loudness.h"
#include "Room.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace Soundmaker {

namespace {

constexpr double PeakLimit = -3;        // dB
constexpr double LoudnessWindow = 0.1;  // seconds; about what the ear takes for one moment
constexpr double Inaudible = -58;       // dB below the peak; what comes later is cut off
constexpr double LowestHz = 70;
constexpr double LeadIn = 0.003;  // seconds of silence; the encoder smears the first touch into it

/// Takes out what phones can't play and what would shift the middle line.
void CutLows(Wave& wave) {
    const double keep = std::exp(-2 * std::numbers::pi * LowestHz / SampleRate);
    for (int pass = 0; pass < 2; ++pass) {
        double last = 0, out = 0;
        for (float& sample : wave) {
            out = keep * (out + sample - last);
            last = sample;
            sample = static_cast<float>(out);
        }
    }
}

/// Takes the edge off the top, as air and wood do.
void SoftenHighs(Wave& wave) {
    const double follow = 1 - std::exp(-2 * std::numbers::pi * 6500 / SampleRate);
    double low = 0;
    for (float& sample : wave) {
        low += follow * (sample - low);
        sample = static_cast<float>(0.35 * sample + 0.65 * low);
    }
}

/// Rounds off the loudest tips; quiet parts pass unchanged.
void Saturate(Wave& wave) {
    const double peak = std::max(Peak(wave), 1e-9);
    for (float& sample : wave) sample = static_cast<float>(std::tanh(1.1 * sample / peak));
}

void CutSilence(Wave& wave) {
    const double floor = Peak(wave) * FromDecibels(Inaudible);
    while (!wave.empty() && std::abs(wave.back()) < floor) wave.pop_back();
    FadeOut(wave, std::min(0.06, 0.3 * wave.size() / SampleRate));
}

}  // namespace

Wave Produce(const Effect& effect) {
    Take take(effect.name);
    effect.play(take);
    Wave& wave = take.wave;

    wave.insert(wave.begin(), static_cast<size_t>(LeadIn * SampleRate), 0.f);
    wave.resize(wave.size() + static_cast<size_t>(0.5 * SampleRate));
    Wave left, right;
    Room(0.55).Hear(wave, left, right);
    Mix(wave, 0, effect.room, left);

    CutLows(wave);
    SoftenHighs(wave);
    Saturate(wave);
    CutSilence(wave);
    const double gain = effect.loudness - Loudness({wave}, LoudnessWindow);
    Scale(wave, FromDecibels(std::min(gain, PeakLimit - ToDecibels(Peak(wave)))));
    return std::move(wave);
}

}  // namespace Soundmaker
