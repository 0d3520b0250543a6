/*
 * Checks a level's goals from the JSON record to the number on the panel: which type of Task a
 * record makes, which items it takes, when it is met and where it sends spinners. Some tests
 * construct a board and put items on it by hand, others draw one and let frames pass. A goal's
 * Count falls as soon as a chip leaves the board, while its Items hold the flight until it lands,
 * so several tests look at both. The last ones follow what statistics and event counters record
 * during the same moves.
 */
#include "analytics/StatisticsManager.h"
#include "engine/Random.h"
#include "interface/tasks/LevelTaskView.h"
#include "interface/tasks/LevelTasksViews.h"
#include "match3/DrawnBoardTest.h"
#include "match3/items/spinners/FieldSpinners.h"
#include "match3/items/spinners/SpinnerTarget.h"
#include "match3/items/teleports/Teleport.h"
#include "match3/rules/FieldCollectInfo.h"
#include "match3/rules/FieldHints.h"
#include "match3/rules/FieldLayers.h"
#include "match3/rules/FieldStatistics.h"
#include "match3/rules/FieldSteps.h"
#include "match3/rules/FieldTasks.h"
#include "match3/rules/FieldUserListener.h"
#include "match3/rules/FieldWinningLogic.h"

using namespace Games;

namespace Games {
// GoogleTest finds this through the namespace of TaskType, so it has to stay in Games. A failed
// comparison then shows a name in place of a number.
static void PrintTo(TaskType type, std::ostream* out) { *out << Engine::EnumName(type); }
}  // namespace Games

TEST_F(BoardTest, MakesAGoalOfEachRecord) {
    // Name and colour decide together. SimpleChip makes DestroyColors with colour 3 but
    // DestroyBeet with colour 5, and Ice with a colour counts as a colour goal, as does a record
    // without a name.
    struct Case {
        const char* item;
        int color;
        TaskType type;
    };
    for (const Case& c : {Case{"SimpleChip", 3, TaskType::DestroyColors}, {"SimpleChip", 5, TaskType::DestroyBeet},
             {"", 3, TaskType::DestroyColors}, {"Box", 0, TaskType::DestroyItems}, {"Ice", 2, TaskType::DestroyColors},
             {"BoxX4", 0, TaskType::DestroyItemsX4}, {"Carpets", 0, TaskType::DestroyCarpets},
             {"LightX", 0, TaskType::DestroyLights}, {"Loach", 0, TaskType::CreateLoaches},
             {"Sand", 0, TaskType::DestroyItemsWithCreatorsX4}, {"ButterflyGround", 0, TaskType::DestroyButterflies},
             {"Candy", 0, TaskType::DestroyCandies}, {"CandyGenerator", 0, TaskType::DestroyCandyGenerators}}) {
        Construct(Engine::Format(
            R"({"Steps": 9, "Background": ["111"], "Tasks": [{"Item": "{0}", "Color": {1}, "Count": 2}]})", c.item,
            c.color));
        // The lines below read the first goal, so the test has to stop here if none was made.
        ASSERT_EQ(field->Tasks->List.size(), 1u) << c.item;
        EXPECT_EQ(field->Tasks->List[0]->Type, c.type) << c.item;
        EXPECT_NE(field->Tasks->List[0]->GetIcon(), "") << c.item;
    }
    // The board of the last case has a CandyGenerator goal and no other, so the search for a
    // colour has to find nothing.
    EXPECT_FALSE(field->Tasks->FindDestroyColors(5));
    EXPECT_EQ(errors.size(), 0u) << errors[0];
}

