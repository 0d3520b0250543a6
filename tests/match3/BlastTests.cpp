/*
 * Checks what bonuses do to a small board: which cells they hit, how they unite or set each other
 * off, and how they get along with falling chips, fingers and a shaking view. A test builds the
 * board from rows of characters, fires a bonus by a swap, a tap or a direct hit, lets everything
 * settle, and then reads boxes, items, locks or the steps left. Boxes serve as hit counters, since
 * each hit takes one from their power. Cells are named column first, then row, with row 0 on top.
 * Tests that watch a blast under way advance the frames themselves, because settling would run it
 * to its end.
 */
#include "core/Mouse.h"
#include "engine/Camera.h"
#include "engine/Input.h"
#include "engine/Random.h"
#include "match3/DrawnBoardTest.h"
#include "match3/Finger.h"
#include "match3/items/suns/Sun.h"
#include "match3/rules/FieldSteps.h"
#include "match3/rules/FieldUserListener.h"

using namespace Games;

class BlastTest : public DrawnBoardTest {
protected:
    // One blast and its outcome. Tests that look at something other than boxes leave hit empty, as
    // Fire never reads it.
    struct Case {
        const char* name;
        Rows board;
        int from[2], to[2];  // the same cell: tapped
        Rows hit;
    };
    // Builds a fresh board each time, so cases don't see each other's damage, while state kept
    // outside the board does carry over. Both ways of firing return only after the board has
    // settled, so results can be read at once.
    void Fire(const Case& c) {
        Play(c.board);
        Settle();
        Cell *from = At(c.from[0], c.from[1]), *to = At(c.to[0], c.to[1]);
        if (from == to) return SetOff(from);
        field->UserListener->TrySwap(from, to);
        Settle();
    }
    // Hits a cell directly, past the user listener, so it also works on plain chips and where a
    // player's tap would be refused.
    void SetOff(Cell* bonus) {
        // The lock comes before the hit, as the cell has to be marked as being hit when Hit runs.
        // ExpectNothingLeft later checks that such locks are gone.
        bonus->Lock(CellLocks::Hitting);
        bonus->Hit();
        Settle();
    }
    /// How often each box was hit: # once, - never, _ no box left, . no cell.
    Rows ReadHits(const Rows& board) const {
        // Copying the board gives the result the same shape, even where rows differ in length.
        Rows hits = board;
        for (std::size_t row = 0; row < board.size(); row++)
            for (std::size_t col = 0; col < board[row].size(); col++) {
                const Cell* cell = field->Cells->Find(int(col), int(row));
                const Item* box = cell->Items.Get(ItemType::Box);
                // A full box has power 5 and gives index 0, '-'. One hit leaves 4, index 1, '#';
                // two leave 3, index 2, '2'. The power must stay within 1 to 5. Holes are sorted
                // out first and a missing box second, so a null box is never read.
                hits[row][col] = !cell->Items.Bg() ? '.' : !box ? '_' : "-#234"[5 - box->Power];
            }
        return hits;
    }
    // Call it on a settled board. A lock or a count that stays behind wouldn't show in the hit
    // pattern, but could block later moves.
    void ExpectNothingLeft(const char* name) {
        EXPECT_EQ(field->CountActivities(), 0) << name;
        EXPECT_EQ(field->CountActivitiesDelayed(), 0) << name;
        // This count belongs to the class and not to a board, so one sun that fails to sign off
        // would still be felt in later levels.
        EXPECT_EQ(Sun::NumActivated(), 0) << name << ": no cocoon would grow any more";
        for (const Cell* cell : field->Cells->List)
            EXPECT_EQ(cell->Locks, CellLocks::None) << name << " " << cell->Col << "," << cell->Row;
    }
};

