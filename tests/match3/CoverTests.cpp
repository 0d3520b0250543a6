/*
 * Checks things that lie on or around chips: covers that take a hit in the chip's place, bubbles
 * and cocoons that move or multiply after a move, wells that recolour chips, keys that travel with
 * their chips, and walls that break as one. OnStep only asks for a drift or a growth; it happens
 * in later frames, once the cells concerned are free, so the tests let time run before they look.
 * Several of them lock cells, launch spinners or end the level in between, to see that such a
 * pending request waits or is dropped. A cover's view hangs below that of its chip, which is why
 * position, scale, depth and masking are checked, too.
 */
#include "core/SoundsManager.h"
#include "match3/DrawnBoardTest.h"
#include "match3/board/ViewDepth.h"
#include "match3/items/bonuses/BonusChip.h"
#include "match3/items/cocoons/FieldCocoons.h"
#include "match3/items/markers/BlowZone.h"
#include "match3/items/soapbubbles/FieldSoapBubbles.h"
#include "match3/items/spinners/FieldSpinners.h"
#include "match3/items/suns/Sun.h"
#include "match3/items/wells/Well.h"
#include "match3/rules/FieldTasks.h"
#include "match3/rules/FieldUserListener.h"

using namespace Games;

class CoverTest : public DrawnBoardTest {};

TEST_F(CoverTest, ACoverTakesTheFirstHitAndTheChipTheSecond) {
    for (ItemType type : {ItemType::Web, ItemType::SoapBubble, ItemType::Cocoon}) {
        SCOPED_TRACE(Engine::EnumName(type));
        // The record says Power 7, yet a single hit removes each of these covers: they don't use
        // it as a number of hits.
        PlayWith(Engine::Format(R"({"I": 2, "J": 1, "Type": "{0}", "Power": 7})", type),
            Engine::Format(R"({"Item": "{0}", "Count": 3})", type));
        // Life turns false once its item is gone, so the chip can be asked about after the hit
        // that may have destroyed it, where a plain pointer would dangle.
        Engine::Life<Item> chip(At(2, 1)->Chip);
        Blast(2, 1);
        EXPECT_FALSE(At(2, 1)->Items.Has(type));
        Settle();
        EXPECT_EQ(Count(type), 0);
        EXPECT_TRUE(chip);
        EXPECT_EQ(field->Tasks->List[0]->Count, 2);
        Blast(2, 1);
        Settle();
        EXPECT_FALSE(chip);
        ExpectQuiet();
    }
}

TEST_F(CoverTest, BubblesDriftToANeighbourOnceAMove) {
    PlayWith(R"({"I": 2, "J": 1, "Type": "SoapBubble"}, {"I": 3, "J": 1, "Type": "SoapBubble"})",
        R"({"Item": "SoapBubble"})");
    for (int move = 0; move < 3; move++) {
        // The cells are compared by index after the drift, so this relies on Find returning the
        // bubbles in the same order both times.
        std::vector<Cell*> before;
        for (Item* bubble : field->Items->Find(ItemType::SoapBubble)) before.push_back(bubble->Cell);
        field->SoapBubbles->OnStep();
        bool drifted = false;
        for (int frame = 0; frame < 120; frame++) {
            Frame();
            for (Item* bubble : field->Items->Find(ItemType::SoapBubble))
                if ((bubble->View->PosGlobal() - bubble->Cell->PosGlobal()).XY().Length() > .1f) {
                    drifted = true;
                    EXPECT_FALSE(field->HasRested()) << "it is on its way";
                }
        }
        EXPECT_TRUE(drifted) << "one sees where it goes";
        int moved = 0;
        for (Item* bubble : field->Items->Find(ItemType::SoapBubble)) {
            const Cell* from = before[std::size_t(moved++)];
            // The sum of the column and row distances is 1 only for a direct neighbour: a diagonal
            // step would give 2, and staying put 0.
            EXPECT_EQ(std::abs(bubble->Cell->Col - from->Col) + std::abs(bubble->Cell->Row - from->Row), 1);
            EXPECT_EQ(bubble->View->SceneObject->GetParent(), bubble->Cell->Chip->View->SceneObject);
            EXPECT_LT((bubble->View->PosGlobal() - bubble->Cell->PosGlobal()).XY().Length(), .01f);
        }
        EXPECT_FALSE(field->SoapBubbles->IsWaitingToMove());
        EXPECT_EQ(field->CountActivitiesDelayed(), 0);
        EXPECT_TRUE(field->HasRested());
    }

    field->StopUserPlaying(FieldStatus::NoSteps);
    field->SoapBubbles->OnStep();
    EXPECT_FALSE(field->SoapBubbles->IsWaitingToMove()) << "the level is over";

    // Whether a cell is covered is noted before its hit, as the hit removes the bubble. Afterwards
    // a chip must be left exactly where a bubble was.
    for (Cell* cell : field->Cells->List) {
        const bool covered = cell->Items.Has(ItemType::SoapBubble);
        Blast({cell});
        EXPECT_EQ(cell->Chip != nullptr, covered) << "a bubble takes the hit where it is now";
    }
    Settle();
    ExpectQuiet();
}