TEST_F(BoardTest, TestersCanSkipToTheLastOfWhatIsEasiestToDo) {
    // The same goals come in both orders, so that the place in the list can't decide which one
    // stays.
    for (const char* goals :
        {R"({"Item": "Candy", "Count": 3}, {"Item": "TinCan", "Count": 4}, {"Item": "Box", "Count": 5})",
            R"({"Item": "Box", "Count": 5}, {"Item": "TinCan", "Count": 4}, {"Item": "Candy", "Count": 3})"})
        for (bool boxesMet : {false, true}) {
            Construct(Engine::Format(R"({"Steps": 9, "Background": ["111"], "Tasks": [{0}]})", goals));
            Task& boxes = *field->Tasks->FindDestroyItems(ItemType::Box);
            while (boxesMet && !boxes.Completed) boxes.DecCount();
            field->Tasks->CheatSetLastTask();
            // Boxes are the easiest while they are open. Once they are met the choice has to fall
            // on the cans, and not on a goal that is already completed.
            const ItemType easiest = boxesMet ? ItemType::TinCan : ItemType::Box;
            for (const Task* goal : field->Tasks->List) {
                // The comparison gives 1 or 0, so one piece is left of the easiest goal and
                // nothing of the others. With the boxes open that is 1 for Box, and 0 for TinCan
                // and Candy.
                EXPECT_EQ(goal->Count, goal->ItemType == easiest) << Engine::EnumName(goal->ItemType);
                EXPECT_EQ(goal->Completed, goal->ItemType != easiest) << Engine::EnumName(goal->ItemType);
            }
        }
}

TEST_F(BoardTest, CandiesOfGeneratorsJoinTheGoalWhenTheyAreOneThemselves) {
    for (int count : {0, 5})
        for (bool generatorGoal : {false, true}) {
            Construct(Engine::Format(
                R"({"Steps": 9, "Background": ["11111", "11111"], "Tasks": [{"Item": "Candy", "Count": {0}}{1}]})",
                count, generatorGoal ? R"(, {"Item": "CandyGenerator", "Count": 2})" : ""));
            // The powers of 3 and 4 stand for seven candies that are still to come out.
            Put(ItemType::CandyGenerator, At(0, 0))->SetPower(3);
            Put(ItemType::CandyGenerator, At(2, 0))->SetPower(4);
            for (int row : {0, 1}) Put(ItemType::Candy, At(4, row));
            // The items were put by hand after the goals had been made, so the goals have to count
            // the board again.
            field->Tasks->Prepare();
            const Task& candies = *field->Tasks->List[0];
            // A count of 0 takes the two candies on the board, and 5 stays as it is. With the
            // generators as a goal seven more join, which makes 9 and 12.
            EXPECT_EQ(candies.Count, (count ? count : 2) + (generatorGoal ? 7 : 0)) << count;
            EXPECT_EQ(candies.Asked, candies.Count) << "nothing of it is done yet";
        }
}

TEST_F(BoardTest, StonesCountOnceNothingThrowsMore) {
    // A count of 0 leaves the number open for as long as the lump can throw stones. With 7 the
    // level has fixed it from the start.
    for (int count : {0, 7}) {
        Construct(Engine::Format(
            R"({"Steps": 9, "Background": ["1111", "1111"], "Tasks": [{"Item": "Stone", "Count": {0}}]})", count));
        Task& stones = *field->Tasks->List[0];
        Item* lump = Put(ItemType::Lump, At(0, 0));
        for (int col : {1, 2, 3}) Put(ItemType::Stone, At(col, 1));
        field->Tasks->Prepare();
        EXPECT_EQ(stones.GetMarkAndCountVisible(), count > 0);
        LevelTaskView* view =
            Engine::Templates::Instantiate("GlintmereM3TasksPanel")->GetBelow<LevelTasksViews>()->FindTaskView(0);
        stones.SetView(view);
        const Engine::SceneObject* number = view->GetObject().Find("Count");
        EXPECT_EQ(number->IsActive(), count > 0) << "no number is shown that will change";
        At(3, 1)->Items.Get(ItemType::Stone)->Kill();
        // The stone was killed directly, so the goal is told by hand. From 7 it falls to 6, while
        // the open number stays at the three stones that Prepare found.
        stones.DecCount();
        EXPECT_EQ(stones.Count, count ? count - 1 : 3) << "an open number doesn't fall";
        // With the lump gone no more stones can come, so the open number is settled now: two
        // stones are left on the board. The panel has to show it without another call.
        lump->Kill();
        EXPECT_TRUE(stones.GetMarkAndCountVisible());
        EXPECT_TRUE(number->IsActive());
        EXPECT_EQ(stones.Count, count ? count - 1 : 2);
        EXPECT_FALSE(stones.Completed);
        // The view is taken off before the next round makes a new board and a new panel.
        stones.SetView(nullptr);
    }
}

