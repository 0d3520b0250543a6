#include "Band.h"

namespace Soundmaker {

namespace {

/// Seeds in a small gourd.
Wave Shaker(Dice& dice) {
    Wave wave = Crumble(dice, Wood, 14, 2300, 4300, 0.06);
    Mix(wave, 0, 0.5, Spray(dice, 4500, 12000, 0.09));
    return wave;
}

/// A hand on a frame drum.
Wave HandDrum(double ring) { return Strike(Drum, 104, ring); }

void HoldChord(Band& band, int bar, int meter, const std::vector<std::string>& tones, double gain) {
    double pan = -0.6;
    for (const std::string& tone : tones) {
        band.Play(bar * meter, gain, pan, 0.5, Pad(band.dice, Hz(tone), band.Seconds(meter) - 0.2, 0.7, 1.0));
        pan += 0.4;
    }
}

}  // namespace

/// A walk between the beds: five times eight bars, with much air, since it is heard for hours.
std::vector<Wave> PlayLevelMusic() {
    constexpr int meter = 4, bars = 40;
    Band band("match3_music", 96, meter, bars);

    band.PlayPart(
        "-:.5 G4 C5 D5 E5:2 | -:.5 E5 D5 C5 A4:2 | -:.5 A4 C5 D5 E5:1 C5 | D5:3 -:1 | "
        "-:.5 G4 C5 D5 E5:1 G5 | A5:1.5 G5:.5 E5:2 | -:.5 F5 E5 D5 C5:1 A4 | C5:1 D5 G4:2 | "
        "-:.5 G4 C5 D5 E5:2 | -:.5 E5 G5 E5 C5:2 | -:.5 A4 C5 D5 E5:1 C5 | D5:1 E5:.5 D5 B4:2 | "
        "-:.5 G4 C5 D5 E5:1 G5 | A5:1.5 G5:.5 F5:1 E5 | D5:1 E5:.5 D5 B4:1 G4 | C5:4 | "
        "-:4 | -:4 | -:4 | -:4 | -:4 | -:4 | -:4 | -:4 | "
        "-:4 | -:4 | -:4 | -:4 | -:4 | -:4 | -:4 | -:4 | "
        "-:2 F5:.5 A5 C6:1 | -:2 G5:.5 B5 D6:1 | -:4 | -:2 E5:.5 A5 C6:1 | -:4 | -:4 | -:4 | -:4 | ",
        Kalimba, 0.30, 0.12, 0.4);
    band.PlayPart(
        "-:4 | -:4 | -:4 | -:4 | -:4 | -:4 | -:4 | -:4 | "
        "-:2.5 G4:.5 E4 G4 | -:2.5 E4:.5 G4 A4 | -:4 | -:2.5 D4:.5 E4 G4 | "
        "-:4 | -:4 | -:4 | -:1 E4:.5 G4 C5 D5 E5 G5 | "
        "A4:2 C5:1 E5 | D5:3 B4:1 | A4:1 C5 D5 F5 | E5:3 -:1 | "
        "A5:1 G5 E5 C5 | B4:1 D5 G5:2 | F5:1 E5 C5 A4 | D5:2 -:2 | "
        "-:4 | -:4 | -:4 | -:4 | -:4 | -:4 | -:4 | -:4 | "
        "C5:1 A4:.5 C5 F5:2 | D5:1 B4:.5 D5 G5:2 | E5:1 G5:.5 E5 B4:2 | C5:1 E5:.5 C5 A4:2 | "
        "A4:.5 C5 F5:1 E5 C5 | D5:.5 F5 A5:1 G5 F5 | G5:1 F5:.5 D5 B4:2 | -:1 D5:.5 E5 G5:2 | ",
        Marimba, 0.27, -0.25, 0.4);
    band.PlayPart(
        "-:4 | -:4 | -:4 | -:4 | -:4 | -:4 | -:4 | -:4 | -:4 | -:4 | -:4 | -:4 | -:4 | -:4 | -:4 | -:4 | "
        "-:4 | -:2.5 G5:.5 B5 D6 | -:4 | -:1 G5:.5 C6 D6 E6:1.5 | -:4 | -:4 | -:4 | -:2.5 G5:.5 A5 D6 | ",
        Bell, 0.07, 0.45, 0.7);
    // By the pond: the drums rest, a harp sings lower than the others.
    band.PlayPart(
        "-:4 | -:4 | -:4 | -:4 | -:4 | -:4 | -:4 | -:4 | -:4 | -:4 | -:4 | -:4 | -:4 | -:4 | -:4 | -:4 | "
        "-:4 | -:4 | -:4 | -:4 | -:4 | -:4 | -:4 | -:4 | "
        "E5:1.5 D5:.5 C5:2 | A4:1 C5 A4:2 | G4:1.5 A4:.5 C5:2 | B4:1 D5:2 -:1 | "
        "E5:1.5 D5:.5 C5:1 E5 | F5:2 E5:1 C5 | D5:1.5 E5:.5 F5:1 A4 | G4:1 A4 B4 D5 | ",
        Harp, 0.36, 0.15, 0.5);

    // Two bass notes, then the chord from below.
    const auto chords = ReadBars(
        "C3 G2 G3 D4 E4 G4 | A2 E3 G3 C4 E4 A4 | F2 C3 A3 C4 E4 A4 | G2 D3 G3 C4 D4 G4 | "
        "E3 C3 G3 C4 E4 G4 | A2 E3 G3 C4 E4 A4 | D3 A2 A3 C4 F4 A4 | G2 D3 A3 C4 D4 F4 | "
        "C3 G2 G3 D4 E4 G4 | A2 E3 G3 C4 E4 A4 | F2 C3 A3 C4 E4 A4 | G2 D3 G3 B3 D4 G4 | "
        "E3 C3 G3 C4 E4 G4 | F2 C3 A3 C4 F4 A4 | G2 D3 G3 B3 D4 F4 | C3 G2 G3 D4 E4 G4 | "
        "F2 C3 A3 C4 E4 G4 | E3 B2 G3 B3 D4 G4 | D3 A2 A3 C4 F4 A4 | C3 G2 G3 D4 E4 G4 | "
        "F2 C3 A3 C4 E4 G4 | E3 B2 G3 B3 D4 G4 | D3 A2 A3 C4 F4 A4 | G2 D3 G3 C4 D4 F4 | "
        "A2 E3 A3 C4 E4 A4 | F2 C3 A3 C4 F4 A4 | C3 G2 G3 C4 E4 G4 | B2 G2 G3 B3 D4 G4 | "
        "A2 E3 A3 C4 E4 A4 | F2 C3 A3 C4 F4 A4 | D3 A2 A3 D4 F4 A4 | G2 D3 G3 B3 D4 G4 | "
        "F2 C3 A3 C4 F4 A4 | G2 D3 G3 B3 D4 G4 | E3 B2 G3 B3 E4 G4 | A2 E3 A3 C4 E4 A4 | "
        "F2 C3 A3 C4 F4 A4 | D3 A2 A3 D4 F4 A4 | G2 D3 G3 B3 D4 F4 | G2 D3 G3 C4 D4 G4");
    // Which tone of the chord sounds on each half beat.
    constexpr std::string_view fingers[] = {"0 213 12", "0 2 3 21", "01231321", "0 213 2 "};
    for (int bar = 0; bar < bars; ++bar) {
        const auto& chord = chords[bar];
        const int start = bar * meter;
        const std::string_view pattern = fingers[bar / 8 == 2 ? 2 + bar % 2 : bar % 2];
        for (int i = 0; i < 8; ++i)
            if (pattern[i] != ' ')
                band.Play(start + i * 0.5 + (i % 2 ? 0.03 : 0), 0.17, -0.4, 0.3,
                    Strike(Guitar, Hz(chord[2 + pattern[i] - '0'])));
        band.Play(start, 0.24, 0, 0.06, Strike(Bass, Hz(chord[0]), 1.2));
        band.Play(start + 2.5, 0.16, 0, 0.06, Strike(Bass, Hz(chord[1]), 0.8));
        HoldChord(band, bar, meter, {chord.begin() + 2, chord.end()}, bar < 16 ? 0.014 : 0.022);

        if (bar < 4 || (bar >= 24 && bar < 32)) continue;
        band.Play(start, 0.15, 0.05, 0.2, HandDrum(0.9));
        band.Play(start + 2.53, 0.10, 0.05, 0.2, HandDrum(0.7));
        if (bar >= 16 && bar < 20) continue;
        for (int i = 0; i < 8; ++i)
            band.Play(start + i * 0.5 + (i % 2 ? 0.03 : 0), i % 4 == 2 ? 0.09 : 0.045, 0.5, 0.2, Shaker(band.dice));
        if (bar % 2) band.Play(start + 3.53, 0.05, -0.5, 0.5, Strike(Wood, Hz("G5")));
    }
    return band.Finish(-20);
}

/// A waltz on the veranda: two verses, a middle part in the strings, and the verse again.
std::vector<Wave> PlayHomeMusic() {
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

    const auto chords = ReadBars(
        "F2 C3 A3 C4 F4 | D3 A2 A3 D4 F4 | Bb2 F2 A3 D4 F4 | C3 G2 G3 C4 E4 | A2 C3 A3 C4 F4 | D3 A2 A3 D4 F4 | G2 D3 "
        "Bb3 D4 F4 | C3 G2 Bb3 C4 E4 | "
        "F2 C3 A3 C4 F4 | D3 A2 A3 D4 F4 | Bb2 F2 A3 D4 F4 | C3 G2 G3 C4 E4 | A2 C3 A3 C4 F4 | Bb2 F2 Bb3 D4 G4 | C3 "
        "G2 Bb3 C4 E4 | F2 C3 A3 C4 F4 | "
        "Bb2 F2 Bb3 D4 F4 | A2 E3 G3 C4 E4 | G2 D3 Bb3 D4 F4 | F2 C3 A3 C4 F4 | Bb2 F2 Bb3 D4 F4 | G2 D3 Bb3 D4 F4 | "
        "G2 D3 Bb3 D4 G4 | C3 G2 Bb3 C4 E4 | "
        "F2 C3 A3 C4 F4 | D3 A2 A3 D4 F4 | Bb2 F2 A3 D4 F4 | C3 G2 G3 C4 E4 | A2 C3 A3 C4 F4 | Bb2 F2 Bb3 D4 G4 | C3 "
        "G2 Bb3 C4 E4 | F2 C3 A3 C4 F4");
    for (int bar = 0; bar < bars; ++bar) {
        const auto& chord = chords[bar];
        const int start = bar * meter;
        band.Play(start, 0.25, 0, 0.06, Strike(Bass, Hz(chord[0]), 1.2));
        if (bar % 4 == 3) band.Play(start + 2, 0.16, 0, 0.06, Strike(Bass, Hz(chord[1]), 0.7));
        if (bar % 2) {  // broken upwards
            constexpr int order[] = {0, 1, 2, 1};
            for (int i = 0; i < 4; ++i)
                band.Play(start + 1 + i * 0.5, 0.17, -0.4, 0.3, Strike(Guitar, Hz(chord[2 + order[i]])));
        } else {  // strummed on two and three
            for (int beat = 1; beat < 3; ++beat)
                for (int i = 0; i < 3; ++i)
                    band.Play(start + beat + i * 0.022, 0.12, -0.4, 0.3, Strike(Guitar, Hz(chord[2 + i]), 0.7));
        }
        const bool inMiddle = bar >= 16 && bar < 24;
        HoldChord(band, bar, meter, {chord.begin() + 2, chord.end()}, inMiddle ? 0.026 : 0.016);

        if (bar < 8 || inMiddle) continue;
        band.Play(start, 0.11, 0.05, 0.2, HandDrum(0.8));
        for (int beat = 1; beat < 3; ++beat) band.Play(start + beat, 0.07, 0.5, 0.2, Shaker(band.dice));
    }
    return band.Finish(-20);
}

}  // namespace Soundmaker