TEST_F(CoverTest, ABubbleOnAFallingChipDriftsOnlyWhenItHasLanded) {
    for (int frames = 0; frames < 40; frames += 4) {
        // The chip 1 with its bubble rests on a box at the top of column 0, above ten blank cells.
        // Killing the box after 0, 4, up to 36 frames lets the fall begin at different stages of
        // the requested drift. The other bubble, on the 4 at the bottom right, has its neighbour
        // at once, and the gap in column 2 keeps the two apart.
        Rows rows(12, "_....");
        rows[0] = "1....", rows[1] = "x....", rows[11] = "_2.34";
        PlayWith(R"({"I": 0, "J": 0, "Type": "SoapBubble"}, {"I": 4, "J": 11, "Type": "SoapBubble"})", "", rows);
        field->SoapBubbles->OnStep();
        Frames(frames);
        At(0, 1)->Items.Get(ItemType::Box)->Kill();
        At(0, 1)->Refresh();
        const Item* falling = field->Items->Find(ItemType::SoapBubble)[0];
        Settle();
        EXPECT_EQ(falling->Cell, At(1, 11)) << frames;
        EXPECT_TRUE(Find(ItemType::SoapBubble, 3, 11)) << frames;
        ExpectQuiet();
    }
}

TEST_F(CoverTest, ABubbleDriftsOnlyToAChipWithoutACover) {
    // The web on the left and the cocoon above are both ruled out, which leaves only (3, 1). A
    // single try could find it by luck, hence eight.
    for (int move = 0; move < 8; move++) {  // chance decides where it looks first
        PlayWith(
            R"({"I": 2, "J": 1, "Type": "SoapBubble"}, {"I": 1, "J": 1, "Type": "Web"}, {"I": 2, "J": 0, "Type": "Cocoon"})",
            "");
        field->SoapBubbles->OnStep();
        Pass(2);
        EXPECT_TRUE(Find(ItemType::SoapBubble, 3, 1));
    }
    // The only neighbour is locked as if it were being hit. The request isn't lost by that: once
    // the lock is gone, the bubble drifts without another OnStep.
    PlayWith(R"({"I": 0, "J": 0, "Type": "SoapBubble"})", "", {"12"});
    At(1, 0)->Lock(CellLocks::Hitting);
    field->SoapBubbles->OnStep();
    Pass(2);
    EXPECT_TRUE(Find(ItemType::SoapBubble, 0, 0)) << "nor to one that bursts";
    At(1, 0)->Unlock(CellLocks::Hitting);
    Pass(2);
    EXPECT_TRUE(Find(ItemType::SoapBubble, 1, 0));
}

TEST_F(CoverTest, ABubbleThatDriftsFromUnderAPoolIsSeen) {
    PlayWith(R"({"I": 2, "J": 1, "Type": "SoapBubble"},
                {"I": 2, "J": 1, "Type": "Carpets", "Color": 1, "Power": 9, "Int1": 1, "Int2": 1, "Ints1": [1]})",
        R"({"Item": "SoapBubble"})");
    const Item* bubble = field->Items->Find(ItemType::SoapBubble)[0];
    // The pool hides the bubble by the alpha of its picture, not by removing it. It must come back
    // to 1 when the bubble leaves the covered cell.
    auto alpha = [bubble] { return bubble->View->SceneObject->Find("Swf")->Get<Engine::Renderer>()->GetAlpha(); };
    EXPECT_EQ(alpha(), 0);
    field->SoapBubbles->OnStep();
    Pass(2);
    EXPECT_NE(bubble->Cell, At(2, 1));
    EXPECT_EQ(alpha(), 1);
}