TEST_F(DrawnBoardTest, TheLastToothOfALumpMeetsTheGoalWhenNoStoneIsLeft) {
    // The goal names no count and the board holds no stone, so it is open just because of the
    // lump.
    PlayWith(R"({"I": 2, "J": 2, "Type": "Lump", "Power": 1})", R"({"Item": "Stone"})",
        {"12345", "34512", "12__5", "34__2"});
    EXPECT_FALSE(field->Tasks->AllCompleted());
    Blast(2, 2);
    Settle();
    // No stone is left whose collecting could complete the goal, so the end of the lump has to do
    // it.
    EXPECT_TRUE(field->Tasks->AllCompleted()) << "nobody could win";
}

TEST_F(DrawnBoardTest, ThePanelKeepsUpWithWhatGrowsDuringPlay) {
    Engine::Sprites::LoadAtlas("atlases/interface.json");
    // The kind that is counted is either its own maker and spreads with a step, or comes out of
    // another item when that is destroyed. In the last case the maker is a goal as well.
    struct Case {
        ItemType counted, maker;
        const char* others;
    };
    for (const Case& c : {Case{ItemType::Cocoon, ItemType::Cocoon, ""}, {ItemType::Sand, ItemType::SandJar, ""},
             {ItemType::Sand, ItemType::SandCreator, ""},
             {ItemType::Sand, ItemType::SandJar, R"(, {"Item": "SandJar"})"}}) {
        PlayWith(Engine::Format(R"({"I": 2, "J": 1, "Type": "{0}", "Power": 1})", c.maker),
            Engine::Format(R"({"Item": "{0}"}{1})", c.counted, c.others), {"12345", "34_12", "12__5", "34__2"});
        LevelTaskView* view =
            Engine::Templates::Instantiate("GlintmereM3TasksPanel")->GetBelow<LevelTasksViews>()->FindTaskView(0);
        field->Tasks->List[0]->SetView(view);
        // Cocoons grow when a step is made, without being hit. The makers of sand have to be
        // blasted.
        if (c.maker == c.counted) field->UserListener->DoStep();
        else Blast({field->Items->Find(c.maker)[0]->CellHitting});
        Pass(5);
        const Engine::SceneObject* number = view->GetObject().Find("Count");
        EXPECT_TRUE(number->IsActive()) << Engine::EnumName(c.maker);
        // If nothing had grown, the number on the panel would agree with the board as well, and
        // the test would tell nothing.
        EXPECT_GT(Count(c.counted), 1);
        EXPECT_EQ(number->Get<Engine::Text>()->GetText(), std::to_string(Count(c.counted)))
            << Engine::EnumName(c.maker);
        // The goal must let go of the view before the next case draws its board.
        field->Tasks->List[0]->SetView(nullptr);
    }
}

TEST_F(DrawnBoardTest, SpinnersClearTheWayOfACandyThroughATeleport) {
    PlayWith(R"({"Type": "Candy"}, {"J": 1, "Type": "TeleportIn", "Int1": 2, "Int2": 0})",
        R"({"Item": "Candy", "Count": 1})", {"_.3", "4.x", "x.."});
    std::vector<SpinnerTarget> targets;
    field->Tasks->List[0]->GetSpinnerTargets(targets);
    auto aimsAt = [&](const Cell* cell) {
        return std::ranges::any_of(
            targets, [=](const SpinnerTarget& target) { return target.Col == cell->Col && target.Row == cell->Row; });
    };
    EXPECT_TRUE(aimsAt(At(2, 1)));
    EXPECT_FALSE(aimsAt(At(0, 2))) << "it doesn't come there";

    PlayWith(R"({"Type": "Candy"}, {"Type": "Web"})", R"({"Item": "Candy", "Count": 1})", {"_.3", "4.x"});
    // Targets of the first board must not answer for the second.
    targets.clear();
    field->Tasks->List[0]->GetSpinnerTargets(targets);
    EXPECT_TRUE(aimsAt(At(0, 0))) << "a web holds it";
}