// United blasts are centred on the cell swapped to. Two bombs swapped onto (1, 0) reach 4 cells
// each way, which the edges cut to columns 0 to 5 and rows 0 to 4. A single bomb at (6, 5) reaches
// 2: columns 4 to 8, rows 3 to 7. Beams pass over holes and hit the cells beyond.
TEST_F(BlastTest, HitsEachCellOfItsAreaOnce) {
    const Rows full(12, "xxxxxxxxxxxx");
    Rows middle = full, pair = full;
    middle[5][6] = 'B';
    pair[0][0] = pair[0][1] = 'B';
    // The large ones first: those that come after them must be of the usual size again.
    for (const Case& c : std::vector<Case>{{"a light on a bomb at the edge", {"HBxxx", "xxxxx", "xxxxx", "xxxxx"},
                                               {0, 0}, {1, 0}, {"__###", "#####", "###--", "###--"}},
             {"a bomb on a light", {"xxxxxx", "xxxxxx", "xxxxxx", "xxBVxx", "xxxxxx"}, {2, 3}, {3, 3},
                 {"--###-", "--###-", "######", "##__##", "######"}},
             {"two bombs", pair, {0, 0}, {1, 0},
                 {"__####------", "######------", "######------", "######------", "######------", "------------",
                     "------------", "------------", "------------", "------------", "------------", "------------"}},
             {"a light along its row, over a hole", {"xxxxx", "x.Hxx", "xxxxx"}, {2, 1}, {2, 1},
                 {"-----", "#._##", "-----"}},
             {"a light from a corner", {"Vxx", "x.x", ".xx", "xxx"}, {0, 0}, {0, 0}, {"_--", "#.-", ".--", "#--"}},
             {"a bomb in a corner", {"Bxxx", "xxxx", "xx.x", "xxxx"}, {0, 0}, {0, 0}, {"_##-", "###-", "##.-", "----"}},
             {"a bomb", middle, {6, 5}, {6, 5},
                 {"------------", "------------", "------------", "----#####---", "----#####---", "----##_##---",
                     "----#####---", "----#####---", "------------", "------------", "------------", "------------"}},
             {"two lights", {"xxxxx", "xHVxx", "xxxxx", "x..xx", "xxxxx"}, {1, 1}, {2, 1},
                 {"--#--", "#__##", "--#--", "-..--", "--#--"}},
             {"two lights of one kind", {"xxxx", "xHHx", "xxxx"}, {2, 1}, {1, 1}, {"-#--", "#__#", "-#--"}},
             {"two suns", {"SSxx", "x..x", "xxxx"}, {0, 0}, {1, 0}, {"__##", "#..#", "####"}}}) {
        Fire(c);
        EXPECT_EQ(ReadHits(c.board), c.hit) << c.name;
        ExpectNothingLeft(c.name);
    }
    // The bare cells keep the boxes away from both chips, so clearing a chip can't hit a box from
    // beside it. A box loses power only if a sun still strikes the whole board as the pair did.
    const Rows apart = {"S1_xx_2S"};
    Fire({"", apart, {0, 0}, {0, 0}, {}});
    SetOff(At(7, 0));
    EXPECT_EQ(ReadHits(apart), (Rows{"___--___"})) << "after two suns, a single one clears its colour only";
    // The message is evaluated only when the check fails, and then there is at least one error, so
    // errors[0] is never read from an empty list.
    EXPECT_EQ(errors.size(), 0u) << errors[0];
}

// The bomb at (1, 1) reaches 2 cells, so (2, 2) must light up while (4, 1), 3 columns away, stays
// dark in each of the 60 frames.
TEST_F(BlastTest, ABlastLightsUpTheFloorThatItHits) {
    Play({"12345", "3B123", "12345", "34512"});
    Settle();
    auto brightness = [this](int col, int row) {
        return Find(ItemType::Bg, col, row)->View->SceneObject->GetBelow<Engine::SpriteRenderer>()->GetLook().highlight;
    };
    // SetOff would settle the board first, and the glow would be over before it could be measured.
    field->UserListener->HitCellByDoubleClick(At(1, 1));
    float brightest = 0;
    for (int frame = 0; frame < 60; frame++, Frame()) {
        brightest = std::max(brightest, brightness(2, 2));
        EXPECT_EQ(brightness(4, 1), 0);
    }
    EXPECT_GT(brightest, .2f);
    Settle();
    // The extra second gives the glow time to fade out fully, since the last check wants exactly
    // 0.
    Pass(1);
    EXPECT_EQ(brightness(2, 2), 0);
}

