/*
 * Plays small boards with jars, beds, emitters and receivers, and checks what they bring, where it
 * lands and how it counts for goals. PlayWith builds a board from JSON items, a goal and rows of
 * text; then cells are hit or emptied, time runs, and the tests count what stands on the board and
 * what the goal still asks for. In the rows a digit is a chip's colour and an x a box, while an
 * underscore is a cell without a chip of its own. What finds no room stays owed, so many tests
 * block the board first and open it later.
 */
#include "match3/DrawnBoardTest.h"
#include "match3/board/MultiCellItem.h"
#include "match3/board/ViewDepth.h"
#include "match3/items/beet/FieldBeetGenerator.h"
#include "match3/items/emitters/FieldEmitters.h"
#include "match3/items/spinners/FieldSpinners.h"
#include "match3/rules/FieldCollectInfo.h"
#include "match3/rules/FieldTasks.h"

using namespace Games;

class GeneratorTest : public DrawnBoardTest {};

TEST_F(GeneratorTest, ACandyIsTakenWhereAReceiverStandsAndNowhereElse) {
    // Both candies stand above chips, and the receiver lies under chip 1, so nothing may be taken
    // until that chip goes.
    PlayWith(
        R"({"I": 0, "J": 0, "Type": "Candy"}, {"I": 1, "J": 0, "Type": "Candy"}, {"I": 0, "J": 1, "Type": "Receiver"})",
        R"({"Item": "Candy", "Count": 2})", {"__", "12", ".."});
    EXPECT_EQ(Count(ItemType::Candy), 2) << "a chip stands on the receiver";
    Blast(0, 0);
    EXPECT_EQ(Count(ItemType::Candy), 2) << "hits do nothing to it";
    // Bound before either candy is taken, as the count of 2 below needs both.
    field->CollectInfo->BindToCollect({{ItemType::Candy, 0, "m3_box_x4"}});
    // The first candy drops onto the receiver and is taken, which lets the second slide over from
    // column 1: the goal goes 2, 1, 0.
    At(0, 1)->Chip->Kill();
    At(0, 1)->Refresh();
    Settle();
    EXPECT_EQ(Count(ItemType::Candy), 0) << "the second slides after it";
    EXPECT_EQ(field->CollectInfo->GetAll()[0].Count, 2) << "an event counts them, too";
    EXPECT_EQ(field->Tasks->List[0]->Count, 0);
    ExpectQuiet();

    // Both chips below go at once, so the way to the bottom cell is free and the receiver on row 1
    // has to catch the candy in passing.
    PlayWith(R"({"I": 0, "J": 0, "Type": "Candy"}, {"I": 0, "J": 1, "Type": "Receiver"})",
        R"({"Item": "Candy", "Count": 1})", {"_", "1", "2"});
    for (int row : {1, 2}) {
        At(0, row)->Chip->Kill();
        At(0, row)->Refresh();
    }
    Settle();
    EXPECT_EQ(Count(ItemType::Candy), 0) << "it doesn't fall past";
    PlayWith(R"({"Type": "Candy"}, {"J": 1, "Type": "Receiver"})", R"({"Item": "Candy", "Count": 1})",
        {"_.", "1.", "._", "._"});
    EXPECT_EQ(Count(ItemType::Candy), 0) << "nor slide past";

    // Four items share the one cell. While the web is there, the receiver beneath takes nothing;
    // after the blast both candy and key are gone.
    PlayWith(R"({"Type": "Candy"}, {"Type": "Key"}, {"Type": "Web"}, {"Type": "Receiver"})", "", {"_"});
    EXPECT_EQ(Count(ItemType::Candy), 1) << "a web holds it";
    Blast(0, 0);
    Settle();
    EXPECT_EQ(Count(ItemType::Candy), 0);
    EXPECT_EQ(Count(ItemType::Key), 0);
    ExpectQuiet();
}