TEST_F(DrawnBoardTest, SpinnersServeACandyAlsoWhileItFalls) {
    PlayWith(R"({"Type": "Candy"})", R"({"Item": "Candy", "Count": 1})", {"_", "x", "_", "_", "x"});
    const Task& goal = *field->Tasks->List[0];
    // The box is killed directly and the cell refreshed, so the candy falls from row 0 and comes
    // to lie on the box in row 4.
    At(0, 1)->Items.Get(ItemType::Box)->Kill();
    At(0, 1)->Refresh();
    int aimed = 0;
    // A frame runs before the field is asked whether it rests, or the loop might end before the
    // fall has begun.
    do {
        Frame();
        std::vector<SpinnerTarget> targets;
        goal.GetSpinnerTargets(targets);
        // This adds one for a frame in which the lower box is a target, however many targets point
        // at it.
        aimed += std::ranges::count(targets, 4, &SpinnerTarget::Row) > 0;
    } while (!field->HasRested());
    // A goal that named the box only after the candy had landed would not reach this number of
    // frames.
    EXPECT_GT(aimed, 5);
}

TEST_F(DrawnBoardTest, SpinnersBreakWhatHoldsACandyUpRatherThanChips) {
    PlayWith(R"({"Type": "Candy"})", R"({"Item": "Candy", "Count": 1})", {"_", "1", "2", "x"});
    // Chance may play a part in the choice, so one right answer would not be enough. The two chips
    // between candy and box must not be chosen in any draw.
    for (int draw = 0; draw < 10; draw++) {
        field->Spinners->Refresh();
        EXPECT_EQ(field->Spinners->FindTargetBest(ItemType::None, {}).Row, 3) << "chips go by themselves";
    }
}

/// A chip would fall away, and the loach couldn't follow.
TEST_F(DrawnBoardTest, SpinnersMakeRoomForALoachWhereItCanGrow) {
    PlayWith(R"({"I": 1, "Type": "Loach"}, {"I": 2, "Type": "Ice"})", R"({"Item": "Loach"})", {"1234"});
    std::vector<SpinnerTarget> targets;
    field->Tasks->List[0]->GetSpinnerTargets(targets);
    std::map<int, ItemType> aimed;
    for (const SpinnerTarget& target : targets) {
        // No cell may be named twice. The board has one row, so the column is enough to tell cells
        // apart.
        EXPECT_FALSE(aimed.contains(target.Col));
        aimed[target.Col] = field->Items->Find(target.ItemId)->Type;
    }
    // The loach in column 1 can grow to both sides. On the left its target is the background under
    // the chip, and on the right the ice that lies in the way. Column 3 is not next to it and must
    // be missing.
    EXPECT_EQ(aimed, (std::map<int, ItemType>{{0, ItemType::Bg}, {2, ItemType::Ice}}));
}

TEST_F(DrawnBoardTest, SpinnersAimAtWhereAFallingChipWillLie) {
    PlayWith(R"({"J": 0, "Type": "SimpleChip", "Color": 1})", R"({"Item": "SimpleChip", "Color": 1, "Count": 1})",
        {"_", "x", "_", "_"});
    At(0, 1)->Items.Get(ItemType::Box)->Kill();
    At(0, 1)->Refresh();
    Frame();
    // If the chip lay still, its own row would be the right answer and the test would prove
    // nothing.
    ASSERT_TRUE(field->Items->Find<Chip>(ItemType::SimpleChip)[0]->Moving);
    std::vector<SpinnerTarget> targets;
    field->Tasks->List[0]->GetSpinnerTargets(targets);
    ASSERT_EQ(targets.size(), 1u);
    // The chip has just left row 0, and with the box gone nothing stops it before row 3.
    EXPECT_EQ(targets[0].Row, 3);
}

