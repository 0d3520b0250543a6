/*
 * Plays small levels whose lifts carry floor, chips and other items across a gap, and checks where
 * things end up, how they look on the way and what is logged for groups that can't move. PlayLifts
 * writes a level as JSON and lets it settle; then Step, or a Blast at a LiftSwitch, sets lifts
 * going, and Row reads the top row back. In those strings a digit is a chip's colour, '_' is floor
 * without a chip and '.' is a place without floor. Groups that no switch names go on at each Step;
 * the others wait until their switch is used up.
 */
#include "core/SoundsManager.h"
#include "match3/DrawnBoardTest.h"
#include "match3/Finger.h"
#include "match3/board/FieldCellsBorders.h"
#include "match3/items/lifts/FieldLifts.h"
#include "match3/items/lifts/Lift.h"
#include "match3/rules/FieldTasks.h"
#include "match3/rules/FieldUserListener.h"

using namespace Games;

// Levels made by PlayLifts have their lifts in row 0, and the chip on each lift serves as its
// label when the row is read back.
class LiftTest : public DrawnBoardTest {
protected:
    /// Lifts in a gap of the floor, as "group:place" pairs on cells of the row.
    void PlayLifts(const std::string& background, std::initializer_list<std::array<int, 3>> lifts,
        const std::string& groups, const std::string& more = "") {
        // Each triple is column, group and place within the group. Colours are dealt in the order
        // of the list, not by place, so the first lift named carries chip 1. As no two chips are
        // alike, none of them can match and vanish during a ride.
        std::string items;
        int color = 1;
        for (auto [col, group, place] : lifts) {
            items +=
                Engine::Format(R"({"I": {0}, "J": 0, "Type": "Lift", "Int1": {1}, "Int2": {2}}, )", col, group, place);
            items += Engine::Format(R"({"I": {0}, "J": 0, "Type": "SimpleChip", "Color": {1}}, )", col, color++);
        }
        // The Bg entry closes the list without a comma, so whatever is passed as more has to end
        // in a comma, as the lift and chip entries do.
        Draw(R"({"Steps": 9, "Background": [")" + background + R"("], "Tasks": [{"Item": "LiftSwitch"}], "Items": [)" +
            items + more + R"({"I": 0, "J": 0, "Type": "Bg"}], "Lifts": [)" + groups + "]}");
        field->Play();
        Settle();
    }
    // Makes a move without swapping chips, which would disturb the row: the listener is told of a
    // step, the field is marked unstable, and Settle lets the ride run to its end.
    void Step() {
        field->UserListener->DoStep();
        field->SetUnstable();
        Settle();
    }
    // Reads only the top row. A lift that has gone down to row 1 has to be looked up with At, as
    // the snake test does.
    std::string Row() const { return Read(12, 1)[0]; }
    /// A chip there swells under the finger.
    bool Answers(const Cell* cell) {
        Game::Mouse->OnMouseDownListeners(FingerOn(cell));
        // The scale has to be read while the button is down, since the chip doesn't stay swollen
        // after it is let go.
        const bool swells = cell->Chip->View->SceneTransform->GetLocalScale().x > 1.05f;
        Game::Mouse->OnMouseUpListeners(FingerOn(cell));
        Pass(2.1f);  // until it isn't chosen any more
        return swells;
    }
};