TEST_F(BlastTest, BonusesSetEachOtherOff) {
    // A tapped light sets off the bomb, that the next light, and so on; the last one's column is cleared.
    const Rows board = {"xxxxxxx", "HxxBxxx", "xxxxVxx", "xxxxxxx", "xxxxxxx", "xxxxHxB"};
    // The light at (0, 1) sweeps row 1 to the bomb at (3, 1), whose reach of 2 takes in the light
    // at (4, 2). That one sweeps column 4 down to (4, 5), and the light there sweeps row 5 to the
    // bomb at (6, 5).
    Fire({"", board, {0, 1}, {0, 1}, {}});
    for (ItemType type : {ItemType::LightH, ItemType::LightV, ItemType::Bomb}) EXPECT_FALSE(field->Items->Any(type));
    ExpectNothingLeft("chain");
    EXPECT_EQ(errors.size(), 0u) << errors[0];
}

// Each of the two cells holds a bonus, a bubble and a key at once. The swap always goes from left
// to right, so some mixed pairs are listed both ways round to test either bonus as the one that is
// moved.
TEST_F(BlastTest, BonusesUniteUnderBubbles) {
    for (const char* pair : {"HV", "BB", "HB", "SS", "SB", "BS", "PP", "PB", "BP"}) {
        PlayWith(R"({"I": 0, "Type": "SoapBubble"}, {"I": 1, "Type": "SoapBubble"}, {"I": 0, "Type": "Key"},
            {"I": 1, "Type": "Key"})",
            "", {std::string(pair) + "xx", "x..x"});
        Settle();
        field->UserListener->TrySwap(At(0, 0), At(1, 0));
        Settle();
        for (int col : {0, 1}) EXPECT_TRUE(!At(col, 0)->Chip) << pair << ": what stayed looks half united";
        EXPECT_EQ(Count(ItemType::Key), 0) << pair << ": they hang in the air";
        ExpectNothingLeft(pair);
    }
    EXPECT_EQ(errors.size(), 0u) << errors[0];
}

TEST_F(BlastTest, ASunTakesTheColourItIsSwappedWithOrTheMostCommonOne) {
    for (const Case& c : std::vector<Case>{{"swapped with the rare colour", {"S1212", "22323"}, {0, 0}, {1, 0}, {}},
             {"the rare colour dragged onto it", {"S1212", "22323"}, {1, 0}, {0, 0}, {}},
             {"tapped", {"S1212", "22323"}, {0, 0}, {0, 0}, {}}}) {
        Fire(c);
        // The nine chips are two of colour 1, five of colour 2 and two of colour 3. Tapped, the
        // sun takes the five and leaves 4; swapped with a 1, in either direction, it takes the two
        // and leaves 7.
        EXPECT_EQ(Count(ItemType::SimpleChip), c.from[0] == c.to[0] ? 4 : 7) << c.name;
        ExpectNothingLeft(c.name);
    }
    const Rows boxes = {"SB12", "x.x.", "xxxx"};
    Fire({"", boxes, {0, 0}, {1, 0}, {}});
    EXPECT_EQ(ReadHits(boxes), (Rows{"____", "#.#.", "####"})) << "its colour becomes bombs";
    ExpectNothingLeft("sun and bomb");
    EXPECT_FALSE(field->Items->Any(ItemType::Bomb));
    // The web sits on the only coloured chip, at column 3. The sun must break the web, yet the
    // chip below has to stay a plain chip and not turn into a bomb.
    PlayWith(R"({"I": 3, "Type": "Web"})", "", {"SB.1"});
    field->UserListener->TrySwap(At(0, 0), At(1, 0));
    Settle();
    EXPECT_EQ(Count(ItemType::Web), 0);
    EXPECT_EQ(Read(4, 1)[0], "__.1") << "but not what a web holds";
    Play({"SH1313131313", "131313131313"});
    Settle();
    // A fixed seed makes the random choice of light kinds the same in each run, so both kinds turn
    // up reliably.
    Engine::Random::Seed(1);
    field->UserListener->TrySwap(At(0, 0), At(1, 0));
    std::set<ItemType> lights;
    // The lights fire and vanish before the board settles, so each frame is searched and the kinds
    // seen are gathered in a set.
    for (int frame = 0; frame < 120; frame++) {
        Frame();
        for (ItemType type : {ItemType::LightH, ItemType::LightV})
            if (field->Items->Any(type)) lights.insert(type);
    }
    EXPECT_EQ(lights.size(), 2u) << "and lights of both kinds";
    Settle();
    // Clearing the chip at column 3 hits the box beside it, at 4, but not the one at 5. A light
    // left over from the previous pair could sweep along the row and hit both.
    const Rows beside = {"S1.1xx"};
    Fire({"", beside, {0, 0}, {1, 0}, {}});
    EXPECT_EQ(ReadHits(beside), (Rows{"__._#-"})) << "the next sun hits like a match again";
    EXPECT_EQ(errors.size(), 0u) << errors[0];
}