/// Two teleports lead into each other; a candy above them must not send the search round for ever.
TEST_F(BoardTest, LooksDownTheWayOfACandyOnce) {
    // The teleport at 1, 1 leads to 1, 0, the cell right above it. A candy that comes down there
    // would pass the same two cells again and again.
    Construct(
        R"({"Steps": 9, "Background": ["1111", "1111", "1111"], "Tasks": [{"Item": "Candy", "Count": 1}], "Items": [
        {"I": 1, "J": 1, "Type": "TeleportIn", "Int1": 1, "Int2": 0}, {"I": 2, "J": 0, "Type": "SimpleChip", "Color": 2},
        {"I": 2, "J": 2, "Type": "SimpleChip", "Color": 2}]})");
    Put(ItemType::Candy, At(1, 0));
    Put(ItemType::Candy, At(2, 1));
    field->Cells->Refresh();
    std::vector<SpinnerTarget> targets;
    field->Tasks->List[0]->GetSpinnerTargets(targets);
    // The exact number doesn't matter here. A search that went round would not end, or would name
    // the same cells many times.
    EXPECT_LT(targets.size(), 10u);

    Grid<int> grid;
    grid.Fill(1);
    field->Tasks->List[0]->FillTargetsMap(grid, 100);
    // The 1 is left from Fill, 100 is the full weight for the cell under the candy at 2, 1, and 17
    // comes from the candy in the next column. The map is added to and not overwritten.
    EXPECT_EQ(grid(2, 2), 101 + 17) << "under one candy, and beside the way of the other";
}

TEST_F(DrawnBoardTest, ChipsCountWhenTheyFlyOffAndShowWhenTheyLand) {
    Play({"1211", "3433"}, R"("Steps": 9, "Tasks": [{"Item": "SimpleChip", "Color": 1, "Count": 10}])");
    Settle();
    Task& task = *field->Tasks->List[0];
    // The swap turns the upper row into 2111, so three chips of colour 1 go.
    field->UserListener->TrySwap(At(0, 0), At(1, 0));
    std::vector<std::pair<int, int>> seen;  // the goal's count, the number on the panel
    for (int frame = 0; frame < 240; frame++) {
        Frame();
        std::pair now(task.Count, task.Count + int(task.Items.size()));
        // A pair is noted when it differs from the last one, so 240 frames shrink to the steps the
        // goal went through.
        if (seen.empty() || seen.back() != now) seen.push_back(now);
    }
    // The count drops from 10 to 7 at once. The number shown follows by one for each chip that
    // lands, so no two may land in the same frame.
    EXPECT_EQ(seen, (std::vector<std::pair<int, int>>{{10, 10}, {7, 10}, {7, 9}, {7, 8}, {7, 7}}));
    ExpectQuiet();
    PlayWith(R"({"Type": "Well"}, {"I": 1, "Type": "Well"}, {"I": 2, "Type": "Well"})", "", {"___"});
    // A full blue part means that the icon has kept its own colour on the new board.
    for (const Item* well : field->Items->Find(ItemType::Well))
        EXPECT_EQ(well->View->SceneObject->Need<Engine::SpriteRenderer>("Icon")->GetColor().b, 1)
            << "it has taken over the light around a chip that flew";
}

TEST_F(DrawnBoardTest, AMetGoalTakesNoMore) {
    // Three chips match while one is asked for. The goal of colour 4 stays open, so the level
    // isn't won when the first goal is met.
    Play({"1211", "3433"}, R"("Steps": 9, "Tasks": [
        {"Item": "SimpleChip", "Color": 1, "Count": 1}, {"Item": "SimpleChip", "Color": 4, "Count": 9}])");
    Settle();
    field->UserListener->TrySwap(At(0, 0), At(1, 0));
    std::size_t flying = 0;
    for (int frame = 0; frame < 240; frame++) {
        Frame();
        // The largest number counts, as the flights have ended long before the last frame.
        flying = std::max(flying, field->Tasks->List[0]->Items.size());
    }
    EXPECT_EQ(flying, 1u) << "the number on the panel would rise again";

    for (const char* goal : {R"("SimpleChip", "Color": 1)", R"("BoxColored")", R"("Box")"}) {
        PlayWith(R"({"I": 2, "J": 1, "Type": "BoxColored", "Color": 2, "Power": 2}, {"I": 3, "J": 1, "Type": "Box"})",
            Engine::Format(R"({"Item": {0}, "Count": 1}, {"Item": "SimpleChip", "Color": 4, "Count": 9})", goal));
        Task& task = *field->Tasks->List[0];
        for (bool met : {false, true}) {
            // One piece meets a goal of one, and then it may name no more targets. In the round
            // before it has to name some, or an empty list would prove nothing.
            if (met) task.DecCount();
            std::vector<SpinnerTarget> targets;
            task.GetSpinnerTargets(targets);
            EXPECT_EQ(targets.empty(), met) << "spinners would go on serving " << goal;
        }
    }
}

