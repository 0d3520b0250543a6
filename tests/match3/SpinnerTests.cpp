/*
 * Checks how spinners choose targets, share them out and end their flights. Some tests ask
 * FieldSpinners directly: Refresh comes after the board was changed, FindTargetBest or FindTarget
 * picks, and IncFlying books the flight so that the next choice takes it into account. Others
 * launch spinners or swap them as a player would, let the board settle and count the boxes that
 * are left. Boxes are often set to a power of 1 first, so that one hit removes one box and the
 * counts can be told in advance.
 */
#include "match3/DrawnBoardTest.h"
#include "match3/items/spinners/FieldSpinners.h"
#include "match3/items/spinners/SpinnerFlight.h"
#include "match3/rules/FieldCollectInfo.h"
#include "match3/rules/FieldTasks.h"
#include "match3/rules/FieldUserListener.h"

using namespace Games;

class SpinnerTest : public DrawnBoardTest {
protected:
    // The flights of one call start from the same cell with no frame between them.
    void Launch(int count, ItemType carried = ItemType::None) {
        for (int i = 0; i < count; i++) field->Spinners->Fly(nullptr, At(0, 0), carried, {0, 2});
    }
    void Swap(int col, int row, int toCol, int toRow) { field->UserListener->TrySwap(At(col, row), At(toCol, toRow)); }
    // Gives null once the box is destroyed, which the tests use to see whether it was hit.
    Item* Box(int col, int row) { return At(col, row)->Items.Get(ItemType::Box); }
};

TEST_F(SpinnerTest, AFlightThatAimsAnewKeepsMoving) {
    Play({"__"});
    Engine::Transform& flying = Engine::SceneObject::Create("Spinner")->GetTransform();
    SpinnerFlight flight;
    flight.StartDirection = {0, 2};
    // Runs before the flight's own step, as what looks for targets does.
    OwnTween timer{YarTweenGroup::Match3};
    timer.Reset();
    float aside = 6;
    // The sign turns before each new call, so the target jumps from 6 to -6 and back every .2
    // seconds while the flight is still on its way.
    timer->DoEvery(.2f, [&] { flight.Move(&flying, field.get(), {aside = -aside, 3}, [] {}, [] {}); });
    flight.Move(&flying, field.get(), {aside, 3}, [] {}, [] {});
    Frame();
    for (int i = 0; i < 60; i++) {
        const Engine::Vec3 before = flying.GetPosition();
        Frame();
        // A flight that began anew from standstill at each change of target would fall below this
        // in some frame. Depth is left out of the distance.
        EXPECT_GT((flying.GetPosition() - before).XY().Length(), .005f) << i;
    }
}

TEST_F(SpinnerTest, OnlySoManyAimAtATargetAsItNeedsHits) {
    Play({"x....", ".....", "....x"});
    Settle();
    Box(0, 0)->SetPower(3);
    Box(4, 2)->SetPower(1);
    // The powers were changed by hand after the board had settled, so the targets have to be
    // gathered again.
    field->Spinners->Refresh();
    std::map<unsigned, int> aimed;
    for (int i = 0; i < 6; i++) {
        const SpinnerTarget target = field->Spinners->FindTargetBest(ItemType::None, {});
        // An empty target has the id 0, so the draws that found nothing are counted under that
        // key. Powers of 3 and 1 make four hits, which leaves two of the six draws empty.
        aimed[target.ItemId]++;
        if (!target.IsEmpty()) field->Spinners->IncFlying(target);
    }
    EXPECT_EQ(aimed[Box(0, 0)->Id], 3);
    EXPECT_EQ(aimed[Box(4, 2)->Id], 1);
    EXPECT_EQ(aimed[0], 2) << "nothing is left to aim at";
    EXPECT_EQ(field->Spinners->CountFlying(), 4);

    // The four flights booked above take nothing from this search: it hands out the same three
    // hits and one hit once more.
    for (const Cell* expected : {At(0, 0), At(0, 0), At(0, 0), At(4, 2)}) {
        const Cell* target = field->Spinners->FindTarget(ItemType::None, nullptr);
        EXPECT_EQ(target, expected) << "petards, too";
        field->Spinners->IncFlying(target);
    }
    PlayWith(
        R"({"I": 0, "Type": "MailBox"}, {"I": 2, "Type": "MailBox"})", R"({"Item": "Mail", "Count": 2})", {"_._.x"});
    field->Spinners->Refresh();
    // The goal wants two mails, so the first two flights go to mailboxes. Once both are booked the
    // third goes to the box in column 4, although the mailboxes are still there.
    for (int birds : {2, 1, 0}) {
        const SpinnerTarget target = field->Spinners->FindTargetBest(ItemType::None, {});
        EXPECT_EQ(target.Col == 4, birds == 0) << birds << " more are wanted";
        field->Spinners->IncFlying(target);
    }
}