TEST_F(CoverTest, ACocoonGrowsAfterAMoveThatHitNone) {
    PlayWith(R"({"I": 2, "J": 1, "Type": "Cocoon"})", R"({"Item": "Cocoon"})");
    for (int move = 1; move < 4; move++) {
        // Two moves are reported before a frame has passed, but they add up to one request: each
        // round of the loop may add just one cocoon, and the goal's count rises with it.
        field->UserListener->DoStep();
        field->Cocoons->OnStep();  // a quick second move
        // Stops in the very frame in which the new cocoon appears, so its scale can be seen while
        // it is still small. The limit of 120 keeps the test from hanging if none comes.
        for (int frames = 0; Count(ItemType::Cocoon) == move && frames < 120; frames++) Frame();
        ASSERT_EQ(Count(ItemType::Cocoon), 1 + move);
        const Item* grown = field->Items->Find(ItemType::Cocoon).back();
        EXPECT_LT(grown->View->SceneTransform->GetLocalScale().x, .5f) << "one sees it grow";
        Pass(2);
        EXPECT_EQ(grown->View->SceneTransform->GetLocalScale().x, 1);
        EXPECT_EQ(grown->View->SceneObject->GetParent(), grown->Cell->Chip->View->SceneObject) << "goes with its chip";
        EXPECT_EQ(Count(ItemType::Cocoon), 1 + move);
        EXPECT_EQ(field->Tasks->List[0]->Count, 1 + move);
        EXPECT_FALSE(field->Cocoons->IsWaitingToCreateCocoon());
    }
    // Four cocoons are there after three rounds. The hit takes one and also cancels the growth
    // just asked for, so the count stays at 3 rather than returning to 4.
    Cell* cell = field->Items->Find(ItemType::Cocoon).back()->Cell;
    field->Cocoons->OnStep();
    Blast({cell});
    EXPECT_TRUE(cell->Chip) << "the new one, too, takes a hit for its chip";
    Pass(2);
    EXPECT_EQ(Count(ItemType::Cocoon), 3) << "one was hit: none grows";

    // Covers both orders: a growth requested before the level ended is dropped, and one requested
    // afterwards isn't taken up.
    field->Cocoons->OnStep();
    field->StopUserPlaying(FieldStatus::NoSteps);
    field->Cocoons->OnStep();
    Pass(2);
    EXPECT_EQ(Count(ItemType::Cocoon), 3) << "the level is over";
    ExpectQuiet();
}

TEST_F(CoverTest, ACocoonWaitsForWhatIsStillHitBeforeItGrows) {
    // All direct neighbours of the cocoon are bonuses; the plain chips of colour 2 touch it only
    // at the corners, and those don't count as neighbours.
    PlayWith(R"({"I": 1, "J": 0, "Type": "Cocoon"})", "", {"B1H", "2S2"});
    field->Cocoons->OnStep();
    Pass(2);
    EXPECT_EQ(Count(ItemType::Cocoon), 1) << "it never grows over a bonus";
    PlayWith(R"({"I": 2, "J": 1, "Type": "Cocoon"})", R"({"Item": "Cocoon"})");
    for (Cell* cell : field->Cells->List) cell->Lock(CellLocks::Hitting);
    field->Cocoons->OnStep();
    Pass(2);
    EXPECT_EQ(Count(ItemType::Cocoon), 1);
    for (Cell* cell : field->Cells->List) cell->Unlock(CellLocks::Hitting);
    Pass(2);
    EXPECT_EQ(Count(ItemType::Cocoon), 2);

    PlayWith(R"({"I": 2, "J": 1, "Type": "Cocoon"})", R"({"Item": "Cocoon"})");
    field->Cocoons->OnStep();
    // The spinner starts .1 before the cocoon would grow. The growth has to wait for what is still
    // in the air, and when the spinner hits the only cocoon, nothing is left to grow from.
    Pass(field->Settings.CocoonCreateDelay - .1f);
    field->Spinners->Fly(nullptr, At(0, 0), ItemType::None, {0, 2});
    Pass(4);
    EXPECT_EQ(Count(ItemType::Cocoon), 0) << "the spinner hits the only one";

    PlayWith(R"({"I": 2, "J": 1, "Type": "Cocoon"})", R"({"Item": "Cocoon"})", {"1S345", "34512"});
    field->Cocoons->OnStep();
    // The cast is unchecked and depends on the S in column 1 of the board text. With colour 1 the
    // sun also hits the chip at (3, 1), right beside the cocoon at (2, 1), and that breaks it.
    static_cast<Sun*>(At(1, 0)->Chip)->ColorToHit = 1;  // one lies beside it
    Blast(1, 0);
    // Checked in every frame, not just at the end: a cocoon that grew for a moment and was then
    // hit as well would otherwise go unnoticed.
    for (int frame = 0; frame < 360; frame++) {
        Frame();
        EXPECT_LE(Count(ItemType::Cocoon), 1);
    }
    EXPECT_EQ(Count(ItemType::Cocoon), 0) << "and so does the sun";
    ExpectQuiet();
}