TEST_F(BlastTest, ASunAndACandyDontChangePlaces) {
    PlayWith(R"({"I": 1, "Type": "Candy"})", "", {"S_12", "3434"});
    // The refusal alone isn't enough: after settling, the sun must also be back in the cell it
    // came from.
    EXPECT_FALSE(SwapsByFinger(*field, At(0, 0), At(1, 0)));
    Settle();
    EXPECT_EQ(At(0, 0)->Chip->Type, ItemType::Sun);
    ExpectNothingLeft("swung back");
}

TEST_F(BlastTest, ATappedSunAlsoFindsTheColourOfCratesAndWebs) {
    PlayWith(R"({"I": 1, "J": 0, "Type": "BoxColored", "Color": 5, "Power": 1})", "", {"S_"});
    SetOff(At(0, 0));
    EXPECT_FALSE(field->Items->Any(ItemType::BoxColored)) << "it still has the colour of an earlier level";
    // Colour 2 has six chips and colour 1 only the one under the web. That the web breaks shows
    // that the sun passed over the more common colour.
    PlayWith(R"({"I": 3, "J": 0, "Type": "Web"})", "", {"S2212", "22323"});
    SetOff(At(0, 0));
    EXPECT_EQ(Count(ItemType::Web), 0) << "where only webs are left, the colour below one";
    PlayWith(R"({"I": 1, "J": 0, "Type": "Web"}, {"I": 2, "J": 1, "Type": "Web"})", "", {"S2212", "22323"});
    SetOff(At(0, 0));
    EXPECT_TRUE(Find(ItemType::Web, 2, 1) && !Find(ItemType::Web, 1, 0)) << "of two the more common one";
    // The same layout with colours 2 and 3 exchanged. The web over the common colour must break
    // again, so the choice can't come from the order of the colour numbers.
    PlayWith(R"({"I": 1, "J": 0, "Type": "Web"}, {"I": 2, "J": 1, "Type": "Web"})", "", {"S3313", "33232"});
    SetOff(At(0, 0));
    EXPECT_TRUE(Find(ItemType::Web, 2, 1) && !Find(ItemType::Web, 1, 0));
    // The box at column 6 lies apart behind a hole, but its mere presence brings back the usual
    // choice: the six chips of colour 2 go and the web over the 1 stays.
    PlayWith(R"({"I": 3, "J": 0, "Type": "Web"})", "", {"S2212.x", "22323.."});
    SetOff(At(0, 0));
    EXPECT_EQ(Count(ItemType::Web), 1) << "where there is something else to break, the most common one";

    PlayWith(R"({"I": 2, "J": 0, "Type": "Web"})", "", {"S_1_S"});
    SetOff(At(0, 0));
    EXPECT_EQ(Count(ItemType::SimpleChip), 1) << "the web takes the first hit";
    SetOff(At(4, 0));
    EXPECT_EQ(Count(ItemType::SimpleChip), 0) << "the second sun may take the same colour";
    EXPECT_EQ(errors.size(), 0u) << errors[0];
}

