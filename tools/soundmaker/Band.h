#pragma once

#include "Voices.h"

#include <string>
#include <vector>

namespace Soundmaker {

/// A note of a written part; beats count from the start of the piece.
struct Note {
    std::string name;
    double beat;
    double length;
};

/// Reads "G4:.5 C5 E5:2 -:1 | …": note and length in beats; a length holds until the next one, - is a rest.
/// Throws when a bar doesn't hold `meter` beats.
std::vector<Note> ReadPart(const char* part, int meter);

/// Splits "C3 G3 | A2 E3 | …" into the notes of each bar, which have no length of their own.
std::vector<std::vector<std::string>> ReadBars(const char* bars);

/// Players who play one piece as a loop without a seam: what rings over the end sounds at the beginning.
class Band {
public:
    Band(std::string_view name, double beatsPerMinute, int meter, int bars);

    /// Plays a sound on a beat; `pan` from -1 (left) to 1, `far` is how much of the room is heard with it.
    /// A good player is never quite even, nor quite on time.
    void Play(double beat, double gain, double pan, double far, const Wave& sound);

    /// A whole melody on one instrument; a note is damped softly where it ends.
    void PlayPart(const char* part, const Body& body, double gain, double pan, double far);

    /// Left and right, at a loudness in dB over the whole piece.
    std::vector<Wave> Finish(double loudness);

    double Seconds(double beats) const { return beats * beatSeconds; }

    Dice dice;

private:
    double beatSeconds;
    int meter;
    Wave left, right, room;
};

/// The pieces, as two channels each.
std::vector<Wave> PlayLevelMusic();
std::vector<Wave> PlayHomeMusic();

}  // namespace Soundmaker
