#include "engine/Files.h"
#include "match3/DrawnBoardTest.h"
#include "match3/board/FieldConstructor.h"
#include "match3/board/ItemsSettings.h"
#include "match3/items/emitters/Emitter.h"
#include "match3/items/emitters/FieldEmitters.h"
#include "match3/items/lifts/FieldLifts.h"
#include <set>

using namespace Games;

/// What the level editor would store of the board.
static FieldJson Write(const Field& field) {
    FieldJson json;
    json.Background.assign(FieldCells::Rows, std::string(FieldCells::Cols, '0'));
    json.Emitters = field.Emitters->CreateJson();
    json.Lifts = field.Lifts->CreateJson();
    for (const Cell* cell : field.Cells->List)
        cell->Items.GetAll([&](const Item* item) {
            if (item->Type == ItemType::Bg) json.Background[std::size_t(cell->Row)][std::size_t(cell->Col)] = '1';
            if (item->Type == ItemType::Bg || item->Type == ItemType::TeleportOut) return;
            if (item->Type == ItemType::Emitter)
                return json.Emitters->Items.push_back(static_cast<const Emitter*>(item)->CreateEmitterJson());
            if (ItemJson record; item->CreateJson(record)) json.Items.push_back(record);
        });
    return json;
}

TEST_F(DrawnBoardTest, WritesEachKindWithAllItsValues) {
    struct Case {
        ItemType type;
        int power = 0, color = 0, int1 = 0, int2 = 0;
        std::vector<int> ints1 = {};
    };
    using enum ItemType;
    std::vector<Case> cases = {{Carpets, 77, 4, 2, 3, {9}}, {Altar, 8, 0, 0, 0, {1, 4, 3, 2}}, {BoxColored, 7, 5},
        {BlowZone, 5, 0, 12}, {Caterpillar, 40, 3, 3, 8}, {Caterpillar, 1, 1, 1, 2}, {StoneDragon, 3, 0, 2},
        {MetalDragon, 4, 0, 1}, {Fireflies, 6, 0, 4, 0, {5, 4, 4, 1}}, {Flowers, 4, 0, 0, 0, {4, 4, 1, 3}},
        {LiftSwitch, 5, 9, 0, 0, {3, 1}}, {Lift, 0, 0, 7, 2}, {Receiver, 0, 0, 1}, {TeleportIn, 0, 0, 8, 9},
        {ButterflyGround, 1, 0, 3, 6}};
    // All others keep a colour and a power; where it says nothing, drawing sets it to 1.
    for (int i = 1; i < ItemTypesCount; i++) {
        const ItemType type = ItemType(i);
        const ItemSettings& settings = ItemsSettings::Get(type);
        if (ItemsFactory::Has(type) && type != Bg && type != Butterfly && type != TeleportOut && type != Emitter &&
            std::ranges::none_of(cases, [=](const Case& other) { return other.type == type; }))
            cases.push_back({type, std::min(settings.PowerMin + 1, settings.PowerMax), 5});
    }
    for (const Case& c : cases) {
        SCOPED_TRACE(Engine::EnumName(c.type));
        FieldJson level;
        level.Background.assign(12, "111111111111");
        level.Items.push_back({5, 5, Engine::EnumName(c.type), c.color, c.power, c.int1, c.int2, c.ints1});
        level.Parse();
        field->Clear();
        field->Constructor->ConstructLevelForEditor(level);
        FieldJson written = Write(*field);
        ASSERT_EQ(written.Items.size(), 1u);
        EXPECT_EQ(Engine::Fields::Write(written.Items[0]).Dump(), Engine::Fields::Write(level.Items[0]).Dump());
    }
    field->Clear();
    field->Editing = false;
    EXPECT_EQ(errors.size(), 0u) << errors[0];
}

TEST_F(DrawnBoardTest, KeepsLevelsAsTheyAreThroughTheEditor) {
    for (const std::string& file : Engine::Files::ListShipped("levels", ".json")) {
        SCOPED_TRACE(file);
        const FieldJson shipped = *FieldJson::Load(*Engine::Files::ReadShipped(file), file);
        auto pass = [&](const FieldJson& json) {
            field->Clear();
            field->Constructor->ConstructLevelForEditor(json);
            return Write(*field);
        };
        const FieldJson written = pass(shipped);
        EXPECT_EQ(written.Items.size(), shipped.Items.size());
        auto emitters = [](const FieldJson& json) {
            std::multiset<std::array<int, 4>> all;
            for (const EmitterJson& one : json.Emitters->Items) all.insert({one.I, one.J, one.Int1, one.Int2});
            return all;
        };
        EXPECT_EQ(emitters(written), emitters(shipped));
        const std::string text = Engine::Fields::Write(written).Dump();
        EXPECT_EQ(Engine::Fields::Write(pass(*FieldJson::Load(text, "written"))).Dump(), text);
    }
    field->Clear();
    field->Editing = false;
    EXPECT_EQ(errors.size(), 0u) << errors[0];
}

TEST_F(DrawnBoardTest, APoolHidesNothingThatLooksOut) {
    for (int width : {1, 2}) {
        PlayWith(
            Engine::Format(R"({"Type": "BoxX4", "Power": 1}, {"Type": "Carpets", "Color": 1, "Power": 9, "Int1": {0},
            "Int2": 2, "Ints1": [7]})",
                width),
            "", {"__12", "__21"});
        EXPECT_EQ(Look(*At(0, 0)->Items.Get(ItemType::BoxX4)).empty(), width == 2);
    }
}
