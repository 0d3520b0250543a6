#include "match3/BoardTest.h"
#include "match3/board/ItemsSettings.h"
#include "match3/rules/FieldSteps.h"
#include "match3/rules/FieldTasks.h"

using namespace Games;

TEST_F(BoardTest, NumbersItemsFromOneAndForgetsTheKilled) {
    Item* first = field->Items->Create(ItemType::SimpleChip);
    Item* second = field->Items->Create(ItemType::Bg);
    EXPECT_EQ(first->Id, 1u);
    EXPECT_EQ(second->Id, 2u);
    std::vector<ItemType> left;
    Subscriber<ItemType> gone{[&](ItemType type) { left.push_back(type); }};
    field->Items->OnChange.Subscribe(&gone);

    Engine::Life<Item> life(first);
    first->Kill();
    EXPECT_FALSE(life);
    EXPECT_EQ(field->Items->Find(1), nullptr);
    EXPECT_EQ(field->Items->Find(2), second);
    EXPECT_EQ(left, std::vector{ItemType::SimpleChip});
    first->Kill();
    EXPECT_TRUE(Logged("SimpleChip already killed!"));

    Item* third = field->Items->Create(ItemType::SimpleChip);
    EXPECT_EQ(third, first) << "parked items serve again";
    EXPECT_EQ(third->Id, 3u);
    field->Clear();
    EXPECT_EQ(left.size(), 1u) << "a board that is cleared tells nobody";
    EXPECT_EQ(field->Items->Create(ItemType::Bg)->Id, 1u);
    EXPECT_THROW(field->Items->Create(ItemType::Moves), std::exception);
}

TEST_F(BoardTest, CountsATokenOnce) {
    FieldActivity token, delayed;
    token.TryStart(field.get());
    token.TryStart(field.get());
    delayed.TryStart(field.get(), true);
    EXPECT_EQ(field->CountActivities(), 1);
    EXPECT_FALSE(field->IsStable());
    token.TryStop(field.get());
    token.TryStop(field.get());
    EXPECT_EQ(field->CountActivities(), 0);
    EXPECT_TRUE(field->IsStable()) << "a delayed token doesn't make the board busy";
    EXPECT_EQ(errors.size(), 0u) << errors[0];
    field->DecActivity(false);
    EXPECT_TRUE(Logged("Activities already <= 0!"));
    delayed.TryStop(field.get());
    EXPECT_THROW(field->DecActivity(true), std::exception);
}

TEST_F(BoardTest, DecidesOnceEachTimeItComesToRest) {
    int stable = 0;
    field->SetLevelNumber(1);
    field->Steps->Init(5);
    field->OnFieldStable.Add([&] { stable++; });
    for (int i = 0; i < 100; i++) field->LateStep();
    EXPECT_EQ(stable, 1);
    field->SetUnstable();
    field->LateStep();
    EXPECT_EQ(stable, 2);
}

TEST_F(BoardTest, TakesWhatAnItemMayDoFromTheLayersOfItsCell) {
    struct Case {
        std::vector<ItemType> items;
        ItemType hitting;
        bool fall, swap, match, hitKey, hitSand, byNeighbor;
    };
    const ItemType Bg = ItemType::Bg, Chip = ItemType::SimpleChip, None = ItemType::None;
    for (const Case& c : std::vector<Case>{
             {{}, None, 0, 0, 0, 0, 0, 0},
             {{Bg}, None, 1, 1, 0, 0, 0, 0},
             {{Bg, Chip}, Chip, 1, 1, 1, 0, 0, 0},
             {{Bg, Chip, ItemType::Sand}, Chip, 1, 1, 1, 0, 1, 0},
             {{Bg, ItemType::Sand}, None, 1, 1, 0, 0, 1, 0},
             {{Bg, Chip, ItemType::Key}, Chip, 1, 1, 1, 1, 0, 0},
             {{Bg, ItemType::Bomb}, ItemType::Bomb, 1, 1, 0, 0, 0, 0},
             {{Bg, ItemType::Box}, ItemType::Box, 0, 0, 0, 0, 0, 1},
             {{Bg, Chip, ItemType::Box}, ItemType::Box, 0, 0, 0, 0, 0, 1},
             {{Bg, ItemType::Sand, ItemType::Box}, ItemType::Box, 0, 0, 0, 0, 0, 1},
             {{Bg, Chip, ItemType::Ice}, ItemType::Ice, 0, 0, 1, 0, 0, 0},
             {{Bg, Chip, ItemType::Key, ItemType::Ice}, ItemType::Ice, 0, 0, 1, 0, 0, 0},
             {{Bg, Chip, ItemType::SoapBubble}, ItemType::SoapBubble, 1, 1, 1, 0, 0, 0},
         }) {
        field->Clear();
        std::string named;
        for (ItemType type : c.items) {
            Put(type, At(3, 4));
            named += Engine::EnumName(type) + " ";
        }
        At(3, 4)->Refresh();
        const Cans& cans = At(3, 4)->Cans();
        EXPECT_EQ(At(3, 4)->HittingItemType, c.hitting) << named;
        EXPECT_EQ(cans.Fall(), c.fall) << named;
        EXPECT_EQ(cans.Swap(), c.swap) << named;
        EXPECT_EQ(cans.Match(), c.match) << named;
        EXPECT_EQ(cans.HitKey(), c.hitKey) << named;
        EXPECT_EQ(cans.HitSand(), c.hitSand) << named;
        EXPECT_EQ(cans.HitByNeighbor(), c.byNeighbor) << named;
    }
    EXPECT_EQ(errors.size(), 0u) << errors[0];
}

