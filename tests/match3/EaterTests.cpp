/*
 * Plays small boards with caterpillars and pools, which eat chips of their colour, and checks what
 * they eat, how they look and what a full caterpillar takes along. PlayWith lays out a level and
 * returns once it rests; a test then blasts chips or the eater itself, lets time pass and reads
 * items, goals and views. Power is the hunger that is left: a chip of the right colour or a direct
 * hit lowers it, and at 0 a caterpillar runs along its line and is gone.
 */
#include "match3/DrawnBoardTest.h"
#include "match3/items/spinners/FieldSpinners.h"
#include "match3/rules/FieldTasks.h"

using namespace Games;

class EaterTest : public DrawnBoardTest {};

TEST_F(EaterTest, ACaterpillarEatsFromAnywhereAndClearsItsLine) {
    // Facing right: its tail lies to the left of its head.
    PlayWith(R"({"I": 1, "J": 2, "Type": "Caterpillar", "Color": 1, "Power": 2, "Int1": 0, "Int2": 1},
                {"I": 3, "J": 2, "Type": "Box", "Power": 3}, {"I": 4, "J": 2, "Type": "Box", "Power": 1},
                {"I": 2, "J": 2, "Type": "Key"})",
        R"({"Item": "Caterpillar"})", {"12131", "34512", "__2__", "34512"});
    // The key places the caterpillar at column 1, yet it is found at column 0 too: it takes up two
    // cells, and other tests feed it by a hit on its tail or its head.
    EXPECT_TRUE(Find(ItemType::Caterpillar, 0, 2));
    // This chip has colour 1 and lies two rows above the caterpillar, so it is eaten without
    // touching it: Power goes from 2 to 1.
    Blast(0, 0);
    Pass(2);
    ASSERT_TRUE(Find(ItemType::Caterpillar, 1, 2));
    EXPECT_EQ(Find(ItemType::Caterpillar, 1, 2)->Power, 1);
    EXPECT_TRUE(Look(*Find(ItemType::Caterpillar, 1, 2)).contains("1"));
    // A hit on the tail feeds it as well. Power goes from 1 to 0 and the run begins, which removes
    // the box of three layers as wholly as that of one.
    Blast(0, 2);
    Pass(3);
    EXPECT_EQ(Count(ItemType::Caterpillar), 0);
    EXPECT_EQ(Count(ItemType::Box), 0);
    EXPECT_EQ(Count(ItemType::Key), 0) << "a key goes with its chip";
    EXPECT_EQ(field->Tasks->List[0]->Count, 0);
    ExpectQuiet();
}

TEST_F(EaterTest, TheLowerOrderEatsFirst) {
    PlayWith(R"({"I": 1, "J": 3, "Type": "Caterpillar", "Color": 1, "Power": 2, "Int1": 0, "Int2": 2},
                {"I": 4, "J": 3, "Type": "Caterpillar", "Color": 1, "Power": 1, "Int1": 0, "Int2": 1})",
        "", {"12131", "34512", "34512", "__2__"});
    // One blast takes three chips of colour 1, just the 2 + 1 that both caterpillars want. The
    // Powers are read before a frame has passed, because food is booked when a chip is hit and not
    // when it arrives.
    Blast({At(0, 0), At(2, 0), At(4, 0)});
    EXPECT_EQ(Find(ItemType::Caterpillar, 4, 3)->Power, 0);
    EXPECT_EQ(Find(ItemType::Caterpillar, 1, 3)->Power, 0);
    Pass(4);
    EXPECT_EQ(Count(ItemType::Caterpillar), 0);
    ExpectQuiet();
}