TEST_F(BlastTest, NoMoveIsTakenUntilASunHasDoneItsWork) {
    Play({"S.1.1.1.1", "3343"});
    Settle();
    field->UserListener->HitCellByDoubleClick(At(0, 0));
    Pass(.2f);
    // Swapping these two turns 3343 into 3334, a match of three. The move is valid in itself, so
    // only the working sun can be the reason for its refusal.
    EXPECT_FALSE(SwapsByFinger(*field, At(2, 1), At(3, 1)));
    Settle();
    EXPECT_TRUE(SwapsByFinger(*field, At(2, 1), At(3, 1)));
}

/// Else chips would fall into the beam.
TEST_F(BlastTest, NothingFallsUntilALightHasClearedItsWholeLine) {
    Play({"121212121212", "H34343434343"});
    Settle();
    field->UserListener->HitCellByDoubleClick(At(0, 1));
    Pass(.4f);
    // The upper row must still be whole while the beam runs below it. Once settled, it has dropped
    // into the cleared row and left the top one empty.
    EXPECT_EQ(Read(12, 2)[0], "121212121212");
    Settle();
    EXPECT_EQ(Read(12, 2)[0], "____________");
    Rows rows;
    for (int row = 0; row < 12; row++) rows.push_back(row % 2 ? "43" : "34");
    // The light replaces the top chip of column 1. The rows alternate between 34 and 43, so
    // nothing matches by itself, and column 0 stands full beside the column being cleared.
    rows[0] = "3V";
    Play(rows);
    Settle();
    field->UserListener->HitCellByDoubleClick(At(1, 0));
    Pass(.4f);
    for (int row = 0; row < 12; row++) EXPECT_FALSE(At(0, row)->Locked()) << "nor aside into a column";
}

TEST_F(BlastTest, ABonusWaitsForTheMatchThatItsSwapMakes) {
    Play({"2P13", "3142", "2134"}, R"("Steps": 9, "Tasks": [{"Item": "SimpleChip", "Color": 1, "Count": 9}])");
    Settle();
    // The 1 moves to (1, 0) and completes column 1 with the two below it. All three must count
    // towards the task, 9 - 3 = 6, before the bonus clears anything.
    field->UserListener->TrySwap(At(1, 0), At(2, 0));
    Settle();
    EXPECT_EQ(field->Tasks->List[0]->Count, 6);

    Play({"2134", "3142", "2S13.552", "3142...5"});  // the right end offers a move, else all would be shuffled
    Settle();
    // The 1 moves to (1, 2) and makes four in column 1, which earns a light. The sun was swapped
    // with that same colour, so it would clear the four first if it didn't wait.
    field->UserListener->TrySwap(At(1, 2), At(2, 2));
    Settle();
    EXPECT_TRUE(field->Items->Any(ItemType::LightH) || field->Items->Any(ItemType::LightV))
        << "what four in a row make isn't lost to a sun of their colour";
}

// A chip of colour 1 rests on a box in column 3. Killing the box starts its fall, and the sun or
// altar goes off while it is still on its way. The chip must be gone in the end, wherever it was
// when the blast began.
TEST_F(BlastTest, SunsAndAltarsWaitForChipsThatStillFall) {
    for (const std::string corner : {"S1", "SS", "S_", "__"}) {
        Rows rows(12, "..._._");  // a long way down, and from there once more
        rows[0] = corner + ".1._";
        const bool altar = corner == "__";
        rows[1] = altar ? "__.x._" : "...x._";
        PlayWith(std::string(R"({"I": 3, "J": 11, "Type": "TeleportIn", "Int1": 5})") +
                (altar ? R"(, {"Type": "Altar"})" : ""),
            "", rows);
        if (altar)
            for (int button = 0; button < 7; button++) Blast(0, 0);
        At(3, 1)->Items.Get(ItemType::Box)->Kill();
        At(3, 1)->Refresh();
        // One frame lets the fall begin, so the blast meets a moving chip and not a resting one.
        Frame();
        if (corner[1] == '_') Blast(0, 0);
        else field->UserListener->TrySwap(At(0, 0), At(1, 0));
        Settle();
        EXPECT_EQ(Count(ItemType::SimpleChip), 0) << corner;
    }
}

