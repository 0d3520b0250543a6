/*
 * Fixes which view covers which: the higher number is drawn in front.
 */
#pragma once

namespace Games {

/// Sorting orders of the board's views.
namespace ViewDepth {
// Unscoped, so the names convert to int and can be passed to SetDepth as they are.
enum : int {
    Bg = 1,
    Border = 5,
    Loach = 6,
    LiftsGlow = 13,
    Lifts = 20,
    LiftsBorders = 30,
    TeleportBack = 80,
    IceShadows = 88,
    Selector = 89,
    Swapped = 90,
    Chips = 100,
    Keys = 111,
    KeysEffects = 112,
    Emitters = 200,
    TeleportIn = 201,
    TeleportOut = 202,
    MaskedEven = 400,
    MaskedOdd = 500,
    Blocks = 700,
    Butterflies = 703,
    Appearing = 730,
    AntiBooster = 798,
    Glove = 901,
    GloveChip = 904,
    // The numbers decide, not the places in this list: 902 lies between Glove at 901 and GloveChip
    // at 904.
    Reshuffle = 902,
    IntoBonus = 999,
    Flying = 1000,
    Boosters = 1005,
    Particles = 1006,
    Rake = 1007,
    Caterpillar = 1009,
    SunLeafs = 1020,
    Spinners = 1021,
    SunWorking = 1200,
    Panels = 2000,
    PanelsMax = 2200,
    EditorLift = 2201,
    AbovePanels = 2210,
};
}

}  // namespace Games