TEST_F(CoverTest, WellsThrowAsManyPurpleChipsAsTheGoalAsksForThenAllClose) {
    for (const char* item : {"", "SimpleChip"}) {
        SCOPED_TRACE(item);
        PlayWith(R"({"I": 4, "J": 0, "Type": "Well"}, {"I": 4, "J": 1, "Type": "Well"})",
            Engine::Format(R"({"Item": "{0}", "Color": 5, "Count": 4})", item), {"1.2._", "3.4._"});
        auto* other = static_cast<Well*>(At(4, 1)->Items.Get(ItemType::Well));
        // Only the well at (4, 0) is ever hit. Hits 1 to 4 each turn one chip purple; the fourth
        // meets the goal and also closes the other well, so the fifth adds nothing.
        for (int hit = 1; hit <= 5; hit++) {
            Blast(4, 0);
            Settle();
            EXPECT_EQ(CountChips(5), std::min(hit, 4));
            EXPECT_EQ(other->Closed, hit >= 4) << hit;
            EXPECT_TRUE(Look(*other).contains(hit < 4 ? "m3_well" : "m3_well_closed"));
        }
    }
    PlayWith(R"({"I": 2, "J": 0, "Type": "Well"}, {"I": 0, "J": 0, "Type": "Web"})",
        R"({"Item": "SimpleChip", "Color": 5, "Count": 4})", {"1._"});
    Blast(2, 0);
    Settle();
    EXPECT_EQ(CountChips(5), 0) << "a web keeps its chip";
    PlayWith(R"({"I": 2, "J": 0, "Type": "Well"})", R"({"Item": "SimpleChip", "Color": 5, "Count": 4})", {"1._"});
    // A hit on the well while its only target is locked is spent without effect. After the
    // unlocking a new hit is needed, and the chip's cell is then locked by the throw itself.
    At(0, 0)->Lock(CellLocks::Hitting);
    Blast(2, 0);
    EXPECT_EQ(CountChips(5), 0) << "none falls where a chip bursts";
    At(0, 0)->Unlock(CellLocks::Hitting);
    Blast(2, 0);
    EXPECT_EQ(CountChips(5), 1);
    EXPECT_TRUE(At(0, 0)->Locked()) << "nobody swaps it in the air";
    Settle();
    PlayWith(R"({"I": 4, "J": 0, "Type": "Well"}, {"I": 2, "J": 0, "Type": "BeetGenerator"})",
        R"({"Item": "SimpleChip", "Color": 5, "Count": 4})", {"1._._", "3._.4"});
    Blast(4, 0);
    Settle();
    EXPECT_EQ(CountChips(5), 0) << "beds bring them here";
    ExpectQuiet();
}

TEST_F(CoverTest, AKeyLiesAsLowAsBeforeWhereverItsChipHasGone) {
    auto expectLow = [this](const char* after) {
        EXPECT_EQ(field->Items->Find(ItemType::Key)[0]->View->Depth(), ViewDepth::Keys) << "after " << after;
    };
    // Rows of 1 and 2 alternate with rows of 3 and 4, so no swap makes a match and the board has
    // to be reshuffled.
    PlayWith(R"({"I": 1, "J": 0, "Type": "Key"})", "", {"12121", "34343", "12121", "34343"});
    expectLow("a reshuffle");
    PlayWith(R"({"I": 1, "J": 0, "Type": "Key"})", "", {"1211", "3433"});
    // Swapping the first two chips gives 2, 1, 1, 1: a valid move. The 2 that carries the key ends
    // up in column 0 outside the match, so the key survives to be looked at.
    field->UserListener->TrySwap(At(0, 0), At(1, 0));
    Settle();
    ASSERT_TRUE(Find(ItemType::Key, 0, 0)) << "it goes with its chip";
    expectLow("a swap");
    PlayWith(R"({"I": 0, "J": 0, "Type": "Key"}, {"I": 0, "J": 0, "Type": "TeleportIn", "Int1": 2})", "", {"1._"});
    ASSERT_TRUE(Find(ItemType::Key, 2, 0));
    expectLow("a teleport");
    EXPECT_FALSE(Find(ItemType::Key, 2, 0)->View->Masked()) << "it would be seen in teleports only";
}

