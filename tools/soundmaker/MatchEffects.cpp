#include "Take.h"

#include <cmath>

namespace Soundmaker {

/// Fruit popping off the board: a juicy drop under its note, which sounds in several octaves. The drop and the last,
/// light note differ from take to take.
static void Pop(Take& t, const char* note, const char* octaves, std::array<const char*, 3> graces) {
    static constexpr struct {
        double drop, rise, grace;  // the drop's pitch against the note, how far it glides; when the last note comes
    } ways[] = {{0.75, 1.9, 0.066}, {1, 1.5, 0.1}, {0.5, 2.8, 0.04}};
    const auto& way = ways[t.number - 1];
    t.Play(0, 0.42, Bubble(Hz(note) * way.drop, way.rise, 0.1));
    t.Play(0.002, 0.2, Strike(Wood, Hz(note), 0.7));
    t.Play(0.006, 0.6, Strike(Marimba, Hz(note), 0.6));
    // All on whole turns of the note, or the same note on two instruments cancels out, here and in what a cascade adds.
    auto whole = [hz = Hz(note)](double seconds) { return std::round(seconds * hz) / hz; };
    t.Run(0.006 + whole(0.028), whole(0.03), 0.34, Kalimba, octaves, 0.6);
    t.Play(way.grace, 0.2, Strike(Kalimba, Hz(graces[std::size_t(t.number - 1)]), 0.5));
    t.Play(0.004, 0.14, Spray(t.dice, 4000, 11000, 0.07));
    // The skin tears and juice spatters; without them a pop begins like a hum.
    t.Play(0, 0.4, Spray(t.dice, 1500, 6000, 0.045));
    for (int splash = 0; splash < 6; ++splash) {
        const double at = 0.07 * t.dice.Throw() * t.dice.Throw();
        const double hz = t.dice.Pitch(1400, 4200);
        t.Play(at, 0.25 - 2 * at, Bubble(hz, 1.35, 0.035));
    }
}

/// From its fourth step on a cascade rings out above the pop, higher and fuller each time.
static void Climb(Take& t, const char* note, const char* sparks) {
    t.Play(0.004, 0.55, Strike(Marimba, Hz(note), 0.9));
    t.Play(0.004, 0.5, Strike(Kalimba, Hz(note), 0.8));
    t.Run(0.06, 0.045, 0.2, Bell, sparks, 0.6);
    t.Play(0.06, 0.08, Spray(t.dice, 6000, 13000, 0.25));
}

/// A move that is left flies to the board. Up to a dozen come a tenth of a second apart: light, short, and a scale.
static void Spark(Take& t, const char* note) {
    t.Play(0, 0.5, Strike(Kalimba, Hz(note), 0.45));
    t.Play(0, 0.35, Strike(Marimba, Hz(note), 0.35));
    t.Play(0.004, 0.08, Spray(t.dice, 6000, 13000, 0.12));
}

const std::vector<Effect> MatchEffects{
    // A cascade climbs: 3, 1, 2, then 3 as the ground under one of the cascade sounds.
    {"m3_match_3_sound", -20, 0.2, [](Take& t) { Pop(t, "C5", "C5 C6", {"G6", "E6", "C7"}); }, 3},
    {"m3_match_1_sound", -20, 0.2, [](Take& t) { Pop(t, "E5", "E5 E6", {"G6", "C7", "A6"}); }, 3},
    {"m3_match_2_sound", -20, 0.2, [](Take& t) { Pop(t, "G5", "G5 G6", {"C7", "D7", "E7"}); }, 3},
    {"m3_cascade_4_sound", -20, 0.24, [](Take& t) { Climb(t, "C6", "E6 C7"); }},
    {"m3_cascade_5_sound", -19.7, 0.24, [](Take& t) { Climb(t, "D6", "G6 D7"); }},
    {"m3_cascade_6_sound", -19.4, 0.26, [](Take& t) { Climb(t, "E6", "G6 E7"); }},
    {"m3_cascade_7_sound", -19.1, 0.28, [](Take& t) { Climb(t, "G6", "C7 E7 G7"); }},
    {"m3_cascade_8_sound", -18.8, 0.3, [](Take& t) { Climb(t, "C7", "E6 G6 C7 E7 G7"); }},

    {"m3_spark_1_sound", -24, 0.22, [](Take& t) { Spark(t, "C5"); }},
    {"m3_spark_2_sound", -24, 0.22, [](Take& t) { Spark(t, "D5"); }},
    {"m3_spark_3_sound", -24, 0.22, [](Take& t) { Spark(t, "E5"); }},
    {"m3_spark_4_sound", -24, 0.22, [](Take& t) { Spark(t, "G5"); }},
    {"m3_spark_5_sound", -23.5, 0.22, [](Take& t) { Spark(t, "A5"); }},
    {"m3_spark_6_sound", -23.5, 0.22, [](Take& t) { Spark(t, "C6"); }},
    {"m3_spark_7_sound", -23, 0.22, [](Take& t) { Spark(t, "D6"); }},
    {"m3_spark_8_sound", -23, 0.22, [](Take& t) { Spark(t, "E6"); }},

    // A finger finds a fruit; the fruit answers before anything else happens.
    {"m3_chip_touch_sound", -29, 0.1,
        [](Take& t) {
            t.Play(0, 0.5, Bubble(Hz("G5") * t.OneOf(1., 0.94, 1.06), 1.4, 0.05));
            t.Play(0, 0.3, Strike(Wood, Hz("C6"), 0.4));
        },
        3},
    // Fruits come to rest all the time: hardly more than a pat.
    {"m3_chip_land_sound", -33, 0.08,
        [](Take& t) {
            const double size = t.dice.Between(0.93, 1.07);  // no two fruits are
            t.Play(0, 0.4, Thump(240 * size, 170 * size, 0.06));
            t.Play(0, 0.5, Thump(760 * size, 560 * size, 0.035));
            t.Play(0, 0.3, Strike(Wood, Hz("E5"), 0.35));
            t.Play(0, 0.6, Strike(Wood, 1900 * size, 0.9));  // above the music, which hides the rest
        },
        3},

    // The fruits set out, touch after an eighth of a second, and two muted knocks downwards say no.
    {"m3_swap_fail_sound", -23, 0.12,
        [](Take& t) {
            t.Play(0, 0.07, Breeze(t.dice, 500, 900, 0.14, 0.8));
            t.Run(0.125, 0.1, 0.5, Marimba, "E4 C4", 0.28);
            t.Run(0.125, 0.1, 0.5, Marimba, "E5 C5", 0.22);
            t.Run(0.125, 0.1, 0.4, Wood, "E5 C5", 0.7);
        }},
    // The last goal is met: the board rings out before anything else goes on.
    {"m3_last_goal_sound", -17.5, 0.36,
        [](Take& t) {
            t.Play(0.3, 0.16, Spray(t.dice, 6000, 13000, 0.9));
            t.Play(0, 0.6, Thump(260, 131, 0.3));
            t.Run(0, 0.07, 0.6, Marimba, "G4 C5 E5 G5 C6", 0.9);
            t.Run(0, 0.07, 0.3, Guitar, "C4 E4 G4 C5 E5", 0.8);
            t.Run(0.28, 0, 0.4, Kalimba, "E5 G5 C6 E6", 1.1);
            t.Run(0.3, 0.045, 0.15, Bell, "C6 E6 G6 C7 E7 G7", 0.9);
            t.Play(0.24, 0.05, Pad(t.dice, Hz("C5"), 0.4, 0.06, 0.7));
            t.Play(0.24, 0.04, Pad(t.dice, Hz("G5"), 0.4, 0.06, 0.7));
        }},
    // A sun gathers and sends its beams: a shimmer that rises for a second.
    {"m3_sun_beams_sound", -21, 0.36,
        [](Take& t) {
            t.Play(0.85, 0.12, Spray(t.dice, 6000, 13000, 0.4));
            t.Play(0, 0.2, Breeze(t.dice, 350, 1700, 1.1, 0.85));
            t.Play(0, 0.06, Pad(t.dice, Hz("C5"), 0.9, 0.5, 0.4));
            t.Play(0.2, 0.05, Pad(t.dice, Hz("G5"), 0.7, 0.4, 0.4));
            t.Run(0, 0.058, 0.3, Harp, "C4 E4 G4 A4 C5 D5 E5 G5 A5 C6 D6 E6 G6 A6 C7", 0.6);
            t.Run(0.5, 0.07, 0.1, Bell, "C6 D6 E6 G6 A6 C7", 0.5);
        }},
    // One beam finds its fruit. A dozen of them make a little rain.
    {"m3_sun_beam_hit_sound", -26, 0.2,
        [](Take& t) {
            t.Play(0, 0.5, Strike(Kalimba, Hz(t.OneOf("G6", "E6", "A6")), 0.4));
            t.Play(0.012, 0.2, Strike(Bell, Hz(t.OneOf("C7", "G6", "D7")), 0.25));
        },
        3},
    {"m3_reshuffle_sound", -21, 0.28,
        [](Take& t) {
            t.Play(0, 0.16, Breeze(t.dice, 450, 1200, 0.5, 0.5));
            t.Play(0.34, 0.13, Breeze(t.dice, 1200, 500, 0.5, 0.4));
            t.Run(0, 0.052, 0.4, Marimba, "C5 G4 D5 A4 E5 C5 G5 D5 A5 E5 C6 G5", 0.4);
            t.Play(0.64, 0.45, Strike(Marimba, Hz("C5"), 0.9));
            t.Play(0.65, 0.3, Strike(Kalimba, Hz("G5"), 0.9));
        }},

    // The fruits of a match run together, and after a fifth of a second the bonus is there.
    {"m3_bonus_light_create_sound", -20, 0.26,
        [](Take& t) {
            t.Play(0.05, 0.4, Bubble(Hz("G4"), 2, 0.12));
            t.Run(0.09, 0.05, 0.5, Kalimba, t.OneOf("G5 C6 E6", "E5 C6 G6", "G5 D6 E6"), 0.7);
            t.Run(0.2, 0.04, 0.14, Bell, t.OneOf("G6 C7", "C7 E7", "G6 D7"), 0.6);
        },
        3},
    {"m3_bonus_bomb_create_sound", -20, 0.24,
        [](Take& t) {
            t.Play(0, 0.7, Bubble(Hz("C4"), 1.8, 0.17));
            t.Play(0.01, 0.4, Strike(Wood, Hz("G4"), 1.2));
            t.Run(0.03, 0.065, 0.55, Marimba, t.OneOf("C4 G4 C5", "G4 C4 E5", "C4 E4 G4"), 0.8);
            t.Play(0.17, 0.22, Strike(Kalimba, Hz(t.OneOf("G5", "C6", "E5")), 0.7));
        },
        3},
    // Also heard when a reward flies to its panel.
    {"m3_bonus_sun_create_sound", -19, 0.34,
        [](Take& t) {
            t.Run(0, 0.048, 0.42, Harp, "C4 E4 G4 C5 D5 E5 G5 C6", 0.9);
            t.Run(0.3, 0.03, 0.34, Kalimba, "E5 G5 C6", 1);
            t.Run(0.34, 0.055, 0.16, Bell, "E6 G6 C7 E7", 0.8);
            t.Play(0.1, 0.06, Pad(t.dice, Hz("C5"), 0.35, 0.25, 0.6));
            t.Play(0.1, 0.05, Pad(t.dice, Hz("G5"), 0.35, 0.25, 0.6));
        }},
    // Comes in quick rows while a sun sows bonuses.
    {"m3_bonus_create_by_sun_sound", -22, 0.22,
        [](Take& t) {
            t.Play(0, 0.4, Bubble(Hz("E5"), 1.8, 0.08));
            t.Run(0.012, 0.035, 0.5, Kalimba, t.OneOf("E6 G6", "D6 G6", "G6 C7"), 0.6);
        },
        3},
    // Two bonuses melt into one within a sixth of a second, and blast at once.
    {"m3_bonus_create_by_union_sound", -20, 0.3,
        [](Take& t) {
            t.Play(0, 0.18, Breeze(t.dice, 380, 1500, 0.17, 0.85));
            t.Run(0, 0.024, 0.36, Harp, "C4 D4 E4 G4 A4 C5 D5", 0.5);
            t.Run(0.012, 0.024, 0.3, Kalimba, "C6 A5 G5 E5 D5 C5", 0.35);
            t.Play(0.155, 0.5, Thump(260, 140, 0.2));
            t.Run(0.16, 0.01, 0.45, Marimba, "C5 G5 E6", 0.9);
        }},

    // A beam sweeps over a whole row.
    {"m3_bonus_light_destroy_sound", -18, 0.28,
        [](Take& t) {
            t.Play(0, 0.3, Spray(t.dice, 4000, 12000, 0.4));
            t.Play(0, 0.55, Thump(300 * t.OneOf(1., 0.94, 1.06), 150, 0.2));
            t.Play(0, 0.25, Breeze(t.dice, 1900, 480, 0.42, 0.15));
            const char* strings =
                t.OneOf("C6 G5 E5 C5 G5 C6 E6 G6", "E6 C6 G5 E5 G5 C6 D6 G6", "G6 E6 C6 G5 C5 G5 C6 E6");
            t.Run(0.008, 0.026, 0.36, Harp, strings, 0.6);
            t.Run(0.03, 0.05, 0.14, Bell, "G6 E6 C7", 0.5);
        },
        3},
    // A ripe pumpkin bursts: round and low, with bits flying.
    {"m3_bonus_bomb_destroy_sound", -15.5, 0.3,
        [](Take& t) {
            const double size = t.OneOf(1., 0.94, 1.06);
            t.Play(0, 0.5, Spray(t.dice, 1500, 8000, 0.4));
            t.Play(0, 0.75, Thump(330 * size, 82 * size, 0.42));
            t.Play(0, 0.9, Thump(1150 * size, 520 * size, 0.22));  // what small loudspeakers hear of it
            t.Play(0.002, 0.6, Strike(Drum, 131, 1.2));
            t.Play(0, 0.33, Breeze(t.dice, 900, 220, 0.34, 0.06));
            t.Play(0.02, 0.3, Crumble(t.dice, Wood, 22, 600, 1900, 0.34));
            t.Play(0.03, 0.22, Bubble(Hz("G4") * size, 0.6, 0.16));
            t.Run(0.012, 0, 0.22, Marimba, "C4 G4", 0.8);
        },
        3},
    {"m3_bonus_sun_destroy_sound", -15, 0.38,
        [](Take& t) {
            t.Play(0.01, 0.3, Spray(t.dice, 5000, 13000, 0.8));
            t.Play(0, 0.75, Thump(300, 98, 0.42));
            t.Play(0, 0.75, Thump(1250, 590, 0.24));
            t.Play(0, 0.22, Breeze(t.dice, 500, 1900, 0.6, 0.2));
            t.Run(0.004, 0.012, 0.4, Marimba, "C4 G4 C5 E5 G5 D6", 1.3);
            t.Run(0.06, 0.045, 0.17, Bell, "C6 E6 G6 D7 C7 G6 E7", 0.8);
            t.Play(0, 0.07, Pad(t.dice, Hz("C5"), 0.3, 0.03, 0.8));
            t.Play(0, 0.06, Pad(t.dice, Hz("G4"), 0.3, 0.03, 0.8));
        }},

    // A paper windmill spins up and lifts off.
    {"m3_spinner_start_sound", -21, 0.24,
        [](Take& t) {
            double at = 0, step = t.OneOf(0.085, 0.079, 0.091), gain = 0.25;
            for (const char* note : {"C5", "D5", "C5", "E5", "D5", "G5", "E5", "A5", "G5", "C6", "A5", "D6"}) {
                t.Play(at, gain, Strike(Kalimba, Hz(note), 0.2));
                t.Play(at, gain * 0.6, Strike(Wood, Hz(note), 0.5));
                at += step;
                step *= 0.86;
                gain *= 1.06;
            }
            t.Play(0, 0.18, Breeze(t.dice, 380, 1500, 0.6, 0.75));
        },
        3},
    {"m3_spinner_boom_sound", -18, 0.24,
        [](Take& t) {
            t.Play(0, 0.3, Spray(t.dice, 2500, 9000, 0.2));
            t.Play(0, 0.6, Thump(360 * t.OneOf(1., 0.94, 1.06), 140, 0.22));
            t.Play(0, 0.45, Thump(1100, 560, 0.14));
            t.Play(0, 0.18, Breeze(t.dice, 1200, 400, 0.2, 0.1));
            t.Play(0.004, 0.45, Strike(Marimba, Hz("G4"), 0.7));
            t.Run(0.03, 0.04, 0.26, Kalimba, t.OneOf("D6 G6", "C6 G6", "E6 A6"), 0.5);
        },
        3},

    // The blade bites into the bed and throws earth.
    {"m3_booster_shovel_activate_sound", -18, 0.2,
        [](Take& t) {
            t.Play(0.03, 0.4, Spray(t.dice, 2500, 8000, 0.25));
            t.Play(0, 0.75, Thump(260, 120, 0.2));
            t.Play(0, 0.34, Strike(Latch, 940, 0.7));
            t.Play(0.004, 0.3, Breeze(t.dice, 1500, 420, 0.2, 0.12));
            t.Play(0.06, 0.5, Crumble(t.dice, Stone, 26, 260, 1100, 0.32));
        }},
    // Half a second along the row, tine by tine.
    {"m3_booster_rake_activate_sound", -19, 0.22,
        [](Take& t) {
            t.Play(0, 0.2, Spray(t.dice, 3000, 9000, 0.6));
            t.Play(0, 0.27, Breeze(t.dice, 600, 1250, 0.56, 0.45));
            t.Play(0.02, 0.32, Crumble(t.dice, Stone, 24, 420, 1500, 0.6));
            t.Run(0.01, 0.058, 0.42, Marimba, "C5 D5 E5 G5 A5 C6 D6 E6 G6", 0.3);
            t.Run(0.01, 0.058, 0.2, Wood, "C5 D5 E5 G5 A5 C6 D6 E6 G6", 0.6);
        }},
    // Hands take hold of two fruits, which then change places: one voice goes up, the other down.
    {"m3_booster_glove_activate_sound", -21, 0.2,
        [](Take& t) {
            t.Play(0, 0.5, Bubble(Hz("C5"), 1.5, 0.14));
            t.Play(0.3, 0.18, Breeze(t.dice, 500, 1000, 0.45, 0.4));
            t.Run(0.3, 0.15, 0.42, Marimba, "C5 E5 G5", 0.45);
            t.Run(0.3, 0.15, 0.3, Kalimba, "G5 E5 C5", 0.45);
        }},
};

}  // namespace Soundmaker
