#include "Band.h"

#include "Loudness.h"
#include "Room.h"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <sstream>
#include <stdexcept>

namespace Soundmaker {

namespace {

constexpr double PeakLimit = -3;  // dB

/// The file starts this long before the first beat, so that its seam lies in a quiet moment.
constexpr double Upbeat = 0.06;

/// Lifts what lies above the notes: nails, wood and air. A ring, as the piece is played round.
void Brighten(Wave& ring) {
    constexpr double fromHz = 1800, lift = 1.8;
    const double follow = 1 - std::exp(-2 * std::numbers::pi * fromHz / SampleRate);
    double low = 0;
    for (size_t i = ring.size() - std::min<size_t>(ring.size(), 1000); i < ring.size(); ++i)
        low += follow * (ring[i] - low);
    for (float& sample : ring) {
        low += follow * (sample - low);
        sample += static_cast<float>(lift * (sample - low));
    }
}

}  // namespace

std::vector<Note> ReadPart(const char* part, int meter) {
    std::vector<Note> notes;
    std::istringstream words(part);
    double beat = 0, length = 1;
    for (std::string word; words >> word;) {
        if (word == "|") {
            if (std::fmod(beat, meter) > 1e-6)
                throw std::runtime_error("bar " + std::to_string(beat / meter) + " is not full: " + part);
            continue;
        }
        const size_t colon = word.find(':');
        if (colon != std::string::npos) length = std::stod(word.substr(colon + 1));
        if (word[0] != '-') notes.push_back({word.substr(0, colon), beat, length});
        beat += length;
    }
    return notes;
}

std::vector<std::vector<std::string>> ReadBars(const char* bars) {
    std::vector<std::vector<std::string>> result(1);
    std::istringstream words(bars);
    for (std::string word; words >> word;)
        if (word == "|") result.emplace_back();
        else result.back().push_back(word);
    return result;
}

Band::Band(std::string_view name, double beatsPerMinute, int meter, int bars)
    : dice(name), beatSeconds(60 / beatsPerMinute), meter(meter) {
    const auto length = static_cast<size_t>(std::lround(bars * meter * beatSeconds * SampleRate));
    for (Wave* wave : {&left, &right, &room}) wave->resize(length);
}

void Band::Play(double beat, double gain, double pan, double far, const Wave& sound) {
    const double place = std::fmod(beat, meter);
    const double accent = place < 0.01 ? 1 : std::fmod(place, 1) < 0.01 ? 0.92 : 0.8;
    const double at = beat * beatSeconds + Upbeat + dice.Between(-0.006, 0.006);
    const double level = gain * accent * dice.Between(0.88, 1.08);
    const double angle = (pan + 1) * std::numbers::pi / 4;
    MixRound(left, at, level * std::cos(angle), sound);
    MixRound(right, at, level * std::sin(angle), sound);
    MixRound(room, at, level * far, sound);
}

void Band::PlayPart(const char* part, const Body& body, double gain, double pan, double far) {
    for (const Note& note : ReadPart(part, meter)) {
        Wave sound = Strike(body, Hz(note.name), 1.4);
        const auto held = static_cast<size_t>((Seconds(note.length) + 0.5) * SampleRate);
        if (held < sound.size()) {
            sound.resize(held);
            FadeOut(sound, 0.45);
        }
        Play(note.beat, gain, pan, far, sound);
    }
}

std::vector<Wave> Band::Finish(double loudness) {
    Room hall(1.3);
    Wave wetLeft, wetRight;
    for (int round = 0; round < 2; ++round) hall.Hear(room, wetLeft, wetRight);
    Mix(left, 0, 1, wetLeft);
    Mix(right, 0, 1, wetRight);

    std::vector<Wave> channels{std::move(left), std::move(right)};
    for (Wave& channel : channels) Brighten(channel);
    const double gain = FromDecibels(loudness - Loudness(channels, 0));
    const double limit = FromDecibels(PeakLimit);
    for (Wave& channel : channels)
        for (float& sample : channel) sample = static_cast<float>(limit * std::tanh(gain * sample / limit));
    return channels;
}

}  // namespace Soundmaker
