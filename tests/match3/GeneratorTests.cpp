#include "match3/DrawnBoardTest.h"
#include "match3/items/emitters/FieldEmitters.h"
#include "match3/items/spinners/FieldSpinners.h"
#include "match3/rules/FieldTasks.h"

using namespace Games;

class GeneratorTest : public DrawnBoardTest {};

TEST_F(GeneratorTest, ACandyIsTakenWhereAReceiverStandsAndNowhereElse) {
    PlayWith(
        R"({"I": 0, "J": 0, "Type": "Candy"}, {"I": 1, "J": 0, "Type": "Candy"}, {"I": 0, "J": 1, "Type": "Receiver"})",
        R"({"Item": "Candy", "Count": 2})", {"__", "12", ".."});
    EXPECT_EQ(Count(ItemType::Candy), 2) << "a chip stands on the receiver";
    Blast({At(0, 0)});
    EXPECT_EQ(Count(ItemType::Candy), 2) << "hits do nothing to it";
    At(0, 1)->Chip->Kill();
    At(0, 1)->Refresh();
    Settle();
    EXPECT_EQ(Count(ItemType::Candy), 0) << "the second slides after it";
    EXPECT_EQ(field->Tasks->List[0]->Count, 0);
    ExpectQuiet();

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

    PlayWith(R"({"Type": "Candy"}, {"Type": "Key"}, {"Type": "Web"}, {"Type": "Receiver"})", "", {"_"});
    EXPECT_EQ(Count(ItemType::Candy), 1) << "a web holds it";
    Blast(0, 0);
    Settle();
    EXPECT_EQ(Count(ItemType::Candy), 0);
    EXPECT_EQ(Count(ItemType::Key), 0);
    ExpectQuiet();
}

TEST_F(GeneratorTest, EmittersBringOneCandyAfterAnotherUntilTheGoalIsMet) {
    PlayWith(R"({"I": 0, "J": 0, "Type": "Candy"}, {"I": 0, "J": 3, "Type": "Receiver"})",
        R"({"Item": "Candy", "Count": 3})", {"_", "1", "2", "3"},
        R"("Emitters": {"Rules": [{"Id": 0, "Colors": [1, 2, 3, 4], "Shooters": {"Candy": {"Enabled": true}}}],
            "Items": [{"Type": "Emitter"}]}, )");
    const Task* task = field->Tasks->List[0];
    for (int blasts = 0; blasts < 12; blasts++) {
        EXPECT_EQ(Count(ItemType::Candy), task->Count > 0) << "as many at once as the level began with";
        Blast({At(0, 1), At(0, 2), At(0, 3)});
        Settle();
    }
    EXPECT_EQ(task->Count, 0);
    ExpectQuiet();
}

TEST_F(GeneratorTest, AJarThrowsACandyForEachBlast) {
    PlayWith(R"({"I": 2, "J": 2, "Type": "CandyGenerator", "Power": 3})", R"({"Item": "CandyGenerator"})",
        {"12345", "34512", "12_45", "34_12"});
    Blast({At(2, 2), At(2, 3)});
    Settle();
    EXPECT_EQ(Count(ItemType::Candy), 1);
    EXPECT_EQ(At(2, 2)->Items.Get(ItemType::CandyGenerator)->Power, 2);
    for (const Item* candy : field->Items->Find(ItemType::Candy)) EXPECT_EQ(candy->Cell->Row, 0);
    ExpectQuiet();

    Blast({At(2, 2)});
    Blast({At(2, 3)});
    Blast({At(2, 3)});
    Settle();
    EXPECT_EQ(Count(ItemType::Candy), 3);
    EXPECT_EQ(Count(ItemType::CandyGenerator), 0);
    EXPECT_EQ(field->Tasks->List[0]->Count, 0);
    ExpectQuiet();
}

TEST_F(GeneratorTest, WhatACandyReplacesCountsForItsGoal) {
    PlayWith(R"({"I": 0, "J": 0, "Type": "CandyGenerator", "Power": 1})",
        R"({"Item": "SimpleChip", "Color": 2, "Count": 1})", {"_2", "_3"});
    Blast(0, 0);
    Settle();
    EXPECT_EQ(field->Tasks->List[0]->Count, 0);
}

TEST_F(GeneratorTest, AJarWithoutRoomWaitsForIt) {
    PlayWith(R"({"I": 0, "J": 0, "Type": "CandyGenerator", "Power": 1})", "", {"_x", "_x"});
    Blast({At(0, 0)});
    Settle();
    EXPECT_EQ(Count(ItemType::Candy), 0);
    EXPECT_EQ(field->CountActivitiesDelayed(), 1);
    field->Spinners->Refresh();
    EXPECT_EQ(field->Spinners->FindTargetBest(ItemType::None, {}).Col, 1) << "a spinner would be lost on an empty jar";
    At(1, 0)->Items.Get(ItemType::Box)->Kill();
    At(1, 0)->Refresh();
    Pass(3);
    EXPECT_EQ(Count(ItemType::Candy), 1);
    EXPECT_EQ(Count(ItemType::CandyGenerator), 0);
    ExpectQuiet();
}

TEST_F(GeneratorTest, NoLevelIsLostBeforeWhatAJarOrABedStillOwesHasCome) {
    for (auto [generator, goal] : {std::pair{ItemType::CandyGenerator, R"({"Item": "Candy", "Count": 9})"},
             {ItemType::BeetGenerator, R"({"Item": "SimpleChip", "Color": 5, "Count": 9})"}}) {
        SCOPED_TRACE(Engine::EnumName(generator));
        field->SetLevelNumber(0);  // this one isn't lost without a move
        PlayWith(Engine::Format(R"({"Type": "{0}", "Power": 1})", generator), goal, {"_1", "_."});
        At(1, 0)->Lock(CellLocks::Hitting);
        Blast(0, 0);
        Pass(2);
        ASSERT_TRUE(Find(ItemType::SimpleChip, 1, 0)->Color == 1) << "there is no room yet";
        field->SetLevelNumber(7);
        At(1, 0)->Unlock(CellLocks::Hitting);
        for (int frames = 0; frames < 600 && field->Status() == FieldStatus::None; frames++) Frame();
        EXPECT_EQ(field->Status(), FieldStatus::NoSwapsAndShuffles);
        const Rows now = Read(2, 2);
        EXPECT_TRUE(Count(ItemType::Candy) == 1 || now[0] == "_5") << now[0];
    }
}

TEST_F(GeneratorTest, ALevelLeftWhileCandiesFlyLeavesNothing) {
    for (int frames = 1; frames < 120; frames += 9) {
        PlayWith(R"({"I": 2, "J": 2, "Type": "CandyGenerator", "Power": 3})", "", {"12345", "34512", "12_45", "34_12"});
        for (int i = 0; i < 3; i++) Blast({At(2, 2)});
        for (int i = 0; i < frames; i++) Frame();
        field->Clear();
        Pass(1);
        ExpectQuiet();
    }
}
