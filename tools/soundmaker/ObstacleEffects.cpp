#include "Take.h"

namespace Soundmaker {

/// Soap bubbles burst in five pitches, picked by chance.
static void Burst(Take& t, const char* note) {
    t.Play(0, 0.6, Bubble(Hz(note), 1.6, 0.075));
    t.Play(0.001, 0.22, Strike(Glass, Hz(note) * 2, 0.5));
    t.Play(0.002, 0.2, Spray(t.dice, 4000, 12000, 0.06));
    t.Play(0.03, 0.25, Bubble(Hz(note) * 1.5, 1.5, 0.06));
    // Its foam fizzes on after the pop of a match.
    for (int i = 0; i < 10; ++i) {
        const double at = t.dice.Between(0.05, 0.24);
        const double hz = t.dice.Pitch(2400, 6000);
        t.Play(at, 0.3 - at, Bubble(hz, 1.25, 0.03));
    }
}

const std::vector<Effect> ObstacleEffects{
    {"m3_box_destroy_sound", -18.5, 0.2,
        [](Take& t) {
            t.Play(0, 0.45, Spray(t.dice, 2500, 8000, 0.14));
            t.Play(0, 0.45, Thump(280, 165, 0.13));
            t.Run(0, t.dice.Between(0.008, 0.016), 0.6, Wood, t.number == 2 ? "D5 G4" : "G4 D5", 1.3);
            t.Play(0.01, 0.42, Crumble(t.dice, Wood, 22, 500, 2100, 0.26));
            t.Play(0.006, 0.25, Strike(Marimba, Hz("G4"), 0.4));
        },
        3},
    // A clay tile breaks into shards.
    {"m3_blow_zone_destroy_sound", -19.5, 0.2,
        [](Take& t) {
            const double size = t.OneOf(1., 0.9, 1.12);
            t.Play(0, 0.3, Spray(t.dice, 3000, 9000, 0.1));
            t.Play(0, 0.5, Thump(290 * size, 170 * size, 0.13));
            t.Play(0, 0.7, Strike(Stone, 660 * size, 1.4));
            t.Play(0, 0.6, Strike(Glass, 1050 * size, 0.8));
            t.Play(0.005, 0.5, Crumble(t.dice, Glass, 9, 1300 * size, 3600 * size, 0.2));
            t.Play(0.03, 0.45, Crumble(t.dice, Stone, 16, 1100 * size, 3200 * size, 0.34));
        },
        3},
    // The steel of a safe, whose door flies open.
    {"m3_box_super_destroy_sound", -17.5, 0.3,
        [](Take& t) {
            t.Play(0, 0.6, Thump(300, 110, 0.25));
            const double steel = Hz(t.OneOf("G4", "A4", "E4"));
            t.Play(0, 0.6, Strike(Latch, steel, 1.6));
            t.Play(0, 0.5, Strike(Latch, 2 * steel, 2));
            t.Play(0.004, 0.35, Strike(Latch, 4 * steel, 2.4));
            t.Play(0.06, 0.3, Crumble(t.dice, Latch, 9, 1000, 2800, 0.3));
        },
        3},
    {"m3_candy_destroy_sound", -20, 0.2,
        [](Take& t) {
            t.Play(0.004, 0.22, Spray(t.dice, 5000, 12000, 0.14));
            t.Play(0, 0.5, Strike(Wood, Hz("C6"), 0.8));
            t.Play(0, 0.3, Crumble(t.dice, Glass, 16, 1400, 3000, 0.15));
            t.Run(0.02, 0.05, 0.4, Kalimba, t.OneOf("A5 D6", "G5 D6", "A5 E6"), 0.5);
        },
        3},
    {"m3_ice_destroy_sound", -20, 0.28,
        [](Take& t) {
            t.Play(0, 0.4, Spray(t.dice, 5500, 13000, 0.32));
            t.Play(0, 0.5, Strike(Glass, Hz(t.OneOf("G6", "E6", "A6")), 1.2));
            t.Play(0, 0.35, Strike(Wood, Hz("C5"), 0.8));
            t.Play(0.006, 0.4, Crumble(t.dice, Glass, 22, 1300, 3600, 0.32));
            t.Run(0.03, 0.04, 0.12, Bell, t.OneOf("E6 C7 G6", "C7 G6 E6", "G6 D7 C7"), 0.4);
        },
        3},
    // Threads snap one by one.
    {"m3_web_destroy_sound", -22, 0.2,
        [](Take& t) {
            t.Play(0, 0.18, Breeze(t.dice, 1300, 500, 0.24, 0.2));
            const double snap = t.OneOf(0.034, 0.029, 0.04);
            t.Run(0, snap, 0.5, Harp, t.OneOf("E5 C5 A4 G4 D4", "G5 D5 C5 A4 E4", "D5 E5 A4 C5 G4"), 0.14);
            t.Run(0.004, snap, 0.2, Wood, t.OneOf("G5 E5 D5 C5 A4", "A5 G5 E5 D5 C5", "E5 G5 C5 D5 A4"), 0.5);
        },
        3},
    {"m3_stone_destroy_sound", -18.5, 0.22,
        [](Take& t) {
            t.Play(0, 0.4, Spray(t.dice, 1800, 6000, 0.2));
            t.Play(0, 0.5, Thump(250, 130, 0.16));
            t.Run(0, 0.014, 0.75, Stone, t.OneOf("D4 A4 E5", "E4 G4 D5", "C4 A4 G5"), 1.4);
            t.Play(0.015, 0.5, Crumble(t.dice, Stone, 28, 330, 1500, 0.34));
        },
        3},
    // A stone is thrown, and drops onto its cell after 0.4 s.
    {"m3_lump_stone_create_sound", -20, 0.2,
        [](Take& t) {
            t.Play(0, 0.22, Breeze(t.dice, 450, 1100, 0.38, 0.4));
            t.Play(0, 0.3, Bubble(Hz("G4"), 1.8, 0.12));
            t.Play(0.4, 0.7, Thump(220, 125, 0.15));
            t.Play(0.4, 0.5, Thump(980, 590, 0.07));
            t.Play(0.402, 0.4, Strike(Stone, Hz("G4"), 1.3));
            t.Play(t.OneOf(0.485, 0.47, 0.5), 0.28, Strike(Stone, Hz(t.OneOf("A4", "C5", "E4"))));
            t.Play(t.OneOf(0.54, 0.51, 0.57), 0.12, Strike(Stone, Hz(t.OneOf("C5", "D5", "A4"))));
        },
        3},
    // Cans, dragons, the altar's beads, a lump's teeth: something hard that rings on above the fruit.
    {"m3_lump_ring_hit_sound", -20, 0.26,
        [](Take& t) {
            const double ring = Hz(t.OneOf("G5", "A5", "E5"));
            t.Play(0, 0.6, Strike(Stone, Hz(t.OneOf("D5", "E5", "C5")), 1.2));
            t.Play(0, 0.5, Strike(Latch, 2 * ring, 3));
            t.Play(0, 0.3, Strike(Latch, 3 * ring, 3));
            t.Play(0.002, 0.2, Strike(Marimba, ring, 0.5));
        },
        3},
    {"m3_lump_crash_sound", -16.5, 0.3,
        [](Take& t) {
            t.Play(0, 0.4, Spray(t.dice, 1800, 7000, 0.5));
            t.Play(0, 0.9, Thump(280, 92, 0.34));
            t.Play(0, 0.6, Thump(1000, 500, 0.2));
            t.Run(0, 0.022, 0.7, Stone, "C4 G4 D5", 1.6);
            t.Play(0.02, 0.55, Crumble(t.dice, Stone, 44, 230, 1300, 0.62));
            t.Run(0.05, 0.05, 0.2, Marimba, "C4 G4 C5", 0.8);
        }},

    // A slippery squeeze upwards: loaches grow, butterflies are nudged.
    {"m3_loach_grow_sound", -21.5, 0.18,
        [](Take& t) {
            static constexpr const char* notes[][3] = {{"C4", "G4", "D5"}, {"A3", "E4", "C5"}, {"D4", "A4", "E5"}};
            const auto& [low, middle, high] = notes[t.number - 1];
            t.Play(0, 0.6, Bubble(Hz(low), 2, 0.17));
            t.Play(0, 0.45, Bubble(3 * Hz(low), 2, 0.1));  // a phone can't play the first
            t.Play(0.06, 0.5, Bubble(Hz(middle), 1.7, 0.13));
            t.Play(0.115, 0.36, Bubble(Hz(high), 1.6, 0.1));
            t.Play(0.12, 0.2, Strike(Kalimba, Hz(high), 0.4));
        },
        3},
    // Silk is wound for half a second.
    {"m3_coccoon_create_sound", -22.5, 0.24,
        [](Take& t) {
            t.Play(0, 0.24, Breeze(t.dice, 700, 1100, 0.22, 0.5));
            t.Play(0.15, 0.24, Breeze(t.dice, 650, 1000, 0.22, 0.5));
            t.Play(0.3, 0.24, Breeze(t.dice, 600, 900, 0.22, 0.5));
            const char* turns = t.OneOf("A4 C5 D5 C5 E5 D5 G4", "G4 A4 C5 D5 C5 E5 A4", "C5 D5 E5 D5 G5 E5 C5");
            t.Run(0.02, 0.07, 0.4, Harp, turns, 0.3);
        },
        3},
    {"m3_coccoon_destroy_sound", -20.5, 0.22,
        [](Take& t) {
            t.Play(0, 0.65, Bubble(Hz(t.OneOf("D4", "E4", "C4")), 2, 0.12));
            t.Play(0.004, 0.18, Breeze(t.dice, 900, 450, 0.2, 0.2));
            t.Run(0.05, 0.036, 0.36, Harp, t.OneOf("D5 G5 A5 D6", "E5 G5 C6 E6", "C5 E5 A5 C6"), 0.35);
        },
        3},

    // A brass lever is thrown and catches, and its gauge rises.
    {"m3_lift_switcher_hit_sound", -20, 0.18,
        [](Take& t) {
            t.Run(0, 0.045, 0.4, Wood, "D5 G5", 1.1);
            t.Play(0, 0.3, Strike(Latch, 1050, 0.8));
            t.Play(0.045, 0.5, Strike(Latch, 1568, 2));
            t.Run(0.08, 0.04, 0.3, Kalimba, "D6 G6", 0.4);
        }},
    // The lever goes off, brass teeth turn, and the lifts wake.
    {"m3_lift_switcher_destroy_sound", -19, 0.26,
        [](Take& t) {
            t.Play(0, 0.6, Strike(Wood, Hz("G4"), 1.4));
            t.Play(0, 0.4, Strike(Latch, 860, 1.5));
            t.Play(0.01, 0.5, Thump(240, 130, 0.2));
            for (int tooth = 0; tooth < 7; ++tooth)
                t.Play(0.12 + 0.055 * tooth, 0.25, Strike(Latch, tooth % 2 ? 1760 : 1568, 0.4));
            t.Run(0.12, 0.11, 0.45, Marimba, "G4 C5 D5 G5", 0.6);
        }},

    // A petard shoots out of a snail's shell; it lands with a small firework.
    {"m3_snail_start_sound", -20, 0.22,
        [](Take& t) {
            t.Play(0, 0.6, Bubble(Hz("G4"), 2.6, 0.2));
            t.Play(0, 0.4, Strike(Wood, Hz("C5")));
            t.Play(0.01, 0.22, Breeze(t.dice, 500, 1700, 0.36, 0.3));
            t.Run(0.05, 0.05, 0.24, Kalimba, "G5 D6 G6", 0.35);
        }},
    {"m3_snail_boom_sound", -17.5, 0.28,
        [](Take& t) {
            t.Play(0, 0.4, Spray(t.dice, 3000, 11000, 0.35));
            t.Play(0, 0.85, Thump(380, 125, 0.24));
            t.Play(0, 0.21, Breeze(t.dice, 1300, 350, 0.22, 0.08));
            t.Play(0.05, 0.2, Crumble(t.dice, Glass, 14, 1200, 2800, 0.36));
            t.Run(0.01, 0.035, 0.3, Marimba, "D5 A5 E6", 0.6);
        }},

    // A fruit dives into one pool and out of the other.
    {"m3_drop_teleport_sound", -22.5, 0.26,
        [](Take& t) {
            t.Play(0, 0.55, Bubble(Hz(t.OneOf("A4", "G4", "C5")), 0.55, 0.1));
            t.Play(0.085, 0.55, Bubble(Hz(t.OneOf("E4", "D4", "G4")), 2.4, 0.13));
            t.Run(0.09, 0.04, 0.24, Kalimba, t.OneOf("A5 E6", "G5 D6", "C6 G6"), 0.45);
        },
        3},

    // A handful of sand runs off.
    {"m3_sand_hit_sound", -22, 0.16,
        [](Take& t) {
            t.Play(0, 0.45, Spray(t.dice, 3500, 10000, 0.34));
            const double size = t.OneOf(1., 0.85, 1.15);
            t.Play(0, 0.5, Thump(230 * size, 140 * size, 0.1));
            t.Play(0, 0.6, Breeze(t.dice, 2600 * size, 1300 * size, 0.3, 0.08));
            t.Play(0.01, 0.35, Crumble(t.dice, Stone, 34, 900 * size, 2600 * size, 0.34));
        },
        3},
    // A stalk snaps and petals fly.
    {"m3_flower_hit_sound", -21, 0.22,
        [](Take& t) {
            t.Play(0, 0.18, Spray(t.dice, 4000, 10000, 0.12));
            t.Play(0, 0.5, Bubble(Hz(t.OneOf("D5", "E5", "C5")), 1.7, 0.08));
            t.Play(0, 0.35, Strike(Wood, Hz("D6"), 0.5));
            t.Play(0.01, 0.2, Breeze(t.dice, 1500, 800, 0.22, 0.15));
            t.Run(0.03, 0.045, 0.4, Kalimba, t.OneOf("D5 A5 D6", "E5 G5 E6", "C5 A5 G6"), 0.6);
        },
        3},
    // A knock on the little house, and somebody answers.
    {"m3_bird_house_hit_sound", -21, 0.2,
        [](Take& t) {
            t.Run(0, 0.012, 0.7, Wood, t.OneOf("A4 E5", "G4 D5", "C5 G5"), 1.2);
            t.Play(0.1, 0.3, Bubble(Hz(t.OneOf("E7", "G7", "D7")), 1.35, 0.06));
            t.Play(t.OneOf(0.17, 0.19, 0.16), 0.34, Bubble(Hz(t.OneOf("G7", "D7", "A7")), 1.3, 0.07));
        },
        3},
    {"m3_firefly_hit_sound", -22, 0.3,
        [](Take& t) {
            t.Play(0.04, 0.1, Spray(t.dice, 6000, 13000, 0.3));
            t.Play(0, 0.4, Strike(Wood, Hz("A4"), 0.8));
            t.Run(0.01, 0.045, 0.4, Kalimba, t.OneOf("E6 A6 D7", "G6 A6 E7", "D6 G6 C7"), 0.6);
            t.Run(0.04, 0.05, 0.1, Bell, t.OneOf("A6 E7", "C7 G7", "G6 D7"), 0.5);
        },
        3},
    // Something drops into a well or a pool.
    {"m3_water_hit_sound", -21, 0.26,
        [](Take& t) {
            t.Play(0, 0.3, Spray(t.dice, 2500, 10000, 0.28));
            t.Play(0, 0.3, Breeze(t.dice, 1700, 700, 0.2, 0.08));
            t.Play(0, 0.6, Bubble(Hz(t.OneOf("E4", "D4", "G4")), 2.2, 0.12));
            t.Play(0.07, 0.45, Bubble(Hz(t.OneOf("A4", "G4", "C5")), 2, 0.1));
            t.Play(0.13, 0.3, Bubble(Hz(t.OneOf("D5", "C5", "E5")), 1.8, 0.08));
        },
        3},
    // Two crunchy bites.
    {"m3_caterpillar_eat_sound", -21, 0.14,
        [](Take& t) {
            t.Play(0, 0.25, Spray(t.dice, 3000, 8000, 0.05));
            const double again = t.OneOf(0.11, 0.1, 0.125);
            t.Play(0, 0.45, Crumble(t.dice, Wood, 10, 700, 2100, 0.07));
            t.Play(0, 0.45, Bubble(Hz(t.OneOf("G4", "E4", "A4")), 0.7, 0.07));
            t.Play(again, 0.4, Crumble(t.dice, Wood, 9, 600, 1800, 0.07));
            t.Play(again, 0.45, Bubble(Hz(t.OneOf("E4", "G4", "D4")), 0.7, 0.08));
        },
        3},
    // The altar bursts, and a wave runs over the whole board.
    {"m3_altar_burst_sound", -15, 0.38,
        [](Take& t) {
            t.Play(0, 0.45, Spray(t.dice, 3000, 12000, 0.8));
            t.Play(0, 1, Thump(330, 78, 0.5));
            t.Play(0, 1, Thump(1200, 530, 0.26));
            t.Play(0, 0.5, Crumble(t.dice, Stone, 40, 260, 1300, 0.6));
            t.Run(0.004, 0.012, 0.4, Marimba, "C4 G4 C5 E5 G5", 1.3);
            t.Play(0.02, 0.22, Breeze(t.dice, 350, 1700, 0.7, 0.3));
            t.Run(0.08, 0.06, 0.3, Harp, "C5 E5 G5 C6 E6 G6 C7", 0.7);
            t.Run(0.1, 0.06, 0.14, Bell, "C6 E6 G6 C7 E7", 0.8);
        }},

    {"m3_soap_bubble_sound_1", -22, 0.2, [](Take& t) { Burst(t, "C5"); }},
    {"m3_soap_bubble_sound_2", -22, 0.2, [](Take& t) { Burst(t, "D5"); }},
    {"m3_soap_bubble_sound_3", -22, 0.2, [](Take& t) { Burst(t, "E5"); }},
    {"m3_soap_bubble_sound_4", -22, 0.2, [](Take& t) { Burst(t, "G5"); }},
    {"m3_soap_bubble_sound_5", -22, 0.2, [](Take& t) { Burst(t, "A5"); }},
};

}  // namespace Soundmaker