// The offsets count from where the lifts began, not from the last stop. The first lift starts in
// column 1: Di 2 takes it to 3, Di 3 is skipped without a stop, Di 4 takes it to 5, and the empty
// step brings it back to 1. After that the list starts over, so the fourth move ends in column 3
// again.
TEST_F(LiftTest, TakeAStepAfterEachMoveWithAllThatLiesOnThem) {
    PlayLifts("111000000000", {{1, 7, 1}, {2, 7, 2}},
        R"({"Id": 7, "Steps": [{"Di": 2}, {"Di": 3, "Skip": true}, {"Di": 4}, {}]})",
        R"({"I": 1, "J": 0, "Type": "Key"}, {"I": 2, "J": 0, "Type": "Sand", "Power": 1}, {"I": 2, "J": 0, "Type": "Web"}, )");
    EXPECT_EQ(Row(), "_12.........");
    // The pointers are taken before the first move and compared after each, so the very same key
    // and web must ride along, not new ones made at the stop.
    const Item *key = At(1, 0)->Items.Get(ItemType::Key), *web = At(2, 0)->Items.Get(ItemType::Web);
    for (const char* row : {"_..12.......", "_....12.....", "_12.........", "_..12......."}) {
        Step();
        ASSERT_EQ(Row(), row);
        // The key lies on the first lift and the web and sand on the second, which is always one
        // column further right.
        const int col = int(std::string(row).find('1'));
        EXPECT_EQ(At(col, 0)->Items.Get(ItemType::Key), key);
        EXPECT_EQ(At(col + 1, 0)->Items.Get(ItemType::Web), web);
        EXPECT_TRUE(At(col + 1, 0)->Items.Has(ItemType::Sand));
        const Chip* chip = At(col, 0)->Chip;
        // After a ride the chip's view must sit exactly on its new cell and hang on the field's
        // view, with the key's view hanging on the chip's. A view left under some other parent
        // would be out of place at the next move.
        EXPECT_EQ(chip->View->Pos(), At(col, 0)->Pos);
        EXPECT_EQ(chip->View->SceneObject->GetParent(), field->View->SceneObject);
        EXPECT_EQ(key->View->SceneObject->GetParent(), chip->View->SceneObject);
        for (const Cell* cell : {At(col, 0), At(col + 1, 0)})
            EXPECT_EQ(field->UserListener->FindEnabledCellByMousePos(FingerOn(cell)), cell)
                << "also where there was no floor";
        EXPECT_TRUE(Answers(At(col, 0)));
    }
    ExpectQuiet();
}

// Both lifts go two columns to the right, whether or not the group is a snake: the first in line
// moves from 2 to 4 and the other from 1 to 3, so the same row is expected for both settings.
TEST_F(LiftTest, GlideAtOnceWithAllThatLiesOnThem) {
    for (const char* snake : {"false", "true"}) {
        SCOPED_TRACE(snake);
        PlayLifts("111000000000", {{1, 7, 2}, {2, 7, 1}},
            Engine::Format(R"({"Id": 7, "Snake": {0}, "Steps": [{"Di": 2}, {}]})", snake));
        // The references are bound to the views before the ride and used until its end, so they
        // follow the chip and lift themselves and not whatever lies in column 1 later.
        const M3View &chip = *At(1, 0)->Chip->View, &lift = *At(1, 0)->Lift->View;
        float before = chip.PosGlobal().x;
        Game::Mouse->OnMouseDownListeners(FingerOn(At(1, 0)));  // holds a chip that is to ride
        field->UserListener->DoStep();
        field->SetUnstable();
        int frames = 0;
        // At each frame the chip may go on by less than .3 and must stay within .01 of its lift.
        // The cap of 600 frames only keeps a ride that never ends from hanging the test; the limit
        // that counts is the 40 below.
        do {
            Frame();
            const float now = chip.PosGlobal().x;
            EXPECT_LT(now - before, .3f) << "it jumps";
            EXPECT_NEAR(now, lift.PosGlobal().x, .01f);
            before = now;
        } while (!field->HasRested() && ++frames < 600);
        EXPECT_LT(frames, 40) << "they tarry";
        EXPECT_EQ(Row(), "_..12.......");
        // The button is let go over column 1, which the chip has left by now. Its scale must still
        // come back to exactly 1, and its place must be that of column 3.
        Game::Mouse->OnMouseUpListeners(FingerOn(At(1, 0)));
        Pass(.5f);
        EXPECT_EQ(chip.Pos(), At(3, 0)->Pos);
        EXPECT_EQ(chip.SceneTransform->GetLocalScale().x, 1);
    }
}

// The lock belongs to what the well does to its cell, so it has to be taken off column 1 when the
// lift leaves and put on column 3, which is 1 + 2, when it arrives.
TEST_F(LiftTest, AClosedWellStaysClosedToShovelsWhereItGoes) {
    PlayLifts(
        "110000000000", {{1, 7, 1}}, R"({"Id": 7, "Steps": [{"Di": 2}, {}]})", R"({"I": 1, "J": 0, "Type": "Well"}, )");
    At(1, 0)->Items.Get(ItemType::Well)->Hit();  // no goal asks for its chips
    Step();
    EXPECT_EQ(At(1, 0)->HardLocks, CellHardLocks::None);
    EXPECT_EQ(At(3, 0)->HardLocks, CellHardLocks::Showel);
}

