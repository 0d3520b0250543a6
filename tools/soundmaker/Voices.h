#pragma once

#include "Dice.h"
#include "Wave.h"

#include <string_view>
#include <vector>

namespace Soundmaker {

/// Frequency of a note such as "C5", "Bb3" or "F#4".
double Hz(std::string_view note);

/// One way in which a struck thing rings: its frequency against the lowest one, its loudness,
/// and the seconds until it has fallen by 60 dB.
struct Mode {
    double ratio;
    double gain;
    double ring;
};

/// A thing that rings when struck. The ring times hold at `pitch` and shorten above it.
struct Body {
    std::vector<Mode> modes;
    double mallet;  // seconds of contact: the longer, the duller
    double touch;   // loudness of the tick of mallet or nail itself
    double pitch = 440;
    double shorten = 0.6;  // 0 rings equally long at every pitch
};

extern const Body Marimba, Kalimba, Bell, Glass, Wood, Stone, Latch, Drum;
extern const Body Guitar, Ukulele, Harp, Piano, Bass;

/// Strikes a body tuned to `hz`; `ring` stretches or damps it.
Wave Strike(const Body& body, double hz, double ring = 1);

/// A drop or bubble: a round blip whose pitch glides from `hz` by `rise` (2 = an octave up).
Wave Bubble(double hz, double rise, double ring);

/// A soft thump that falls from `hz` to its end pitch, for landings and booms.
Wave Thump(double hz, double endHz, double ring);

/// Air or cloth moving past: a dull, narrow band of noise gliding from one pitch to another.
/// `peak` tells where in its length it is loudest.
Wave Breeze(Dice& dice, double fromHz, double toHz, double seconds, double peak);

/// What air, water, sand or splinters add above a sound's notes: a soft burst of noise between two pitches that
/// dies away by 60 dB over `ring` seconds.
Wave Spray(Dice& dice, double lowHz, double highHz, double ring);

/// Many small pieces falling: `count` strikes between two pitches, dense at first, then fewer.
Wave Crumble(Dice& dice, const Body& body, int count, double lowHz, double highHz, double seconds);

/// A small wooden flute, held for `seconds`: a soft start, some breath, and a tremble that comes late.
Wave Blow(Dice& dice, double hz, double seconds);

/// A held, breathing tone for the background of the music.
Wave Pad(Dice& dice, double hz, double seconds, double attack, double release);

}  // namespace Soundmaker
