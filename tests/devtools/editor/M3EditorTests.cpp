/*
 * Checks the editor's model of a level on a drawn board: tools make records, records become text
 * and are read back, and items on the field are drawn from them. The fixture reads an empty level
 * before each test. Tests then change it through the model's methods or directly in its Json, and
 * call Refresh before they look at views that depend on such a change. Covered are also the rules
 * for floors, lift groups and butterfly chains, the level files, and what is shown only while
 * editing.
 */
#include "devtools/editor/M3EditorFiles.h"
#include "devtools/editor/M3EditorLevel.h"
#include "devtools/editor/M3EditorTool.h"
#include "engine/Enum.h"
#include "engine/Files.h"
#include "match3/DrawnBoardTest.h"
#include "match3/board/FieldCells.h"
#include "match3/items/carpets/Carpets.h"
#include "match3/items/lifts/FieldLifts.h"
#include "match3/items/lifts/LiftGroup.h"
#include <set>

using namespace Games;

class M3EditorTest : public DrawnBoardTest {
protected:
    std::unique_ptr<M3EditorLevel> level;

    void SetUp() override {
        // The base comes first, since the level is built on its field.
        DrawnBoardTest::SetUp();
        level = std::make_unique<M3EditorLevel>(*field);
        level->Read(M3EditorLevel::CreateEmpty(9, 9));
    }
    void TearDown() override {
        // The field is emptied and taken out of editing before the base ends the test.
        field->Clear();
        field->Editing = false;
        // The message is evaluated only when the check fails, and then there is a first error to
        // show.
        EXPECT_EQ(errors.size(), 0u) << errors[0];
        DrawnBoardTest::TearDown();
    }
    Cell* At(int col, int row) { return field->Cells->Find(col, row); }
    // The first tool of the kind makes the record. An int1 of 0 keeps the tool's own Int1, whereas
    // Int2 is always overwritten, also with 0. Carpets are put in group 1. False means either that
    // no tool makes this kind or that the level refused the record.
    bool Lay(ItemType type, int col, int row, int int1 = 0, int int2 = 0) {
        for (const M3EditorTool& tool : M3EditorTool::GetAll())
            if (tool.ItemType == type) {
                ItemJson record = tool.CreateRecord(col, row);
                if (int1) record.Int1 = int1;
                record.Int2 = int2;
                if (type == ItemType::Carpets) record.Ints1 = {1};
                return level->TryAdd(record);
            }
        return false;
    }
};

TEST_F(M3EditorTest, WritesWhatItReads) {
    for (const M3EditorTool& tool : M3EditorTool::GetAll()) {
        const ItemType type = tool.ItemType;
        // These aren't laid as single items of their own: floors go through SetBg, for instance,
        // and butterflies through AddButterfly.
        if (type == ItemType::None || type == ItemType::Bg || type == ItemType::Emitter ||
            type == ItemType::TeleportOut || type == ItemType::ButterflyGround)
            continue;
        level->Read(M3EditorLevel::CreateEmpty(9, 9));
        SCOPED_TRACE(tool.GetName());
        // In the middle, where each has room whatever way it lies.
        const bool carpet = type == ItemType::Carpets;
        // A carpet takes 2 and 3 as its size, and TeleportIn takes 7, 7 as the cell it leads to;
        // other kinds keep the tool's Int1.
        ASSERT_TRUE(Lay(type, 5, 5,
            carpet                             ? 2
                : type == ItemType::TeleportIn ? 7
                                               : 0,
            carpet                             ? 3
                : type == ItemType::TeleportIn ? 7
                                               : 0));
        ASSERT_TRUE(level->Find(type, At(5, 5)));
        const std::string text = level->CreateText();
        std::string error;
        auto read = M3EditorFiles::Parse(text, "written", error);
        ASSERT_TRUE(read) << error;
        level->Read(std::move(*read));
        // What reading loses or changes shows up as a difference between the first writing and the
        // second.
        EXPECT_EQ(level->CreateText(), text);
        level->Remove(type, At(5, 5));
        // Nothing may stay behind, not even a record that came along with the item.
        EXPECT_TRUE(level->Json.Items.empty());
    }
}

