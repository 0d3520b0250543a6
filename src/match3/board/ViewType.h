/*
 * Numbers the kinds of views; the value serves directly as an index into the array of parked
 * views.
 */
#pragma once

namespace Games {

/// The key of view pools and of template names.
enum class ViewType {
    // Values run from 0 without gaps, as the pool needs. Types that share a class still have
    // separate entries, so a parked view comes back with the prefab it was made from.
    M3EmptyView, M3SpriteView, M3SpriteViewWithLabel, M3SwfView, M3AltarView, M3AntiBoosterView, M3BeetGeneratorView,
    M3BonusesUnion, M3BonusesUnionEffectShadows, M3BombBlowView, M3BombView, M3BombView2, M3BoosterGloveView,
    M3BoosterRakeView, M3BoosterRakeVView, M3BoxView, M3BoxColoredView, M3BlowZoneView, M3ShellBoxView, M3CandyView,
    M3CarpetView, M3CarpetViewShip, M3CarpetViewEditor, M3CarpetChildView, M3CaterpillarView, M3CellBg, M3CellBorder,
    M3SimpleChipView, M3CoconutView, M3CocoonView, M3CandyGeneratorView, M3EmitterView, M3EmitterViewEditor,
    M3FlowersView, M3IceView, M3KeyView, M3CollectView, M3LiftView, M3LiftViewEditor, M3LiftSwitchView,
    M3LiftBordersView, M3LightEffectView, M3LightHView, M3LightVView, M3LightXView, M3LoachView, M3LumpView,
    M3SpinnerView, M3BoxX4SpinnersView, M3ReceiverView, M3SandView, M3SandCreatorView, M3SandJarView,
    M3SnailPetardView, M3SnailView, M3SoapBubbleView, M3StoneView, M3StoneSuperX2View, M3BoxSuperView, M3SunView,
    M3SunLeaf, M3TeleportView, M3TinCanView, M3StoneDragonView, M3MetalDragonView, M3FirefliesView, M3FireflyView,
    M3ButterflyView, M3ButterflyGroundView, M3WebView, M3BombExplosionEffectView, M3BombExplosionDoubleEffectView,
};
// Must equal the number of entries above, the last of which has the value 71. A new entry needs a
// higher count, or its index would lie past the end of the pool's array.
inline constexpr int ViewTypesCount = 72;

}  // namespace Games
