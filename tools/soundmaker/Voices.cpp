#include "Voices.h"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <stdexcept>
#include <string>

namespace Soundmaker {

constexpr double Tau = 2 * std::numbers::pi;

/// The modes of a string plucked at `place` of its length. Stiffness spreads the upper ones;
/// `dull` says how much sooner they die away.
static Body PluckedString(int count, double place, double tilt, double dull, double ring, double mallet, double touch) {
    Body body{{}, mallet, touch, 220, 0.5};
    for (int n = 1; n <= count; ++n) {
        const double stretch = std::sqrt(1 + 0.00012 * n * n);
        const double gain = std::sin(std::numbers::pi * n * place) / std::pow(n, tilt);
        body.modes.push_back({n * stretch, gain, ring / (1 + dull * (n - 1))});
        // A string swings sideways too, a trace sharper and longer; the two beat softly.
        if (n < 6) body.modes.push_back({n * stretch * 1.0011, 0.3 * gain, 1.5 * ring / (1 + dull * (n - 1))});
    }
    return body;
}

/// Rises from 0 and dies away by 60 dB over `ring` seconds.
static double Swell(double t, double attack, double ring) {
    const double rise = t < attack ? 0.5 - 0.5 * std::cos(std::numbers::pi * t / attack) : 1;
    return rise * std::pow(10.0, -3 * t / ring);
}

static double Follow(double hz) { return 1 - std::exp(-Tau * hz / SampleRate); }

static std::size_t Samples(double seconds) { return std::size_t(seconds * SampleRate); }

const Body Marimba{{{1, 1, 0.9}, {3.99, 0.24, 0.22}, {9.8, 0.08, 0.07}}, 0.0006, 0.16};
const Body Kalimba{{{1, 1, 1.3}, {2.01, 0.07, 0.7}, {5.42, 0.13, 0.22}, {12.6, 0.05, 0.06}}, 0.00035, 0.2};
const Body Bell{{{1, 1, 1.8}, {2.756, 0.24, 0.8}, {5.404, 0.09, 0.35}, {8.93, 0.02, 0.15}}, 0.00025, 0.08, 880};
const Body Glass{{{1, 1, 0.16}, {2.32, 0.6, 0.13}, {4.25, 0.25, 0.08}, {6.63, 0.1, 0.05}}, 0.0003, 0.2, 2000};
const Body Wood{
    {{1, 1, 0.085}, {1.56, 0.5, 0.06}, {2.31, 0.35, 0.045}, {3.57, 0.2, 0.03}, {5.1, 0.08, 0.02}}, 0.0005, 0.4, 600};
const Body Stone{
    {{1, 1, 0.06}, {1.41, 0.8, 0.055}, {1.97, 0.6, 0.045}, {2.74, 0.5, 0.035}, {3.66, 0.25, 0.025}}, 0.0005, 0.4, 500};
const Body Latch{{{1, 1, 0.2}, {1.483, 0.6, 0.16}, {2.57, 0.45, 0.11}, {4.11, 0.25, 0.06}}, 0.0003, 0.25, 1200};
const Body Drum{{{1, 1, 0.3}, {1.594, 0.45, 0.17}, {2.136, 0.3, 0.12}, {2.653, 0.18, 0.08}}, 0.002, 0.1, 120};
const Body Guitar = PluckedString(20, 0.21, 1.05, 0.3, 2.0, 0.0003, 0.2);
const Body Ukulele = PluckedString(12, 0.27, 1.2, 0.45, 0.9, 0.0004, 0.25);
const Body Harp = PluckedString(14, 0.34, 1.3, 0.3, 1.7, 0.0003, 0.14);
const Body Piano = PluckedString(16, 0.12, 1.2, 0.16, 3.0, 0.0008, 0.06);  // its hammers wear felt
const Body Bass = PluckedString(14, 0.23, 0.85, 0.28, 1.6, 0.0009, 0.12);

double Hz(std::string_view note) {
    constexpr std::string_view names = "C D EF G A B";
    const std::size_t step = note.empty() ? std::string_view::npos : names.find(note[0]);
    if (note.size() < 2 || step == std::string_view::npos)
        throw std::runtime_error("no such note: " + std::string(note));
    int key = int(step) + 12 * (note.back() - '0' + 1);
    if (note[1] == '#') ++key;
    if (note[1] == 'b') --key;
    return 440 * std::pow(2.0, (key - 69) / 12.0);
}

Wave Strike(const Body& body, double hz, double ring) {
    const double reach = ring * std::pow(std::min(body.pitch / hz, 2.5), body.shorten);
    double longest = 0;
    for (const Mode& mode : body.modes) longest = std::max(longest, mode.ring);
    Wave wave(Samples(longest * reach * 1.1 + body.mallet), 0.f);

    // The mallet presses and lets go; modes faster than its touch are hardly moved.
    Wave push(std::max<std::size_t>(Samples(body.mallet), 2));
    for (std::size_t i = 0; i < push.size(); ++i)
        push[i] = float((1 - std::cos(Tau * (i + 0.5) / push.size())) / push.size());

    for (const Mode& mode : body.modes) {
        const double angle = Tau * hz * mode.ratio / SampleRate;
        if (angle > 0.8 * std::numbers::pi) continue;
        const double keep = std::pow(10.0, -3 / (mode.ring * reach * SampleRate));
        const double turn = 2 * keep * std::cos(angle), back = -keep * keep, drive = mode.gain * std::sin(angle);
        double last = 0, before = 0;
        for (std::size_t i = 0; i < wave.size(); ++i) {
            const double now = turn * last + back * before + (i < push.size() ? drive * push[i] : 0);
            before = last;
            last = now;
            wave[i] += float(now);
        }
    }

    // The dry tick of the touch, in which fingers and wood are recognised.
    Dice dice("touch");
    double low = 0, high = 0;
    for (std::size_t i = 0; i < std::min(wave.size(), Samples(0.02)); ++i) {
        const double noise = dice.Between(-1, 1);
        high += Follow(8000) * (noise - high);
        low += Follow(2500) * (high - low);
        wave[i] += float(2 * body.touch * Swell(i / SampleRate, 0.0005, 0.014) * (high - low));
    }
    FadeOut(wave, 0.01);
    return wave;
}

Wave Bubble(double hz, double rise, double ring) {
    Wave wave(Samples(ring));
    double phase = 0;
    for (std::size_t i = 0; i < wave.size(); ++i) {
        const double t = i / SampleRate;
        phase += Tau * hz * std::pow(rise, t / ring) / SampleRate;
        const double level = Swell(t, 0.0025, ring);
        wave[i] = float(level * (std::sin(phase) + 0.12 * level * std::sin(2 * phase)));
    }
    FadeOut(wave, 0.01);
    return wave;
}

Wave Thump(double hz, double endHz, double ring) {
    Wave wave(Samples(ring));
    double phase = 0;
    for (std::size_t i = 0; i < wave.size(); ++i) {
        const double t = i / SampleRate;
        phase += Tau * (endHz + (hz - endHz) * std::exp(-t / 0.035)) / SampleRate;
        // Overtones let small loudspeakers show a pitch that they can't reach.
        const double level = Swell(t, 0.002, ring);
        wave[i] = float(level * (std::sin(phase) + level * (0.35 * std::sin(2 * phase) + 0.18 * std::sin(3 * phase))));
    }
    FadeOut(wave, 0.01);
    return wave;
}

Wave Breeze(Dice& dice, double fromHz, double toHz, double seconds, double peak) {
    Wave wave(Samples(seconds));
    // A band, then two low passes: much air, no hiss.
    double low[3] = {}, band[3] = {};
    for (std::size_t i = 0; i < wave.size(); ++i) {
        const double p = double(i) / wave.size();
        const double tune = 2 * std::sin(std::numbers::pi * fromHz * std::pow(toHz / fromHz, p) / SampleRate);
        double signal = dice.Between(-1, 1);
        for (int stage = 0; stage < 3; ++stage) {
            low[stage] += tune * band[stage];
            band[stage] += tune * (signal - low[stage] - 0.8 * band[stage]);
            signal = stage ? low[stage] : band[stage];
        }
        const double side = p < peak ? p / peak : (1 - p) / (1 - peak);
        const double level = 0.5 - 0.5 * std::cos(std::numbers::pi * side);
        // Bands grow louder as they widen with pitch; this keeps a glide even.
        wave[i] = float(signal * level / std::sqrt(tune));
    }
    Scale(wave, 1 / std::max(Peak(wave), 1e-9));
    return wave;
}

Wave Spray(Dice& dice, double lowHz, double highHz, double ring) {
    Wave wave(Samples(ring));
    double under[2] = {}, over[2] = {};
    for (std::size_t i = 0; i < wave.size(); ++i) {
        double signal = dice.Between(-1, 1);
        for (int stage = 0; stage < 2; ++stage) {
            over[stage] += Follow(highHz) * (signal - over[stage]);
            under[stage] += Follow(lowHz) * (over[stage] - under[stage]);
            signal = over[stage] - under[stage];
        }
        wave[i] = float(signal * Swell(i / SampleRate, 0.002, ring));
    }
    Scale(wave, 1 / std::max(Peak(wave), 1e-9));
    FadeOut(wave, 0.01);
    return wave;
}

Wave Crumble(Dice& dice, const Body& body, int count, double lowHz, double highHz, double seconds) {
    Wave wave;
    for (int i = 0; i < count; ++i) {
        // One throw a line: compilers differ in which argument of a call they work out first.
        const double when = dice.Throw() * dice.Throw();
        const double gain = (1 - 0.75 * when) * dice.Between(0.25, 1);
        const double hz = dice.Pitch(lowHz, highHz);
        Mix(wave, when * seconds, gain, Strike(body, hz));
    }
    return wave;
}

Wave Blow(Dice& dice, double hz, double seconds) {
    constexpr double attack = 0.07, release = 0.16, settle = 0.25;
    Wave wave(Samples(seconds + release), 0.f);
    const double speed = dice.Between(4.6, 5.2);
    double phase = 0;
    for (std::size_t i = 0; i < wave.size(); ++i) {
        const double t = i / SampleRate;
        double level = t < attack ? 0.5 - 0.5 * std::cos(std::numbers::pi * t / attack) : 1;
        if (t > seconds) level *= 0.5 + 0.5 * std::cos(std::numbers::pi * (t - seconds) / release);
        // The breath finds its note from a little below; later the note trembles.
        const double tremble = std::clamp((t - settle) / 0.4, 0.0, 1.0) * std::sin(Tau * speed * t);
        phase += Tau * hz * (1 - 0.008 * std::exp(-t / 0.03) + 0.003 * tremble) / SampleRate;
        const double loud = level * (1 + 0.08 * tremble);
        const double tone = std::sin(phase) + 0.2 * loud * std::sin(2 * phase) + 0.11 * loud * std::sin(3 * phase) +
            0.03 * std::sin(4 * phase);
        wave[i] = float(loud * tone);
    }
    Mix(wave, 0, 0.035, Breeze(dice, 2.5 * hz, 2.5 * hz, seconds, 0.15));
    Mix(wave, 0, 0.05, Spray(dice, 1500, 5000, 0.08));
    return wave;
}

/// One turn of the pad's tone; a pad needs far too many of them to work each out.
static std::vector<double> PadTurn() {
    const double overtones[] = {1, 0.32, 0.16, 0.06, 0.03};
    std::vector<double> turn(4097);
    for (std::size_t i = 0; i < turn.size(); ++i)
        for (int n = 0; n < 5; ++n) turn[i] += overtones[n] / 3 * std::sin((n + 1) * Tau * double(i) / 4096);
    return turn;
}

Wave Pad(Dice& dice, double hz, double seconds, double attack, double release) {
    static const std::vector<double> turn = PadTurn();
    Wave wave(Samples(seconds + release), 0.f);
    for (double detune : {-0.0021, 0.0004, 0.0024}) {
        const double drift = dice.Throw() * Tau;
        double phase = dice.Throw(), step = 0;  // in turns
        for (std::size_t i = 0; i < wave.size(); ++i) {
            const double t = i / SampleRate;
            if (i % 64 == 0) step = hz * (1 + detune + 0.0006 * std::sin(Tau * 0.31 * t + drift)) / SampleRate;
            phase += step;
            if (phase >= 1) phase -= 1;
            double level = t < attack ? 0.5 - 0.5 * std::cos(std::numbers::pi * t / attack) : 1;
            if (t > seconds) level *= 0.5 + 0.5 * std::cos(std::numbers::pi * (t - seconds) / release);
            const double place = 4096 * phase;
            const auto below = std::size_t(place);
            wave[i] += float(level * (turn[below] + (place - double(below)) * (turn[below + 1] - turn[below])));
        }
    }
    return wave;
}

}  // namespace Soundmaker