TEST_F(BoardTest, AGoalTakesOnlyWhatItNames) {
    // The lists of what is taken hold places in this row. The coloured box has colour 1 like the
    // first chip, so a goal of that colour must tell items by their kind as well.
    const std::vector<std::pair<ItemType, int>> all{{ItemType::SimpleChip, 1}, {ItemType::SimpleChip, 2},
        {ItemType::BoxColored, 1}, {ItemType::Box, 0}, {ItemType::LightH, 0}, {ItemType::LightV, 0},
        {ItemType::Bomb, 0}};
    for (const auto& [goal, taken] :
        std::vector<std::pair<const char*, std::vector<int>>>{{R"("SimpleChip", "Color": 1)", {0}},
            {R"("BoxColored")", {2}}, {R"("Box")", {3}}, {R"("LightX")", {4, 5}}}) {
        Construct(Engine::Format(
            R"({"Steps": 9, "Background": ["1111111"], "Tasks": [{"Item": {0}, "Count": 1}, {"Item": "Sand", "Count": 9}]})",
            goal));
        Task& task = *field->Tasks->List[0];
        std::vector<int> takes, aims;
        for (int i = 0; const auto& [type, color] : all) {
            Item* item = Put(type, At(i, 0));
            item->SetColor(color);
            item->SetPower(1);
            // The item was changed after it had been put, and EnabledToHit asks the cell and not
            // the item.
            At(i, 0)->Refresh();
            if (task.EnabledToCollect(item)) takes.push_back(i);
            if (task.EnabledToHit(At(i, 0))) aims.push_back(i);
            i++;
        }
        EXPECT_EQ(takes, taken) << goal;
        // What a goal collects and what it lets spinners hit have to be the same items.
        EXPECT_EQ(aims, taken) << goal;
        task.DecCount();
        for (const Item* item : field->Items->GetAll()) EXPECT_FALSE(task.EnabledToCollect(item)) << goal << " is met";
    }
}

/// More leave than there are ids, and each level is left with some in flight.
TEST_F(DrawnBoardTest, FlightsOfLevelsThatWereLeftTakeNothingAlong) {
    for (int level = 0; level < 150; level++) {
        Play({"1211", "3433"}, R"("Steps": 9, "Tasks": [{"Item": "SimpleChip", "Color": 1, "Count": 10}])");
        Frame();
        field->UserListener->TrySwap(At(0, 0), At(1, 0));
        // The field is cleared after 15 to 29 frames, so the flights are cut off at different
        // points of their way.
        for (int frame = 0; frame < 15 + level % 15; frame++) Frame();
        // The three chips of the match must still be in the air, or the round would leave nothing
        // behind.
        ASSERT_EQ(field->Tasks->List[0]->Items.size(), 3u);
        field->Clear();
    }
    // The count is higher than the 500 flights below, as a goal that is met takes no more.
    Play({"12"}, R"("Steps": 9, "Tasks": [{"Item": "SimpleChip", "Color": 1, "Count": 900}])");
    Task& task = *field->Tasks->List[0];
    std::vector<int> ids;
    for (int i = 0; i < 500; i++) ids.push_back(task.DecCountWithEffect());
    // unique compares neighbours, so equal ids have to be sorted together first. It returns what
    // is left over, which is empty if all ids differ.
    std::ranges::sort(ids);
    EXPECT_TRUE(std::ranges::unique(ids).empty()) << "two flights share an id";
    for (int id : ids) task.StopCollectingEffect(id);
    // A flight that has already ended must be ignored when it is ended again.
    task.StopCollectingEffect(ids[0]);  // it may outlive its level
    EXPECT_EQ(task.Items.size(), 0u);
    EXPECT_EQ(errors.size(), 0u) << errors[0];
}

