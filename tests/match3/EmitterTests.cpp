/*
 * Checks what emitters drop into a board: the queue first, then chips in the colours of their
 * rule, with shooters mixing in other items within their limits. The levels are given as JSON,
 * where an emitter's Int1 names the Id of its rule. Tests kill chips to make room, often call
 * SetDirty to have the fall planned again while chips are still on their way, and compare the
 * board once it rests. Such new plans must neither lose, double nor reorder what was due.
 */
#include "match3/DrawnBoardTest.h"
#include "match3/items/emitters/Emitter.h"
#include "match3/items/emitters/FieldEmitters.h"
#include "match3/rules/FieldColorizer.h"
#include "match3/rules/FieldUserListener.h"

using namespace Games;

TEST_F(DrawnBoardTest, EmitsTheQueueInOrderWhateverHappens) {
    Play({"1", "1", "2", "2"}, R"("Steps": 9, "Emitters": {"Rules": [{"Id": 0, "Colors": [1, 2, 3, 4]}], "Items": [
        {"Type": "Emitter", "Queue": [{"Items": [{"Type": "SimpleChip", "Color": 5}]}, {"Items": [{"Type": "Bomb"}]},
        {"Items": [{"Type": "SimpleChip", "Color": 4}]}]}]})");
    Settle();
    // Four cells are emptied for a queue of three, so the last chip comes from the rule. Colour 5
    // isn't among the rule's colours and can only come from the queue.
    for (int row : {0, 1, 2, 3}) {
        At(0, row)->Chip->Kill();
        At(0, row)->Refresh();
    }
    // Each of these plans the fall anew.
    for (int i = 0; i < 40; i++) {
        Frame();
        field->SetDirty();
    }
    Settle();
    Rows now = Read(1, 4);
    // What comes first falls deepest, so the queue is read from the bottom row upwards.
    EXPECT_EQ(now[3] + now[2] + now[1], "5B4");
    EXPECT_EQ(field->Items->Find(ItemType::SimpleChip).size(), 3u);
    // The message is only evaluated when the check fails, so errors[0] isn't read from an empty
    // list.
    EXPECT_EQ(errors.size(), 0u) << errors[0];
}

TEST_F(DrawnBoardTest, EachEmitterBringsAllThatItsOwnRuleSays) {
    // The last row offers a move, else all would be shuffled.
    Play({"1.3", "2.4", "1.3", "", "......1121"},
        R"("Steps": 9, "Tasks": [{"Item": "Coconut", "Count": 4}], "Emitters": {"Rules": [{"Id": 3, "Colors": [1, 2]},
        {"Id": 5, "Colors": [3, 4], "Shooters": {"Coconut": {"Limit": 4, "MaxCountOnField": 1}}}],
        "Items": [{"Type": "Emitter", "Int1": 3}, {"I": 2, "Type": "Emitter", "Int1": 5}]})");
    Settle();
    int layers = 0;
    // Even if a blast takes just one layer, four coconuts of three layers need twelve rounds,
    // which fit into these twenty.
    for (int blasts = 0; blasts < 20; blasts++) {
        field->Colorizer->ResetCascadeNum();  // one that never ends brings all colours
        for (int col : {0, 2})
            for (int row = 0; row < 3; row++) Blast(col, row);
        for (int i = 0; i < 40; i++) {
            Frame();
            if (i % 4 == 0) field->SetDirty();  // plans the fall anew
            // Layers are looked at in each frame, because the next blast may take some. The
            // highest value seen must be the three of a fresh coconut.
            for (const Item* coconut : field->Items->Find(ItemType::Coconut)) layers = std::max(layers, coconut->Power);
        }
        Settle();
        for (int row = 0; row < 3; row++) {
            const Chip *left = At(0, row)->Chip, *right = At(2, row)->Chip;
            EXPECT_TRUE(left->Color == 1 || left->Color == 2);
            EXPECT_TRUE(right->Color == 3 || right->Color == 4 || right->Type == ItemType::Coconut);
        }
        // MaxCountOnField holds the coconuts to one at a time, while Limit lets four come over the
        // whole level.
        EXPECT_LE(Count(ItemType::Coconut), 1);
    }
    EXPECT_EQ(layers, 3);
    EXPECT_EQ(field->Tasks->List[0]->Count, 0);
    EXPECT_EQ(errors.size(), 0u) << errors[0];
}

TEST_F(DrawnBoardTest, ALevelBeginsWithTheColoursOfEachEmitter) {
    Play({"_._", "_._", "_._", "_._"}, R"("Steps": 9, "Emitters": {"Rules": [{"Id": 3, "Colors": [1, 2]},
        {"Id": 5, "Colors": [3, 4]}], "Items": [{"Type": "Emitter", "Int1": 3}, {"I": 2, "Type": "Emitter", "Int1": 5}]})");
    // Nothing settles before this: the empty cells must have their chips as soon as Play returns,
    // in colours 1 and 2 on the left and 3 and 4 on the right.
    for (int row = 0; row < 4; row++) {
        EXPECT_LE(At(0, row)->Chip->Color, 2);
        EXPECT_GE(At(2, row)->Chip->Color, 3);
    }
}

