/*
 * Feeds level JSON to the match-3 field and compares the board, the tasks and the log that come
 * out. Text goes through FieldJson::Load or the fixture's Construct, the field's constructor turns
 * the records into cells and items, and the tests then look at cells by column and row. The editor
 * tests go the other way too: they build a board, gather it back into a FieldJson with the helper
 * Write, and compare the dumped text. The tests of one fixture share its field and its list of
 * errors, so a test that builds several boards clears the field before each build.
 */
#include "engine/Files.h"
#include "match3/DrawnBoardTest.h"
#include "match3/board/FieldConstructor.h"
#include "match3/board/ItemsSettings.h"
#include "match3/items/emitters/Emitter.h"
#include "match3/items/emitters/FieldEmitters.h"
#include "match3/items/lifts/FieldLifts.h"
#include "match3/rules/FieldSteps.h"
#include <set>

using namespace Games;

// The background gives 4 + 3 + 4 = 11 cells. The second chip record at (0, 0) replaces colour 2 by
// 4, so with the chip at (1, 1) two chips have colour 4, and the first task, which has no Count,
// gets 2. Together with the 7 of the second task that makes the total of 9, so the third task,
// with an empty Item, adds nothing.
TEST_F(BoardTest, ReadsALevel) {
    Construct(R"({"Steps": 17, "Background": ["1111", "1101", "11112"],
        "Items": [{"I": 0, "J": 0, "Type": "SimpleChip", "Color": 2}, {"I": 0, "J": 0, "Type": "SimpleChip", "Color": 4},
                  {"I": 1, "J": 1, "Type": "SimpleChip", "Color": 4}],
        "Tasks": [{"Item": "SimpleChip", "Color": 4}, {"Item": "SimpleChip", "Color": 5, "Count": 7}, {"Item": "", "Color": 2}]})");
    // The streamed errors[0] is evaluated only when the expectation fails, so an empty list is
    // never indexed here.
    EXPECT_EQ(errors.size(), 0u) << errors[0];
    EXPECT_EQ(field->Items->Find(ItemType::Bg).size(), 11u);
    EXPECT_EQ(At(2, 1)->Items.Bg(), nullptr);
    EXPECT_EQ(At(4, 2)->Items.Bg(), nullptr) << "only a 1 is a cell";
    EXPECT_EQ(At(0, 0)->Chip->Color, 4) << "two records of one type: the item reads both";
    EXPECT_EQ(field->Steps->Left(), 17);
    ASSERT_EQ(field->Tasks->List.size(), 3u);
    EXPECT_EQ(field->Tasks->List[0]->Count, 2) << "counted on the board";
    EXPECT_EQ(field->Tasks->List[1]->Type, TaskType::DestroyBeet);
    EXPECT_EQ(field->Tasks->TasksTotal, 9);
    EXPECT_EQ(field->Tasks->FindDestroyColors(5), nullptr);
    EXPECT_EQ(field->Tasks->FindEnabledToCollect(At(1, 1)->Chip), field->Tasks->List[0]);
}