TEST_F(M3EditorTest, OffersEveryKind) {
    using enum ItemType;
    // Made by others, or laid only by hand in a level's file.
    const std::set<ItemType> left{LightX, Butterfly, Mail, BoxX4, Well, Snail};
    // Kinds the factory can't make are passed over. One that it can make fails here until it has a
    // tool or is named in the set above.
    for (int i = 1; i < ItemTypesCount; i++)
        if (const ItemType type = ItemType(i); ItemsFactory::Has(type) && !left.contains(type))
            EXPECT_TRUE(std::ranges::count(M3EditorTool::GetAll(), type, &M3EditorTool::ItemType))
                << "M3EditorTool.cpp lacks " << Engine::EnumName(type);
}

TEST_F(M3EditorTest, AGroupOfLiftsObeysOneSwitch) {
    level->Json.Lifts = {{1, false, {{1, 0}}}, {2, false, {{1, 0}}}};
    ASSERT_TRUE(Lay(ItemType::LiftSwitch, 3, 5) && Lay(ItemType::LiftSwitch, 5, 5));
    // Looks the record up on each call, so no pointer is held while the level changes.
    auto lever = [this](int col) { return level->Find(ItemType::LiftSwitch, At(col, 5)); };
    // Lever 3 first gets both groups. Giving group 2 to lever 5 then takes it from lever 3, which
    // leaves {1} and {2}, as a group has one switch at most.
    for (int group : {1, 2}) level->SetSwitch(group, lever(3));
    level->SetSwitch(2, lever(5));
    EXPECT_EQ(lever(3)->Ints1, std::vector{1});
    EXPECT_EQ(lever(5)->Ints1, std::vector{2});
    // A null switch frees the group from the lever that had it.
    level->SetSwitch(1, nullptr);
    EXPECT_TRUE(lever(3)->Ints1.empty());
}

TEST_F(M3EditorTest, KeepsGoalsRulesAndVersion) {
    level->Ver = 1.01;
    level->Json.Steps = 17;
    for (int i = 0; i < 6; i++) level->Json.Tasks.push_back({i + 1, "SimpleChip", 1 + i % 4, ItemType::SimpleChip});
    level->Json.Tasks.push_back({.Count = 9});  // one that was taken away
    level->GetRule(3);                          // no emitter uses it
    // Only TinCan has a Limit; Stone, with a delay alone, is dropped on the way through the text.
    level->GetRule(0).Shooters = Engine::Json::Parse(R"({"Stone": {"StepsDelay": 3}, "TinCan": {"Limit": 2}})");
    level->Json.Emitters->Items[2].Queue.push_back({std::vector<ItemJson>(3)});
    // The kind is held both as text and as a parsed value, so both are set by hand here.
    for (ItemJson& item : level->Json.Emitters->Items[2].Queue[0].Items)
        item.Type = "Ice", item.SetTypeParsed(ItemType::Ice), item.Power = 1;
    level->Refresh();
    std::string error;
    // Reads into the same level, so the checks below see what came through the text and not what
    // was set above.
    level->Read(*M3EditorFiles::Parse(level->CreateText(), "written", error));
    // Compared exactly, so the number must be written with enough digits to come back as the same
    // double.
    EXPECT_EQ(level->Ver, 1.01);
    EXPECT_EQ(level->Json.Steps, 17);
    EXPECT_EQ(level->Json.Tasks.size(), 6u);
    EXPECT_EQ(level->Json.Emitters->Rules.size(), 1u);
    EXPECT_EQ(level->GetRule(0).Shooters.Dump(), R"({"TinCan":{"Limit":2}})") << "the other never shoots";
    EXPECT_EQ(level->Json.Emitters->Items[2].Queue[0].Items.size(), 3u);
}

