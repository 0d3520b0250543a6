/*
 * Answers, for one item type, which view types, further prefabs and particle effects go with it.
 * Each of the three methods is a fixed lookup from type to list, with no shared state and no
 * needed order of calls. The tables are independent of one another: Carpets has views but no
 * effects, so a new type must be added to each table that concerns it. An unlisted type gives an
 * empty list, not an error. Lists of different types can overlap, so a caller that joins them
 * meets the same entry twice.
 */
#include "match3/board/ItemTypeExtension.h"

namespace Games {

// Builds a new vector on each call and hands it to the caller, so a caller that needs the list
// repeatedly does better to keep it. ViewType names stand bare in the body thanks to the using
// enum, while the case labels still need ItemType.
std::vector<ViewType> ItemTypeExtension::GetViewTypes(ItemType type) {
    using enum ViewType;
    switch (type) {
        case ItemType::Carpets:
            return {M3CarpetView, M3CarpetViewShip, M3CarpetChildView};
        case ItemType::Altar:
            return {M3AltarView};
        case ItemType::AntiBooster:
            return {M3AntiBoosterView};
        case ItemType::Box:
            return {M3BoxView};
        case ItemType::BoxColored:
            return {M3BoxColoredView};
        case ItemType::BoxSuper:
            return {M3BoxSuperView};
        // Shares its effects with BoxSuper in GetParticles but not its view, so the two types
        // can't be merged into one case here.
        case ItemType::BoxX4:
            return {M3SpriteViewWithLabel};
        case ItemType::BlowZone:
            return {M3BlowZoneView};
        case ItemType::Caterpillar:
            return {M3CaterpillarView};
        // M3CandyView is also the whole list of Candy. It is repeated here so that a level with a
        // generator and no Candy of its own still gets that view.
        case ItemType::CandyGenerator:
            return {M3CandyGeneratorView, M3CandyView};
        case ItemType::ShellBox:
            return {M3ShellBoxView};
        case ItemType::Flowers:
            return {M3FlowersView};
        case ItemType::BoxX4Spinners:
            return {M3BoxX4SpinnersView};
        case ItemType::Cocoon:
            return {M3CocoonView};
        case ItemType::Ice:
            return {M3IceView};
        // M3LiftBordersView is listed here and under Lift, so either type alone is enough to bring
        // it in.
        case ItemType::LiftSwitch:
            return {M3LiftSwitchView, M3LiftBordersView};
        // M3StoneView belongs to Stone as well. GetParticles follows the same pairing: the Lump
        // list there holds the one effect of Stone.
        case ItemType::Lump:
            return {M3LumpView, M3StoneView};
        // Has the same view type as Mail below. What sets the two apart in these tables is the
        // extra prefab that GetAdditionalPrefabs gives for MailBox only.
        case ItemType::MailBox:
            return {M3SwfView};
        case ItemType::Mail:
            return {M3SwfView};
        // SandCreator and SandJar both add M3SandView, the view of Sand, to their own. If Sand
        // gets another view type, these two lists need it too.
        case ItemType::SandCreator:
            return {M3SandCreatorView, M3SandView};
        case ItemType::SandJar:
            return {M3SandJarView, M3SandView};
        case ItemType::Well:
            return {M3SpriteView};
        case ItemType::SoapBubble:
            return {M3SoapBubbleView};
        case ItemType::Web:
            return {M3WebView};
        case ItemType::StoneDragon:
            return {M3StoneDragonView};
        case ItemType::MetalDragon:
            return {M3MetalDragonView};
        case ItemType::Fireflies:
            return {M3FirefliesView, M3FireflyView};
        case ItemType::BeetGenerator:
            return {M3BeetGeneratorView};
        case ItemType::Butterfly:
            return {M3ButterflyView};
        case ItemType::ButterflyGround:
            return {M3ButterflyGroundView};
        case ItemType::Key:
            return {M3KeyView};
        case ItemType::Spinner:
            return {M3SpinnerView};
        // The three Light types differ in their first view and share M3LightEffectView. A level
        // with LightH and LightV therefore yields that entry twice when the lists are joined.
        case ItemType::LightH:
            return {M3LightHView, M3LightEffectView};
        case ItemType::LightV:
            return {M3LightVView, M3LightEffectView};
        case ItemType::LightX:
            return {M3LightXView, M3LightEffectView};
        case ItemType::Bomb:
            return {M3BombView, M3BombView2};
        case ItemType::Sun:
            return {M3SunView, M3SunLeaf};
        case ItemType::SimpleChip:
            return {M3SimpleChipView};
        case ItemType::Candy:
            return {M3CandyView};
        case ItemType::Stone:
            return {M3StoneView};
        case ItemType::Coconut:
            return {M3CoconutView};
        case ItemType::TinCan:
            return {M3TinCanView};
        case ItemType::Snail:
            return {M3SnailView, M3SnailPetardView};
        case ItemType::Sand:
            return {M3SandView};
        case ItemType::Loach:
            return {M3LoachView};
        case ItemType::Bg:
            return {M3CellBg};
        case ItemType::Lift:
            return {M3LiftView, M3LiftBordersView};
        case ItemType::Emitter:
            return {M3EmitterView};
        case ItemType::Receiver:
            return {M3ReceiverView};
        // Both ends of a teleport give the same list, here and in GetParticles, so one end is
        // enough to get everything.
        case ItemType::TeleportIn:
            return {M3TeleportView};
        case ItemType::TeleportOut:
            return {M3TeleportView};
        // Covers types with no views of their own in this table. The caller gets an empty vector
        // and can loop over it without a check.
        default:
            return {};
    }
}

// The views returned point at string literals, which live as long as the program, so they stay
// valid after the vector is gone. A name built at run time could not be returned this way.
std::vector<std::string_view> ItemTypeExtension::GetAdditionalPrefabs(ItemType type) {
    if (type == ItemType::MailBox) return {"BirdHouse"};
    return {};
}

// Pairs each effect name with a number. The names are plain strings that the compiler can't check
// against the assets, so a renamed effect has to be changed here by hand, in each list that has
// it.
std::vector<ParticlesPreloadData> ItemTypeExtension::GetParticles(ItemType type) {
    switch (type) {
        case ItemType::Altar:
            return {{"m3_altar_blow_particles", 3}, {"m3_altar_blow_particles2", 3}};
        // The numbers are set per effect, not per type: the third Box effect has 20 where the
        // other four have 10.
        case ItemType::Box:
            return {{"m3_box_particles_1", 10}, {"m3_box_particles_2", 10}, {"m3_box_particles_3", 20},
                {"m3_box_particles_4", 10}, {"m3_box_particles_5", 10}};
        // One effect for each of five colours, so a further colour of box needs an entry here.
        case ItemType::BoxColored:
            return {{"m3_box_blue_particles", 10}, {"m3_box_green_particles", 10}, {"m3_box_red_particles", 20},
                {"m3_box_yellow_particles", 10}, {"m3_box_purple_particles", 10}};
        // Falls through on purpose: both types return the same three effects.
        case ItemType::BoxSuper:
        case ItemType::BoxX4:
            return {
                {"m3_box_super_particles_1", 10}, {"m3_box_super_particles_2", 20}, {"m3_box_super_particles_3", 10}};
        case ItemType::Caterpillar:
            return {{"m3_caterpillar_flash_cyan", 3}, {"m3_caterpillar_flash_orange", 3}};
        case ItemType::CandyGenerator:
            return {{"m3_candy_generator_particles_1", 3}};
        // The effect names say bigbox, not shell box, so a search by the type's name won't find
        // them.
        case ItemType::ShellBox:
            return {{"m3_bigbox_fly", 3}, {"m3_bigbox_particles_1", 3}, {"m3_bigbox_particles_2", 3},
                {"m3_bigbox_particles_3", 3}};
        case ItemType::Flowers:
            return {{"m3_flowers_fly_1", 3}, {"m3_flowers_fly_2", 3}, {"m3_flowers_fly_3", 3}, {"m3_flowers_fly_4", 3},
                {"m3_flowers_particles_1", 3}, {"m3_flowers_particles_2", 3}, {"m3_flowers_particles_3", 3},
                {"m3_flowers_particles_4", 3}, {"m3_flowers_particles_bg", 3}};
        case ItemType::BoxX4Spinners:
            return {{"m3_box_spinners_hit_1_particles", 3}, {"m3_box_spinners_hit_2_particles", 3},
                {"m3_box_spinners_hit_3_particles", 3}, {"m3_box_spinners_hit_4_particles", 3}};
        case ItemType::Cocoon:
            return {{"m3_cocoon_destroy_particles", 10}};
        case ItemType::Ice:
            return {{"m3_ice_destroy_particles", 10}};
        // The switch and the lift share one list, so a level with either of them gets all three
        // effects.
        case ItemType::LiftSwitch:
        case ItemType::Lift:
            return {{"LiftSwitchViewDestroy", 5}, {"LiftSwitchViewMatch", 3}, {"LiftSwitchViewPrep", 3}};
        // The last entry repeats the Stone effect with the same number, 10. Keep the two in step
        // when one changes.
        case ItemType::Lump:
            return {{"LumpDestroyParticles", 3}, {"LumpToothDestroyParticles", 3}, {"m3_lump_destroy_particles", 3},
                {"m3_stone_arrived_particles", 3}, {"m3_stone_destroy_particles", 10}};
        // The first two entries are the complete Sand list, repeated here and under SandJar. A
        // change to the Sand effects has to be made in all three places.
        case ItemType::SandCreator:
            return {{"SandDestroyParticles", 10}, {"SandUpdateParticles", 10}, {"m3_sand_creator_create_particles", 3},
                {"m3_sand_creator_hit_particles", 3}, {"m3_sand_creator_sand_final_particles", 3}};
        case ItemType::SandJar:
            return {{"SandDestroyParticles", 10}, {"SandUpdateParticles", 10}, {"m3_sand_jar_1_hit_particles", 3},
                {"m3_sand_jar_2_hit_particles", 3}, {"m3_sand_jar_3_hit_particles", 3}};
        case ItemType::Web:
            return {{"m3_web_destroy_particles", 3}};
        case ItemType::StoneDragon:
            return {{"m3_stone_dragon_destroy_particles", 3}, {"m3_stone_dragon_hit_particles", 3}};
        case ItemType::MetalDragon:
            return {{"m3_metal_dragon_destroy_particles", 3}, {"m3_metal_dragon_hit_particles", 3}};
        case ItemType::Fireflies:
            return {{"m3_firefly_basket_hit_particles", 3}, {"m3_firefly_fly_particles", 3},
                {"m3_firefly_tap_particles", 3}};
        case ItemType::BeetGenerator:
            return {{"m3_beet_generator_hit_particles", 3}};
        // Either type brings in both the flying and the ground effect, though GetViewTypes gives
        // the two different views.
        case ItemType::Butterfly:
        case ItemType::ButterflyGround:
            return {{"m3_butterfly_fly_particles", 3}, {"m3_butterfly_ground_hit_particles", 3}};
        case ItemType::Stone:
            return {{"m3_stone_destroy_particles", 10}};
        case ItemType::Coconut:
            return {{"m3_coconut_effect_1", 10}};
        case ItemType::TinCan:
            return {{"m3_tin_can_effect_1", 10}, {"m3_tin_can_effect_2", 10}};
        case ItemType::Snail:
            return {{"M3SnailPetardMovingParticles", 3}, {"SnailPetardEndParticles", 3},
                {"SnailPetardMovingParticles", 3}, {"SnailPetardsStartParticles", 3}};
        case ItemType::Sand:
            return {{"SandDestroyParticles", 10}, {"SandUpdateParticles", 10}};
        // Ten effects: an up and a down one named active, then up and down for each of four
        // colours. A new colour needs two entries.
        case ItemType::TeleportIn:
        case ItemType::TeleportOut:
            return {{"vfx_teleport2_down_active", 3}, {"vfx_teleport2_up_active", 3}, {"vfx_teleport_down_blue", 3},
                {"vfx_teleport_down_green", 3}, {"vfx_teleport_down_purple", 3}, {"vfx_teleport_down_red", 3},
                {"vfx_teleport_up_blue", 3}, {"vfx_teleport_up_green", 3}, {"vfx_teleport_up_purple", 3},
                {"vfx_teleport_up_red", 3}};
        // Also reached by types that do have views, such as Candy, Key and Bomb. An empty list
        // here means only that this table names no effects for them.
        default:
            return {};
    }
}

}  // namespace Games