TEST_F(GeneratorTest, EmittersBringOneCandyAfterAnotherUntilTheGoalIsMet) {
    const std::string emitter =
        R"("Emitters": {"Rules": [{"Id": 0, "Colors": [1, 2, 3, 4], "Shooters": {"Candy": {"Enabled": true}}}],
            "Items": [{"Type": "Emitter"}]}, )";
    PlayWith(R"({"I": 0, "J": 0, "Type": "Candy"}, {"I": 0, "J": 3, "Type": "Receiver"})",
        R"({"Item": "Candy", "Count": 3})", {"_", "1", "2", "3"}, emitter);
    const Task* task = field->Tasks->List[0];
    // Twelve blasts are more than three candies need, so the later rounds show that none comes
    // once the goal is at 0. The bool compared below reads as 1 or 0.
    for (int blasts = 0; blasts < 12; blasts++) {
        EXPECT_EQ(Count(ItemType::Candy), task->Count > 0);
        Blast({At(0, 1), At(0, 2), At(0, 3)});
        Settle();
    }
    EXPECT_EQ(task->Count, 0);
    ExpectQuiet();

    // Without a receiver the candy falls to the bottom and stays, so one more from the emitter
    // would make the count 2.
    PlayWith(R"({"I": 0, "J": 0, "Type": "Candy"})", R"({"Item": "Candy", "Count": 3})", {"_", "1", "2", "3"}, emitter);
    Blast({At(0, 1), At(0, 2), At(0, 3)});
    Settle();
    EXPECT_EQ(Count(ItemType::Candy), 1) << "as many at once as the level began with";
    // Here the first candy is taken at the bottom, so the one counted has to be new.
    PlayWith(R"({"I": 0, "J": 0, "Type": "Candy"}, {"I": 0, "J": 3, "Type": "Receiver"})", "", {"_", "1", "2", "3"},
        emitter);
    Blast({At(0, 1), At(0, 2), At(0, 3)});
    Settle();
    EXPECT_EQ(Count(ItemType::Candy), 1) << "also without a goal";
}

TEST_F(GeneratorTest, AJarThrowsACandyForEachBlast) {
    // The jar covers rows 2 and 3 of column 2. Power is the number of candies it still has to
    // throw.
    PlayWith(R"({"I": 2, "J": 2, "Type": "CandyGenerator", "Power": 3})", R"({"Item": "CandyGenerator"})",
        {"12345", "34512", "12_45", "34_12"});
    // Both of its cells are hit, but in one blast, which counts once: Power goes from 3 to 2.
    Blast({At(2, 2), At(2, 3)});
    Settle();
    EXPECT_TRUE(Look(*Find(ItemType::CandyGenerator, 2, 2)).contains("candy_hit_3")) << "at whose end two are seen";
    EXPECT_EQ(Count(ItemType::Candy), 1);
    EXPECT_EQ(At(2, 2)->Items.Get(ItemType::CandyGenerator)->Power, 2);
    for (const Item* candy : field->Items->Find(ItemType::Candy)) EXPECT_EQ(candy->Cell->Row, 0);
    for (int frame = 0; frame < 60; frame++) {
        Frame();
        EXPECT_TRUE(field->HasRested()) << "no hint would come";
    }
    ExpectQuiet();

    // Three separate blasts meet a jar with two candies left. The third brings nothing, so the sum
    // is 1 + 2 = 3.
    Blast(2, 2);
    Blast(2, 3);
    Blast(2, 3);
    Settle();
    EXPECT_EQ(Count(ItemType::Candy), 3);
    EXPECT_EQ(Count(ItemType::CandyGenerator), 0);
    EXPECT_EQ(field->Tasks->List[0]->Count, 0);
    for (int row : {2, 3}) EXPECT_EQ(At(2, row)->HardLocks, CellHardLocks::None) << "a bonus there would be deaf";
    ExpectQuiet();
}

TEST_F(GeneratorTest, WhatACandyReplacesCountsForItsGoal) {
    // Two chips can't make a row of three, so the goal can only fall to 0 when the candy takes the
    // place of the chip of colour 2.
    PlayWith(R"({"I": 0, "J": 0, "Type": "CandyGenerator", "Power": 1})",
        R"({"Item": "SimpleChip", "Color": 2, "Count": 1})", {"_2", "_3"});
    Blast(0, 0);
    Settle();
    EXPECT_EQ(field->Tasks->List[0]->Count, 0);
}

TEST_F(GeneratorTest, AJarWithoutRoomWaitsForIt) {
    // A box is no room for a candy. The blast spends the jar, yet its throw is kept as a delayed
    // activity and its cell stays locked against hits.
    PlayWith(R"({"I": 0, "J": 0, "Type": "CandyGenerator", "Power": 1})", "", {"_x", "_x"});
    Blast(0, 0);
    Settle();
    EXPECT_EQ(Count(ItemType::Candy), 0);
    EXPECT_EQ(field->CountActivitiesDelayed(), 1);
    field->Spinners->Refresh();
    EXPECT_EQ(field->Spinners->FindTargetBest(ItemType::None, {}).Col, 1) << "a spinner would be lost on an empty jar";
    EXPECT_TRUE(HasAny(At(0, 0)->HardLocks, CellHardLocks::Hitting)) << "and so would a shovel";
    // One emptied cell is enough: the candy owed comes without another blast, and then the jar is
    // gone, too.
    At(1, 0)->Items.Get(ItemType::Box)->Kill();
    At(1, 0)->Refresh();
    Pass(3);
    EXPECT_EQ(Count(ItemType::Candy), 1);
    EXPECT_EQ(Count(ItemType::CandyGenerator), 0);
    ExpectQuiet();
}