TEST_F(LiftTest, StationaryReceiversAndEmittersStayAndAreSeenWheneverTheirFloorIsThere) {
    // A Receiver is stationary by its Int1 and an Emitter by its Int2; zero means that it rides
    // along with the lift.
    for (auto [type, settings, stationary] :
        {std::tuple{ItemType::Receiver, R"("Int1": 0)", false}, {ItemType::Receiver, R"("Int1": 1)", true},
            {ItemType::Emitter, R"("Int2": 0)", false}, {ItemType::Emitter, R"("Int2": 2)", true}}) {
        PlayLifts("110000000000", {{1, 7, 1}}, R"({"Id": 7, "Steps": [{"Di": 2}, {}]})",
            Engine::Format(R"({"I": 1, "J": 0, "Type": "{0}", {1}}, )", type, settings));
        // The lift is in column 1, then 3, then 1 again. A stationary fixture is looked for in
        // column 1 each time: the item is still there while the lift is away, but it has no view
        // until the floor is back.
        for (int col : {1, 3, 1}) {
            const Item* fixture = At(stationary ? 1 : col, 0)->Items.Get(type);
            ASSERT_TRUE(fixture) << Engine::EnumName(type) << settings << col;
            EXPECT_EQ(fixture->View != nullptr, !stationary || col == 1);
            Step();
        }
    }
}

// Place 1 is the head, here the lift in column 3 with chip 3. On its way to column 5 in row 1 it
// goes aslant to (4, 1) and then straight on. The others keep their distance along that path, so
// chip 2 ends on (4, 1) and chip 1 where the head set out, on (3, 0).
TEST_F(LiftTest, ASnakeFollowsItsFirst) {
    PlayLifts("111100000000", {{1, 1, 3}, {2, 1, 2}, {3, 1, 1}},
        R"({"Id": 1, "Snake": true, "Steps": [{}, {"Di": 2, "Dj": 1}]})");
    // The empty first step uses up a move though nothing changes place, and the field must come to
    // rest all the same.
    Step();
    EXPECT_EQ(Row(), "_123........") << "a step to where it stands";
    Step();
    ASSERT_TRUE(At(5, 1)->Chip && At(4, 1)->Chip && At(3, 0)->Chip);
    EXPECT_EQ(At(5, 1)->Chip->Color, 3);
    EXPECT_EQ(At(4, 1)->Chip->Color, 2) << "aslant first, then straight on";
    EXPECT_EQ(At(3, 0)->Chip->Color, 1);
    for (Cell* cell : {At(5, 1), At(4, 1), At(3, 0)}) EXPECT_TRUE(Answers(cell));
    ExpectQuiet();
    // Two that take each other's place at the edge of the board.
    PlayLifts("100000000011", {{10, 1, 1}, {11, 1, 2}}, R"({"Id": 1, "Snake": true, "Steps": [{"Di": 1}, {}]})");
    Step();
    EXPECT_EQ(Row(), "_.........21");
}

// Group 1 is named twice and group 8 has no lifts; neither may keep the lift from making its one
// move from column 1 to 6. The fill is the share of hits taken, so one hit of two gives .5.
TEST_F(LiftTest, ASwitchLetsItsLiftsMoveOnceAndAllAreFloorThen) {
    PlayLifts("110000000001", {{1, 1, 1}}, R"({"Id": 1, "Steps": [{"Di": 5}]})",
        R"({"I": 11, "J": 0, "Type": "LiftSwitch", "Power": 2, "Ints1": [1, 1, 8]}, )");
    // An ordinary move must not stir a lift that waits for a switch.
    Step();
    EXPECT_EQ(Row(), "_1........._") << "held";
    const Engine::SceneObject* lever = Find(ItemType::LiftSwitch, 11, 0)->View->SceneObject;
    auto filled = [lever] { return lever->Find("Fill")->GetTransform().GetLocalScale().y; };
    EXPECT_EQ(filled(), 0);
    EXPECT_TRUE(lever->Find("Lines/Line_1")->IsActive() && !lever->Find("Lines/Line_2")->IsActive())
        << "one line parts two hits";
    Blast(11, 0);
    // The shaking has to be caught in the middle; after Settle the stick would be at rest again.
    Frames(6);
    EXPECT_NE(lever->Find("Anim/m_switch_stick")->GetTransform().GetLocalRotation(), 0) << "it shakes";
    EXPECT_GT(CountBursts(At(11, 0)), 0);
    Settle();
    Pass(.5f);
    EXPECT_EQ(filled(), .5f);
    EXPECT_EQ(field->Tasks->List[0]->Count, 1);
    Blast(11, 0);
    Frames(2);
    EXPECT_GE(filled(), .5f) << "it fills on from where it was";
    Settle();
    EXPECT_EQ(Row(), "_.....1...._");
    EXPECT_EQ(field->Tasks->List[0]->Count, 0);
    EXPECT_FALSE(field->Items->Any(ItemType::Lift) || field->Items->Any(ItemType::LiftSwitch));
    EXPECT_TRUE(At(6, 0)->Items.Get(ItemType::Bg)->View);
    // Columns 0, 6 and 11 have no neighbours, so each has four open sides, which makes 3 × 4 = 12
    // borders. The floor that the lift left in column 1 must not count any more.
    EXPECT_EQ(field->CellsBorders->Count(), 12) << "each of the three cells has its rim";
    ExpectQuiet();
}