TEST_F(M3EditorTest, RefusesWhatHasNoRoom) {
    ASSERT_TRUE(Lay(ItemType::SimpleChip, 4, 4));
    // Kept to show that a refused item leaves no trace in the level.
    const std::string before = level->CreateText();
    EXPECT_FALSE(Lay(ItemType::Stone, 0, 0)) << "there is no floor";
    // The floor spans columns and rows 1 to 9, so 9, 9 is its last corner and a larger item
    // reaches beyond it.
    EXPECT_FALSE(Lay(ItemType::Altar, 9, 9)) << "half of it would lie beside the floor";
    EXPECT_EQ(level->CreateText(), before);
    EXPECT_TRUE(Lay(ItemType::BlowZone, 0, 0) && level->Find(ItemType::BlowZone, At(0, 0))) << "it needs none";
    level->Remove(ItemType::BlowZone, At(0, 0));
    // The chip laid at the start is still at 4, 4; the stone isn't refused but replaces it.
    ASSERT_TRUE(Lay(ItemType::Stone, 4, 4));
    EXPECT_FALSE(level->Find(ItemType::SimpleChip, At(4, 4))) << "a chip takes the place of another";
}

TEST_F(M3EditorTest, WhatLiesOnAFloorGoesWithIt) {
    using enum ItemType;
    // The teleport stands at 6, 6 but leads to 4, 4, so it depends on that floor too.
    ASSERT_TRUE(Lay(Stone, 4, 4) && Lay(Ice, 4, 4) && Lay(BlowZone, 4, 4) && Lay(TeleportIn, 6, 6, 4, 4));
    // Two by two from 3, 3 covers 4, 4 with its last corner.
    ASSERT_TRUE(Lay(Carpets, 3, 3, 2, 2));
    ASSERT_TRUE(Lay(Stone, 5, 5));
    level->SetBg(At(4, 4), false);
    // Whatever touches 4, 4 is gone, even the BlowZone, which could be laid without a floor. Only
    // the stone at 5, 5 remains.
    EXPECT_EQ(level->Json.Items.size(), 1u) << level->CreateText();
    // An emitter in the top row goes together with the floor under it.
    level->SetBg(At(5, 1), false);
    EXPECT_FALSE(level->FindEmitter(At(5, 1)));
}

TEST_F(M3EditorTest, NumbersLiftGroupsAnew) {
    for (int id : {1, 2, 3}) {
        level->Json.Lifts.push_back({id, false, {{}}});
        // Groups 1, 2 and 3 get one lift each, in columns 3, 4 and 5.
        ASSERT_TRUE(Lay(ItemType::Lift, 2 + id, 5, id, 1));
    }
    ASSERT_TRUE(Lay(ItemType::LiftSwitch, 4, 7));
    level->Find(ItemType::LiftSwitch, At(4, 7))->Ints1 = {3};
    ASSERT_TRUE(Lay(ItemType::LiftSwitch, 6, 7));
    level->Find(ItemType::LiftSwitch, At(6, 7))->Ints1 = {2};
    level->Refresh();
    // Ids stay without gaps: group 2 goes with its lift in column 4, and group 3 becomes 2. The
    // lift in column 5 and the switch that held {3} must follow to 2, while the switch that held
    // {2} must end up empty rather than work the renumbered group.
    level->RemoveLiftGroup(2);
    ASSERT_EQ(level->Json.Lifts.size(), 2u);
    EXPECT_EQ(level->Json.Lifts[1].Id, 2);
    EXPECT_FALSE(level->Find(ItemType::Lift, At(4, 5)));
    EXPECT_EQ(level->Find(ItemType::Lift, At(5, 5))->Int1, 2);
    EXPECT_EQ(level->Find(ItemType::LiftSwitch, At(4, 7))->Ints1, std::vector<int>{2});
    EXPECT_TRUE(level->Find(ItemType::LiftSwitch, At(6, 7))->Ints1.empty()) << "its group is gone";
}