TEST_F(DrawnBoardTest, RemovesAnEmitterThatIsntNeeded) {
    Play({"1", "2", "_"}, R"("Steps": 9, "Emitters": {"Rules": [{"Id": 0, "Colors": [1, 2, 3]}],
        "Items": [{"Type": "Emitter"}, {"J": 1, "Type": "Emitter", "Int2": 1}]})");
    Settle();
    // Both emitters feed the same column, and the upper one is enough for it. The level below has
    // just the one with Int2 set, which must stay.
    EXPECT_EQ(field->Items->Find(ItemType::Emitter).size(), 1u);
    Play({"1", "2", "_"},
        R"("Steps": 9, "Emitters": {"Rules": [{"Id": 0, "Colors": [1, 2, 3]}], "Items": [{"Type": "Emitter", "Int2": 1}]})");
    Settle();
    EXPECT_EQ(field->Items->Find(ItemType::Emitter).size(), 1u) << "nothing else fills that cell";
}

TEST_F(DrawnBoardTest, RestsAlsoWhenItsEmittersKnowOneColour) {
    Play({"111", "111", "111", "111"}, R"("Steps": 9, "Emitters": {"Rules": [{"Id": 0, "Colors": [1]}],
        "Items": [{"Type": "Emitter"}, {"I": 1, "Type": "Emitter"}, {"I": 2, "Type": "Emitter"}]})");
    // Each refill of colour 1 would match again, so a cascade without an end would run into the
    // time limit of Settle.
    Settle();
    EXPECT_EQ(errors.size(), 0u) << errors[0];
}

TEST_F(DrawnBoardTest, ShootsSoManyItemsAmongTheNewChips) {
    auto play = [&](const char* shooter) {
        Play({"1111", "2222", "3333", "4444"},
            Engine::Format(R"("Steps": 9, "Emitters": {"Rules": [{"Id": 0, "Colors": [1, 2, 3, 4],
            "Shooters": {"TinCan": {0}}}], "Items": [{"Type": "Emitter"}, {"I": 1, "Type": "Emitter"}, {"I": 2, "Type": "Emitter"}, {"I": 3, "Type": "Emitter"}]})",
                shooter));
        for (int i = 0; i < 200; i++) {
            Frame();
            // Every 20th frame one chip of the bottom row goes, column by column: frame 60 gives
            // column 3 and frame 80 column 0 again. A cell that is empty or locked at that moment
            // is passed over.
            if (i % 20 || !At(i / 20 % 4, 3)->Chip || At(i / 20 % 4, 3)->Locked()) continue;
            At(i / 20 % 4, 3)->Chip->Kill();
            At(i / 20 % 4, 3)->Refresh();
        }
        Settle();
    };
    play(R"({"Limit": 3})");
    EXPECT_LE(field->Items->Find(ItemType::TinCan).size(), 3u);
    // Once the limit of three is used up, nothing may be left to count on.
    EXPECT_EQ(field->Emitters->CalcLayersFromEmitters(ItemType::TinCan), 0) << "all have come";
    play(R"({"Limit": -1})");
    EXPECT_GT(field->Items->Find(ItemType::TinCan).size(), 3u) << "any number";
    play(R"({"MaxCountOnField": 2})");
    EXPECT_EQ(field->Items->Find(ItemType::TinCan).size(), 2u);
    // They come with two layers; a match of new chips beside one may have taken the first.
    for (Item* can : field->Items->Find(ItemType::TinCan))
        EXPECT_TRUE(can->Power == 1 || can->Power == 2) << can->Power;
}

TEST_F(DrawnBoardTest, BringsAsManyStonesAsTheLevelWantsAndWhenItWantsThem) {
    std::string emitters;
    for (int col = 0; col < 12; col += 2)
        emitters += Engine::Format(R"({0}{"I": {1}, "Type": "Emitter"})", col ? ", " : "", col);
    // Each list holds the stones on the board after each of six steps. With two to create, a delay
    // of 3 and an interval of 2, two come at step 3 and two more at step 5: 0, 0, 2, 2, 4, 4.
    for (const auto& [shooter, wanted] : std::vector<std::pair<const char*, std::vector<int>>>{
             {R"("CountToCreate": 2, "StepsDelay": 3, "StepsInterval": 2)", {0, 0, 2, 2, 4, 4}},
             {R"("CountToCreate": 1, "StepsDelay": 2)", {0, 1, 2, 3, 4, 5}}, {R"("Limit": 3)", {2, 3, 3, 3, 3, 3}},
             {R"("MaxCountOnField": 1)", {1, 1, 1, 1, 1, 1}}}) {
        // Gaps between the columns and only two rows rule out matches, so a step makes room for
        // exactly two items.
        Play({"1.2.3.1.2.3.", "2.3.1.2.3.1."},
            Engine::Format(
                R"("Steps": 9, "Emitters": {"Rules": [{"Id": 0, "Colors": [1, 2, 3], "Shooters": {"Stone": {{0}}}}], "Items": [{1}]})",
                shooter, emitters));
        Settle();
        std::vector<int> stones;
        // Each step empties another column, so no stone that has already come is killed and the
        // counts only add up.
        for (int col = 0; col < 12; col += 2) {
            // The step is counted before the chips go, so that what falls now already belongs to
            // it.
            field->UserListener->DoStep();
            for (int row : {0, 1}) {
                At(col, row)->Chip->Kill();
                At(col, row)->Refresh();
            }
            for (int i = 0; i < 10; i++) {  // each of these plans the fall anew
                Frame();
                field->SetDirty();
            }
            Settle();
            stones.push_back(Count(ItemType::Stone));
        }
        EXPECT_EQ(stones, wanted) << shooter;
    }
}