// A bad record costs only itself: the level still loads and the good records around it stay. Of
// the rows, the first is cut to 12 cells, the number 5 gives an empty row but keeps its place, the
// "1" adds one cell, and the "111" is a thirteenth row below the board. Hence 13 cells.
TEST_F(BoardTest, LeavesOutFaultyRecords) {
    Construct(
        R"({"Steps": "many", "Background": ["111111111111111111", 5, "1", "", "", "", "", "", "", "", "", "", "111"],
        "Items": [{"I": 0, "J": 0, "Type": "simplechip"}, {"I": 12, "J": 0, "Type": "SimpleChip"}, {"I": -1, "J": 99, "Type": "SimpleChip"},
                  {"I": 0, "J": 0, "Type": "Moves"}, {"I": 3, "J": 0, "Type": "Carpets", "Int1": 2147483647, "Int2": 2},
                  {"I": 9, "J": 0, "Type": "Carpets", "Int1": 1, "Int2": 2, "Ints1": [1]},
                  {"I": 1, "J": 0, "Type": "SimpleChip", "Color": 3}, {"I": 2, "J": 0, "Type": "SimpleChip", "Color": 9}, {"I": 5, "J": 0, "Type": "TeleportIn", "Int1": 40},
                  {"I": 3, "J": 1, "Type": "Box", "Power": 1}, {"I": 3, "J": 2, "Type": "Sand", "Power": 1},
                  {"I": 6, "J": 0, "Type": "TeleportIn", "Int1": 8}, {"I": 7, "J": 0, "Type": "TeleportIn", "Int1": 8}],
        "Tasks": [{"Item": "Nothing"}, 7], "Lifts": {},
        "Emitters": {"Items": [{"I": 1, "J": 0, "Type": "Cocoon"}]}})");
    EXPECT_EQ(field->Items->Find(ItemType::Bg).size(), 13u);
    EXPECT_EQ(field->Items->Find(ItemType::SimpleChip).size(), 2u);
    EXPECT_EQ(At(1, 0)->Chip->Color, 3);
    // Colour 9 is out of range, but the chip is kept and gets some colour from 1 to 5, so the test
    // can ask only for the range.
    EXPECT_TRUE(At(2, 0)->Chip->Color > 0 && At(2, 0)->Chip->Color <= 5) << At(2, 0)->Chip->Color;
    EXPECT_TRUE(Logged("Unknown ItemType: simplechip"));
    EXPECT_TRUE(Logged("SimpleChip at (12, 0) is left out: off the board"));
    EXPECT_TRUE(Logged("Moves at (0, 0) is left out"));
    // Int1 is the largest int here, so column 3 plus the width would overflow if it were added
    // before being compared with the board's edge.
    EXPECT_TRUE(Logged("Carpets at (3, 0) is left out"));
    // The carpet is 1 wide and 2 high, so from (9, 0) it needs (9, 1), which lies in the row
    // without cells.
    EXPECT_TRUE(Logged("Carpets at (9, 0) is left out: it reaches over a hole"));
    EXPECT_TRUE(Logged("Cocoon at (1, 0) is left out: no emitter"));
    EXPECT_TRUE(Logged("Box at (3, 1) is left out: there is no floor"));
    EXPECT_TRUE(Logged("Sand at (3, 2) is left out: there is no floor"));
    EXPECT_FALSE(field->Items->Any(ItemType::Box));
    // Both entrances name (8, 0) as their exit. The record that comes first gets it, and the later
    // one is left out.
    EXPECT_TRUE(At(6, 0)->Items.TeleportIn());
    EXPECT_FALSE(At(7, 0)->Items.TeleportIn()) << "without an exit of its own";
    EXPECT_FALSE(FieldJson::Load("[1, 2", "half"));
    EXPECT_FALSE(FieldJson::Load("", "empty"));
}

TEST_F(BoardTest, ALevelMayUseItsLastCellsAndPutAChipOverAnother) {
    // The carpet starts at (10, 10) and is 2 by 2, so its far corner is (11, 11), the last cell of
    // a 12 by 12 board. This guards the bounds check against being one too strict.
    const std::string row = "\"111111111111\"",
                      last = R"("I": 10, "J": 10, "Type": "Carpets", "Int1": 2, "Int2": 2, "Ints1": [1])";
    std::string rows = row;
    for (int i = 1; i < FieldCells::Rows; i++) rows += ", " + row;
    Construct(R"({"Background": [)" + rows + R"(], "Items": [{)" + last + R"(},
        {"Type": "SimpleChip", "Color": 3}, {"Type": "Snail", "Color": 1},
        {"I": 1, "Type": "SimpleChip", "Color": 3}, {"I": 1, "Type": "Snail"}]})");
    EXPECT_TRUE(At(11, 11)->Items.Has(ItemType::Carpets));
    EXPECT_EQ(At(0, 0)->Items.Get(ItemType::Snail)->Color, 1);
    EXPECT_EQ(At(1, 0)->Items.Get(ItemType::Snail)->Color, 3) << "the colour that lay there";
    EXPECT_EQ(errors.size(), 0u) << errors[0];
}