TEST_F(DrawnBoardTest, TellsWhatThePlayerDid) {
    Play({"1211..V.HV", "3433"}, R"("Steps": 9, "Tasks": [{"Item": "SimpleChip", "Color": 1, "Count": 10}])");
    Settle();
    FieldStatistics& statistics = *field->Statistics;
    // The records go to the global statistics, so they have to know this field before the level
    // starts.
    Game::Statistics->SetField(field.get());
    statistics.OnLevelStart();
    // A level can't be started twice without an end between.
    EXPECT_THROW(statistics.OnLevelStart(), std::logic_error);
    field->UserListener->TrySwap(At(0, 0), At(1, 0));
    Settle();
    field->UserListener->HitCellByDoubleClick(At(6, 0));
    Settle();
    // Two bonuses swapped with each other count as one union, while the double click before was a
    // simple use.
    field->UserListener->TrySwap(At(8, 0), At(9, 0));
    Settle();
    statistics.OnUseBooster(BoosterId::Rake);
    statistics.OnUseBooster(BoosterId::Rake);
    field->AddStepsAndResume(5);
    statistics.OnResumeLevelAfterLose(5);
    const auto& actions = Game::Statistics->Match3.Actions;
    // Two swaps, a double click, two boosters and the resuming make six records.
    ASSERT_EQ(actions.size(), 6u);
    EXPECT_EQ(actions[0].Type, FieldActionType::Swap);
    // The move is taken off the nine steps before it is recorded.
    EXPECT_EQ(actions[0].MovesLeft, 8);
    EXPECT_EQ(actions[0].Falls, 0);
    EXPECT_EQ(actions[4].Type, FieldActionType::Booster);
    EXPECT_EQ(actions[4].SubType, int(BoosterId::Rake));
    // The record of resuming holds the number of steps that were added.
    EXPECT_EQ(actions[5].SubType, 5);
    EXPECT_EQ(actions[5].BonusesUsedSimple, 1);
    EXPECT_EQ(actions[5].BonusesUsedUnion, 1);
    EXPECT_EQ(statistics.GetNumUsingBooster(BoosterId::Rake), 2);
    field->Clear();
    // Boosters are counted per level, so clearing the field sets them back.
    EXPECT_EQ(statistics.GetNumUsingBooster(BoosterId::Rake), 0);
}

/// Designers read there how hard a level is.
TEST_F(DrawnBoardTest, AMovesRecordTellsHowTheBoardStands) {
    // Each column gets chips of one colour, so that none match by themselves.
    Play({"1211xH", "3433x.", "2322x."},
        R"("Steps": 9, "Tasks": [{"Item": "SimpleChip", "Color": 1, "Count": 10}, {"Item": "Box"}],
        "Emitters": {"Rules": [{"Id": 2, "Colors": [2]}, {"Id": 3, "Colors": [3]}, {"Id": 4, "Colors": [4]}],
        "Items": [{"I": 1, "Type": "Emitter", "Int1": 3}, {"I": 2, "Type": "Emitter", "Int1": 4},
        {"I": 3, "Type": "Emitter", "Int1": 2}]})");
    Settle();
    Game::Statistics->SetField(field.get());
    field->Layers->Prepare();
    field->Statistics->OnLevelStart();
    field->UserListener->TrySwap(At(0, 0), At(1, 0));  // takes three chips and a layer of the box beside them
    Settle();
    field->UserListener->HitCellByDoubleClick(At(5, 0));
    const auto& told = Game::Statistics->Match3.Actions;
    ASSERT_EQ(told.size(), 2u);
    EXPECT_EQ(told[0].MovesLeft, 8);
    EXPECT_EQ(told[1].MovesLeft, 7);
    // A record shows the board as the move found it, although the move itself is already counted.
    // What the swap took therefore appears in the second record: three chips and one layer make
    // four.
    EXPECT_EQ(told[0].TasksLeft, told[0].TasksTotal);
    EXPECT_EQ(told[1].TasksLeft, told[1].TasksTotal - 4);
    EXPECT_EQ(told[0].ObstaclesLeft, 15) << "three boxes of five layers";
    EXPECT_EQ(told[1].ObstaclesLeft, 14);
    for (const auto& move : told) EXPECT_EQ(move.ObstaclesTotal, 15);
    // The bonus is still counted in the record of the very click that sets it off.
    EXPECT_EQ(told[1].BonusesOnField, 1);
    // Three rows of the first four columns make twelve. The chips drawn as dots in the last column
    // don't count.
    EXPECT_EQ(told[0].FallsSuper, 12) << "chips that can be matched";
}