TEST_F(DrawnBoardTest, AQueueMayNameWhatLiesOnAChipWithoutItOrBeforeIt) {
    // PlayWith puts this text right before its own "Steps" key, hence the comma at the end.
    const std::string rule =
        R"("Emitters": {"Rules": [{"Id": 0, "Colors": [1, 2, 3], "Shooters": {"Stone": {"Limit": 9}}}],
        "Items": [{"Type": "Emitter", "Queue": [{"Items": [{"Type": "Key"}]}, {"Items": [{"Type": "Web"}, {"Type": "Web"}, {"Type": "Coconut", "Power": 2}]}]}]}, )";
    PlayWith(R"({"J": 2, "Type": "Box", "Power": 5})", "", {"1", "2", "_"}, rule);
    for (int row : {0, 1}) {
        At(0, row)->Chip->Kill();
        At(0, row)->Refresh();
    }
    Settle();
    // The first entry names a key alone, so a chip is made to carry it.
    EXPECT_TRUE(Find(ItemType::SimpleChip, 0, 1) && Find(ItemType::Key, 0, 1)) << "no stone comes in its place";
    EXPECT_TRUE(Find(ItemType::Coconut, 0, 0) && Find(ItemType::Web, 0, 0));
    // The entry names the web twice and before its coconut, yet the coconut carries just one.
    EXPECT_EQ(Count(ItemType::Web), 1);

    PlayWith(R"({"J": 2, "Type": "Box", "Power": 5})", "", {"1", "2", "_"},
        R"("Emitters": {"Rules": [{"Id": 0, "Colors": [1, 2, 3], "Shooters": {"Stone": {"Limit": 9}}}], "Items": [
        {"Type": "Emitter", "Queue": [{"Items": [{"Type": "SimpleChip", "Color": 5}]}, {"Items": [{"Type": "SimpleChip", "Color": 4}]}]}]}, )");
    for (int row : {0, 1}) {
        At(0, row)->Chip->Kill();
        At(0, row)->Refresh();
    }
    Settle();
    // The queue gives 5 and then 4, and the first falls to the lower row, so the rows read 4, 5
    // from above.
    EXPECT_EQ(Read(1, 2), (Rows{"4", "5"})) << "nor in that of a colour";
}

TEST_F(DrawnBoardTest, WhatIsWrongWithAnEmittersRuleOrQueueIsToldAndLeftOut) {
    PlayWith(R"({"Type": "SimpleChip", "Color": 1})", "", {"_", "2"}, R"("Emitters": {"Rules": [
        {"Id": 0, "Colors": [9]}, {"Id": 0, "Colors": [3, 9, 9, 9], "Shooters": {"Coconut": {"Limit": 0}}},
        {"Id": 0, "Colors": [4]}], "Items": [{"Type": "Emitter", "Queue": [{"Items": [{"Type": "Box"}]}]}]}, )");
    // Of the three rules with Id 0 the first has no usable colour and doesn't claim the Id, the
    // second keeps only its 3, and the third comes too late. Ten new chips must all be 3; a 9 or a
    // 4 would show that a wrong part was used.
    for (int round = 0; round < 5; round++) {
        for (int row : {0, 1}) {
            At(0, row)->Chip->Kill();
            At(0, row)->Refresh();
        }
        Settle();
        EXPECT_EQ(Read(1, 2), (Rows{"3", "3"})) << "and no coconuts, of which none are wanted";
    }
    EXPECT_TRUE(Logged("emitter rule 0 has no colours"));
    EXPECT_TRUE(Logged("a second emitter rule 0"));
    EXPECT_TRUE(Logged("can't emit Box"));
}

TEST_F(DrawnBoardTest, TheCurveCountsWhatEmittersStillBring) {
    // The goal wants three candies and one lies on the board, which leaves 2 to bring. Four
    // coconuts of three layers each make 12. The level has a rule but lists no emitter, so the
    // count rests on the rule.
    for (auto [type, shooter, layers] :
        {std::tuple{ItemType::Candy, R"("Enabled": true)", 2}, {ItemType::Coconut, R"("Limit": 4)", 12}}) {
        PlayWith(R"({"Type": "Candy"})", R"({"Item": "Candy", "Count": 3})", {"_2", "13"},
            Engine::Format(R"("Emitters": {"Rules": [{"Id": 0, "Colors": [1, 2], "Shooters": {"{0}": {{1}}}}]}, )",
                type, shooter));
        EXPECT_EQ(field->Emitters->CalcLayersFromEmitters(type), layers);
    }
}