TEST_F(CoverTest, WhatCoversAChipIsSeenBeyondATeleport) {
    for (ItemType type : {ItemType::Cocoon, ItemType::SoapBubble}) {
        PlayWith(Engine::Format(R"({"Type": "{0}"}, {"Type": "TeleportIn", "Int1": 2})", type), "", {"1._"});
        ASSERT_TRUE(Find(type, 2, 0));
        EXPECT_FALSE(Find(type, 2, 0)->View->Masked()) << "only the way is hidden";
        EXPECT_EQ(Find(type, 2, 0)->View->Depth(), ViewDepth::Blocks);
    }
}

TEST_F(CoverTest, AKeyDoesNotTakeOverTheShapeOfASquashedChip) {
    PlayWith(R"({"I": 2, "J": 1, "Type": "Key"})", "");
    // The old chip is stretched at the moment when a spinner takes its place. The key has to
    // change over to the new chip's view with a scale of 1 and no offset, or it would keep the
    // distortion for good.
    At(2, 1)->Chip->View->SetScale(1.1f);
    field->Items->Create<BonusChip>(ItemType::Spinner)->Create(At(2, 1), true, 0, 0);
    Settle();
    const Engine::Transform* key = At(2, 1)->Items.Get(ItemType::Key)->View->SceneTransform;
    EXPECT_EQ(key->GetLocalScale(), Engine::Vec3(1, 1, 1));
    EXPECT_EQ(key->GetLocalPosition(), Engine::Vec3());
    EXPECT_EQ(key->GetObject().GetParent(), At(2, 1)->Chip->View->SceneObject) << "it rides on the new one";
}

TEST_F(CoverTest, KeysAreLimitedAndCollectedWithTheirChips) {
    // The limit is set before PlayWith, as the keys are dealt out when the level starts: one comes
    // from the record, two more are added to reach 3.
    maxKeys = 3;
    PlayWith(R"({"I": 2, "J": 1, "Type": "Key"})", "");
    EXPECT_EQ(Count(ItemType::Key), 3);
    EXPECT_EQ(field->Keys->NumOnField(), 3);
    Engine::Life<Item> key(At(2, 1)->Items.Get(ItemType::Key));
    int heard = 0;
    struct Counter {
        int& heard;
        void On(Key*) { heard++; }
    } counter{heard};
    // The counter is a local object, so it has to be removed from the listeners before the test
    // ends; otherwise they would be left with a pointer to something that is gone.
    field->Keys->OnCollectListeners.Add(&counter, &Counter::On);
    Blast(2, 1);
    EXPECT_FALSE(key);
    EXPECT_EQ(field->Keys->NumCollected(), 1);
    EXPECT_EQ(heard, 1);
    field->Keys->OnCollectListeners.Remove(&counter, &Counter::On);
    Settle();
    EXPECT_EQ(field->Keys->NumOnField(), 2);

    maxKeys = 0;
    PlayWith(R"({"I": 2, "J": 1, "Type": "Key"})", "");
    EXPECT_EQ(Count(ItemType::Key), 1) << "none are added without a limit";
    ExpectQuiet();
}

TEST_F(CoverTest, NewChipsBringTheKeysThatAreMissingAndNoMore) {
    maxKeys = 3;
    std::string emitters;
    // Only the first column's emitter has a queue, and that queue holds a key. This one counts
    // towards the limit of 3, too.
    for (int col = 0; col < 5; col++)
        emitters += Engine::Format(R"({0}{"I": {1}, "Type": "Emitter"{2}})", col ? ", " : "", col,
            col ? "" : R"(, "Queue": [{"Items": [{"Type": "Key"}]}])");
    PlayWith(R"({"Type": "Key"})", "", {"12345", "34512"},
        R"("Emitters": {"Rules": [{"Id": 0, "Colors": [1, 2, 3, 4]}], "Items": [)" + emitters + "]}, ");
    for (bool plays : {true, true, true, false}) {
        if (!plays) field->StopUserPlaying(FieldStatus::NoSteps);
        for (Cell* cell : field->Cells->List) Blast({cell});
        for (int i = 0; i < 40; i++) {  // each of these plans the fall anew
            Frame();
            // Planning the fall again mustn't deal out keys a second time for chips that are still
            // on their way; three keys at the end show that it doesn't.
            field->SetDirty();
        }
        Settle();
        EXPECT_EQ(Count(ItemType::Key), plays ? 3 : 0) << (plays ? "" : "the level is over");
    }
    ExpectQuiet();
}

