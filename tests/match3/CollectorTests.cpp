/*
 * Plays small drawn boards and checks what becomes of chips that pools (Carpets) collect, and of
 * ButterflyGround items that are freed and removed in chains. A typical test lays out a level with
 * PlayWith, hits cells with Blast, lets time run with Pass, Frame or Settle, and then looks its
 * items up anew with Find, because a pool may be gone by then. Cells are given column first, then
 * row, from 0. Power and the goal's Count show whether a hit was taken; views and scene objects
 * show whether the player sees it.
 */
#include "engine/Random.h"
#include "match3/DrawnBoardTest.h"
#include "match3/board/FieldSettings.h"
#include "match3/items/spinners/FieldSpinners.h"
#include "match3/rules/FieldTasks.h"

using namespace Games;

class CollectorTest : public DrawnBoardTest {
protected:
    /// Chips on their way to a pool.
    std::vector<const Item*> GetFlying() const {
        // A chip in flight has already left its cell but still has a view. Both are asked for,
        // because a missing cell alone would also count chips that are drawn nowhere.
        std::vector<const Item*> flying;
        for (const Item* chip : field->Items->Find(ItemType::SimpleChip))
            if (!chip->Cell && chip->View) flying.push_back(chip);
        return flying;
    }
};

// Both pools carry 7 in Ints1 and so form one group. The first is two by two and covers columns 0
// and 1 of rows 2 and 3, the second only (3, 2); the boards played with them leave these cells
// blank with '_'. The Box lies under the first pool and stays hidden until that one is gone.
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
    // Stops just short of the landing. Only one chip of colour 1 was hit, yet two fly, since each
    // pool of the group gets its own.
    Pass(field->Settings.ChipCollectDuration - .05f);
    ASSERT_EQ(GetFlying().size(), 2u) << "one to each pool";
    float size = 1;
    for (int frame = 0; frame < 120; frame++) {
        Frame();
        const Engine::SceneObject* boat =
            Find(ItemType::Carpets, 3, 2)->View->SceneObject->GetBelow<Engine::ClipRenderer>()->GetObject().GetParent();
        size = std::max(size, boat->GetTransform().GetLocalScale().x);
    }
    EXPECT_GT(size, 1.1f) << "the boat springs up";
    ASSERT_TRUE(Find(ItemType::Carpets, 1, 3));
    EXPECT_EQ(Find(ItemType::Carpets, 1, 3)->Power, 1);
    EXPECT_EQ(Find(ItemType::Carpets, 3, 2)->Power, 1);
    EXPECT_TRUE(Look(*Find(ItemType::Carpets, 3, 2)).contains("1"));
    EXPECT_EQ(Find(ItemType::Box, 0, 2)->View->Alpha(), 0);
    // One is still wanted, so the others of this blast aren't taken.
    for (const Item* chip : field->Items->Find<Item>(ItemType::SimpleChip).Copy())
        if (chip->Color == 1) chip->Cell->HitByBonus(Hitting::Create(HittingType::ByBonus));
    // Several chips of colour 1 were hit at once while each pool lacked just one, so a single chip
    // may set off, again as one flight to each pool. The loop above walks a Copy, as its hits
    // change the live list.
    Frame();
    EXPECT_EQ(GetFlying().size(), 2u);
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

TEST_F(CollectorTest, APoolShowsTheColourThatItWants) {
    const char* names[] = {"red", "yellow", "green", "blue", "purple"};
    for (int color = 1; color <= 5; color++) {
        PlayWith(
            Engine::Format(
                R"({"I": 3, "J": 1, "Type": "Carpets", "Color": {0}, "Power": 9, "Int1": 1, "Int2": 1, "Ints1": [7]})",
                color),
            "");
        EXPECT_TRUE(Look(*Find(ItemType::Carpets, 3, 1)).contains(std::string("pool_boat_") + names[color - 1]));
    }
}