// Loads one level in two layouts and expects the same dump from both. Colour names become numbers,
// such as BLUE to 4, and fields such as ito and liftRuleId end up in Int1. A new field that the
// older layout also carries belongs in both texts, or the comparison says nothing about it.
TEST_F(BoardTest, ReadsTheOlderLayout) {
    const auto level = FieldJson::Load(R"({"ver": 1.5, "steps": 21, "background": ["111", "111"],
        "items": [{"i": 1, "j": 0, "type": "BoxColored", "color": "BLUE", "power": 2},
                  {"type": "TeleportIn", "ito": 2, "jto": 1}, {"type": "Lift", "liftRuleId": 4, "order": 2},
                  {"type": "LiftSwitch", "power": 3, "liftRulesIds": [4, 5]}],
        "tasks": [{"item": "SimpleChip", "color": 3, "count": 9}],
        "lifts": [{"id": 4, "isSnake": true, "steps": [{"di": 1, "dj": 0}, {"di": 1, "dj": 2, "skipReverse": true}, {"di": -2, "dj": -2}]},
                  {"id": 5, "steps": [{"di": 1}, {"di": 1}]}],
        "emitters": {
            "items": [{"i": 2, "type": "Emitter", "int1": 7, "queue": [[{"type": "SimpleChip", "color": "RED"}, {"type": "Ice", "power": 1}]]}],
            "rules": [{"id": 7, "colors": [{"color": "YELLOW"}, {"color": "PURPLE"}, {"color": "PINK"}], "shooters": [
                {"type": "STUFF"}, {"type": "OTHER"}, {"type": "SNAIL", "maxFieldCount": 3, "colors": [{"weight": 2}, {"weight": 5}]},
                {"type": "STONE", "maxFieldCount": 2, "isInfin": true, "colors": [{"weight": 2}], "countToCreate": 1, "stepsDelay": 4}]}]}})",
        "older");
    ASSERT_TRUE(level);
    EXPECT_EQ(level->Items[0].Color, 4);
    // In a snake lift the older steps are offsets from the step before, and loading adds them up:
    // (1, 0), then (2, 2), then (0, 0). Lift 5 is no snake, and its two steps of 1 stay 1 and 1.
    EXPECT_EQ(level->Lifts[0].Steps[2].Dj, 0);
    const auto present = FieldJson::Load(R"({"Ver": 1.5, "Steps": 21, "Background": ["111", "111"],
        "Items": [{"I": 1, "Type": "BoxColored", "Color": 4, "Power": 2},
                  {"Type": "TeleportIn", "Int1": 2, "Int2": 1}, {"Type": "Lift", "Int1": 4, "Int2": 2},
                  {"Type": "LiftSwitch", "Power": 3, "Ints1": [4, 5]}],
        "Tasks": [{"Item": "SimpleChip", "Color": 3, "Count": 9}],
        "Lifts": [{"Id": 4, "Snake": true, "Steps": [{"Di": 1}, {"Di": 2, "Dj": 2, "Skip": true}, {}]},
                  {"Id": 5, "Steps": [{"Di": 1}, {"Di": 1}]}],
        "Emitters": {
            "Items": [{"I": 2, "Type": "Emitter", "Int1": 7, "Queue": [{"Items": [{"Type": "SimpleChip", "Color": 1}, {"Type": "Ice", "Power": 1}]}]}],
            "Rules": [{"Id": 7, "Colors": [2, 5, 0], "Shooters": {
                "Candy": {"Enabled": true}, "Snail": {"Limit": 7, "MaxCountOnField": 3},
                "Stone": {"Limit": 0, "MaxCountOnField": 2, "CountToCreate": 1, "StepsDelay": 4, "StepsInterval": 0}}}]}})",
        "present");
    // For the shooters, the weights 2 + 5 become a Limit of 7, and isInfin becomes a Limit of 0 in
    // spite of its weight of 2. The type OTHER is dropped without an error, while PINK is reported
    // and becomes colour 0.
    EXPECT_EQ(Engine::Fields::Write(*level).Dump(), Engine::Fields::Write(*present).Dump());
    EXPECT_EQ(errors, std::vector<std::string>{"Unknown Color: PINK"});

    EXPECT_TRUE(FieldJson::Load(R"({"background": ["1"]})", "bare"));
    EXPECT_TRUE(FieldJson::Load(R"({"background": ["1"], "emitters": {}})", "ruleless"));
    EXPECT_TRUE(Logged("Emitters Rules"));
}