TEST_F(GeneratorTest, AJarThatFindsRoomForOneCandyThrowsTheOtherLater) {
    // Chip 1 is the only room, as neither a box nor the first candy gives way. So two blasts bring
    // one candy now and leave one owed.
    PlayWith(R"({"I": 0, "J": 0, "Type": "CandyGenerator", "Power": 2})", "", {"_1", "_x"});
    Blast(0, 0);
    Blast(0, 0);
    Pass(3);
    EXPECT_EQ(Count(ItemType::Candy), 1);
    At(1, 1)->Items.Get(ItemType::Box)->Kill();
    At(1, 1)->Refresh();
    Pass(3);
    EXPECT_EQ(Count(ItemType::Candy), 2);
    EXPECT_EQ(Count(ItemType::CandyGenerator), 0);
    ExpectQuiet();
}

TEST_F(GeneratorTest, ABedGrowsWhatTheGoalAsksFor) {
    PlayWith(R"({"I": 0, "J": 2, "Type": "BeetGenerator"}, {"I": 4, "J": 2, "Type": "BeetGenerator"})",
        R"({"Item": "SimpleChip", "Color": 5, "Count": 5})", {"12341", "34512", "_123_", "_341_"});
    const int there = CountChips(5);
    // One chip of colour 5 is on the board and the goal asks for five, so the two beds share 5 - 1
    // = 4 beets.
    EXPECT_EQ(field->BeetGenerator->CountToCreate, 5 - there);
    At(0, 2)->PlayTapEffect();
    Frame();
    EXPECT_EQ(Look(*Find(ItemType::BeetGenerator, 0, 2)).size(), 1u) << "no beet is seen twice while the bed stirs";
    Pass(1);
    Blast({At(0, 2), At(0, 3)});
    Pass(2);
    EXPECT_EQ(CountChips(5), there + 1) << "one blast, one beet";
    Settle();  // without a move left, chips are shuffled first
    // The columns are 0, 4, 0, 4, 0, 4. Three beets are left after the first, so six blasts are
    // more than enough to empty both beds.
    for (int i = 0; i < 6; i++) Blast(i % 2 * 4, 2);
    // Beets on the board and beets collected are added up next. If three have met, 2 stand there
    // and the goal is at 2: 2 + 5 - 2 = 5.
    Pass(6);
    // Some may have met in a row and are at the goal already.
    EXPECT_EQ(CountChips(5) + 5 - field->Tasks->List[0]->Count, 5);
    EXPECT_TRUE(field->BeetGenerator->IsComplete());
    for (int col : {0, 4}) {
        EXPECT_EQ(static_cast<MultiCellItem*>(Find(ItemType::BeetGenerator, col, 2))->GetSpinnersTotal(), 0) << "empty";
        EXPECT_EQ(Look(*Find(ItemType::BeetGenerator, col, 2)).size(), 1u) << "as one sees";
        EXPECT_TRUE(HasAny(At(col, 3)->HardLocks, CellHardLocks::Hitting)) << "a shovel would be lost on it";
    }
    ExpectQuiet();
}

TEST_F(GeneratorTest, ABedGrowsMoreThanItShowsAndKeepsThemUntilThereIsRoom) {
    // Boxes fill every place that a beet could take. They stand apart, so the five beets can't
    // form a row and vanish before they are counted.
    PlayWith(R"({"I": 0, "J": 0, "Type": "BeetGenerator"})", R"({"Item": "SimpleChip", "Color": 5, "Count": 5})",
        {"_x.x.x.x.x", "_"});
    for (int beet = 0; beet < 5; beet++) Blast(0, 0);
    Pass(3);
    EXPECT_EQ(CountChips(5), 0);
    // The boxes are in the odd columns 1 to 9, one for each beet owed.
    for (int col = 1; col < 10; col += 2) {
        Find(ItemType::Box, col, 0)->Kill();
        At(col, 0)->Refresh();
    }
    Pass(8);
    EXPECT_EQ(CountChips(5), 5);
    ExpectQuiet();
}