TEST_F(EaterTest, ACaterpillarUnderAPoolEatsOnceThatIsGone) {
    PlayWith(R"({"I": 1, "J": 2, "Type": "Caterpillar", "Color": 1, "Power": 3, "Int1": 0, "Int2": 1},
                {"I": 0, "J": 2, "Type": "Carpets", "Color": 2, "Power": 1, "Int1": 2, "Int2": 1, "Ints1": [1]})",
        "", {"12131", "34512", "__2__", "34512"});
    const Item* caterpillar = Find(ItemType::Caterpillar, 1, 2);
    // Each pair is the colour of the blasted chip and the Power expected afterwards. Colour 1
    // leaves 3 while the pool covers the caterpillar, colour 2 fills the pool and still leaves 3,
    // and the next chip of colour 1 brings it down to 2.
    for (auto [color, hungry] : {std::pair{1, 3}, {2, 3}, {1, 2}}) {
        // The result of the search is used unchecked, so the rows must still have a chip of that
        // colour in each round.
        Blast({(*std::ranges::find(field->Items->Find(ItemType::SimpleChip), color, &Item::Color))->Cell});
        Pass(3);
        EXPECT_EQ(caterpillar->Power, hungry);
        Settle();
    }
    EXPECT_EQ(Count(ItemType::Carpets), 0);
}

TEST_F(EaterTest, ASpinnerFetchesFoodForACaterpillarAndAPool) {
    for (ItemType type : {ItemType::Caterpillar, ItemType::Carpets}) {
        PlayWith(Engine::Format(
                     R"({"I": 1, "J": 2, "Type": "{0}", "Color": 1, "Power": 2, "Int1": {1}, "Int2": 1, "Ints1": [1]})",
                     type, int(type == ItemType::Carpets)),
            Engine::Format(R"({"Item": "{0}"})", type), {"12131", "34512", "__245", "34512"});
        field->Spinners->Fly(nullptr, At(4, 3), ItemType::None, {0, 2});
        Settle();
        Pass(2);
        // The flight must bring exactly one bite, from 2 to 1, whichever type eats.
        EXPECT_EQ(Find(type, 1, 2)->Power, 1) << Engine::EnumName(type);
    }
}

TEST_F(EaterTest, ALevelLeftMeanwhileLeavesNothing) {
    // The level is left after 1, 10, 19 … 127 frames, so that clearing the field meets the effects
    // of both blasts at fifteen different moments.
    for (int frames = 1; frames < 130; frames += 9) {
        PlayWith(
            R"({"I": 0, "J": 2, "Type": "BeetGenerator"}, {"I": 2, "J": 3, "Type": "Caterpillar", "Color": 1, "Power": 1, "Int1": 3})",
            R"({"Item": "SimpleChip", "Color": 5, "Count": 5})", {"12341", "34512", "_1_32", "_3_41", "23_14"});
        Blast({At(0, 2), At(2, 3)});
        Blast({At(0, 3), At(0, 0)});
        Frames(frames);
        ExpectToLeaveNothing();
    }
    // In the first round the level is dropped after ten frames by the Draw of the next PlayWith,
    // whose Settle would fail if anything from the old level kept the board busy. Power 9 keeps
    // the caterpillar from running.
    for (bool leaves : {true, false}) {
        PlayWith(R"({"I": 1, "J": 2, "Type": "Caterpillar", "Color": 1, "Power": 9, "Int1": 0, "Int2": 1})", "",
            {"12131", "34512", "__2__", "34512"});
        Blast(0, 0);
        Frames(10);
        if (!leaves) Settle();  // else the next level would be deaf for ever
    }
    ExpectQuiet();
}

TEST_F(EaterTest, ACaterpillarTakesAllLayersOfSandAndTheWholeShellBox) {
    PlayWith(R"({"I": 1, "J": 2, "Type": "Caterpillar", "Color": 1, "Power": 1, "Int1": 0, "Int2": 1},
                {"I": 3, "J": 2, "Type": "Sand", "Power": 2}, {"I": 4, "J": 2, "Type": "ShellBox", "Power": 10},
                {"I": 7, "J": 2, "Type": "StoneDragon", "Power": 4}, {"I": 2, "J": 1, "Type": "Sand", "Power": 2})",
        R"({"Item": "Sand"}, {"Item": "ShellBox"}, {"Item": "StoneDragon"})",
        {"12131234512", "34512123453", "__21__5____", "34512134512"});
    // The only bite wanted comes from this hit on the tail. The run must then take sand of two
    // layers, a shell box of ten and a dragon of four in a single pass.
    Blast(0, 2);
    Pass(6);
    EXPECT_EQ(Count(ItemType::Sand), 1) << "that of another row stays";
    EXPECT_EQ(Count(ItemType::ShellBox), 0);
    EXPECT_EQ(Count(ItemType::StoneDragon), 0);
    // The goals give no Count. Of the two sands only the one in row 1 stays, and the goal reads 1
    // accordingly.
    EXPECT_EQ(field->Tasks->List[0]->Count, 1);
    ExpectQuiet();
}