TEST_F(SpinnerTest, AsManyAimAtALargeItemAsItHasLeft) {
    auto aimed = [this] {
        std::vector<std::pair<int, int>> cells;
        field->Spinners->Refresh();
        // Twelve is more than the items below can take, so a booking too many would show in the
        // size.
        for (int i = 0; i < 12; i++) {
            const SpinnerTarget target = field->Spinners->FindTargetBest(ItemType::None, {});
            if (target.IsEmpty()) break;
            cells.emplace_back(target.Col, target.Row);
            field->Spinners->IncFlying(target);
        }
        return cells;
    };
    const Rows board{"_____", "_____"};
    PlayWith(R"({"I": 1, "J": 0, "Type": "Flowers", "Ints1": [0, 4, 0, 2]})", R"({"Item": "Flowers"})", board);
    const auto flowers = aimed();
    EXPECT_EQ(flowers.size(), 2u);
    // The item is placed at column 1, yet both flights go to the column beside it.
    for (auto [col, row] : flowers) EXPECT_EQ(col, 2) << "where flowers are left";

    PlayWith(R"({"I": 1, "J": 0, "Type": "Altar"})", R"({"Item": "Altar"})", board);
    for (int hit = 0; hit < 2; hit++) Match(1, 0, 1);  // both buttons of its first colour
    Settle();
    const auto buttons = aimed();
    EXPECT_EQ(buttons.size(), 6u);
    EXPECT_EQ(std::ranges::count(buttons, std::pair(1, 0)), 0) << "where none is left";

    PlayWith(R"({"I": 1, "J": 0, "Type": "SandCreator", "Power": 2})", R"({"Item": "SandCreator"})", board);
    EXPECT_EQ(aimed().size(), 2u);
    // The board isn't left to settle after the blasts, as the question is what spinners do while
    // the creator is still on its way down.
    for (int hit = 0; hit < 2; hit++) Blast(1, 0);
    EXPECT_TRUE(aimed().empty()) << "it falls already";
}

TEST_F(SpinnerTest, TwoAimAtDifferentTargets) {
    Play({"x....", ".....", "....x"});
    Settle();
    field->Spinners->Refresh();
    // The draw is repeated because chance may choose between two equal boxes. Both bookings are
    // taken back at the end of a round, so that the next one starts from the same state.
    for (int draw = 0; draw < 10; draw++) {
        const SpinnerTarget first = field->Spinners->FindTargetBest(ItemType::None, {});
        field->Spinners->IncFlying(first);
        EXPECT_NE(field->Spinners->FindTargetBest(ItemType::None, {}).ItemId, first.ItemId);
        field->Spinners->DecFlying(first);
        const Cell* hitByPetard = field->Spinners->FindTarget(ItemType::None, nullptr);
        field->Spinners->IncFlying(hitByPetard);
        EXPECT_NE(field->Spinners->FindTarget(ItemType::None, nullptr), hitByPetard);
        field->Spinners->DecFlying(hitByPetard);
    }
}