TEST_F(BlastTest, ASunLeavesNoTraceInACellThatWasLetGo) {
    Play({"1212", "2121"});
    Settle();
    At(1, 0)->HitBySun(Hitting::Create(HittingType::BySun, 2));
    // Read straight after the call, since settling could clear the value and hide a trace that was
    // left.
    EXPECT_EQ(At(1, 0)->HittingItemType, ItemType::None) << "a match would look for its chip";
    Settle();
    ExpectNothingLeft("sun");
}

TEST_F(BlastTest, ATapFiresABonusAndAFingerThatSlidesOntoItOverACornerDoesnt) {
    Play({"1212", "3B43"});
    Settle();
    const int moves = field->Steps->Left();
    // The slide from (0, 0) comes first and must cost nothing, as the bomb has to be there still
    // for the real tap from its own cell, which costs one step.
    for (int from : {0, 1}) {
        Game::Mouse->OnMouseDownListeners(FingerOn(At(from, from)));
        Game::Mouse->OnMouseUpListeners(FingerOn(At(1, 1)));
        EXPECT_EQ(field->Steps->Left(), moves - from);
    }
}

TEST_F(BlastTest, ATouchThatThePhoneTakesAwayFiresNothing) {
    // This test goes through the engine's touch input instead of calling the mouse listeners, so
    // the mouse has to be set up to receive it.
    Game::Mouse->Init();
    Play({"1212", "3B43"});
    Settle();
    const int moves = field->Steps->Left();
    const Engine::Vec2 bomb = FingerOn(At(1, 1));
    // The cancelled touch goes first, because the ended one uses up the bomb. The comparison
    // counts as 0 or 1, the steps that each should cost.
    for (auto end : {Engine::TouchPhase::Canceled, Engine::TouchPhase::Ended}) {
        for (auto phase : {Engine::TouchPhase::Began, end}) {
            Engine::Input::Push({0, phase, bomb});
            Frame();
        }
        EXPECT_EQ(field->Steps->Left(), moves - (end == Engine::TouchPhase::Ended));
    }
}

TEST_F(BlastTest, AFingerThatRestsWhereABonusAppearsDoesntFireIt) {
    Play({"1121", "2312"});
    Settle();
    // The 1 moves up to (2, 0) and makes four in the top row, so a light will appear in that cell.
    field->UserListener->TrySwap(At(2, 1), At(2, 0));
    const int moves = field->Steps->Left();
    const Engine::Vec2 place = FingerOn(At(2, 0));
    // In the first round the finger goes down before the light exists, and lifting it costs
    // nothing. In the second it goes down on the finished light, so lifting it fires the light for
    // one step.
    for (int spent : {0, 1}) {
        Game::Mouse->OnMouseDownListeners(place);
        Settle();
        ASSERT_TRUE(field->Items->Any(ItemType::LightV) || field->Items->Any(ItemType::LightH));
        Game::Mouse->OnMouseUpListeners(place);
        EXPECT_EQ(field->Steps->Left(), moves - spent);
    }
}

