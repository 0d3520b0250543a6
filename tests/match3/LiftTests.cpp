#include "match3/DrawnBoardTest.h"
#include "match3/Finger.h"
#include "match3/board/FieldCellsBorders.h"
#include "match3/items/lifts/FieldLifts.h"
#include "match3/items/lifts/Lift.h"
#include "match3/rules/FieldTasks.h"
#include "match3/rules/FieldUserListener.h"

using namespace Games;

class LiftTest : public DrawnBoardTest {
protected:
    /// Lifts in a gap of the floor, as "group:place" pairs on cells of the row.
    void PlayLifts(const std::string& background, std::initializer_list<std::array<int, 3>> lifts,
        const std::string& groups, const std::string& more = "") {
        std::string items;
        int color = 1;
        for (auto [col, group, place] : lifts) {
            items +=
                Engine::Format(R"({"I": {0}, "J": 0, "Type": "Lift", "Int1": {1}, "Int2": {2}}, )", col, group, place);
            items += Engine::Format(R"({"I": {0}, "J": 0, "Type": "SimpleChip", "Color": {1}}, )", col, color++);
        }
        Draw(R"({"Steps": 9, "Background": [")" + background + R"("], "Tasks": [{"Item": "LiftSwitch"}], "Items": [)" +
            items + more + R"({"I": 0, "J": 0, "Type": "Bg"}], "Lifts": [)" + groups + "]}");
        field->Play();
        Settle();
    }
    void Step() {
        field->UserListener->DoStep();
        field->SetUnstable();
        Settle();
    }
    std::string Row() const { return Read(12, 1)[0]; }
};

TEST_F(LiftTest, TakeAStepAfterEachMoveWithAllThatLiesOnThem) {
    PlayLifts("111000000000", {{1, 7, 1}, {2, 7, 2}},
        R"({"Id": 7, "Steps": [{"Di": 2}, {"Di": 3, "Skip": true}, {"Di": 4}, {}]})",
        R"({"I": 1, "J": 0, "Type": "Key"}, {"I": 2, "J": 0, "Type": "Sand", "Power": 1}, {"I": 2, "J": 0, "Type": "Web"}, )");
    EXPECT_EQ(Row(), "_12.........");
    const Item *key = At(1, 0)->Items.Get(ItemType::Key), *web = At(2, 0)->Items.Get(ItemType::Web);
    for (const char* row : {"_..12.......", "_....12.....", "_12.........", "_..12......."}) {
        Step();
        ASSERT_EQ(Row(), row);
        const int col = int(std::string(row).find('1'));
        EXPECT_EQ(At(col, 0)->Items.Get(ItemType::Key), key);
        EXPECT_EQ(At(col + 1, 0)->Items.Get(ItemType::Web), web);
        EXPECT_TRUE(At(col + 1, 0)->Items.Has(ItemType::Sand));
        const Chip* chip = At(col, 0)->Chip;
        EXPECT_EQ(chip->View->Pos(), At(col, 0)->Pos);
        EXPECT_EQ(chip->View->SceneObject->GetParent(), field->View->SceneObject);
        EXPECT_EQ(key->View->SceneObject->GetParent(), chip->View->SceneObject);
        EXPECT_EQ(field->UserListener->FindEnabledCellByMousePos(FingerOn(At(col, 0))), At(col, 0))
            << "also where there was no floor";
    }
    ExpectQuiet();
}

TEST_F(LiftTest, AClosedWellStaysClosedToShovelsWhereItGoes) {
    PlayLifts(
        "110000000000", {{1, 7, 1}}, R"({"Id": 7, "Steps": [{"Di": 2}, {}]})", R"({"I": 1, "J": 0, "Type": "Well"}, )");
    At(1, 0)->Items.Get(ItemType::Well)->Hit();  // no goal asks for its chips
    Step();
    EXPECT_EQ(At(1, 0)->HardLocks, CellHardLocks::None);
    EXPECT_EQ(At(3, 0)->HardLocks, CellHardLocks::Showel);
}

TEST_F(LiftTest, StationaryReceiversAndEmittersStayAndAreSeenWheneverTheirFloorIsThere) {
    for (auto [type, settings, stationary] :
        {std::tuple{ItemType::Receiver, R"("Int1": 0)", false}, {ItemType::Receiver, R"("Int1": 1)", true},
            {ItemType::Emitter, R"("Int2": 0)", false}, {ItemType::Emitter, R"("Int2": 2)", true}}) {
        PlayLifts("110000000000", {{1, 7, 1}}, R"({"Id": 7, "Steps": [{"Di": 2}, {}]})",
            Engine::Format(R"({"I": 1, "J": 0, "Type": "{0}", {1}}, )", type, settings));
        for (int col : {1, 3, 1}) {
            const Item* fixture = At(stationary ? 1 : col, 0)->Items.Get(type);
            ASSERT_TRUE(fixture) << Engine::EnumName(type) << settings << col;
            EXPECT_EQ(fixture->View != nullptr, !stationary || col == 1);
            Step();
        }
    }
}

TEST_F(LiftTest, ASnakeFollowsItsFirst) {
    PlayLifts("111100000000", {{1, 1, 3}, {2, 1, 2}, {3, 1, 1}},
        R"({"Id": 1, "Snake": true, "Steps": [{}, {"Di": 2, "Dj": 1}]})");
    Step();
    EXPECT_EQ(Row(), "_123........") << "a step to where it stands";
    Step();
    ASSERT_TRUE(At(5, 1)->Chip && At(4, 1)->Chip && At(3, 0)->Chip);
    EXPECT_EQ(At(5, 1)->Chip->Color, 3);
    EXPECT_EQ(At(4, 1)->Chip->Color, 2) << "aslant first, then straight on";
    EXPECT_EQ(At(3, 0)->Chip->Color, 1);
    ExpectQuiet();
}

