#include "Band.h"

#include "Loudness.h"
#include "Room.h"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <sstream>
#include <stdexcept>

namespace Soundmaker {

constexpr double PeakLimit = -3;  // dB

/// The loop starts this long before the first beat, so that its seam lies in a quiet moment.
constexpr double Upbeat = 0.06;

/// A tune takes its time at the end: over these beats it slows down by this share.
constexpr double SlowBeats = 4, SlowBy = 0.22;

constexpr double HallSeconds = 1.3;

namespace {

struct Note {
    std::string name;
    double beat, length;
    double swell;  // 0 at the ends of its phrase, 1 in the middle
};

}  // namespace

// Tones lie between G3 and A4, so that chords follow each other in small steps.
constexpr Chord Chords[] = {
    {"C", "C3", "G2", {"G3", "C4", "E4", "G4"}},
    {"C9", "C3", "G2", {"G3", "D4", "E4", "G4"}},
    {"C/E", "E3", "C3", {"G3", "C4", "E4", "G4"}},
    {"C7", "C3", "G2", {"Bb3", "C4", "E4", "G4"}},
    {"Csus", "C3", "G2", {"Bb3", "C4", "F4", "G4"}},
    {"D", "D3", "A2", {"A3", "D4", "F#4", "A4"}},
    {"D7", "D3", "A2", {"A3", "C4", "F#4", "A4"}},
    {"Dm", "D3", "A2", {"A3", "D4", "F4", "A4"}},
    {"Dm7", "D3", "A2", {"A3", "C4", "F4", "A4"}},
    {"Em", "E3", "B2", {"G3", "B3", "E4", "G4"}},
    {"Em7", "E3", "B2", {"G3", "B3", "D4", "G4"}},
    {"F", "F2", "C3", {"A3", "C4", "F4", "A4"}},
    {"F7+", "F2", "C3", {"A3", "C4", "E4", "A4"}},
    {"F/A", "A2", "C3", {"A3", "C4", "F4", "A4"}},
    {"G", "G2", "D3", {"G3", "B3", "D4", "G4"}},
    {"G7", "G2", "D3", {"G3", "B3", "D4", "F4"}},
    {"G/B", "B2", "G2", {"G3", "B3", "D4", "G4"}},
    {"Gsus", "G2", "D3", {"G3", "C4", "D4", "G4"}},
    {"Gm7", "G2", "D3", {"Bb3", "D4", "F4", "G4"}},
    {"Am", "A2", "E3", {"A3", "C4", "E4", "A4"}},
    {"Am7", "A2", "E3", {"G3", "C4", "E4", "A4"}},
    {"Bm7", "B2", "F#3", {"A3", "B3", "D4", "F#4"}},
    {"Bb", "Bb2", "F2", {"Bb3", "D4", "F4", "Bb4"}},
};

std::vector<Chord> ReadChords(const char* names) {
    std::vector<Chord> chords;
    std::istringstream words(names);
    for (std::string word; words >> word;) {
        if (word == "|") continue;
        auto found =
            std::find_if(std::begin(Chords), std::end(Chords), [&](auto& chord) { return chord.name == word; });
        if (found == std::end(Chords)) throw std::runtime_error("no such chord: " + word);
        chords.push_back(*found);
    }
    return chords;
}

static std::vector<Note> ReadPart(const char* part, int meter) {
    std::vector<Note> notes;
    std::istringstream words(part);
    double beat = 0, length = 1;
    std::size_t phrase = 0;  // where it begins
    auto endPhrase = [&] {
        for (std::size_t i = phrase; i < notes.size(); ++i)
            notes[i].swell = std::sin(std::numbers::pi * (double(i - phrase) + 0.5) / double(notes.size() - phrase));
        phrase = notes.size();
    };
    for (std::string word; words >> word;) {
        if (word == "|") {
            if (std::fmod(beat + 1e-6, meter) > 2e-6)
                throw std::runtime_error("bar " + std::to_string(beat / meter) + " is not full: " + part);
            continue;
        }
        const std::size_t colon = word.find(':');
        if (colon != std::string::npos) length = std::stod(word.substr(colon + 1));
        if (word[0] == '-') endPhrase();
        else notes.push_back({word.substr(0, colon), beat, length, 0});
        beat += length;
    }
    endPhrase();
    return notes;
}

/// Lifts what lies above the notes: nails, wood and air. A ring, as the piece is played round.
static void Brighten(Wave& ring) {
    constexpr double fromHz = 1800, lift = 2.4;
    const double follow = 1 - std::exp(-2 * std::numbers::pi * fromHz / SampleRate);
    double low = 0;
    for (std::size_t i = ring.size() - std::min<std::size_t>(ring.size(), 1000); i < ring.size(); ++i)
        low += follow * (ring[i] - low);
    for (float& sample : ring) {
        low += follow * (sample - low);
        sample += float(lift * (sample - low));
    }
}

Band::Band(std::string_view name, double beatsPerMinute, int meter, int bars, double swing)
    : dice(name), beatSeconds(60 / beatsPerMinute), swing(swing), meter(meter), bars(bars) {}

double Band::At(double beat) const {
    const double whole = std::floor(beat + 1e-6), part = std::max(beat - whole, 0.0);
    const double late = std::max(0.0, beat - (bars * meter - SlowBeats));
    return beatSeconds * (beat + 2 * swing * std::min(part, 1 - part) + SlowBy * late * late / (2 * SlowBeats));
}

void Band::Play(double beat, double gain, double pan, double far, const Wave& sound) {
    const double place = std::fmod(beat, meter);
    const double accent = place < 0.01 ? 1 : std::fmod(place, 1) < 0.01 ? 0.92 : 0.8;
    const double at = At(beat) + Upbeat + dice.Between(-0.006, 0.006);
    const double level = gain * accent * dice.Between(0.88, 1.08);
    const double angle = (pan + 1) * std::numbers::pi / 4;
    Mix(left, at, level * std::cos(angle), sound);
    Mix(right, at, level * std::sin(angle), sound);
    Mix(room, at, level * far, sound);
}

const Wave& Band::Struck(const Body& body, std::string_view note, double ring) {
    Wave& wave = struck[{&body, std::string(note), ring}];
    if (wave.empty()) wave = Strike(body, Hz(note), ring);
    return wave;
}

void Band::Play(
    double beat, double gain, double pan, double far, const Body& body, std::string_view note, double ring) {
    Play(beat, gain, pan, far, Struck(body, note, ring));
}

void Band::PlayPart(const char* part, const Player& player, double gain, double pan, double far) {
    for (const Note& note : ReadPart(part, meter))
        Play(note.beat, gain * (0.84 + 0.22 * note.swell), pan, far, player(note.name, Seconds(note.length)));
}

void Band::PlayPart(const char* part, const Body& body, double gain, double pan, double far) {
    PlayPart(
        part,
        [&](std::string_view name, double seconds) {
            Wave sound = Struck(body, name, 1.4);
            const auto held = std::size_t((seconds + 0.5) * SampleRate);
            if (held < sound.size()) {
                sound.resize(held);
                FadeOut(sound, 0.45);
            }
            return sound;
        },
        gain, pan, far);
}

void Band::Pick(int bar, const Chord& chord, std::string_view fingers, const Body& body, double gain, double pan) {
    for (std::size_t i = 0; i < fingers.size(); ++i)
        if (fingers[i] != ' ')
            Play(bar * meter + double(i) * meter / double(fingers.size()), gain, pan, 0.3, body,
                chord.tones[std::size_t(fingers[i] - '0')]);
}

void Band::Strum(double beat, const Chord& chord, const Body& body, double gain, double pan, double ring) {
    for (std::string_view tone : chord.tones) {
        Play(beat, gain, pan, 0.3, body, tone, ring);
        beat += 0.02 / beatSeconds;
    }
}

void Band::Hold(int bar, const Chord& chord, double gain) {
    double pan = -0.6;
    for (std::string_view tone : chord.tones) {
        Play(bar * meter, gain, pan, 0.5, Pad(dice, Hz(tone), Seconds(meter) - 0.2, 0.7, 1.0));
        pan += 0.4;
    }
}

std::vector<Wave> Band::Loop(std::vector<Band> tunes, double loudness) {
    double length = 0;
    for (const Band& tune : tunes) length += tune.Length();
    Wave left(std::size_t(length * SampleRate), 0.f), right = left, room = left;
    double start = 0;
    for (const Band& tune : tunes) {
        const double level = FromDecibels(-Loudness({tune.left, tune.right}, 0));  // all are equally loud
        MixRound(left, start, level, tune.left);
        MixRound(right, start, level, tune.right);
        MixRound(room, start, level, tune.room);
        start += tune.Length();
    }

    Room hall(HallSeconds);
    Wave wetLeft, wetRight;
    const std::size_t tail = std::min(room.size(), std::size_t(2 * HallSeconds * SampleRate));
    hall.Hear(Wave(room.end() - long(tail), room.end()), wetLeft, wetRight);
    hall.Hear(room, wetLeft, wetRight);
    Mix(left, 0, 1, wetLeft);
    Mix(right, 0, 1, wetRight);

    std::vector<Wave> channels{std::move(left), std::move(right)};
    for (Wave& channel : channels) Brighten(channel);
    const double gain = FromDecibels(loudness - Loudness(channels, 0));
    const double limit = FromDecibels(PeakLimit);
    for (Wave& channel : channels)
        for (float& sample : channel) sample = float(limit * std::tanh(gain * sample / limit));
    return channels;
}

}  // namespace Soundmaker