TEST_F(LiftTest, ALeverQuiversUntilTheBoardRestsAndFallsOverBeforeItsLiftsSetOut) {
    Game::Sounds->SetEnabled(true);
    auto heard = [] { return HeardAt("m3_lift_switcher_destroy_sound"); };
    // The level is played twice in a row so that sounds or effects kept from the first would show
    // in the second.
    for (const char* level : {"first", "next"}) {
        SCOPED_TRACE(level);
        PlayLifts("110000000001", {{1, 1, 1}}, R"({"Id": 1, "Steps": [{"Di": 5}]})",
            R"({"I": 11, "J": 0, "Type": "LiftSwitch", "Power": 1, "Ints1": [1]}, )");
        const M3View& lift = *At(1, 0)->Lift->View;
        const Engine::Transform& stick =
            Find(ItemType::LiftSwitch, 11, 0)->View->SceneObject->Find("Anim/m_switch_stick")->GetTransform();
        const float before = heard(), from = lift.PosGlobal().x;
        // The lock keeps the field from coming to rest, and the lever has to wait for that. It
        // must be taken off again below, or the lift would never set out.
        At(5, 0)->Lock(CellLocks::Creating);  // the board is busy
        for (int hit = 0; hit < 2; hit++) {   // more than it needs
            Blast(11, 0);
            Pass(.5f);
        }
        // Two angles seven frames apart must differ, and the sound of the lever's end must not be
        // heard while the lock is on.
        const float turned = stick.GetLocalRotation();
        Frames(7);
        EXPECT_NE(stick.GetLocalRotation(), turned) << "it quivers";
        EXPECT_EQ(heard(), before);

        At(5, 0)->Unlock(CellLocks::Creating);
        // First the sound is awaited and then the first movement of the lift, so the lever is
        // looked at in the very frame in which the lift sets out. Both waits give up after 120
        // frames.
        for (int frames = 0; heard() == before && frames < 120; frames++) Frame();
        EXPECT_NE(heard(), before);
        for (int frames = 0; lift.PosGlobal().x == from && frames < 120; frames++) Frame();
        // A cosine below zero means more than a quarter turn from upright, to whichever side and
        // whether the angle is given as -120 or as 240.
        EXPECT_LT(std::cos(Engine::Radians(stick.GetLocalRotation())), 0) << "it has fallen over";
        Settle();
        Pass(.5f);
        EXPECT_EQ(Row(), "_.....1...._");
        ExpectQuiet();
    }
}

TEST_F(LiftTest, ALeverAndItsLiftsGoWithSparksThatEnd) {
    for (const char* level : {"first", "next"}) {
        SCOPED_TRACE(level);
        PlayLifts("110000000001", {{1, 1, 1}}, R"({"Id": 1, "Steps": [{"Di": 5}]})",
            R"({"I": 11, "J": 0, "Type": "LiftSwitch", "Power": 1, "Ints1": [1]}, )");
        // The lift is gone before the loop below ends, so the handle is asked at each frame
        // whether there is still something to look at.
        const Engine::Life<Item> lift(At(1, 0)->Lift);
        Blast(11, 0);
        bool fades = false;
        int atLever = 0, atLift = 0;
        // Bursts are short, so the highest number over all frames is kept. The lift's own are
        // sought in column 6, where it stops, as 1 + 5 = 6.
        for (int frame = 0; frame < 240; frame++) {
            Frame();
            atLever = std::max(atLever, CountBursts(At(11, 0)));
            atLift = std::max(atLift, CountBursts(At(6, 0)));
            const auto* rim = lift && lift->View ? Picture(*lift.Get(), "m3_lift_border") : nullptr;
            // Only values between .1 and .9 count, so a rim that vanishes from one frame to the
            // next doesn't pass for one that fades.
            fades |= rim && rim->GetAlpha() > .1f && rim->GetAlpha() < .9f;
        }
        EXPECT_GT(atLever, 1) << "when it is hit, and when it goes";
        EXPECT_GT(atLift, 0);
        EXPECT_TRUE(fades) << "the rim that told of the lever";
        Pass(3);
        EXPECT_EQ(CountBursts(At(11, 0)), 0) << "it sparkles on where the lever was";
    }
}