TEST_F(EaterTest, LoachesFollowACaterpillar) {
    PlayWith(R"({"I": 1, "J": 2, "Type": "Caterpillar", "Color": 1, "Power": 1, "Int1": 0, "Int2": 1},
                {"I": 2, "J": 2, "Type": "Loach"})",
        R"({"Item": "Loach"})", {"12131", "34512", "__245", "34512"});
    Blast(0, 0);
    Pass(3);
    // The loach began at column 2, right before the head; after the run there are loaches on the
    // two cells beyond it.
    EXPECT_TRUE(Find(ItemType::Loach, 3, 2) && Find(ItemType::Loach, 4, 2));
}

TEST_F(EaterTest, ACaterpillarSparesTheSandThatItSetsFreeAndCallsABird) {
    PlayWith(R"({"I": 1, "J": 2, "Type": "Caterpillar", "Color": 1, "Power": 1, "Int1": 0, "Int2": 1},
                {"I": 3, "J": 1, "Type": "SandCreator", "Power": 3}, {"I": 7, "J": 2, "Type": "SandJar", "Power": 3},
                {"I": 10, "J": 2, "Type": "MailBox"})",
        R"({"Item": "SandCreator"}, {"Item": "SandJar"}, {"Item": "Mail", "Count": 9})",
        {"12131234512", "345__123453", "__2__51_23_", "34512134512"});
    Blast(0, 2);
    Pass(6);
    // The sand comes free while the caterpillar runs through the same row, so a lower count would
    // mean that it ate some of that too.
    EXPECT_EQ(Count(ItemType::Sand), 25) << "all that a castle and a jar leave";
    EXPECT_EQ(field->Tasks->List[2]->Count, 8) << "a bird house sends a bird";
    ExpectQuiet();
}

TEST_F(EaterTest, WhatLiesUnderACaterpillarGoesWithIt) {
    for (const char* row : {"1B__34", "12B_34", "1H__34", "12V_34", "12P_34", "12S_34", "15__34", "123_34"}) {
        PlayWith(R"({"I": 2, "J": 2, "Type": "Caterpillar", "Color": 1, "Power": 1, "Int1": 0, "Int2": 1},
                    {"I": 1, "J": 2, "Type": "Sand", "Power": 2})",
            "", {"123451", "345123", row, "345123"});
        // The tail lies on column 1 and the head on column 2. The chip under the tail is watched
        // if there is one, else that under the head.
        Item* under = At(1, 2)->Chip ? At(1, 2)->Chip : At(2, 2)->Chip;
        // The plain pointer can't tell whether its item still lives, so Life keeps watch over it
        // during the run.
        const Engine::Life<Item> chip(under);
        Blast(2, 2);
        Pass(5);
        EXPECT_FALSE(chip) << row;
        EXPECT_EQ(Count(ItemType::Sand), 0) << row << " keeps sand";
        ExpectQuiet();
    }
}

TEST_F(EaterTest, ACaterpillarBlinksNowAndThen) {
    PlayWith(R"({"I": 1, "J": 2, "Type": "Caterpillar", "Color": 1, "Power": 2, "Int1": 0})", "",
        {"12345", "34512", "__245"});
    int blinks = 0;
    bool before = false;
    for (int second = 0; second < 60; second++) {
        Pass(1);
        const bool now = Look(*Find(ItemType::Caterpillar, 1, 2)).contains("caterpillar_blink_red");
        // Only the change from not blinking to blinking counts, so a blink that shows in two
        // samples in a row is one.
        blinks += now && !before;
        before = now;
    }
    EXPECT_GT(blinks, 2);
}

TEST_F(EaterTest, ACaterpillarLooksWhereItWillRunAndItsNumberStandsUpright) {
    for (auto [direction, angle] : {std::pair{0, 90}, {1, 270}, {2, 0}, {3, 180}}) {
        PlayWith(Engine::Format(
                     R"({"I": 5, "J": 5, "Type": "Caterpillar", "Color": 1, "Power": 1, "Int1": {0}})", direction),
            "", Rows(12, "____________"));
        for (const Engine::Renderer* part : PartsOf(*Find(ItemType::Caterpillar, 5, 5)->View)) {
            const float wanted = dynamic_cast<const Engine::Text*>(part) ? 0 : float(angle);
            // The remainder makes angles a full turn apart equal: a part at -90 with 270 wanted
            // differs by -360, which gives 0.
            EXPECT_NEAR(std::remainder(part->GetTransform().GetWorldRotation() - wanted, 360.f), 0, 1) << direction;
        }
    }
}