TEST_F(BlastTest, ABonusOnItsWayTakesNoTap) {
    Play({"B2", "34"});
    Settle();
    EXPECT_TRUE(SwapsByFinger(*field, At(0, 0), At(1, 0)));
    for (int frames = 0; frames < 5; frames++) {
        for (int col : {0, 1}) TapsByFinger(At(col, 0));
        Frame();
    }
    Settle();
    // The level starts with 9 steps and the swap takes one. The taps on both cells during its five
    // frames must take none.
    EXPECT_EQ(field->Steps->Left(), 8);
    ExpectNothingLeft("tapped on its way");
    EXPECT_EQ(errors.size(), 0u) << errors[0];
}

TEST_F(BlastTest, AFingerMeansTheSameCellWhileTheBoardShakes) {
    Play({"1212", "3434"});
    Settle();
    // A point at 95% of the way from the centre of the cell to its side. Even a small shift of the
    // view would put it over the neighbour, if the search followed the shaken board.
    const Engine::Vec2 edge = At(1, 0)->PosGlobal().XY() + Engine::Vec2(.95f * Cell::SizeHalf, 0);
    field->View->PlayShakeEffect(.5f, .4f);
    for (int frame = 0; frame < 20; frame++) {
        Frame();
        EXPECT_EQ(field->FindCellUnderMouse(Engine::Camera::WorldToScreen(edge)), At(1, 0));
    }
}

TEST_F(BlastTest, ABeamKeepsToItsRowWhileTheBoardShakes) {
    Play({"12121", "34H43"});
    Settle();
    field->View->PlayShakeEffect(1, .5f);
    Pass(.1f);
    // Hit by hand and not with SetOff, which would settle the board, and the beam would be gone
    // before it could be looked up.
    At(2, 1)->Lock(CellLocks::Hitting);
    At(2, 1)->Hit();
    const Engine::SceneObject* beam = field->View->SceneObject->Find("GlintmereM3LightEffectView");
    ASSERT_TRUE(beam);
    for (int frame = 0; frame < 5; frame++) {
        Frame();
        EXPECT_FLOAT_EQ(beam->GetTransform().GetLocalPosition().y, At(2, 1)->Pos.y);
    }
}

TEST_F(BlastTest, ABonusThatFallsWhereAChipWasSelectedIsntSwapped) {
    constexpr int moves = 9;
    for (int hit : {1, 2}) {  // the chosen chip itself, or the one below it
        Play({"B2", "13", "24"});
        Settle();
        TapsByFinger(At(0, 1));
        // Either hit leaves a gap in column 0 that brings the bomb down to (0, 1), the cell that
        // was selected. The selection must not pass to the bomb, so the next tap only selects the
        // chip at (1, 1).
        SetOff(At(0, hit));
        ASSERT_EQ(At(0, 1)->Chip->Type, ItemType::Bomb);
        TapsByFinger(At(1, 1));
        EXPECT_EQ(field->Steps->Left(), moves);
        TapsByFinger(At(0, 1));
        EXPECT_EQ(field->Steps->Left(), moves - 1) << "but a chip that is still there is";
    }

    Play({"1B", "34"});
    Settle();
    TapsByFinger(At(0, 0));
    SetOff(At(0, 0));
    ASSERT_FALSE(At(0, 0)->Chip);
    // Only the press is sent, because lifting the finger over the bomb would fire it and spend a
    // step for another reason.
    Game::Mouse->OnMouseDownListeners(FingerOn(At(1, 0)));
    EXPECT_EQ(field->Steps->Left(), moves) << "nor into the gap that a selected chip has left";
}

TEST_F(BlastTest, ASunWithoutAColourIsNoMoveAndKeepsNobodyFromOne) {
    // There is no coloured chip here, so the sun has nothing to take. Killing the box lets both
    // bonuses drop one row, and the bomb lands in the cell where the sun was refused.
    Play({"B", "S", "x"});
    Settle();
    const int moves = field->Steps->Left();
    field->UserListener->HitCellByDoubleClick(At(0, 1));
    EXPECT_EQ(field->Steps->Left(), moves);
    At(0, 2)->Items.Get(ItemType::Box)->Kill();
    At(0, 2)->Refresh();
    Settle();
    ASSERT_EQ(At(0, 1)->Chip->Type, ItemType::Bomb) << "in the sun's old place";
    field->UserListener->HitCellByDoubleClick(At(0, 1));
    EXPECT_EQ(field->Steps->Left(), moves - 1);
}