TEST_F(M3EditorTest, GrowsAndCutsChainsOfButterflies) {
    // Packs the chain's number and the place within it: 10 is the first of chain 1, 2 the third of
    // chain 0, and -1 means there is none.
    auto order = [this](int col) {
        const ItemJson* ground = level->Find(ItemType::ButterflyGround, At(col, 5));
        return ground ? ground->Int1 * 10 + ground->Int2 : -1;
    };
    EXPECT_EQ(level->AddButterfly(At(4, 5)), 0);
    level->GrowButterfly(At(4, 5), At(5, 5));
    // Growing from the first cell puts the new one before it and moves the others up by one:
    // column 3 becomes 0, column 4 becomes 1 and column 5 becomes 2.
    level->GrowButterfly(At(4, 5), At(3, 5));
    EXPECT_EQ(std::vector({order(3), order(4), order(5)}), std::vector({0, 1, 2}));
    // Of the four neighbours 4, 5 is already in the chain, which leaves three.
    EXPECT_EQ(level->GetButterflyWays(At(3, 5)).size(), 3u);
    EXPECT_TRUE(level->GetButterflyWays(At(4, 5)).empty()) << "it grows at its ends";
    EXPECT_EQ(level->AddButterfly(At(8, 5)), 1) << "elsewhere another chain begins";
    EXPECT_EQ(level->AddButterfly(At(9, 9)), 2);
    // In the corner of the floor only the neighbours to the left and above have one.
    EXPECT_EQ(level->GetButterflyWays(At(9, 9)).size(), 2u) << "it needs a floor";
    // Taking an end only shortens the chain, and the rest count from 0 again.
    level->RemoveButterfly(At(3, 5));
    EXPECT_EQ(std::vector({order(3), order(4), order(5)}), std::vector({-1, 0, 1}));
    level->GrowButterfly(At(5, 5), At(6, 5));
    level->RemoveButterfly(At(5, 5));
    // The chain at column 8 is untouched and keeps number 1, although chain 0 no longer exists.
    EXPECT_EQ(std::vector({order(4), order(5), order(6), order(8)}), std::vector({-1, -1, -1, 10}))
        << "cut in the middle, all of it goes";
}

TEST_F(M3EditorTest, KeepsFilesInTheirFolder) {
    std::string error;
    // Anything that could lead out of the folder is refused for writing and reading alike:
    // separators of both kinds, the parent and an empty name.
    for (const char* name : {"../save", "a/b", "..", "", "/etc/passwd", "a\\b"}) {
        EXPECT_NE(M3EditorFiles::Write(name, "{}"), "") << name;
        EXPECT_FALSE(M3EditorFiles::Read(name, error)) << name;
    }
    // Write returns the error as text, so an empty string means success.
    EXPECT_EQ(M3EditorFiles::Write("level_mine", level->CreateText()), "");
    EXPECT_TRUE(Engine::Files::Exists("levels/level_mine.json"));
    EXPECT_TRUE(M3EditorFiles::Read("level_mine", error));
    level->Json.Steps = 999;
    EXPECT_EQ(M3EditorFiles::Write("level_7", level->CreateText()), "");
    EXPECT_EQ(M3EditorFiles::Read("level_7", error)->Steps, 999) << "the designer's own comes before the game's";
    const auto names = M3EditorFiles::List();
    // Present in both folders, yet listed once.
    EXPECT_EQ(std::ranges::count(names, "level_7"), 1);
    // Names go by their number; as plain text level_10 would come before level_8.
    EXPECT_LT(std::ranges::find(names, "level_8"), std::ranges::find(names, "level_10"));
    // Removed so that later reads get the game's own level_7 again.
    Engine::Files::Delete("levels/level_7.json");
    // One text is cut short, one is valid JSON but a list, and one is an object that lacks all a
    // level needs.
    for (const char* text : {"{\"Background\": [", "[]", "{}"}) {
        error.clear();
        EXPECT_FALSE(M3EditorFiles::Parse(text, "broken", error)) << text;
        EXPECT_TRUE(error.starts_with("broken is no level: ")) << error;
    }
}