TEST_F(EaterTest, ACaterpillarRunsOffTheBoard) {
    for (auto [direction, x, y] : {std::tuple{0, 1, 0}, {1, -1, 0}, {2, 0, -1}, {3, 0, 1}}) {
        PlayWith(Engine::Format(
                     R"({"I": 5, "J": 5, "Type": "Caterpillar", "Color": 1, "Power": 1, "Int1": {0}})", direction),
            "", Rows(12, "____________"));
        const M3View* view = Find(ItemType::Caterpillar, 5, 5)->View;
        const Engine::Vec2 from = view->PosGlobal().XY();
        Engine::Vec2 way;
        Blast(5, 5);
        // The view is asked whether it was killed before its place is read, so that `way` keeps
        // the last place seen in sight.
        for (int frame = 0; frame < 120 && !view->Killed(); frame++) {
            EXPECT_LT((view->PosGlobal().XY() - from - way).Length(), Cell::Size) << "without a jump";
            // This comes after the check above, which needs the way of the frame before to measure
            // a single step.
            way = view->PosGlobal().XY() - from;
            EXPECT_GT(view->Depth(), ViewDepth::Blocks) << "over all that it takes";
            Frame();
        }
        // From column 5 the last column on the right is six cells away and the first on the left
        // five. More than seven along its direction is thus beyond the edge either way.
        EXPECT_GT(way.x * float(x) + way.y * float(y), 7 * Cell::Size) << direction;
        ExpectQuiet();
    }
}

TEST_F(EaterTest, FruitFliesToWhoeverEatsItAndIsGone) {
    for (ItemType type : {ItemType::Caterpillar, ItemType::Carpets}) {
        SCOPED_TRACE(Engine::EnumName(type));
        PlayWith(Engine::Format(
                     R"({"I": 1, "J": 3, "Type": "{0}", "Color": 1, "Power": 2, "Int1": {1}, "Int2": 1, "Ints1": [1]})",
                     type, int(type == ItemType::Carpets)),
            "", {"123451234512", "345123451234", "345123455255", "__3451234512"});
        const Cell* eater = At(1, 3);
        Engine::Vec2 place = At(5, 0)->PosGlobal().XY();
        Blast(5, 0);
        int flying = 0;
        for (int frame = 0; frame < 90; frame++) {
            Frame();
            for (const Item* chip : field->Items->Find(ItemType::SimpleChip)) {
                // A chip in flight has left its cell but still has a view, drawn at the depth of
                // particles. Just one chip was blasted, so `place` follows a single flight.
                if (chip->Cell || !chip->View || chip->View->Depth() != ViewDepth::Particles) continue;
                EXPECT_LT((chip->View->PosGlobal().XY() - place).Length(), 1) << "without a jump";
                place = chip->View->PosGlobal().XY();
                flying++;
            }
        }
        EXPECT_GT(flying, 10);
        EXPECT_LT((place - eater->PosGlobal().XY()).Length(), 1);
        // A chip without a cell would be one that reached the eater and was never removed.
        for (const Item* chip : field->Items->Find(ItemType::SimpleChip)) EXPECT_TRUE(chip->Cell);
    }
}

TEST_F(EaterTest, ACaterpillarLetsABedGrowABeet) {
    PlayWith(
        R"({"I": 1, "J": 2, "Type": "Caterpillar", "Color": 1, "Power": 1, "Int1": 0}, {"I": 4, "J": 2, "Type": "BeetGenerator"})",
        R"({"Item": "SimpleChip", "Color": 5, "Count": 9})", Rows(4, "____________"));
    Blast(0, 2);
    Pass(4);
    // The board had no chips at all, so this one can only come from the bed that the caterpillar
    // ran over.
    EXPECT_EQ(CountChips(5), 1);
    ExpectQuiet();
}