TEST_F(SpinnerTest, AimsAtWhatServesTheGoalBeforeAnyOtherObstacle) {
    // The item and the goal bring their own quotes, so that more fields can follow the type. For
    // "Ice" the record becomes {"I": 2, "J": 0, "Type": "Ice"}. The cell is the one expected to be
    // aimed at.
    struct Case {
        const char *item, *goal;
        int col, row;
    };
    for (const Case& c : {Case{R"("MailBox")", R"("SimpleChip", "Color": 2, "Count": 5)", 0, 0},
             {R"("Ice")", R"("Ice")", 2, 0}, {R"("MailBox")", R"("Mail", "Count": 2)", 2, 0},
             {R"("Candy")", R"("Candy", "Count": 1)", 2, 1},  // what holds it up
             {R"("Loach")", R"("Loach")", 2, 1},              // where it can grow
             {R"("Carpets", "Color": 5, "Power": 2, "Int1": 1, "Int2": 1, "Ints1": [1])", R"("Carpets")", 2, 1}}) {
        PlayWith(Engine::Format(R"({"I": 2, "J": 0, "Type": {0}})", c.item), Engine::Format(R"({"Item": {0}})", c.goal),
            {"2._.x", "..5.."});
        // The box at 4, 0 is the other obstacle: it serves none of these goals, so it must not be
        // chosen in any case.
        field->Spinners->Refresh();
        const SpinnerTarget target = field->Spinners->FindTargetBest(ItemType::None, {});
        EXPECT_EQ(std::pair(int(target.Col), int(target.Row)), std::pair(c.col, c.row)) << c.item << " " << c.goal;
    }
}

TEST_F(SpinnerTest, SeveralAimAtDifferentPartsOfALargeObstacle) {
    for (int draw = 0; draw < 10; draw++) {
        // The power of 9 is more than the four flights need, so the places differ because the
        // flights spread out and not because a part is used up.
        PlayWith(R"({"I": 1, "J": 1, "Type": "BoxX4", "Power": 9})", "", {"123451", "3__123", "1__451", "345123"});
        field->Spinners->Refresh();
        std::set<std::pair<int, int>> places;
        for (int i = 0; i < 4; i++) {
            const SpinnerTarget target = field->Spinners->FindTargetBest(ItemType::None, {});
            places.emplace(target.Col, target.Row);
            field->Spinners->IncFlying(target);
        }
        EXPECT_EQ(places.size(), 4u);
    }
}

TEST_F(SpinnerTest, WaitsOverATargetThatCantBeHitYet) {
    // Each round locks the target at a later moment of the flight, from 10 frames on in steps of
    // 10.
    for (int frames = 10; frames < 80; frames += 10) {  // anywhere on its way
        Play({"1_____", "______", "_____x"});
        Settle();
        Box(5, 2)->SetPower(1);
        Launch(1);
        Frames(frames);
        // The spinner has already arrived, and with still more frames it would have arrived as
        // well.
        if (!Box(5, 2)) break;
        At(5, 2)->Lock(CellLocks::Creating);
        Pass(2);
        ASSERT_TRUE(Box(5, 2)) << frames;
        // The flight has to stay counted while it waits, or the board could come to rest without
        // it.
        EXPECT_EQ(field->Spinners->CountFlying(), 1) << frames;
        At(5, 2)->Unlock(CellLocks::Creating);
        Settle();
        EXPECT_FALSE(Box(5, 2)) << frames;
        EXPECT_EQ(field->Spinners->CountFlying(), 0) << frames;
    }
}

TEST_F(SpinnerTest, HitsItsFourNeighboursAndOneMore) {
    Play({"xxx", "xPx", "xxx"});
    Settle();
    for (Item* box : field->Items->Find(ItemType::Box)) box->SetPower(1);
    field->UserListener->HitCellByDoubleClick(At(1, 1));
    Settle();
    // Of eight boxes four go as neighbours and one is hit by the flight, which leaves three. Which
    // one the flight takes is left open.
    EXPECT_EQ(Count(ItemType::Box), 3);
    for (auto [col, row] : {std::pair{0, 1}, {1, 0}, {2, 1}, {1, 2}}) EXPECT_FALSE(Box(col, row));
}