TEST_F(GeneratorTest, ABedGivesThreeBeetsAtOnce) {
    for (int level = 0; level < 8; level++) {  // chance chooses with which it begins
        // Three free cells with gaps between them: the beets can't match there, and each has a
        // place of its own.
        PlayWith(R"({"I": 0, "J": 0, "Type": "BeetGenerator"})", R"({"Item": "SimpleChip", "Color": 5, "Count": 9})",
            {"_._._._", "_"});
        for (int beet = 0; beet < 3; beet++) Blast(0, 0);
        Pass(2);
        EXPECT_EQ(CountChips(5), 3);
        ExpectQuiet();
    }
}

TEST_F(GeneratorTest, ABedIsBareWhereTheBoardHoldsWhatTheGoalAsksFor) {
    // The one chip of colour 5 already covers the goal, which leaves 1 - 1 = 0 beets. So the bed
    // shows none, and a tap mustn't bring any into view.
    PlayWith(R"({"I": 0, "J": 0, "Type": "BeetGenerator"})", R"({"Item": "SimpleChip", "Color": 5, "Count": 1})",
        {"_12341", "_34512", "123123"});
    const auto bare = Look(*Find(ItemType::BeetGenerator, 0, 0));
    EXPECT_EQ(bare.size(), 1u);
    At(0, 0)->PlayTapEffect();
    Frames(3);
    EXPECT_EQ(Look(*Find(ItemType::BeetGenerator, 0, 0)), bare);
}

TEST_F(GeneratorTest, ABeetReplacesNoOther) {
    // Fourteen chips of colour 5 stand so that no two are side by side, and the only other chip is
    // the 1 in the last row. The single beet to come, 15 - 14, has to land on it; on a 5 the count
    // would stay at 14.
    PlayWith(R"({"I": 0, "J": 0, "Type": "BeetGenerator"})", R"({"Item": "SimpleChip", "Color": 5, "Count": 15})",
        {"_.5.5.5.5.5.", "_..5.5.5.5.5", "..5.5.5.5.1."});
    Blast(0, 0);
    Pass(2);
    EXPECT_EQ(CountChips(5), 15);
    ExpectQuiet();
    // The only chip is under a web, so the beet stays owed until a blast on the web frees the
    // chip.
    PlayWith(R"({"I": 0, "J": 0, "Type": "BeetGenerator"}, {"I": 2, "J": 0, "Type": "Web"})",
        R"({"Item": "SimpleChip", "Color": 5, "Count": 15})", {"_.1", "_"});
    Blast(0, 0);
    Pass(2);
    EXPECT_EQ(CountChips(5), 0) << "nor what a web holds";
    Blast(2, 0);
    Pass(3);
    EXPECT_EQ(CountChips(5), 1);
}

TEST_F(GeneratorTest, NoLevelIsLostBeforeWhatAJarOrABedStillOwesHasCome) {
    for (auto [generator, goal] : {std::pair{ItemType::CandyGenerator, R"({"Item": "Candy", "Count": 9})"},
             {ItemType::BeetGenerator, R"({"Item": "SimpleChip", "Color": 5, "Count": 9})"}}) {
        SCOPED_TRACE(Engine::EnumName(generator));
        field->SetLevelNumber(0);  // this one isn't lost without a move
        PlayWith(Engine::Format(R"({"Type": "{0}", "Power": 1})", generator), goal, {"_1", "_."});
        // The lock takes away the only room, so what the blast calls for stays owed.
        At(1, 0)->Lock(CellLocks::Hitting);
        Blast(0, 0);
        Pass(2);
        ASSERT_TRUE(Find(ItemType::SimpleChip, 1, 0)->Color == 1) << "there is no room yet";
        // From here on the level can be lost, while the throw is still owed. The loss has to wait
        // for the landing, so the board is read as soon as the status changes.
        field->SetLevelNumber(7);
        At(1, 0)->Unlock(CellLocks::Hitting);
        // The limit of 600 frames makes a level that doesn't end fail the test instead of hanging
        // it.
        for (int frames = 0; frames < 600 && field->Status() == FieldStatus::None; frames++) Frame();
        EXPECT_EQ(field->Status(), FieldStatus::NoSwapsAndShuffles);
        const Rows now = Read(2, 2);
        EXPECT_TRUE(Count(ItemType::Candy) == 1 || now[0] == "_5") << now[0];
    }
}