TEST_F(CoverTest, NoKeyIsForgottenWhereItsChipIsReplaced) {
    // The limit of 10 is above the eight chips of the board, so whichever chip gets replaced can
    // be expected to carry a key. The number kept by Keys must then agree with the items really
    // there.
    maxKeys = 10;
    for (const char* thrower : {"Well", "Lump", "CandyGenerator", "BeetGenerator"}) {
        SCOPED_TRACE(thrower);
        PlayWith(Engine::Format(R"({"I": 2, "J": 0, "Type": "{0}", "Power": 3})", thrower),
            R"({"Item": "SimpleChip", "Color": 5, "Count": 9})", {"12_41", "34_12"});
        const int keys = Count(ItemType::Key);
        Blast(2, 0);
        Pass(2);
        Settle();
        EXPECT_LT(Count(ItemType::Key), keys);
        EXPECT_EQ(field->Keys->NumOnField(), Count(ItemType::Key));
        ExpectQuiet();
    }
}

TEST_F(CoverTest, AWallFallsAsOneAndCountsForItsGoal) {
    auto stone = [](int col, int power, int group) {
        return Engine::Format(
            R"({"I": {0}, "J": 2, "Type": "BlowZone", "Power": {1}, "Int1": {2}})", col, power, group);
    };
    // Three stones of group 7 with Power 1, 3 and 1 stand beside one of group 8. Hitting the
    // middle one twice breaks nothing; the third hit brings down all of group 7, including the two
    // never hit, and the goal falls from 4 to 1.
    PlayWith(stone(0, 1, 7) + ", " + stone(1, 3, 7) + ", " + stone(2, 1, 7) + ", " + stone(3, 1, 8),
        R"({"Item": "BlowZone"})", {"12345", "34512", "_____"});
    ItemJson record;
    At(1, 2)->Items.Get(ItemType::BlowZone)->CreateJson(record);
    EXPECT_EQ(record.Int1, 7);
    auto shade = [this](int col) { return Picture(*Find(ItemType::BlowZone, col, 2), "m3_blow_zone")->GetColor(); };
    EXPECT_EQ(shade(1), shade(2));
    EXPECT_NE(shade(2), shade(3)) << "one sees what breaks together";
    Blast(1, 2);
    EXPECT_GT(CountBursts(At(1, 2)), 0);
    Blast(1, 2);
    EXPECT_EQ(Count(ItemType::BlowZone), 4);
    EXPECT_EQ(field->Tasks->List[0]->Count, 4);
    Game::Sounds->SetEnabled(true);
    Blast(1, 2);
    EXPECT_TRUE(Heard("m3_blow_zone_destroy_sound"));
    for (int col = 0; col < 4; col++) EXPECT_EQ(CountBursts(At(col, 2)) > 0, col < 3) << col;
    EXPECT_EQ(Count(ItemType::BlowZone), 1);
    EXPECT_EQ(field->Tasks->List[0]->Count, 1);
    Settle();
    ExpectQuiet();
}

TEST_F(CoverTest, ALevelLeftInTheMiddleOfABurstLeavesNothing) {
    maxKeys = 4;
    // 45 frames give bubbles and cocoons time to get under way before the hits. The level is then
    // left at once, one frame later or eight frames later, so that different stages of the bursts
    // are cut off.
    for (int frames : {0, 1, 8}) {
        PlayWith(
            R"({"I": 0, "J": 1, "Type": "Web"}, {"I": 1, "J": 1, "Type": "SoapBubble"}, {"I": 2, "J": 1, "Type": "Cocoon"},
                    {"I": 4, "J": 1, "Type": "SoapBubble"}, {"I": 4, "J": 0, "Type": "Cocoon"}, {"I": 3, "J": 0, "Type": "Well"})",
            R"({"Item": "", "Color": 5, "Count": 3})");
        field->SoapBubbles->OnStep();
        field->Cocoons->OnStep();
        Frames(45);
        Blast(3, 0);
        for (int col = 0; col < 3; col++) Blast(col, 1);
        Frames(frames);
        ExpectToLeaveNothing();
    }
}