TEST_F(SpinnerTest, EndsWithoutATarget) {
    Play({"_____"});
    Settle();
    Launch(3, ItemType::Bomb);
    Settle();
    // A flight that found nothing and didn't report its end would keep the field busy for good.
    EXPECT_EQ(field->CountActivities(), 0);
    // The first error is read only when the expectation fails, and then there is one.
    EXPECT_EQ(errors.size(), 0u) << errors[0];
}

TEST_F(SpinnerTest, TenSpinnersShareWhatIsThere) {
    Play({"x___x", "_____", "x___x"});
    Settle();
    for (int col : {0, 4})
        for (int row : {0, 2}) Box(col, row)->SetPower(1);
    // Four boxes of one hit each leave six spinners without a target of their own, and those have
    // to end too.
    Launch(10);
    Settle();
    EXPECT_FALSE(field->Items->Any(ItemType::Box));
    EXPECT_EQ(field->Spinners->CountFlying(), 0);
    EXPECT_EQ(errors.size(), 0u) << errors[0];
}

TEST_F(SpinnerTest, CarriesABonusToWhereItHitsMost) {
    // Each board has one place where three boxes can be hit together: the fourth row for H, the
    // last column for V, and the group at the lower right for B. Other rows, columns and groups
    // offer fewer, so exactly three must be gone.
    for (auto [carried, board] :
        std::vector<std::pair<char, Rows>>{{'H', {"PH....", "......", "x____x", "_xxx__", "x_____", "_x___x"}},
            {'V', {"PV....", "......", "x____x", "_____x", "_x___x"}},
            {'B',
                {"PB..........", "............", "x__x__x__x__", "____________", "____________", "x________xx_",
                    "_________x__"}}}) {
        // The spinner is dragged onto the bonus or the bonus onto the spinner, and the result has
        // to be the same.
        for (bool moves : {false, true}) {
            Play(board);
            Settle();
            for (Item* box : field->Items->Find(ItemType::Box)) box->SetPower(1);
            const int boxes = int(field->Items->Find(ItemType::Box).size());
            if (moves) Swap(0, 0, 1, 0);
            else Swap(1, 0, 0, 0);
            Settle();
            EXPECT_EQ(int(field->Items->Find(ItemType::Box).size()), boxes - 3) << carried << moves;
            EXPECT_FALSE(field->Items->Any(ItemType::Spinner));
            EXPECT_EQ(field->CountActivities(), 0);
        }
    }
    EXPECT_EQ(errors.size(), 0u) << errors[0];
}

TEST_F(SpinnerTest, TwoSendThreeAndAGoalCountsEach) {
    Play({"PP....", "......", "______", "x_x_x_"}, R"("Steps": 9, "Tasks": [{"Item": "Spinner", "Count": 5}])");
    Settle();
    for (int col : {0, 2, 4}) Box(col, 3)->SetPower(1);
    // The counter is bound before the swap, as spinners that fly earlier would be missed.
    field->CollectInfo->BindToCollect({{ItemType::Spinner, 0, "m3_box_x4"}});
    Swap(0, 0, 1, 0);
    Settle();
    EXPECT_EQ(field->CollectInfo->GetAll()[0].Count, 3) << "also for an event";
    EXPECT_FALSE(field->Items->Any(ItemType::Box));
    // Three spinners fly from a goal of five, which leaves two.
    EXPECT_EQ(field->Tasks->List[0]->Count, 2);
    Play({"P....P", "......", "xxxxxx"});
    Settle();
    for (int col = 0; col < 6; col++) Box(col, 2)->SetPower(1);
    // Both are set off before anything settles, so they are under way together. They were not
    // swapped with each other, so each sends one: six boxes less two.
    for (int col : {0, 5}) field->UserListener->HitCellByDoubleClick(At(col, 0));
    Settle();
    EXPECT_EQ(Count(ItemType::Box), 4) << "the next ones fly alone again";
    EXPECT_EQ(errors.size(), 0u) << errors[0];
}
