#include "engine/Random.h"
#include "match3/DrawnBoardTest.h"
#include "match3/items/spinners/FieldSpinners.h"
#include "match3/rules/FieldTasks.h"

using namespace Games;

class CollectorTest : public DrawnBoardTest {};

static const char* Pools =
    R"({"I": 0, "J": 2, "Type": "Carpets", "Color": 1, "Power": 2, "Int1": 2, "Int2": 2, "Ints1": [7]},
    {"I": 3, "J": 2, "Type": "Carpets", "Color": 1, "Power": 2, "Int1": 1, "Int2": 1, "Ints1": [7]},
    {"I": 0, "J": 2, "Type": "Box", "Power": 1})";

TEST_F(CollectorTest, PoolsOfAGroupFillTogetherFromAnywhere) {
    PlayWith(Pools, R"({"Item": "Carpets"})", {"12131", "34512", "__2_3", "__132"});
    for (const char* corner : {"top_left", "top_right", "bottom_left", "bottom_right"})
        EXPECT_TRUE(Look(*Find(ItemType::Carpets, 0, 2)).contains(std::string("m3_carpets_") + corner)) << corner;
    Blast(1, 0);
    Pass(2);
    ASSERT_TRUE(Find(ItemType::Carpets, 0, 2));
    EXPECT_EQ(Find(ItemType::Carpets, 0, 2)->Power, 2) << "another colour";
    Blast(0, 0);
    Pass(2);
    ASSERT_TRUE(Find(ItemType::Carpets, 1, 3));
    EXPECT_EQ(Find(ItemType::Carpets, 1, 3)->Power, 1);
    EXPECT_EQ(Find(ItemType::Carpets, 3, 2)->Power, 1);
    EXPECT_TRUE(Look(*Find(ItemType::Carpets, 3, 2)).contains("1"));
    EXPECT_EQ(Find(ItemType::Box, 0, 2)->View->Alpha(), 0);
    // One is still wanted, so the others of this blast aren't taken.
    for (const Item* chip : field->Items->Find<Item>(ItemType::SimpleChip).Copy())
        if (chip->Color == 1) chip->Cell->HitByBonus(Hitting::Create(HittingType::ByBonus));
    Settle();
    EXPECT_EQ(Count(ItemType::Carpets), 0);
    EXPECT_EQ(field->Tasks->List[0]->Count, 0);
    Pass(1);
    EXPECT_EQ(Find(ItemType::Box, 0, 2)->View->Alpha(), 1);
    ExpectQuiet();
}

TEST_F(CollectorTest, AChipServesItsGoalAndItsPool) {
    PlayWith(Pools, R"({"Item": "SimpleChip", "Color": 1, "Count": 5})", {"12131", "34512", "__2_3", "__132"});
    Blast(0, 0);
    Settle();
    EXPECT_EQ(Find(ItemType::Carpets, 3, 2)->Power, 1);
    EXPECT_EQ(field->Tasks->List[0]->Count, 4);
}

TEST_F(CollectorTest, TheBoardIsBusyUntilTheLastChipOfAnyGroupHasLanded) {
    PlayWith(R"({"I": 0, "J": 2, "Type": "Carpets", "Color": 1, "Power": 2, "Int1": 1, "Int2": 1, "Ints1": [7]},
                {"I": 3, "J": 2, "Type": "Carpets", "Color": 2, "Power": 2, "Int1": 1, "Int2": 1, "Ints1": [8]})",
        "", {"12131", "34512", "34523", "45132"});
    Blast(0, 0);
    Pass(.3f);
    Blast(1, 0);
    Pass(field->Settings.ChipCollectDuration - .15f);
    EXPECT_EQ(Find(ItemType::Carpets, 0, 2)->Power, 1);
    EXPECT_GT(field->CountActivities(), 0);
    Pass(2);
    EXPECT_EQ(Find(ItemType::Carpets, 3, 2)->Power, 1);
    ExpectQuiet();
}