TEST_F(DrawnBoardTest, CountsWhatAnEventCollects) {
    Engine::Sprites::LoadAtlas("atlases/interface.json");
    Play({"12", "21"});
    FieldCollectInfo& info = *field->CollectInfo;
    // Nothing is bound yet, so this must be passed over without making a counter.
    info.TryTrackCollect(At(0, 0), ItemType::Box, 1, 0);
    EXPECT_TRUE(info.GetAll().empty());
    // The empty entry is dropped, which leaves three of four. The same chip is named twice on
    // purpose: both counters have to count it.
    info.BindToCollect({{ItemType::SimpleChip, 1, "icon_coin"}, {ItemType::SimpleChip, 2, "icon_coin"},
        {ItemType::SimpleChip, 1, "icon_coin"}, {}});
    for (int i = 0; i < 3; i++) info.TryTrackCollect(At(0, 0), ItemType::SimpleChip, 1, 1);
    // Without a cell nothing is counted, so the counters stay at 3.
    info.TryTrackCollect(nullptr, ItemType::SimpleChip, 1, 1);
    ASSERT_EQ(info.GetAll().size(), 3u);
    EXPECT_EQ(info.GetAll()[0].Count, 3);
    EXPECT_EQ(info.GetAll()[1].Count, 0);
    EXPECT_EQ(info.GetAll()[2].Count, 3);
    // Counts the labels a player can really see: active, with text and icon not faded out, and
    // with the right picture. Three chips taken at once have to show as one "+3" and not as three
    // labels.
    auto countShown = [this] {
        int shown = 0;
        for (Engine::SceneObject* child : field->View->SceneObject->GetChildren())
            if (Engine::SceneObject* counter = child->Find("Counter"); counter && child->IsActive()) {
                const auto* text = counter->Get<Engine::Text>();
                const auto* icon = child->Need<Engine::SpriteRenderer>("Icon");
                shown += text->GetText() == "+3" && text->GetAlpha() > 0 && icon->GetAlpha() > 0 &&
                    icon->GetSprite()->name == "icon_coin";
            }
        return shown;
    };
    Pass(.2f);
    // The counter of colour 2 took nothing and shows no label.
    EXPECT_EQ(countShown(), 2) << "one for each counter";
    Pass(.7f);
    EXPECT_EQ(countShown(), 0);
    for (int i = 0; i < 3; i++) info.TryTrackCollect(At(0, 0), ItemType::SimpleChip, 1, 1);
    Pass(.2f);
    // The labels are still visible at this moment, so clearing the field has to remove them.
    field->Clear();
    EXPECT_EQ(countShown(), 0) << "nor over the next level";

    // Each chip once, whether it goes in a match, into a bonus or becomes one, and also when a goal takes it.
    for (const char* goal : {"", R"({"Item": "SimpleChip", "Color": 1, "Count": 9})"})
        for (const auto& [board, count] : std::vector<std::pair<Rows, int>>{
                 {{"25134", "21215"}, 3}, {{"25134", "11211"}, 5}, {{"25S34", "11B21"}, 3}}) {
            // Without a goal the list of tasks is empty, so the counter has to work without any
            // goal taking the chip.
            Play(board, Engine::Format(R"("Steps": 9, "Tasks": [{0}])", goal));
            Settle();
            // Binding comes after the board has settled, so that only what the swap sets off is
            // counted.
            info.BindToCollect({{ItemType::SimpleChip, 1, "icon_coin"}});
            field->UserListener->TrySwap(At(2, 0), At(2, 1));
            Settle();
            // The swap brings the 1 down into the lower row of the first two boards, which makes
            // three and five in line. On the third board two bonuses meet and take all three chips
            // of colour 1.
            EXPECT_EQ(info.GetAll().at(0).Count, count) << goal;
        }
    EXPECT_EQ(errors.size(), 0u) << errors[0];
}
