#include "Take.h"

#include "Loudness.h"
#include "Room.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace Soundmaker {

constexpr double PeakLimit = -3;        // dB
constexpr double LoudnessWindow = 0.1;  // seconds; about what the ear takes for one moment
constexpr double Inaudible = -58;       // dB below the peak; what comes later is cut off
constexpr double BothEars = 3;          // dB that a sound gains by coming from two loudspeakers
constexpr double LowestHz = 70;
constexpr double LeadIn = 0.003;  // seconds of silence; the encoder smears the first touch into it

/// Takes out what phones can't play and what would shift the middle line.
static void CutLows(Wave& wave) {
    const double keep = std::exp(-2 * std::numbers::pi * LowestHz / SampleRate);
    for (int pass = 0; pass < 2; ++pass) {
        double last = 0, out = 0;
        for (float& sample : wave) {
            out = keep * (out + sample - last);
            last = sample;
            sample = float(out);
        }
    }
}

/// Takes the edge off the top, as air and wood do.
static void SoftenHighs(Wave& wave) {
    const double follow = 1 - std::exp(-2 * std::numbers::pi * 8000 / SampleRate);
    double first = 0, second = 0;
    for (float& sample : wave) {
        first += follow * (sample - first);
        second += follow * (first - second);
        sample = float(0.25 * sample + 0.75 * second);
    }
}

/// Rounds off the loudest tips; quiet parts pass unchanged.
static void Saturate(Wave& wave, double peak) {
    for (float& sample : wave) sample = float(std::tanh(1.1 * sample / peak));
}

static void CutSilence(Wave& left, Wave& right) {
    const double floor = std::max(Peak(left), Peak(right)) * FromDecibels(Inaudible);
    std::size_t length = left.size();
    while (length && std::abs(left[length - 1]) < floor && std::abs(right[length - 1]) < floor) --length;
    for (Wave* wave : {&left, &right}) {
        wave->resize(length);
        FadeOut(*wave, std::min(0.06, 0.3 * length / SampleRate));
    }
}

std::vector<Wave> Produce(const Effect& effect, int number) {
    Take take(effect.name, number);
    effect.play(take);
    Wave& dry = take.wave;

    dry.insert(dry.begin(), std::size_t(LeadIn * SampleRate), 0.f);
    dry.resize(dry.size() + std::size_t(0.5 * SampleRate));
    std::vector<Wave> channels(2);
    Room(0.55).Hear(dry, channels[0], channels[1]);
    for (Wave& wave : channels) {
        Scale(wave, effect.room);
        Mix(wave, 0, 1, dry);
        CutLows(wave);
        SoftenHighs(wave);
    }
    const double loudest = std::max({Peak(channels[0]), Peak(channels[1]), 1e-9});
    for (Wave& wave : channels) Saturate(wave, loudest);
    CutSilence(channels[0], channels[1]);

    const double peak = std::max(Peak(channels[0]), Peak(channels[1]));
    const double gain = effect.loudness + BothEars - Loudness(channels, LoudnessWindow);
    for (Wave& wave : channels) Scale(wave, FromDecibels(std::min(gain, PeakLimit - ToDecibels(peak))));
    return channels;
}

}  // namespace Soundmaker