TEST_F(M3EditorTest, MarksThePoolsOfTheChosenGroup) {
    for (int group : {1, 2, 3}) {
        ASSERT_TRUE(Lay(ItemType::Carpets, 1 + 2 * group, 4, 1, 2));
        // Columns 3, 5 and 7 get groups 1, 2 and 2.
        level->Find(ItemType::Carpets, At(1 + 2 * group, 4))->Ints1 = {std::min(group, 2)};
    }
    auto marked = [this] {
        std::string columns;
        // A pool covers several cells but counts once, by its head. The column is written as one
        // digit, which holds for columns 0 to 9.
        for (const Carpets* pool : field->Items->Find<Carpets>(ItemType::Carpets))
            if (pool->IsHead() && pool->View->SceneObject->Find("EffectSelected")->IsActive())
                columns += char('0' + pool->Cell->Col);
        return columns;
    };
    level->Refresh();
    EXPECT_EQ(marked(), "");
    level->SelectPools(2);
    EXPECT_EQ(marked(), "57");
    level->Refresh();
    EXPECT_EQ(marked(), "57") << "a change of the level keeps the marks";
    level->SelectPools(1);
    EXPECT_EQ(marked(), "3");
}

TEST_F(M3EditorTest, PoolsShowWhatLiesBelowAsFarAsAsked) {
    ASSERT_TRUE(Lay(ItemType::Ice, 5, 5) && Lay(ItemType::Carpets, 5, 5, 2, 2));
    // At 100 the ice isn't even drawn, at 50 both are, and at 0 the pool isn't.
    for (auto [opacity, pool, ice] : {std::tuple(100, true, false), {50, true, true}, {0, false, true}}) {
        level->PoolsOpacity = opacity;
        // The new opacity reaches the views with this call.
        level->Refresh();
        EXPECT_EQ(!Look(*At(5, 5)->Items.Get(ItemType::Carpets)).empty(), pool) << opacity;
        EXPECT_EQ(!Look(*At(5, 5)->Items.Get(ItemType::Ice)).empty(), ice) << opacity;
    }
}

TEST_F(M3EditorTest, ShowsWhereAStepBringsLifts) {
    level->Json.Lifts.push_back({1, false, {{}, {.Di = 1, .Dj = 2}}});
    // Lifts 1, 2 and 3 of the group lie in columns 5, 4 and 3, so the first is the rightmost.
    for (int i : {1, 2, 3}) ASSERT_TRUE(Lay(ItemType::Lift, 6 - i, 5, 1, i));
    ASSERT_TRUE(Lay(ItemType::Stone, 5, 5));
    auto shown = [this](ItemType type, int col, int step) {
        // Moves the views of the group to the given step, then reads where one stands, in whole
        // cells. Rows count downwards while y grows upwards, hence the minus.
        field->Lifts->FindGroup(1)->DrawLiftsEditorsWithOffset(step);
        const Engine::Vec3 at = At(col, 5)->Items.Get(type)->View->SceneTransform->GetLocalPosition();
        return std::pair(int(std::lround(at.x / Cell::Size)), int(std::lround(-at.y / Cell::Size)));
    };
    level->Refresh();
    // Column 5 plus Di 1 and row 5 plus Dj 2 give 6, 7.
    EXPECT_EQ(shown(ItemType::Lift, 5, 1), std::pair(6, 7));
    EXPECT_EQ(shown(ItemType::Lift, 4, 1), std::pair(5, 7));
    EXPECT_EQ(shown(ItemType::Stone, 5, 1), std::pair(6, 7)) << "it rides along";
    // Step 0 of this group has no offset, so the views return to their own cells.
    EXPECT_EQ(shown(ItemType::Stone, 5, 0), std::pair(5, 5));
    EXPECT_EQ(At(5, 5)->Items.Get(ItemType::Stone)->Cell, At(5, 5)) << "only views move";

    // The first of a snake takes the place of the last, and the others those of who was before them.
    level->Json.Lifts[0] = {1, true, {{.Di = -2}, {.Dj = 1}}};
    level->Refresh();
    // Two to the left of column 5 is column 3, where the last of the snake lies. The second then
    // moves into column 5, which the first has left.
    EXPECT_EQ(shown(ItemType::Lift, 5, 0), std::pair(3, 5));
    EXPECT_EQ(shown(ItemType::Lift, 4, 0), std::pair(5, 5));
    EXPECT_EQ(shown(ItemType::Stone, 5, 0), std::pair(3, 5));
    // Beside that ring they follow it, as in play.
    EXPECT_EQ(shown(ItemType::Lift, 5, 1), std::pair(5, 6));
    EXPECT_EQ(shown(ItemType::Lift, 4, 1), std::pair(5, 5));
}