// The lever in column 10 holds group 2, the one in 11 group 1, and group 3 has none. A blast isn't
// a move: when the last lever goes, chip 1 gets from 1 to 6 while chip 3 stays in column 4.
TEST_F(LiftTest, EachSwitchHasTheColourOfItsLiftsAndMovesNoOthers) {
    PlayLifts("111100000011", {{1, 1, 1}, {2, 2, 1}, {3, 3, 1}},
        R"({"Id": 1, "Steps": [{"Di": 5}]}, {"Id": 2, "Steps": [{"Di": 5}]}, {"Id": 3, "Steps": [{"Di": 1}, {}]})",
        R"({"I": 10, "J": 0, "Type": "LiftSwitch", "Power": 1, "Ints1": [2]}, {"I": 11, "J": 0, "Type": "LiftSwitch", "Power": 1, "Ints1": [1]}, )");
    auto lever = [this](int col) { return Picture(*Find(ItemType::LiftSwitch, col, 0), "m_switch_stick")->GetColor(); };
    auto rim = [this](int col) { return Picture(*At(col, 0)->Lift, "m3_lift_border")->GetColor(); };
    EXPECT_EQ(rim(2), lever(10));
    EXPECT_EQ(rim(1), lever(11));
    EXPECT_NE(rim(1), rim(2));
    Blast(10, 0);
    Settle();
    EXPECT_EQ(Row(), "_1.3...2..__");
    Step();
    EXPECT_EQ(Row(), "_1..3..2..__") << "those without a switch still follow the moves";
    Blast(11, 0);
    Settle();
    EXPECT_EQ(Row(), "_...3.12..__");
}

TEST_F(LiftTest, OnlyLiftsThatWaitForASwitchHaveItsRimAboutTheirGroup) {
    for (bool waits : {true, false}) {
        // The lift in column 3 touches the one in column 2 but is of another group, so its rim
        // must be closed towards it although one switch holds both groups.
        PlayLifts("111100000001", {{1, 1, 1}, {2, 1, 2}, {3, 2, 1}},
            R"({"Id": 1, "Steps": [{"Di": 5}, {}]}, {"Id": 2, "Steps": [{"Di": 5}, {}]})",
            waits ? R"({"I": 11, "J": 0, "Type": "LiftSwitch", "Power": 2, "Ints1": [1, 2]}, )" : "");
        std::vector<const Engine::SpriteRenderer*> rims;
        for (int col : {1, 2, 3}) {
            const Item& lift = *At(col, 0)->Lift;
            rims.push_back(Picture(lift, "m3_lift_border"));
            EXPECT_EQ(rims.back() != nullptr, waits) << "also when the lifts of the level before had one";
            // The rim is the one picture more that a waiting lift has; without a switch there must
            // be nothing left over in its place.
            EXPECT_EQ(Look(lift).size(), waits ? 3u : 2u);
            const int tile = lift.View->SceneObject->Need<Engine::SpriteRenderer>("Icon")->GetOrder(),
                      fruit = At(col, 0)->Chip->View->Depth();
            EXPECT_TRUE(
                tile < fruit && (!waits || (tile < rims.back()->GetOrder() && rims.back()->GetOrder() < fruit)));
        }
        // There are no rims to compare without a switch, only null pointers.
        if (!waits) continue;
        EXPECT_EQ(rims[0]->GetSprite(), rims[1]->GetSprite());
        EXPECT_NE(rims[0]->GetSprite(), rims[2]->GetSprite()) << "one alone is closed on each side";
        auto angle = [&](int i) { return rims[std::size_t(i)]->GetTransform().GetLocalRotation(); };
        // Adding 360 keeps the value positive for fmod: angles of 0 and 180 give 180 either way
        // round, as 180 and as 540 less a full turn.
        EXPECT_EQ(std::fmod(angle(0) - angle(1) + 360, 360), 180) << "two are open towards each other";
    }
}