TEST_F(LiftTest, ASwitchLetsItsLiftsMoveOnceAndAllAreFloorThen) {
    PlayLifts("110000000001", {{1, 1, 1}}, R"({"Id": 1, "Steps": [{"Di": 5}]})",
        R"({"I": 11, "J": 0, "Type": "LiftSwitch", "Power": 2, "Ints1": [1, 1, 8]}, )");
    Step();
    EXPECT_EQ(Row(), "_1........._") << "held";
    const Engine::SceneObject* lever = Find(ItemType::LiftSwitch, 11, 0)->View->SceneObject;
    auto filled = [lever] { return lever->Find("Fill")->GetTransform().GetLocalScale().y; };
    EXPECT_EQ(filled(), 0);
    EXPECT_TRUE(lever->Find("Lines/Line_1")->IsActive() && !lever->Find("Lines/Line_2")->IsActive())
        << "one line parts two hits";
    Blast(11, 0);
    Settle();
    Pass(.5f);
    EXPECT_EQ(filled(), .5f);
    EXPECT_EQ(field->Tasks->List[0]->Count, 1);
    Blast(11, 0);
    Settle();
    EXPECT_EQ(Row(), "_.....1...._");
    EXPECT_EQ(field->Tasks->List[0]->Count, 0);
    EXPECT_FALSE(field->Items->Any(ItemType::Lift) || field->Items->Any(ItemType::LiftSwitch));
    EXPECT_TRUE(At(6, 0)->Items.Get(ItemType::Bg)->View);
    EXPECT_EQ(field->CellsBorders->Count(), 12) << "each of the three cells has its rim";
    ExpectQuiet();
}

TEST_F(LiftTest, EachSwitchHasTheColourOfItsLiftsAndMovesNoOthers) {
    PlayLifts("111000000011", {{1, 1, 1}, {2, 2, 1}},
        R"({"Id": 1, "Steps": [{"Di": 5}]}, {"Id": 2, "Steps": [{"Di": 5}]})",
        R"({"I": 10, "J": 0, "Type": "LiftSwitch", "Power": 1, "Ints1": [2]}, {"I": 11, "J": 0, "Type": "LiftSwitch", "Power": 1, "Ints1": [1]}, )");
    EXPECT_EQ(At(2, 0)->Lift->Color, Find(ItemType::LiftSwitch, 10, 0)->Color);
    EXPECT_EQ(At(1, 0)->Lift->Color, Find(ItemType::LiftSwitch, 11, 0)->Color);
    EXPECT_NE(At(1, 0)->Lift->Color, At(2, 0)->Lift->Color);
    for (auto [col, row] : {std::pair{10, "_1.....2..__"}, {11, "_.....12..__"}}) {
        Blast(col, 0);
        Settle();
        EXPECT_EQ(Row(), row);
    }
}

TEST_F(LiftTest, OnlyLiftsThatWaitForASwitchHaveItsRim) {
    for (bool waits : {true, false}) {
        PlayLifts("110000000001", {{1, 1, 1}}, R"({"Id": 1, "Steps": [{"Di": 5}, {}]})",
            waits ? R"({"I": 11, "J": 0, "Type": "LiftSwitch", "Power": 2, "Ints1": [1]}, )" : "");
        bool rim = false;
        for (const std::string& part : Look(*At(1, 0)->Lift)) rim |= part.starts_with("m3_lift_border");
        EXPECT_EQ(rim, waits) << "also when the lifts of the level before had one";
    }
}

TEST_F(LiftTest, GroupsThatCantMoveStandStill) {
    PlayLifts("111110000000", {{1, 1, 1}, {2, 2, 1}, {3, 5, 1}},
        R"({"Id": 1, "Steps": [{"Di": 1, "Skip": true}]}, {"Id": 2, "Steps": [{"Di": 10}]}, {"Id": 3, "Steps": [{"Di": 1}]}, {"Id": 4}, {"Id": 5, "Steps": [{"Di": 1}, {}]})");
    Step();
    EXPECT_EQ(Row(), "_123_.......");
    EXPECT_TRUE(Logged("lift group 1 stands still: it would never stop"));
    EXPECT_TRUE(Logged("lift group 2 stands still: it would leave the board"));
    EXPECT_TRUE(Logged("lift group 3 stands still: it has no lifts"));
    EXPECT_TRUE(Logged("lift group 5 stands still: it would stop on ordinary floor"));
}

TEST_F(LiftTest, ASecondGroupOfTheSameNumberIsLeftOut) {
    PlayLifts("111000000000", {{1, 1, 1}}, R"({"Id": 1, "Steps": [{"Di": 3}, {}]}, {"Id": 1, "Steps": [{"Di": 5}]})");
    Step();
    EXPECT_TRUE(At(4, 0)->Lift);
    EXPECT_FALSE(At(1, 0)->Lift);
    EXPECT_TRUE(Logged("lift group 1 stands still: there is another of its number"));
}

TEST_F(LiftTest, ALevelLeftOnTheWayLeavesNothing) {
    for (int frames : {1, 10, 25}) {
        PlayLifts("111000000000", {{1, 1, 1}, {2, 1, 2}}, R"({"Id": 1, "Steps": [{"Di": 2}]})");
        field->Lifts->TryDirtyNormal();
        field->SetUnstable();
        Frames(frames);
        ExpectToLeaveNothing();
    }
}