TEST_F(CollectorTest, OfTwoGroupsThatWantAColourTheLowerNumberFillsFirst) {
    PlayWith(R"({"I": 0, "J": 2, "Type": "Carpets", "Color": 1, "Power": 2, "Int1": 1, "Int2": 1, "Ints1": [8]},
                {"I": 3, "J": 2, "Type": "Carpets", "Color": 1, "Power": 2, "Int1": 1, "Int2": 1, "Ints1": [7]})",
        "", {"12131", "34512", "34523", "45132"});
    Blast(0, 0);
    Pass(2);
    EXPECT_EQ(Find(ItemType::Carpets, 0, 2)->Power, 2);
    EXPECT_EQ(Find(ItemType::Carpets, 3, 2)->Power, 1);
    Blast({At(2, 0), At(4, 0)});
    Pass(2);
    EXPECT_EQ(Find(ItemType::Carpets, 0, 2)->Power, 1) << "and the other takes what that one doesn't need";
}

TEST_F(CollectorTest, HitsOnAPoolCount) {
    PlayWith(Pools, R"({"Item": "Carpets"})", {"12131", "34512", "__2_3", "__132"});
    Blast(0, 2);
    Blast(1, 3);
    EXPECT_EQ(Find(ItemType::Carpets, 0, 2)->Power, 0);
    Blast(0, 2);
    Settle();
    EXPECT_EQ(Count(ItemType::Carpets), 1);
    EXPECT_EQ(field->Tasks->List[0]->Count, 1) << "it was hit once more while it vanished";
    ExpectQuiet();
}

TEST_F(CollectorTest, AGroundVanishesWithTheLastButterflyOfItsGroup) {
    Engine::Random::Seed(1);  // chips that fall in may match beside a ground
    PlayWith(R"({"I": 0, "J": 2, "Type": "ButterflyGround", "Int1": 1, "Int2": 0},
                {"I": 1, "J": 2, "Type": "ButterflyGround", "Int1": 1, "Int2": 1},
                {"I": 3, "J": 2, "Type": "ButterflyGround", "Int1": 2, "Int2": 0})",
        R"({"Item": "ButterflyGround"})", {"12345", "34512", "__2_3"});
    EXPECT_EQ(field->Tasks->List[0]->Count, 3);
    Blast(0, 2);
    EXPECT_EQ(field->Tasks->List[0]->Count, 2);
    Blast(0, 2);
    Pass(2);
    EXPECT_EQ(Count(ItemType::ButterflyGround), 3);
    Blast(1, 2);
    Pass(2);
    EXPECT_EQ(Count(ItemType::ButterflyGround), 1);
    Blast(3, 2);
    Pass(3);
    EXPECT_EQ(Count(ItemType::ButterflyGround), 0);
    EXPECT_EQ(field->Tasks->List[0]->Count, 0);
    ExpectQuiet();
}

TEST_F(CollectorTest, ABedWithoutItsButterflyIsNoTarget) {
    PlayWith(R"({"I": 0, "J": 2, "Type": "ButterflyGround"}, {"I": 1, "J": 2, "Type": "ButterflyGround", "Int2": 1})",
        R"({"Item": "ButterflyGround"})", {"12341", "34512", "12351", "34124"});
    Blast(0, 2);
    Settle();
    EXPECT_FALSE(Find(ItemType::Butterfly, 0, 2));
    field->Spinners->Refresh();
    for (int draw = 0; draw < 20; draw++)
        EXPECT_EQ(
            field->Spinners->FindTargetBest(ItemType::None, {}).ItemId, Find(ItemType::ButterflyGround, 1, 2)->Id);
}

TEST_F(CollectorTest, ALevelLeftWhileChipsFlyLeavesNothing) {
    for (int frames = 1; frames < 120; frames += 9) {
        PlayWith(Pools, "", {"12131", "34512", "__2_3", "__132"});
        Blast(0, 0);
        Blast(0, 2);
        Frames(frames);
        ExpectToLeaveNothing();
    }
    PlayWith(Pools, "", {"12131", "34512", "__2_3", "__132"});
    Blast(0, 0);
    Settle();  // else the next level would be deaf for ever
    ExpectQuiet();
}