TEST_F(BlastTest, TwoSunsHitTheGroundOnce) {
    std::string sand;
    for (int col = 0; col < 4; col++)
        sand += Engine::Format(R"({0}{"I": {1}, "J": 0, "Type": "Sand", "Power": 2})", col ? ", " : "", col);
    PlayWith(sand, "", {"SS12", "3451"});
    field->UserListener->TrySwap(At(0, 0), At(1, 0));
    Settle();
    for (int col = 0; col < 4; col++) {
        const Item* left = At(col, 0)->Items.Get(ItemType::Sand);
        // Sand that is gone counts as 0, so two hits fail the check instead of reading a null
        // item. One hit takes it from 2 to 1.
        EXPECT_EQ(left ? left->Power : 0, 1) << col;
    }
}

TEST_F(BlastTest, ATappedBonusHitsTheGroundUnderItOnce) {
    for (const char* row : {"B1.x", "H1.x", "P1.x", "S1.x"}) {
        PlayWith(R"({"I": 0, "J": 0, "Type": "Sand", "Power": 2})", R"({"Item": "Box"})", {row, "34"});
        field->UserListener->HitCellByDoubleClick(At(0, 0));
        Settle();
        const Item* left = At(0, 0)->Items.Get(ItemType::Sand);
        EXPECT_EQ(left ? left->Power : 0, 1) << row;
    }
}

TEST_F(BlastTest, ABonusThatAnotherSetsOffAlsoHitsTheGroundUnderIt) {
    for (const char* row : {"BP1.x", "BH1.x", "BB1.x", "BS1.x"}) {
        PlayWith(R"({"I": 1, "J": 0, "Type": "Sand", "Power": 2})", R"({"Item": "Box"})", {row, "34"});
        field->UserListener->HitCellByDoubleClick(At(0, 0));
        Settle();
        // The first bomb reaches the cell beside it and takes the sand from 2 to 1; the second
        // bonus, going off on top of it, takes it to 0.
        EXPECT_EQ(Count(ItemType::Sand), 0) << row << ": by both blasts";
    }
}

TEST_F(BlastTest, ChipsUnderWebsLieInTheirPlacesAfterASun) {
    PlayWith(R"({"I": 1, "Type": "Web"}, {"I": 2, "J": 1, "Type": "Web"})", "", {"S1212", "34143"});
    // The colour is set beforehand, so the sun is sure to go for the 1s, two of which lie under
    // webs. The cast is valid because the board has a sun at (0, 0).
    static_cast<Sun*>(At(0, 0)->Chip)->ColorToHit = 1;
    field->UserListener->HitCellByDoubleClick(At(0, 0));
    // The shake is started anew every 0.2 seconds for two seconds, so the sun works on a moving
    // board. Afterwards each chip must stand exactly at its cell again.
    for (int shakes = 0; shakes < 10; shakes++) {
        field->View->PlayShakeEffect(.3f, .5f);
        Pass(.2f);
    }
    Settle();
    EXPECT_EQ(Count(ItemType::Web), 0);
    for (const Item* chip : field->Items->Find(ItemType::SimpleChip)) EXPECT_EQ(chip->View->Pos(), chip->Cell->Pos);
}

TEST_F(BlastTest, ASunMayTakeTheColourOfOneThatWasLeftAtWork) {
    // The first level is dropped after 0.2 seconds, with its sun still busy; the second is played
    // to the end. If colour 1 stayed marked as taken, the second sun would find nothing to clear
    // and both chips would remain.
    for (bool left : {true, false}) {
        Play({"S.1.1"});
        Settle();
        field->UserListener->HitCellByDoubleClick(At(0, 0));
        if (left) Pass(.2f);
        else Settle();
    }
    EXPECT_EQ(Count(ItemType::SimpleChip), 0);
}