TEST_F(CollectorTest, WavesDriftOverAPoolAndFade) {
    PlayWith(R"({"I": 1, "J": 1, "Type": "Carpets", "Power": 9, "Int1": 3, "Int2": 3, "Ints1": [7]})", "",
        {"12131", "34512", "21323", "34132", "12345"});
    struct Wave {
        int frames = 0;
        float from = 0;
    };
    // Keyed by scene object, not by showing. An object that is switched on again finds its old
    // entry, so fewer entries than vanished waves proves that objects are reused.
    std::map<const Engine::SceneObject*, Wave> waves;
    const Engine::SceneObject* pool = Find(ItemType::Carpets, 1, 1)->View->SceneObject;
    const auto* boat = pool->GetBelow<Engine::ClipRenderer>();
    const Engine::SceneObject* water = pool->Need("WavesContainer");
    int gone = 0, together = 0;
    for (int frame = 0; frame < 1800; frame++) {
        Frame();
        int now = 0;
        for (const Engine::SceneObject* object : water->GetChildren()) {
            const auto* picture = object->GetBelow<Engine::SpriteRenderer>();
            if (!picture) continue;
            EXPECT_LT(picture->GetOrder(), boat->GetOrder()) << "it runs over the boat";
            Wave& wave = waves[object];
            const float x = object->GetTransform().GetLocalPosition().x;
            if (object->IsActive()) {
                // The start is taken in the second active frame, so an x left over from before the
                // wave was placed can't pass for it.
                if (++wave.frames == 2) wave.from = x;
                now++;
            } else if (wave.frames) {
                EXPECT_GT(std::abs(x - wave.from), .05f) << "it stands still";
                EXPECT_LT(picture->GetAlpha(), .1f) << "it vanishes at a stroke";
                // Starts the entry afresh: the next showing is measured by itself, and an object
                // that stays inactive isn't counted as gone again in every later frame.
                wave = {};
                gone++;
            }
        }
        together = std::max(together, now);
    }
    EXPECT_GT(gone, 10);
    EXPECT_GT(together, 1);
    EXPECT_LT(int(waves.size()), gone) << "those that are gone come again";
    // The water is read after the field was cleared, so this relies on the pool's scene objects
    // outliving the level. Children that were never tracked as waves may stay active.
    field->Clear();
    for (const Engine::SceneObject* object : water->GetChildren())
        EXPECT_FALSE(object->IsActive() && waves.contains(object)) << "the next level would begin with it";
}

TEST_F(CollectorTest, TheBoardIsBusyUntilTheLastChipOfAnyGroupHasLanded) {
    PlayWith(R"({"I": 0, "J": 2, "Type": "Carpets", "Color": 1, "Power": 2, "Int1": 1, "Int2": 1, "Ints1": [7]},
                {"I": 3, "J": 2, "Type": "Carpets", "Color": 2, "Power": 2, "Int1": 1, "Int2": 1, "Ints1": [8]})",
        "", {"12131", "34512", "34523", "45132"});
    Blast(0, 0);
    Pass(.3f);
    Blast(1, 0);
    // The second chip sets off .3 after the first. Now the first has had ChipCollectDuration + .15
    // and has landed, while the second still has .15 to go. A busy count that ended with the first
    // group's landing would be 0 here.
    Pass(field->Settings.ChipCollectDuration - .15f);
    EXPECT_EQ(Find(ItemType::Carpets, 0, 2)->Power, 1);
    EXPECT_GT(field->CountActivities(), 0);
    Pass(2);
    EXPECT_EQ(Find(ItemType::Carpets, 3, 2)->Power, 1);
    ExpectQuiet();
}

TEST_F(CollectorTest, OfTwoGroupsThatWantAColourTheLowerNumberFillsFirst) {
    // The group that has to win, 7, is listed second and lies farther right, so neither the order
    // of the records nor that of the columns can bring about the result.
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
    const auto look = Look(*Find(ItemType::Carpets, 0, 2));
    EXPECT_TRUE(look.contains("pool_boat_red_destroy") && !look.contains("0"));
    // The pool is at 0 but still on the board while it is being destroyed. A third hit in that
    // time mustn't lower the goal again: it asked for 2 pools and still asks for 1.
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
    // The goal counts butterflies, not grounds: it falls to 2 at once, while all three grounds
    // stay. Only when (1, 2) loses its butterfly, too, do both grounds of group 1 go together.
    Blast(0, 2);
    EXPECT_EQ(field->Tasks->List[0]->Count, 2);
    Blast(0, 2);
    EXPECT_FALSE(At(0, 2)->Locked()) << "a bed without its butterfly takes no hits";
    Settle();
    EXPECT_EQ(Count(ItemType::ButterflyGround), 3);
    Blast(1, 2);
    Settle();
    EXPECT_EQ(Count(ItemType::ButterflyGround), 1);
    Blast(3, 2);
    Settle();
    EXPECT_EQ(Count(ItemType::ButterflyGround), 0);
    EXPECT_EQ(field->Tasks->List[0]->Count, 0);
    for (int col : {0, 1, 3}) EXPECT_TRUE(At(col, 2)->Chip) << "chips fall to where they were";
    ExpectQuiet();
}

