#pragma once

#include "Voices.h"

#include <array>
#include <functional>
#include <map>
#include <string>
#include <tuple>
#include <vector>

namespace Soundmaker {

/// A chord as it is accompanied: two bass notes, then four tones from below.
struct Chord {
    std::string_view name;
    std::string_view bass, fifth;
    std::array<std::string_view, 4> tones;
};

/// Reads "C Am7 | F G …", one chord a bar; the bar lines are only for the eye. Throws for an unknown one.
std::vector<Chord> ReadChords(const char* names);

/// How a note is played that is held for some seconds.
using Player = std::function<Wave(std::string_view note, double seconds)>;

/// Players who play one tune together.
class Band {
public:
    /// `swing` is how many beats the second half of each beat comes late.
    Band(std::string_view name, double beatsPerMinute, int meter, int bars, double swing = 0);

    /// Plays a sound on a beat; `pan` from -1 (left) to 1, `far` is how much of the room is heard with it.
    /// A good player is never quite even, nor quite on time.
    void Play(double beat, double gain, double pan, double far, const Wave& sound);
    void Play(
        double beat, double gain, double pan, double far, const Body& body, std::string_view note, double ring = 1);

    /// A whole melody: "G4:.5 C5 E5:2 -:1 | …", notes and their lengths in beats. A length holds until the next one,
    /// - is a rest. Each phrase swells a little and dies away. Throws when a bar isn't full.
    void PlayPart(const char* part, const Player& player, double gain, double pan, double far);
    /// On a struck or plucked instrument; a note is damped softly where it ends.
    void PlayPart(const char* part, const Body& body, double gain, double pan, double far);

    /// The tones of one bar's chord, by their numbers in evenly spread places: "0 213 12". Blanks are rests.
    void Pick(int bar, const Chord& chord, std::string_view fingers, const Body& body, double gain, double pan);
    /// All four tones, from below.
    void Strum(double beat, const Chord& chord, const Body& body, double gain, double pan, double ring);
    /// Strings hold the chord for a bar.
    void Hold(int bar, const Chord& chord, double gain);

    double Seconds(double beats) const { return beats * beatSeconds; }

    /// Tunes one after another as a loop without a seam, left and right: what rings over the end sounds at the
    /// beginning. `loudness` in dB over the whole.
    static std::vector<Wave> Loop(std::vector<Band> tunes, double loudness);
    /// Seconds until the last bar is over.
    double Length() const { return At(bars * meter); }

    Dice dice;

private:
    double At(double beat) const;
    const Wave& Struck(const Body& body, std::string_view note, double ring);

    double beatSeconds, swing;
    int meter, bars;
    Wave left, right, room;
    std::map<std::tuple<const Body*, std::string, double>, Wave> struck;
};

std::vector<Wave> PlayLevelMusic(int take);
std::vector<Wave> PlayHomeMusic();

}  // namespace Soundmaker