TEST_F(GeneratorTest, ALevelLeftWhileAJarOrABedThrowsLeavesNothingForTheNext) {
    // The frames run 1, 10, 19 and so on to 118, so the level is left at fourteen different
    // moments of the throws.
    for (const char* generator : {"CandyGenerator", "BeetGenerator"})
        for (int frames = 1; frames < 120; frames += 9) {
            SCOPED_TRACE(generator);
            PlayWith(Engine::Format(R"({"I": 2, "J": 2, "Type": "{0}", "Power": 4})", generator),
                R"({"Item": "SimpleChip", "Color": 5, "Count": 9})", {"12341", "34123", "12_41", "34_12"});
            Blast(2, 2);
            Pass(2);
            EXPECT_EQ(Count(ItemType::Candy) + CountChips(5), 1) << "one for each blast";
            // Power 4 leaves three throws after the first, and all three are called for just
            // before the level is left.
            for (int i = 0; i < 3; i++) Blast(2, 2);
            Frames(frames);
            ExpectToLeaveNothing();
        }
}

TEST_F(GeneratorTest, WhatIsThrownFliesOverTheBoardAndTheFruitWhereItLandsMakesRoom) {
    for (ItemType thrower : {ItemType::CandyGenerator, ItemType::BeetGenerator, ItemType::Lump, ItemType::Well}) {
        SCOPED_TRACE(Engine::EnumName(thrower));
        // A goal of 99 can't be met here, so the level goes on and the bed has beets to give.
        PlayWith(Engine::Format(R"({"I": 2, "J": 2, "Type": "{0}", "Power": 3})", thrower),
            R"({"Item": "SimpleChip", "Color": 5, "Count": 99})",
            {"123451234512", "345123451234", "12_451234512", "34_123455255"});
        // An item whose id isn't in this set came after the blast; the first one found is followed
        // as the one thrown.
        std::set<unsigned> before;
        for (const Item* item : field->Items->GetAll()) before.insert(item->Id);
        Blast(2, 2);
        const Item* thrown = nullptr;
        Engine::Vec2 from, place;
        float way = 0, largest = 1, makesRoom = 1;
        int depth = 0;
        for (int frame = 0; frame < 150; frame++) {
            Frame();
            for (ItemType type : {ItemType::Candy, ItemType::SimpleChip, ItemType::Stone})
                for (const Item* item : field->Items->Find(type)) {
                    if (!item->View) continue;
                    // Items from before the blast are watched for shrinking, and the smallest
                    // scale seen is kept.
                    if (before.contains(item->Id))
                        makesRoom = std::min(makesRoom, item->View->SceneTransform->GetLocalScale().x);
                    else if (!thrown) from = place = (thrown = item)->View->PosGlobal().XY();
                }
            if (!thrown) continue;
            if (!thrown->View) break;
            const Engine::Vec2 now = thrown->View->PosGlobal().XY();
            EXPECT_LT((now - place).Length(), 1.2f) << "it jumps";
            way += (now - place).Length();
            place = now;
            // The variable depth holds the greatest value so far, so a smaller one means that the
            // item is back among the others.
            if (thrown->View->Depth() < depth) break;  // it has landed
            largest = std::max(largest, thrown->View->SceneTransform->GetLocalScale().x);
            depth = std::max(depth, thrown->View->Depth());
        }
        ASSERT_TRUE(thrown);
        // On a straight flight the steps add up to the distance from start to end, so 2% more
        // shows an arc. A throw without an arc has to grow beyond a scale of 1.2.
        EXPECT_TRUE(way > 1.02f * (place - from).Length() || largest > 1.2f)
            << "it flies in an arc, or nearer to the eye";
        EXPECT_GT(depth, ViewDepth::Blocks) << "over all that lies there";
        EXPECT_LT(makesRoom, .4f);
        Settle();
        ExpectQuiet();
    }
}

TEST_F(GeneratorTest, ABeetThatLandsBetweenOthersMatches) {
    // The 1 is the only place for a beet. Landing there it makes three fives in a row, and the
    // goal goes from 5 to 5 - 3 = 2.
    PlayWith(R"({"I": 0, "J": 2, "Type": "BeetGenerator"})", R"({"Item": "SimpleChip", "Color": 5, "Count": 5})",
        {"515", "...", "_", "_"});
    Blast(0, 2);
    Settle();
    Pass(1);
    EXPECT_EQ(field->Tasks->List[0]->Count, 2);
}