TEST_F(CollectorTest, TheGroundsOfAChainAreDrawnAsOne) {
    struct Case {
        int col, row, group, order;
        const char* joined;  // left, above, right, below
    };
    // Two grounds are joined only if they are neighbours, share a group and follow each other in
    // order. (0, 0) and (0, 1) touch within group 1, but with orders 0 and 3, so neither shows a
    // join to the other; (1, 0) and (2, 0) have orders 1 and 2 but different groups.
    const std::vector<Case> grounds{{0, 0, 1, 0, "0010"}, {1, 0, 1, 1, "1001"}, {1, 1, 1, 2, "1100"},
        {0, 1, 1, 3, "0010"}, {2, 0, 2, 2, "0001"}, {2, 1, 2, 3, "0101"}, {2, 2, 2, 4, "0100"}, {4, 0, 3, 0, "0000"}};
    std::string items;
    for (const Case& c : grounds)
        items += Engine::Format(R"({0}{"I": {1}, "J": {2}, "Type": "ButterflyGround", "Int1": {3}, "Int2": {4}})",
            items.empty() ? "" : ", ", c.col, c.row, c.group, c.order);
    PlayWith(items, "", Rows(3, "_____"));
    for (const Case& c : grounds) {
        const auto look = Look(*Find(ItemType::ButterflyGround, c.col, c.row));
        EXPECT_TRUE(look.contains(std::string("m3_butterfly_ground_") + c.joined)) << c.col << "," << c.row;
        EXPECT_EQ(look.contains("m3_butterfly_ground_1_anim_tap"), c.joined == std::string("0101"))
            << "it runs downwards";
    }
}

TEST_F(CollectorTest, ABedWithoutItsButterflyIsNoTarget) {
    PlayWith(R"({"I": 0, "J": 2, "Type": "ButterflyGround"}, {"I": 1, "J": 2, "Type": "ButterflyGround", "Int2": 1},
        {"I": 4, "J": 3, "Type": "Box", "Power": 2})",
        R"({"Item": "ButterflyGround"})", {"12341", "34512", "__351", "3412_"});
    Blast(0, 2);
    Settle();
    EXPECT_FALSE(Find(ItemType::Butterfly, 0, 2));
    field->Spinners->Refresh();
    for (int draw = 0; draw < 20; draw++)
        EXPECT_EQ(
            field->Spinners->FindTargetBest(ItemType::None, {}).ItemId, Find(ItemType::ButterflyGround, 1, 2)->Id);
    // Each answer is booked with IncFlying before the next one is asked for, so the later answers
    // are given with more and more spinners in the air.
    for (int spinner = 0; spinner < 4; spinner++) {
        const SpinnerTarget target = field->Spinners->FindTargetBest(ItemType::None, {});
        EXPECT_NE(target.ItemId, Find(ItemType::ButterflyGround, 0, 2)->Id) << "nor once others aim at the butterfly";
        field->Spinners->IncFlying(target);
    }
    for (const Cell* expected : {At(1, 2), At(1, 2), At(4, 3)}) {
        const Cell* target = field->Spinners->FindTarget(ItemType::None, nullptr);
        EXPECT_EQ(target, expected) << "petards, too";
        field->Spinners->IncFlying(target);
    }
}

TEST_F(CollectorTest, ALevelLeftWhileChipsFlyLeavesNothing) {
    for (int frames = 1; frames < 120; frames += 9) {
        PlayWith(Pools, "", {"12131", "34512", "__2_3", "__132"});
        Blast(0, 0);
        Blast(0, 2);
        Frames(frames);
        ExpectToLeaveNothing();
    }
    // Comes after the plays that were cut short: anything still counted as flying from them would
    // keep this board from settling.
    PlayWith(Pools, "", {"12131", "34512", "__2_3", "__132"});
    Blast(0, 0);
    Settle();  // else the next level would be deaf for ever
    ExpectQuiet();
}
