#include "Take.h"

namespace Soundmaker {

/// Confetti and stars: small bells that grow fewer.
static void Glitter(Take& t, double at, int count, double seconds) {
    static constexpr std::array notes{"C7", "D7", "E7", "G7", "A7", "C8"};
    for (int i = 0; i < count; ++i) {
        const double when = t.dice.Throw() * t.dice.Throw();
        const auto note = std::size_t(t.dice.Throw() * notes.size());
        t.Play(at + when * seconds, 0.16 * (1 - 0.6 * when), Strike(Bell, Hz(notes[note]), 0.35));
    }
}

const std::vector<Effect> InterfaceEffects{
    {"click_sound", -25, 0.12,
        [](Take& t) {
            t.Play(0, 0.8, Strike(Wood, Hz("G5"), 0.8));
            t.Play(0, 0.35, Strike(Glass, Hz("G6"), 0.35));
            t.Play(0, 0.2, Spray(t.dice, 2000, 7000, 0.03));
            t.Play(0.004, 0.45, Bubble(Hz("G4"), 1.5, 0.09));
        }},
    // A grey button shakes its head: a fruit's no, but at once.
    {"refusal_sound", -24, 0.12,
        [](Take& t) {
            t.Run(0, 0.13, 0.5, Marimba, "E4 C4", 0.28);
            t.Run(0, 0.13, 0.5, Marimba, "E5 C5", 0.22);
            t.Run(0, 0.13, 0.4, Wood, "E5 C5", 0.7);
        }},
    // Both for a popup that comes and for one that goes.
    {"popup_sound", -25, 0.2,
        [](Take& t) {
            t.Play(0, 0.6, Breeze(t.dice, 900, 3200, 0.17, 0.4));
            t.Play(0, 0.5, Bubble(Hz("G4"), 1.33, 0.14));
            t.Run(0.012, 0.05, 0.5, Marimba, "G4 D5", 0.45);
            t.Run(0.012, 0.05, 0.4, Wood, "G5 D6", 0.5);
        }},
    // Heard as an event's box or chest opens, over the fanfare: it hops, the lid springs up after a sixth of a second,
    // and things fly out.
    {"panels_sound", -19, 0.24,
        [](Take& t) {
            t.Run(0, 0.06, 0.3, Wood, "E5 G5", 0.9);
            t.Play(0, 0.25, Bubble(Hz("G4"), 1.5, 0.13));
            t.Play(0.165, 0.5, Strike(Latch, 1480, 0.8));
            t.Play(0.165, 0.6, Strike(Wood, Hz("G4"), 1.4));
            t.Play(0.165, 0.5, Thump(260, 150, 0.16));
            t.Play(0.17, 0.4, Spray(t.dice, 3000, 11000, 0.45));
            t.Play(0.17, 0.2, Breeze(t.dice, 700, 2400, 0.4, 0.4));
            t.Run(0.2, 0.045, 0.34, Kalimba, "G5 C6 E6 G6 C7 E7", 0.6);
            t.Run(0.24, 0.05, 0.14, Bell, "C7 E7 G7 C7 E7 G7", 0.6);
        }},
    // Coins dropping into a wooden till.
    {"buy_item_sound", -20, 0.22,
        [](Take& t) {
            t.Play(0, 0.5, Strike(Wood, Hz("C5")));
            t.Run(0.03, 0.055, 0.32, Latch, "E6 G6 C7", 0.8);
            t.Run(0.035, 0.055, 0.5, Bell, "E6 G6 C7", 0.45);
            t.Play(0.2, 0.5, Thump(230, 150, 0.16));
            t.Run(0.205, 0.018, 0.42, Kalimba, "C5 E5 G5 C6", 0.75);
        }},
    // Goals count down all the time and may cut it off: light ticks with gaps between them.
    {"count_score_sound", -28, 0.1,
        [](Take& t) {
            const char* ticks = t.OneOf("G5 A5 C6 D6 E6 G6", "A5 C6 D6 E6 G6 A6", "E5 G5 A5 C6 D6 E6");
            t.Run(0, 0.048, 0.5, Kalimba, ticks, 0.16);
            t.Run(0, 0.048, 0.2, Wood, ticks, 0.5);
        },
        3},
    {"pick_loot_sound", -22, 0.2,
        [](Take& t) {
            t.Play(0, 0.5, Bubble(Hz("C5"), 2, 0.11));
            t.Run(0.035, 0.07, 0.6, Kalimba, "G5 C6", 0.55);
            t.Run(0.105, 0.05, 0.24, Bell, "E7 G7 C8", 0.4);
        }},
    // One of many coins, stars or rubies reaches its counter.
    {"coin_tick_sound", -27, 0.16,
        [](Take& t) {
            t.Play(0, 0.4, Strike(Latch, Hz("G6") * t.OneOf(1., 0.94, 1.06), 0.5));
            t.Play(0.002, 0.45, Strike(Kalimba, Hz(t.OneOf("C7", "A6", "D7")), 0.3));
        },
        3},
    // A gift flies up for 0.6 s and begins to open.
    {"smallwindow_appear_sound", -21, 0.3,
        [](Take& t) {
            t.Play(0, 0.17, Breeze(t.dice, 320, 1300, 0.66, 0.8));
            t.Run(0, 0.074, 0.34, Harp, "C4 E4 G4 A4 C5 D5 E5 G5", 0.5);
            t.Play(0.6, 0.45, Thump(240, 160, 0.18));
            t.Run(0.605, 0.022, 0.42, Marimba, "C5 G5 C6 E6", 1);
            t.Run(0.65, 0.05, 0.13, Bell, "G6 C7", 0.7);
        }},
    // A gift box shivers on its place.
    {"snail_click_sound", -26, 0.15,
        [](Take& t) {
            t.Run(0, 0.062, 0.6, Wood, "E5 G5 E5 G5", 0.9);
            t.Run(0.002, 0.062, 0.2, Marimba, "E4 G4 E4 G4", 0.25);
        }},
    // A padlock springs open, jumps and is gone after 0.55 s.
    {"raccoon_disappear_sound", -21, 0.24,
        [](Take& t) {
            t.Play(0, 0.5, Strike(Latch, 1480, 0.4));
            t.Play(0.055, 0.7, Strike(Latch, 1180, 0.6));
            t.Play(0.055, 0.5, Strike(Wood, Hz("G4")));
            t.Run(0.1, 0.075, 0.42, Kalimba, "E5 G5 C6", 0.6);
            t.Play(0.34, 0.12, Breeze(t.dice, 1300, 480, 0.24, 0.35));
            t.Play(0.42, 0.4, Bubble(Hz("C5"), 2, 0.15));
            t.Play(0.5, 0.16, Strike(Bell, Hz("G6"), 0.5));
        }},
    {"m3_effect_all_tasks_completed_sound", -17, 0.38,
        [](Take& t) {
            t.Play(0.84, 0.2, Spray(t.dice, 6000, 13000, 1.4));
            t.Run(0, 0.12, 0.5, Marimba, "G4 C5 E5", 0.8);
            t.Run(0, 0.12, 0.3, Guitar, "C4 E4 G4", 0.5);
            t.Play(0.36, 0.5, Thump(200, 98, 0.4));
            t.Run(0.36, 0.014, 0.34, Guitar, "C3 G3 C4 E4 G4", 1);
            t.Run(0.36, 0, 0.55, Marimba, "G5 C6", 0.9);
            t.Run(0.6, 0.12, 0.5, Marimba, "E5 G5", 0.6);
            t.Play(0.84, 0.5, Thump(220, 131, 0.45));
            t.Run(0.84, 0.016, 0.36, Guitar, "C3 G3 C4 E4 G4 C5", 1.3);
            t.Run(0.84, 0, 0.5, Marimba, "E5 C6 E6", 1.2);
            t.Run(0.92, 0.055, 0.22, Bell, "G5 C6 D6 E6 G6 C7 E7", 0.8);
            Glitter(t, 0.37, 8, 0.5);
            Glitter(t, 0.85, 26, 1.6);
            t.Play(0.8, 0.05, Pad(t.dice, Hz("C4"), 0.7, 0.12, 0.8));
            t.Play(0.8, 0.05, Pad(t.dice, Hz("G4"), 0.7, 0.12, 0.8));
            t.Play(0.8, 0.04, Pad(t.dice, Hz("E5"), 0.7, 0.12, 0.8));
        }},
    // Sorry, not scolding: it sinks and ends on a friendly open chord.
    {"m3_level_lose_popup_sound", -20, 0.34,
        [](Take& t) {
            t.Run(0, 0.2, 0.5, Marimba, "A4 G4 E4", 0.8);
            t.Run(0, 0.2, 0.25, Kalimba, "A5 G5 E5", 0.8);
            t.Run(0, 0.2, 0.26, Guitar, "A3 G3 E3", 0.6);
            t.Run(0.62, 0.03, 0.34, Guitar, "A2 E3 A3 C4", 1.1);
            t.Play(0.64, 0.45, Strike(Marimba, Hz("D4"), 0.9));
            t.Play(0.84, 0.45, Strike(Marimba, Hz("C4"), 1.2));
            t.Run(1.04, 0.09, 0.16, Kalimba, "E5 G5", 0.8);
        }},
};

}  // namespace Soundmaker