/// What the level editor would store of the board.
static FieldJson Write(const Field& field) {
    // Cells and emitters have their own places in the JSON, so they do not go into Items. An exit
    // gets no record because its TeleportIn already holds the target in Int1 and Int2. Emitters
    // must be set before the loop, which appends to it. Steps and tasks are not written, so
    // comparing two results says nothing about them.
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
    // The values after the type are power, then colour, so the carpet has power 77 and colour 4.
    // ItemJson below takes colour first.
    std::vector<Case> cases = {{Carpets, 77, 4, 2, 3, {9}}, {Altar, 8, 0, 0, 0, {1, 4, 3, 2}}, {BoxColored, 7, 5},
        {BlowZone, 5, 0, 12}, {Caterpillar, 40, 3, 3, 8}, {Caterpillar, 1, 1, 1, 2}, {StoneDragon, 3, 0, 2},
        {MetalDragon, 4, 0, 1}, {Fireflies, 6, 0, 4, 0, {5, 4, 4, 1}}, {Flowers, 4, 0, 0, 0, {4, 4, 1, 3}},
        {LiftSwitch, 5, 9, 0, 0, {3, 1}}, {Lift, 0, 0, 7, 2}, {Receiver, 0, 0, 1}, {TeleportIn, 0, 0, 8, 9},
        {ButterflyGround, 1, 0, 3, 6}};
    // All others keep a colour and a power; where it says nothing, drawing sets it to 1.
    for (int i = 1; i < ItemTypesCount; i++) {
        const ItemType type = ItemType(i);
        const ItemSettings& settings = ItemsSettings::Get(type);
        // Bg, TeleportOut and Emitter are excluded because Write puts no record for them into
        // Items, and the test expects exactly one. A type listed by hand above is not added again.
        if (ItemsFactory::Has(type) && type != Bg && type != Butterfly && type != TeleportOut && type != Emitter &&
            std::ranges::none_of(cases, [=](const Case& other) { return other.type == type; }))
            cases.push_back({type, std::min(settings.PowerMin + 1, settings.PowerMax), 5});
    }
    for (const Case& c : cases) {
        SCOPED_TRACE(Engine::EnumName(c.type));
        FieldJson level;
        level.Background.assign(12, "111111111111");
        level.Items.push_back({5, 5, Engine::EnumName(c.type), c.color, c.power, c.int1, c.int2, c.ints1});
        // This level is put together in code and does not pass through Load, so Parse is called by
        // hand before the constructor gets it.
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

// The first pass may change how a level is written, so it is compared with the shipped one by the
// number of items and by the emitters' places and numbers. Its text is then loaded and passed
// through again, and this time must come out identical.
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
            // A multiset ignores the order of the emitters but still counts equal ones.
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
        // Int1 is the carpet's width. At 2 it covers columns 0 and 1 in both rows and nothing of
        // the box is drawn; at 1 it covers column 0 alone and the box still shows.
        PlayWith(
            Engine::Format(R"({"Type": "BoxX4", "Power": 1}, {"Type": "Carpets", "Color": 1, "Power": 9, "Int1": {0},
            "Int2": 2, "Ints1": [7]})",
                width),
            "", {"__12", "__21"});
        EXPECT_EQ(Look(*At(0, 0)->Items.Get(ItemType::BoxX4)).empty(), width == 2);
    }
}

TEST_F(DrawnBoardTest, TwoTeleportsShareNoExit) {
    PlayWith(R"({"Type": "TeleportIn", "Int1": 4}, {"I": 2, "Type": "TeleportIn", "Int1": 4})", "", {"1.2._"});
    // Both entrances lead to (4, 0). Chip 1 has gone from column 0 to the exit, while chip 2 stays
    // in column 2 because its entrance was left out.
    EXPECT_EQ(Read(5, 1)[0], "_.2.1");
    EXPECT_TRUE(Logged("TeleportIn at (2, 0) is left out: its exit belongs to another"));
}
