/*
 * Builds the editor's list of brushes once, turns a chosen brush into a record for one cell, and
 * tells how many cells a record covers. A record carries the brush's values with it, so the size
 * is worked out from the record alone and follows later changes to it. Sizes come from the record
 * itself for some types and from the items factory for the rest.
 */
#include "devtools/editor/M3EditorTool.h"
#include "engine/Enum.h"
#include "match3/board/ItemsFactory.h"

namespace Games {

static std::vector<M3EditorTool> MakePalette() {
    using enum ItemType;
    std::vector<M3EditorTool> tools;
    // The arguments come in a handier order than the fields of M3EditorTool; the braces must
    // follow the order in which those fields are declared.
    auto add = [&](ItemType type, int power, std::string icon, int color = 0, std::vector<int> ints = {},
                   int int1 = 0) { tools.push_back({type, color, power, int1, std::move(ints), std::move(icon)}); };
    // Of one kind with rising power; [N] stands for it in the icon's name.
    auto rising = [&](ItemType type, int from, int to, const std::string& icon) {
        // Both ends are included, and only the first [N] is replaced: Sand from 1 to 2 gives
        // m3_sand_6_1_0000 and m3_sand_6_2_0000. An icon without [N] is shared by all the powers.
        for (int power = from; power <= to; power++) {
            std::string name = icon;
            if (auto at = name.find("[N]"); at != std::string::npos) name.replace(at, 3, std::to_string(power));
            add(type, power, name);
        }
    };
    add(Bg, 0, "m3_cell_bg_1");
    add(Emitter, 0, "m3_emitter");
    // Four brushes of type None that differ only in power, 0 to 3.
    rising(None, 0, 3, "m3_emitter");
    rising(Sand, 1, 2, "m3_sand_6_[N]_0000");
    add(SandCreator, 5, "sand_castle_icon");
    add(SandJar, 3, "level_task_icon_sand_jar");
    add(Carpets, 1, "m3_carpet_ship");
    for (int color = 0; color <= 5; color++) add(SimpleChip, 1, "m3_chip_0_" + std::to_string(color), color);
    add(Spinner, 1, "m3_bonus_spinner_view");
    add(LightH, 1, "m3_bonus_light_h_view");
    add(LightV, 1, "m3_bonus_light_v_view");
    add(Bomb, 1, "m3_bonus_bomb_view");
    add(Sun, 1, "m3_bonus_sun_view");
    add(Stone, 1, "level_task_icon_stone");
    rising(Coconut, 1, 3, "m3_coconut_editor_[N]");
    rising(TinCan, 1, 2, "m3_tin_can_editor_[N]");
    add(Candy, 1, "level_task_icon_candy");
    add(Receiver, 0, "m3_emitter");
    rising(Box, 1, 5, "m3_box_editor_[N]");
    rising(BoxColored, 1, 3, "m3_box_uncolored_[N]_editor");
    rising(BoxSuper, 1, 3, "m3_box_super_editor_[N]");
    add(BlowZone, 5, "m3_blow_zone_icon");
    add(CandyGenerator, 6, "level_task_icon_candy_generator");
    add(StoneDragon, 1, "level_task_icon_stone_dragon");
    add(MetalDragon, 1, "level_task_icon_metal_dragon");
    add(Fireflies, 5, "level_task_icon_fireflies", 0, {1, 2, 3, 4}, 1);
    add(ButterflyGround, 1, "level_task_icon_butterfly");
    rising(Ice, 1, 2, "level_task_icon_ice");
    add(Web, 1, "level_task_icon_web");
    add(SoapBubble, 1, "level_task_icon_soap_bubble");
    add(Cocoon, 1, "level_task_icon_coccoon");
    add(TeleportIn, 0, "m3_emitter");
    add(TeleportOut, 0, "m3_emitter");
    add(Lift, 0, "m3_lift");
    add(LiftSwitch, 5, "level_task_icon_lift_switch");
    add(Lump, 8, "level_task_icon_lump");
    add(Loach, 0, "level_task_icon_loach");
    add(Key, 1, "m3_key");
    add(AntiBooster, 0, "m3_editor_remove");
    add(MailBox, 0, "m3_birdhouse_editor");
    add(ShellBox, 10, "m3_bigbox_5");
    add(Flowers, 4, "m3_flowers_editor_icon", 0, {1, 2, 3, 4});
    add(BoxX4Spinners, 4, "level_task_icon_box_spinners");
    add(Altar, 8, "m3_altar_first_view_icon");
    add(BeetGenerator, 1, "m3_beet_generator_icon");
    // The last 1 is the colour; Int1 stays 0 and is later read as the direction.
    add(Caterpillar, 1, "m3_caterpillar_icon", 1);
    return tools;
}

std::span<const M3EditorTool> M3EditorTool::GetAll() {
    // Filled on the first call and never changed, so spans handed out stay valid while the program
    // runs.
    static const std::vector<M3EditorTool> tools = MakePalette();
    return tools;
}

std::string M3EditorTool::GetName() const {
    // The rule brushes share one type, so the power tells them apart: power 2 gives EmitterRule2.
    return ItemType == Games::ItemType::None ? "EmitterRule" + std::to_string(Power) : Engine::EnumName(ItemType);
}

ItemJson M3EditorTool::CreateRecord(int col, int row) const {
    ItemJson record;
    record.I = col, record.J = row;
    // Text and parsed type are set together, because GetSize looks only at the parsed one.
    record.Type = Engine::EnumName(ItemType);
    record.TypeParsed = ItemType;
    record.Color = Color, record.Power = Power, record.Int1 = Int1, record.Ints1 = Ints1;
    return record;
}

ItemSize SizeData::GetSize(const ItemJson& record) {
    using enum ItemType;
    switch (record.TypeParsed) {
        case Carpets:
            // A record fresh from the palette has Int1 at 0, so its width is 0 until a size is
            // written.
            return {record.Int1, record.Int2};
        case Caterpillar:
            switch (ItemDirection(record.Int1)) {
                case ItemDirection::Right:
                    // A negative size runs left or up from the head: facing right, the two cells
                    // are the head's and the one to its left.
                    return {-2, 1};
                case ItemDirection::Left:
                    return {2, 1};
                case ItemDirection::Down:
                    return {1, -2};
                default:
                    return {1, 2};
            }
        default:
            return ItemsFactory::GetKind(record.TypeParsed).Size;
    }
}

}  // namespace Games
