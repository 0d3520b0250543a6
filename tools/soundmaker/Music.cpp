#include "Band.h"

#include <future>
#include <string>

namespace Soundmaker {

/// Seeds in a small gourd.
static Wave Shaker(Dice& dice) {
    Wave wave = Crumble(dice, Wood, 14, 2300, 4300, 0.06);
    Mix(wave, 0, 0.5, Spray(dice, 4500, 12000, 0.09));
    return wave;
}

/// A brush on a drum's skin.
static Wave Brush(Dice& dice) {
    Wave wave = Spray(dice, 1500, 7000, 0.16);
    Mix(wave, 0, 0.5, Thump(240, 170, 0.06));
    return wave;
}

static Player Flute(Band& band) {
    return [&band](std::string_view note, double seconds) { return Blow(band.dice, Hz(note), seconds); };
}

/// A hand on a frame drum.
static Wave HandDrum(double ring) { return Strike(Drum, 104, ring); }

// The level's music: four tunes of one family, two a take. Each begins with the same call, up a fourth and two steps
// on, and goes its own way from there: another key or metre, another one who leads. They are heard for hours, so there
// is much air between the phrases. C and F major hold the notes of the effects; in G the C of most matches would rub
// against the B.

/// A walk between the beds, in C: the kalimba calls, the marimba leads in the middle and answers at the end.
static Band BetweenTheBeds() {
    constexpr int meter = 4, bars = 28;
    Band band("between_the_beds", 96, meter, bars, 0.03);
    band.PlayPart(
        "-:4 | -:4 | "
        "-:.5 G4 C5 D5 E5:2 | -:.5 E5 D5 C5 A4:2 | -:.5 A4 C5 D5 E5:1 C5 | D5:3 -:1 | "
        "-:.5 G4 C5 D5 E5:1 G5 | A5:1.5 G5:.5 E5:2 | -:.5 F5 E5 D5 C5:1 A4 | D5:1.5 C5:.5 B4:2 | "
        "-:4 | -:4 | -:4 | -:2 G5:.5 E5 G5:1 | -:4 | -:4 | -:4 | -:2 B4:.5 D5 G5:1 | "
        "-:4 | E5:1.5 D5:.5 C5:2 | -:.5 A4 C5 F5 A5:1 G5 | G5:.5 F5 D5:1 B4:2 | "
        "-:.5 G4 C5 D5 E5:1 G5 | A5:1.5 C6:.5 A5:2 | G5:1 F5:.5 D5 B4:1 D5 | C5:3 -:1 | "
        "-:4 | -:4",
        Kalimba, 0.40, 0.12, 0.4);
    band.PlayPart(
        "-:4 | -:4 | -:4 | -:4 | -:4 | -:4 | -:4 | -:4 | -:4 | -:4 | "
        "A4:2 C5:1 E5 | D5:3 B4:1 | A4:1 C5 D5 F5 | E5:2 -:2 | "
        "A5:1 G5 E5 C5 | B4:1 D5 G5:2 | F5:1 E5 C5 A4 | D5:2 -:2 | "
        "-:.5 G4 C5 D5 E5:2 | -:2.5 A4:.5 G4 E4 | -:4 | -:2.5 D4:.5 F4 G4 | "
        "-:4 | -:2.5 A4:.5 F4 C4 | -:4 | -:1 E4:.5 G4 C5 D5 E5 G5 | "
        "-:4 | -:4",
        Marimba, 0.46, -0.25, 0.4);
    band.PlayPart(
        "-:4 | -:4 | -:4 | -:4 | -:4 | -:4 | -:4 | -:4 | -:4 | -:2.5 G5:.5 B5 D6 | "
        "-:4 | -:4 | -:4 | -:4 | -:4 | -:4 | -:4 | -:4 | -:4 | -:4 | -:4 | -:4 | -:4 | -:4 | -:4 | -:4 | "
        "-:.5 C5 F5 A5 C6:2 | -:.5 D5 G5 B5 D6:2",
        Bell, 0.09, 0.45, 0.7);
    band.PlayPart(
        "-:4 | -:4 | -:4 | -:4 | -:4 | -:4 | -:4 | -:4 | -:4 | -:4 | "
        "-:4 | -:4 | -:4 | -:4 | -:4 | -:4 | -:4 | -:4 | "
        "-:4 | -:4 | -:4 | -:4 | E5:4 | F5:4 | D5:4 | E5:3 -:1 | -:4 | -:4",
        Flute(band), 0.07, 0.3, 0.6);

    const auto chords = ReadChords(
        "C C9 | C Am7 F7+ Gsus C/E Am7 Dm7 G | F7+ Em7 Dm7 C9 F7+ Em7 Dm7 G7 | "
        "C9 Am7 F G7 C/E F G7 C | F G/B");
    constexpr std::string_view fingers[] = {"0 213 12", "0 2 3 21", "01231321", "0 213 2 "};
    for (int bar = 0; bar < bars; ++bar) {
        const Chord& chord = chords[bar];
        const int start = bar * meter;
        const bool middle = bar >= 10 && bar < 18;
        band.Pick(bar, chord, fingers[bar % 2 + (middle ? 2 : 0)], Guitar, 0.17, -0.4);
        band.Play(start, 0.24, 0, 0.06, Bass, chord.bass, 1.2);
        band.Play(start + 2.5, 0.16, 0, 0.06, Bass, chord.fifth, 0.8);
        band.Hold(bar, chord, middle ? 0.022 : 0.014);

        if (bar < 6 || bar >= 26) continue;
        band.Play(start, 0.15, 0.05, 0.2, HandDrum(0.9));
        band.Play(start + 2.5, 0.10, 0.05, 0.2, HandDrum(0.7));
        if (bar >= 10 && bar < 14) continue;
        for (int i = 0; i < 8; ++i) band.Play(start + i * 0.5, i % 4 == 2 ? 0.09 : 0.045, 0.5, 0.2, Shaker(band.dice));
        if (bar % 2) band.Play(start + 3.5, 0.05, -0.5, 0.5, Wood, "G5");
    }
    return band;
}

/// By the pond, slow, without drums: a flute takes the call at half its speed, a harp answers.
static Band ByThePond() {
    constexpr int meter = 4, bars = 23;
    Band band("by_the_pond", 84, meter, bars);
    band.PlayPart(
        "-:4 | "
        "-:1 G4 C5 D5 | E5:3 -:1 | -:1 A4 C5 D5 | E5:1.5 D5:.5 C5:2 | "
        "-:1 G4 C5 D5 | G5:2 E5 | F5:1.5 E5:.5 D5:1 A4 | B4:1 D5:2 -:1 | "
        "-:4 | -:4 | -:4 | -:4 | "
        "D5:1.5 E5:.5 F5:2 | E5:1.5 D5:.5 G5:2 | A5:2 G5:1 E5 | D5:3 -:1 | "
        "-:1 G4 C5 D5 | E5:1 G5 C6:2 | A5:1.5 G5:.5 F5:1 D5 | C5:3 -:1 | -:4 | -:4",
        Flute(band), 0.12, 0.12, 0.6);
    band.PlayPart(
        "-:4 | -:4 | -:4 | -:4 | -:4 | -:4 | -:4 | -:4 | -:4 | "
        "A4:1 C5 E5:2 | D5:1.5 B4:.5 G4:2 | A4:1 C5 F5 E5 | G4:1 C5 E5:2 | "
        "-:4 | -:4 | -:4 | -:2 G4:.5 B4 D5 G5 | "
        "-:4 | -:4 | -:4 | -:4 | A4:.5 C5 D5 F5 -:2 | -:.5 G4 B4 D5 F5:1 G5",
        Harp, 0.36, -0.2, 0.5);
    // Drops fall into the water.
    band.PlayPart(
        "-:3 E6:1 | -:4 | -:2.5 G5:.5 C6:1 | -:4 | -:3 E6:1 | -:4 | -:4 | -:4 | -:3 G5:.5 D6 | "
        "-:4 | -:2 D6:1 G5 | -:4 | -:3 G5:.5 C6 | -:4 | -:4 | -:4 | -:4 | "
        "-:4 | -:4 | -:4 | -:1 E6:1 G5 C6 | -:4 | -:4",
        Bell, 0.07, 0.5, 0.9);

    const auto chords =
        ReadChords("Am7 | F7+ C/E Dm7 Am7 F7+ C/E Dm7 G | Am7 Em7 F C/E Dm7 Em7 F7+ G | F7+ C/E Dm7 C | Dm7 G7");
    constexpr std::string_view fingers[] = {"012321  ", "01232 1 "};
    for (int bar = 0; bar < bars; ++bar) {
        const Chord& chord = chords[bar];
        band.Pick(bar, chord, fingers[bar % 2], Harp, 0.15, 0.35);
        band.Play(bar * meter, 0.2, 0, 0.1, Bass, chord.bass, 1.6);
        band.Hold(bar, chord, 0.024);
    }
    return band;
}

/// A waltz under the apple tree, in F: a soft piano; a flute in the middle, and both at the end.
static Band UnderTheAppleTree() {
    constexpr int meter = 3, bars = 44;
    Band band("under_the_apple_tree", 132, meter, bars);
    band.PlayPart(
        "-:3 | -:3 | "
        "C5:1 F5 G5 | A5:2 G5:1 | F5:1 D5 Bb4 | C5:2 -:1 | D5:1 F5 G5 | Bb5:2 G5:1 | A5:1.5 G5:.5 F5:1 | G5:2 -:1 | "
        "C5:1 F5 G5 | A5:2 C6:1 | Bb5:1.5 A5:.5 G5:1 | F5:2 C5:1 | D5:1 G5 F5 | E5:1.5 D5:.5 E5:1 | F5:3 | -:3 | "
        "-:3 | -:3 | -:3 | -:1 A5:.5 G5 F5:1 | -:3 | -:3 | -:3 | -:1 G5:.5 E5 C5:1 | "
        "-:3 | -:3 | -:3 | -:3 | -:3 | -:3 | -:3 | -:1 C5:.5 F5 G5 A5 | "
        "C5:1 F5 G5 | A5:1.5 G5:.5 F5:1 | D5:1 F5 Bb5 | A5:2 F5:1 | G5:1 F5 D5 | E5:1.5 D5:.5 C5:1 | F5:3 | -:3 | "
        "Bb4:1 D5 F5 | E5:2 -:1",
        Piano, 0.7, 0.08, 0.35);
    band.PlayPart(
        "-:3 | -:3 | "
        "-:3 | -:3 | -:3 | -:3 | -:3 | -:3 | -:3 | -:3 | -:3 | -:3 | -:3 | -:3 | -:3 | -:3 | -:3 | -:3 | "
        "A4:1 D5 F5 | E5:2 C5:1 | F5:1.5 D5:.5 F5:1 | C5:2 -:1 | Bb4:1 D5 G5 | F5:2 D5:1 | D5:1.5 C5:.5 Bb4:1 | "
        "C5:2 -:1 | "
        "A4:1 D5 F5 | G5:2 E5:1 | F5:1 D5 Bb4 | C5:1 F5 A5 | Bb5:1.5 A5:.5 G5:1 | E5:2 G5:1 | F5:3 | -:3 | "
        "-:3 | C5:3 | Bb4:3 | C5:2 -:1 | Bb4:3 | G4:3 | A4:3 | -:3 | -:3 | -:3",
        Flute(band), 0.115, 0.3, 0.6);
    band.PlayPart(
        "-:3 | -:3 | -:3 | -:3 | -:3 | -:1 F5 A5 | -:3 | -:3 | -:3 | -:1 C6 E5 | "
        "-:3 | -:3 | -:3 | -:3 | -:3 | -:3 | -:3 | -:1 F5:.5 A5 C6:1 | "
        "-:3 | -:3 | -:3 | -:3 | -:3 | -:3 | -:3 | -:3 | -:3 | -:3 | -:3 | -:3 | -:3 | -:3 | -:3 | -:3 | "
        "-:3 | -:3 | -:3 | -:3 | -:3 | -:3 | -:3 | -:1 A5:.5 C6 F5:1 | -:3 | -:1 G5:.5 Bb5 C6:1",
        Bell, 0.08, 0.5, 0.8);

    const auto chords = ReadChords(
        "F F | F F Bb F/A Gm7 C7 F C | F Dm Bb F/A Gm7 C7 F F | "
        "Dm Am7 Bb F/A Gm7 Dm7 Bb C | Dm Am7 Bb F/A Gm7 C7 F F | F Dm7 Bb F/A Gm7 C7 F F | Gm7 C7");
    for (int bar = 0; bar < bars; ++bar) {
        const Chord& chord = chords[bar];
        const int start = bar * meter;
        const bool middle = bar >= 18 && bar < 34;
        band.Play(start, 0.25, 0, 0.06, Bass, chord.bass, 1.2);
        if (middle) {
            band.Pick(bar, chord, bar % 2 ? "012321" : "0 2321", Harp, 0.13, -0.4);
        } else {
            band.Strum(start + 1, chord, Guitar, 0.06, -0.4, 0.7);
            if (bar % 4 != 3) band.Strum(start + 2, chord, Guitar, 0.05, -0.4, 0.6);
        }
        band.Hold(bar, chord, middle ? 0.024 : 0.014);
        if (bar < 10 || (bar >= 18 && bar < 26) || bar >= 42) continue;
        for (int beat = 1; beat < 3; ++beat) band.Play(start + beat, 0.05, 0.45, 0.2, Brush(band.dice));
    }
    return band;
}

/// The wheelbarrow, in F: it rolls and wobbles along to the marimba, over a ukulele.
static Band TheWheelbarrow() {
    constexpr int meter = 4, bars = 28;
    Band band("the_wheelbarrow", 110, meter, bars, 0.09);
    band.PlayPart(
        "-:4 | -:4 | "
        "C5:.5 F5 G5 A5:1 G5:.5 F5:1 | D5:1 F5:.5 D5:1.5 -:1 | Bb4:.5 D5 F5 G5:1 F5:.5 D5:1 | E5:.5 G5 E5 C5:1.5 -:1 | "
        "C5:.5 F5 G5 A5:1 C6:.5 A5:1 | Bb5:1 G5:.5 F5:1.5 -:1 | G5:.5 E5 C5 D5:1 E5:.5 G5:1 | F5:2 -:2 | "
        "-:4 | -:2.5 C5:.5 F5 A5 | -:4 | -:2 A4:.5 C5 F5:1 | -:4 | -:4 | -:4 | -:1 G4:.5 C5 E5 G5 C6:1 | "
        "-:.5 C5 F5 G5 A5:1.5 G5:.5 | F5:.5 A5 F5 D5:1.5 -:1 | -:.5 D5 F5 G5 Bb5:1 G5 | E5:.5 G5 E5 C5:1.5 -:1 | "
        "C5:.5 F5 G5 A5:1 C6:.5 A5:1 | D6:1 Bb5:.5 F5:1.5 -:1 | G5:.5 E5 C5 D5:1 E5:.5 G5:1 | F5:2 -:2 | "
        "-:4 | -:1 G4:.5 Bb4 C5 E5 -:1",
        Marimba, 0.48, -0.12, 0.35);
    band.PlayPart(
        "-:4 | -:4 | -:4 | -:3 A5:.5 F5 | -:4 | -:3 G5:.5 Bb5 | -:4 | -:3 D5:.5 F5 | -:4 | -:2 A5:.5 F5 C5:1 | "
        "D5:1.5 F5:.5 Bb5:2 | A5:1.5 G5:.5 F5:1 -:1 | G5:1 F5:.5 D5 Bb4:2 | C5:2 -:2 | "
        "D5:1.5 F5:.5 Bb5:1 D6 | C6:1.5 A5:.5 G5:2 | Bb5:1 G5 D5 F5 | G5:1 -:3 | "
        "-:4 | -:3 F5:.5 A5 | -:4 | -:3 G5:.5 Bb5 | -:4 | -:3 D5:.5 F5 | -:4 | -:2 A5:.5 C6 F5:1 | -:4 | -:4",
        Kalimba, 0.38, 0.3, 0.4);

    const auto chords =
        ReadChords("F F | F Dm7 Gm7 C7 F/A Bb C7 F | Bb F/A Gm7 F Bb Am7 Gm7 Csus | F Dm7 Gm7 C7 F/A Bb C7 F | Gm7 C7");
    for (int bar = 0; bar < bars; ++bar) {
        const Chord& chord = chords[bar];
        const int start = bar * meter;
        const bool middle = bar >= 10 && bar < 18;
        band.Play(start, 0.25, 0, 0.06, Bass, chord.bass, 0.8);
        band.Play(start + 2, 0.2, 0, 0.06, Bass, chord.fifth, 0.7);
        if (bar % 4 == 1) band.Play(start + 3.5, 0.13, 0, 0.06, Bass, chord.bass, 0.5);
        if (middle) {
            band.Pick(bar, chord, bar % 2 ? "0 213 2 " : "0 2 3121", Ukulele, 0.22, -0.4);
        } else {
            for (double beat : {1.0, 2.5, 3.0})
                band.Strum(start + beat, chord, Ukulele, beat == 2.5 ? 0.06 : 0.1, -0.4, 0.8);
        }
        band.Hold(bar, chord, middle ? 0.018 : 0.008);

        if (bar < 2 || bar >= 26) continue;
        for (int beat : {1, 3}) band.Play(start + beat, 0.07, 0.4, 0.2, Brush(band.dice));
        if (middle) continue;
        band.Play(start, 0.11, 0.05, 0.2, HandDrum(0.7));
        band.Play(start + 1.5, 0.05, 0.55, 0.3, Wood, "E5");  // the wheel squeaks along
        band.Play(start + 3.5, 0.05, 0.55, 0.3, Wood, "G5");
    }
    return band;
}

/// At home, a waltz on the veranda: two verses, a middle part in the strings, and the verse again.
static Band OnTheVeranda() {
    constexpr int meter = 3, bars = 32;
    Band band("home_music", 108, meter, bars);

    const char* rest8 = "-:3 | - | - | - | - | - | - | - | ";
    const std::string first =
        "A4:1 C5 F5 | E5:2 D5:1 | D5:1.5 E5:.5 F5:1 | C5:3 | A4:1 C5 F5 | A5:2 G5:1 | F5:1 D5 Bb4 | C5:2 Bb4:1 | ";
    const std::string second =
        "A4:1 C5 F5 | E5:2 D5:1 | D5:1.5 E5:.5 F5:1 | G5:2 E5:1 | F5:1 A5 C6 | Bb5:1.5 A5:.5 G5:1 | G5:1 E5 C5 | F5:3 "
        "| ";
    const std::string middle =
        "D5:1.5 C5:.5 Bb4:1 | C5:2 A4:1 | Bb4:1.5 A4:.5 G4:1 | A4:3 | D5:1.5 C5:.5 D5:1 | F5:2 D5:1 | G5:1 F5 D5 | "
        "E5:1 C5:2 | ";
    const std::string answer =
        "-:3 | -:1 A5 C6 | -:3 | -:1 F5:.5 A5 C6:1 | -:3 | -:1 D6 Bb5 | -:3 | -:1 G5:.5 Bb5 C6 E6 | ";
    band.PlayPart((first + second + rest8 + second).c_str(), Kalimba, 0.30, 0.1, 0.4);
    band.PlayPart((rest8 + second + rest8 + second).c_str(), Marimba, 0.10, -0.2, 0.5);
    band.PlayPart((std::string(rest8) + rest8 + middle + rest8).c_str(), Harp, 0.34, 0.15, 0.45);
    band.PlayPart((std::string(rest8) + rest8 + answer + second).c_str(), Bell, 0.045, 0.45, 0.8);

    const auto chords = ReadChords(
        "F Am7 Bb C F/A Dm Gm7 C7 | F Am7 Bb C F/A Bb C7 F | Bb Am7 Gm7 F Bb Gm7 Gm7 C7 | F Am7 Bb C F/A Bb C7 F");
    for (int bar = 0; bar < bars; ++bar) {
        const Chord& chord = chords[bar];
        const int start = bar * meter;
        const bool inMiddle = bar >= 16 && bar < 24;
        band.Play(start, 0.25, 0, 0.06, Bass, chord.bass, 1.2);
        if (bar % 4 == 3) band.Play(start + 2, 0.16, 0, 0.06, Bass, chord.fifth, 0.7);
        if (bar % 2) band.Pick(bar, chord, "  0121", Guitar, 0.17, -0.4);
        else
            for (int beat = 1; beat < 3; ++beat) band.Strum(start + beat, chord, Guitar, 0.1, -0.4, 0.7);
        band.Hold(bar, chord, inMiddle ? 0.026 : 0.016);

        if (bar < 8 || inMiddle) continue;
        band.Play(start, 0.11, 0.05, 0.2, HandDrum(0.8));
        for (int beat = 1; beat < 3; ++beat) band.Play(start + beat, 0.07, 0.5, 0.2, Shaker(band.dice));
    }
    return band;
}

/// The same place in the evening: the piano thinks the waltz over in four, and the flute agrees.
static Band InTheEvening() {
    constexpr int meter = 4, bars = 20;
    Band band("in_the_evening", 84, meter, bars);
    band.PlayPart(
        "-:4 | -:4 | "
        "A4:1 D5 F5:2 | D5:1.5 C5:.5 Bb4:2 | A4:1 C5 F5:1.5 E5:.5 | E5:1.5 D5:.5 C5:2 | "
        "A4:1 D5 F5:2 | F5:1.5 G5:.5 F5:1 D5 | Bb4:1 D5 G5 F5 | E5:2 -:2 | "
        "-:4 | -:4 | -:4 | -:2 G4:.5 C5 E5 G5 | -:4 | -:4 | -:4 | -:1 A4:.5 C5 F5:2 | "
        "D5:1 F5 Bb5:2 | G5:1 E5 C5:2",
        Piano, 0.7, 0.1, 0.4);
    band.PlayPart(
        "-:4 | -:4 | -:4 | -:4 | -:4 | -:4 | -:4 | -:4 | -:4 | -:4 | "
        "C5:1 F5 A5:2 | G5:1.5 E5:.5 C5:2 | D5:1 F5 Bb5:1.5 A5:.5 | G5:2 -:2 | "
        "F5:1 E5:.5 D5 A5:2 | G5:1.5 F5:.5 D5:2 | E5:1 G5 F5:.5 E5 D5:1 | F5:3 -:1 | -:4 | -:4",
        Flute(band), 0.11, 0.25, 0.6);
    band.PlayPart(
        "-:4 | -:2 F5:.5 A5 C6:1 | -:4 | -:2.5 D5:.5 F5 Bb5 | -:4 | -:2.5 G5:.5 C6 E6 | -:4 | -:4 | -:4 | "
        "-:2 C6:.5 G5 E5:1 | -:4 | -:4 | -:4 | -:4 | -:4 | -:4 | -:4 | -:4 | -:4 | -:4",
        Kalimba, 0.15, -0.3, 0.7);

    const auto chords = ReadChords("F F | Dm Bb F/A C Dm Bb Gm7 C7 | F Am7 Bb C Dm Gm7 C7 F | Bb C7");
    for (int bar = 0; bar < bars; ++bar) {
        const Chord& chord = chords[bar];
        band.Pick(bar, chord, bar % 2 ? "0 2 3121" : "0 213 2 ", Guitar, 0.13, -0.4);
        band.Play(bar * meter, 0.22, 0, 0.06, Bass, chord.bass, 1.5);
        band.Hold(bar, chord, 0.02);
    }
    return band;
}

/// Plays the tunes at the same time, and joins them.
static std::vector<Wave> Medley(std::initializer_list<Band (*)()> tunes) {
    std::vector<std::future<Band>> playing;
    for (auto play : tunes) playing.push_back(std::async(std::launch::async, play));
    std::vector<Band> played;
    for (auto& tune : playing) played.push_back(tune.get());
    return Band::Loop(std::move(played), -20);
}

// A level is over after a minute or two, and the next one begins with the other take.
std::vector<Wave> PlayLevelMusic(int take) {
    return take == 1 ? Medley({UnderTheAppleTree, TheWheelbarrow}) : Medley({BetweenTheBeds, ByThePond});
}

std::vector<Wave> PlayHomeMusic() { return Medley({OnTheVeranda, InTheEvening}); }

}  // namespace Soundmaker