TEST_F(M3EditorTest, LiftsShowTheirGroupAndASnakeItsOrder) {
    level->Json.Lifts = {{1, false, {{}}}, {2, true, {{}}}};
    // Group 1 lies in columns 3 and 4, the snake of group 2 in columns 6 and 7.
    for (int i : {1, 2}) ASSERT_TRUE(Lay(ItemType::Lift, 2 + i, 5, 1, i) && Lay(ItemType::Lift, 5 + i, 5, 2, i));
    ASSERT_TRUE(Lay(ItemType::SimpleChip, 3, 5));
    level->Refresh();
    auto lift = [this](int col) { return At(col, 5)->Items.Get(ItemType::Lift)->View->SceneObject; };
    auto label = [&](int col) { return lift(col)->Need<Engine::Text>("Label")->GetText(); };
    EXPECT_EQ(label(3) + " " + label(4), "1 1");
    // In a snake the place follows the group's number, since the order decides who follows whom.
    EXPECT_EQ(label(6) + " " + label(7), "2.1 2.2");
    auto tile = [&](int col) { return lift(col)->Need<Engine::SpriteRenderer>("Icon"); };
    EXPECT_EQ(tile(3)->GetColor(), tile(4)->GetColor());
    EXPECT_NE(tile(3)->GetColor(), tile(6)->GetColor());
    // The second round shows that lowering undoes the raising.
    for (bool raised : {true, false}) {  // above the chips while one works on them
        level->RaiseLifts(raised);
        EXPECT_EQ(tile(3)->GetOrder() > At(3, 5)->Chip->View->Depth(), raised);
    }
}

TEST_F(M3EditorTest, WhatPlayersDontSeeIsSeenHere) {
    ASSERT_TRUE(Lay(ItemType::AntiBooster, 5, 7) && Lay(ItemType::BlowZone, 6, 8, 7));
    level->Refresh();
    EXPECT_TRUE(Picture(*At(5, 7)->Items.Get(ItemType::AntiBooster), "m3_anti_booster"));
    EXPECT_TRUE(Look(*At(6, 8)->Items.Get(ItemType::BlowZone)).contains("7")) << "its group";

    // The same field goes from editing to play, so the editor's items must go first and the flag
    // be switched off.
    field->Clear();
    field->Editing = false;
    PlayWith(
        R"({"I": 1, "J": 0, "Type": "AntiBooster"}, {"I": 2, "J": 0, "Type": "BlowZone", "Int1": 7, "Power": 1})", "");
    EXPECT_TRUE(Look(*At(1, 0)->Items.Get(ItemType::AntiBooster)).empty());
    // The zone's group was shown while editing, and in play it must not be.
    EXPECT_FALSE(Look(*At(2, 0)->Items.Get(ItemType::BlowZone)).contains("7"));
}