TEST_F(BoardTest, RefreshesACellOnlyWhenAllItsLocksAreBack) {
    Cell* cell = At(0, 0);
    Put(ItemType::Bg, cell);
    Put(ItemType::SimpleChip, cell)->SetColor(3);
    cell->Refresh();
    EXPECT_EQ(field->Cells->MatchColors(0, 0), 3);
    field->SetDirty(false);

    cell->Lock(CellLocks::Hitting | CellLocks::Creating);
    cell->SetHitting(Hitting::Create(HittingType::ByMatch, 3));
    EXPECT_TRUE(cell->Locked());
    EXPECT_EQ(field->Cells->MatchColors(0, 0), -1);
    EXPECT_EQ(field->CountActivities(), 1);
    cell->Unlock(CellLocks::Hitting);
    EXPECT_EQ(cell->Hitting.Id, 0);
    EXPECT_TRUE(cell->Locked()) << "a part given back is no refresh";
    EXPECT_EQ(field->CountActivities(), 1);
    cell->UnlockSoft(CellLocks::Swapping);
    EXPECT_EQ(errors.size(), 0u) << errors[0];
    cell->Unlock(CellLocks::Creating);
    EXPECT_FALSE(cell->Locked());
    EXPECT_EQ(field->Cells->MatchColors(0, 0), 3);
    EXPECT_TRUE(field->IsStable() == false && field->CountActivities() == 0) << "the refresh asks for another pass";

    cell->Lock(CellLocks::Hitting);
    cell->Lock(CellLocks::Hitting);
    EXPECT_TRUE(Logged("Cell (0,0) already has lock Hitting"));
    cell->Unlock(CellLocks::Hitting);
    cell->Unlock(CellLocks::Moving);
    EXPECT_TRUE(Logged("Cell (0,0) has NOT lock Moving"));
}

TEST_F(BoardTest, SpreadsAMatchToNeighboursButNoBonus) {
    for (int col : {2, 3}) Put(ItemType::Bg, At(col, 2));
    auto fill = [&] {
        Put(ItemType::SimpleChip, At(2, 2))->SetColor(1);
        if (!At(3, 2)->Items.Has(ItemType::Box)) Put(ItemType::Box, At(3, 2));
        field->Cells->Refresh();
    };
    fill();
    unsigned box = At(3, 2)->Items.Get(ItemType::Box)->Id;
    Engine::Life<Item> hit(At(3, 2)->Items.Get(ItemType::Box));
    At(2, 2)->HitByBonus(Hitting::Create(HittingType::ByBonus));
    EXPECT_EQ(At(2, 2)->Chip, nullptr);
    EXPECT_TRUE(field->Items->Has(box));

    fill();
    At(2, 2)->Lock(CellLocks::Hitting);
    At(2, 2)->SetHitting(Hitting::Create(HittingType::ByMatch, 1));
    int power = hit->Power;
    At(2, 2)->Hit();
    EXPECT_TRUE(!hit || hit->Power < power || At(3, 2)->Locked()) << "the box beside the match is hit";
}

TEST_F(BoardTest, ReadsALevel) {
    Construct(R"({"Steps": 17, "Background": ["1111", "1101", "11112"],
        "Items": [{"I": 0, "J": 0, "Type": "SimpleChip", "Color": 2}, {"I": 0, "J": 0, "Type": "SimpleChip", "Color": 4},
                  {"I": 1, "J": 1, "Type": "SimpleChip", "Color": 4}],
        "Tasks": [{"Item": "SimpleChip", "Color": 4}, {"Item": "SimpleChip", "Color": 5, "Count": 7}, {"Item": "", "Color": 2}]})");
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
    EXPECT_TRUE(At(2, 0)->Chip->Color > 0 && At(2, 0)->Chip->Color <= 5) << At(2, 0)->Chip->Color;
    EXPECT_TRUE(Logged("Unknown ItemType: simplechip"));
    EXPECT_TRUE(Logged("SimpleChip at (12, 0) is left out: off the board"));
    EXPECT_TRUE(Logged("Moves at (0, 0) is left out"));
    EXPECT_TRUE(Logged("Carpets at (3, 0) is left out"));
    EXPECT_TRUE(Logged("Carpets at (9, 0) is left out: it reaches over a hole"));
    EXPECT_TRUE(Logged("Cocoon at (1, 0) is left out: no emitter"));
    EXPECT_TRUE(Logged("Box at (3, 1) is left out: there is no floor"));
    EXPECT_TRUE(Logged("Sand at (3, 2) is left out: there is no floor"));
    EXPECT_FALSE(field->Items->Any(ItemType::Box));
    EXPECT_TRUE(At(6, 0)->Items.TeleportIn());
    EXPECT_FALSE(At(7, 0)->Items.TeleportIn()) << "without an exit of its own";
    EXPECT_FALSE(FieldJson::Load("[1, 2", "half"));
    EXPECT_FALSE(FieldJson::Load("", "empty"));
}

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
    EXPECT_EQ(Engine::Fields::Write(*level).Dump(), Engine::Fields::Write(*present).Dump());
    EXPECT_EQ(errors, std::vector<std::string>{"Unknown Color: PINK"});

    EXPECT_TRUE(FieldJson::Load(R"({"background": ["1"]})", "bare"));
    EXPECT_TRUE(FieldJson::Load(R"({"background": ["1"], "emitters": {}})", "ruleless"));
    EXPECT_TRUE(Logged("Cant find Emitters Rules"));
}