// The look wanted is taken from two pieces laid side by side from the start. Then the same pieces
// begin in columns 0 and 2, and the lift brings the second to column 1, where both must look as in
// the first level.
TEST_F(LiftTest, SandAndLoachesJoinWhatALiftHasBroughtForGood) {
    for (ItemType type : {ItemType::Sand, ItemType::Loach}) {
        SCOPED_TRACE(Engine::EnumName(type));
        auto look = [&](int col) { return Look(*Find(type, col, 0)); };
        PlayWith(Engine::Format(R"({"I": 0, "Type": "{0}", "Power": 1}, {"I": 1, "Type": "{0}", "Power": 1})", type),
            "", {"__"});
        const auto left = look(0), right = look(1);
        Draw(Engine::Format(
            R"({"Steps": 9, "Background": ["10101"], "Lifts": [{"Id": 1, "Steps": [{"Di": -1}]}], "Items": [
            {"I": 0, "Type": "{0}", "Power": 1}, {"I": 2, "Type": "{0}", "Power": 1},
            {"I": 2, "Type": "Lift", "Int1": 1}, {"I": 4, "Type": "LiftSwitch", "Power": 1, "Ints1": [1]}]})",
            type));
        field->Play();
        Settle();
        // While they are apart the left piece must look different, or the comparison after the
        // ride would prove nothing.
        EXPECT_NE(look(0), left);
        Blast(4, 0);
        Settle();
        EXPECT_EQ(look(0), left);
        EXPECT_EQ(look(1), right);
    }
}

// Each group breaks one rule. Group 1 has nothing but a skipped step, group 2 would go from column
// 2 to 12 where 11 is the last, and group 5 from 3 to 4, which is plain floor.
TEST_F(LiftTest, GroupsThatCantMoveStandStill) {
    PlayLifts("111110000000", {{1, 1, 1}, {2, 2, 1}, {3, 5, 1}},
        R"({"Id": 1, "Steps": [{"Di": 1, "Skip": true}]}, {"Id": 2, "Steps": [{"Di": 10}]}, {"Id": 3, "Steps": [{"Di": 1}]}, {"Id": 4}, {"Id": 5, "Steps": [{"Di": 1}, {}]})");
    Step();
    EXPECT_EQ(Row(), "_123_.......");
    EXPECT_TRUE(Logged("lift group 1 stands still: it would never stop"));
    EXPECT_TRUE(Logged("lift group 2 stands still: it would leave the board"));
    EXPECT_TRUE(Logged("lift group 3 stands still: it has no lifts"));
    EXPECT_TRUE(Logged("lift group 5 stands still: it would stop on ordinary floor"));
    // The lift in column 1 would fit, as 1 + 9 = 10, but the one in column 4 would come to 13, and
    // one such lift stops the whole group.
    PlayLifts("110010000000", {{1, 6, 1}, {4, 6, 2}}, R"({"Id": 6, "Steps": [{"Di": 9}, {}]})");
    EXPECT_TRUE(Logged("lift group 6 stands still: it would leave the board")) << "though not with its first";
    // The head would go from 2 to 4, into the gap, but the one behind it would stop in 3, which is
    // plain floor.
    PlayLifts("111100000000", {{1, 8, 2}, {2, 8, 1}}, R"({"Id": 8, "Snake": true, "Steps": [{"Di": 2}, {}]})");
    EXPECT_TRUE(Logged("lift group 8 stands still: it would stop on ordinary floor")) << "nor does a snake's end";
}

TEST_F(LiftTest, ASecondGroupOfTheSameNumberIsLeftOut) {
    // The first of the two counts: the lift is found in column 4, which is 1 + 3, and not in 6,
    // where the second would have taken it.
    PlayLifts("111000000000", {{1, 1, 1}}, R"({"Id": 1, "Steps": [{"Di": 3}, {}]}, {"Id": 1, "Steps": [{"Di": 5}]})");
    Step();
    EXPECT_TRUE(At(4, 0)->Lift);
    EXPECT_FALSE(At(1, 0)->Lift);
    EXPECT_TRUE(Logged("lift group 1 stands still: there is another of its number"));
}

TEST_F(LiftTest, ALevelLeftOnTheWayLeavesNothing) {
    // The level is left just after the lifts set out and at two later moments, without waiting for
    // rest, so views and effects in the midst of a ride have to be cleared away too.
    for (int frames : {1, 10, 25}) {
        PlayLifts("111000000000", {{1, 1, 1}, {2, 1, 2}}, R"({"Id": 1, "Steps": [{"Di": 2}]})");
        field->Lifts->TryDirtyNormal();
        field->SetUnstable();
        Frames(frames);
        ExpectToLeaveNothing();
    }
}
