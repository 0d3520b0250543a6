/*
 * Checks which chips make a match and what bonus comes of it, and then how moves, taps and drags
 * are carried out and shown. The first two tests build a board from text, fill its Matches and
 * count them, without playing it. The others play a drawn board, move chips through the
 * UserListener or by finger, wait until it settles, and read the rows or the steps left. Digits in
 * the rows are chip colours, and nothing refills the cells, so holes stay as '_'.
 */
#include "match3/DrawnBoardTest.h"
#include "match3/Finger.h"
#include "match3/rules/FieldMatches.h"
#include "match3/rules/FieldSteps.h"
#include "match3/rules/FieldUserListener.h"

using namespace Games;

/// What the matches of a board make and which cells they take: "Bomb 5".
TEST_F(BoardTest, MakesBonusesByShape) {
    // Each match is written as the name of its bonus and its number of cells; SimpleChip stands
    // for a match that makes no bonus.
    struct Case {
        std::vector<std::string> rows;
        std::vector<std::string> matches;
    };
    // Where shapes meet, the strongest names the bonus but takes the cells of the rest: five in a
    // line with a cross stay a Sun with 5 + 2 = 7 cells, and four in a row joined to a square are
    // a LightV with 6. A row and a column of four that share a corner make a Bomb of 4 + 4 - 1 =
    // 7. A chip that merely touches, in no line or square, is left out.
    for (const Case& c : std::vector<Case>{{{"112", "211"}, {}}, {{"111"}, {"SimpleChip 3"}}, {{"1111"}, {"LightV 4"}},
             {{"1", "1", "1", "1"}, {"LightH 4"}}, {{"11111"}, {"Sun 5"}}, {{"111111"}, {"Sun 6"}},
             {{"111", "122", "133"}, {"Bomb 5"}}, {{"111", "212", "313"}, {"Bomb 5"}},
             {{"212", "111", "212"}, {"Bomb 5"}}, {{"11111", "22122", "33133"}, {"Sun 7"}},
             {{"11", "11"}, {"Spinner 4"}}, {{"111", "112"}, {"Spinner 5"}}, {{"1111", "1122"}, {"LightV 6"}},
             {{"111", "221"}, {"SimpleChip 3"}}, {{"1111.", "...1.", "...1.", "...1."}, {"Bomb 7"}},
             {{"111.222"}, {"SimpleChip 3", "SimpleChip 3"}},
             {{"111", "222", "111"}, {"SimpleChip 3", "SimpleChip 3", "SimpleChip 3"}}, {{"11_1"}, {}}}) {
        Construct(TextBoard::Json(c.rows));
        field->Matches->Fill();
        std::vector<std::string> found;
        for (int i = 0; i < field->Matches->Count(); i++) {
            const Match& match = (*field->Matches)[i];
            found.push_back(Engine::EnumName(match.Bonus) + " " + std::to_string(match.Cells.size()));
        }
        // The order counts as well when a board has several matches.
        EXPECT_EQ(found, c.matches) << testing::PrintToString(c.rows);
    }
}

TEST_F(BoardTest, KeepsAMatchWaitingForAFallingNeighbour) {
    Construct(TextBoard::Json({"1113"}));
    // With -2 in the next column, the three ones aren't counted although they are in line. Once
    // that column has its colour 3 again and Fill has run anew, they are one match.
    field->Cells->MatchColors(3, 0) = -2;
    field->Matches->Fill();
    EXPECT_EQ(field->Matches->Count(), 0);
    field->Cells->MatchColors(3, 0) = 3;
    field->Matches->Fill();
    EXPECT_EQ(field->Matches->Count(), 1);
}

/// The player drags from one cell into the next.
TEST_F(DrawnBoardTest, LetsAMoveStandOrSwingsItBack) {
    // Cells are given as column and row. The expected rows are those after matches have gone and
    // chips have fallen, not those right after the swap.
    struct Case {
        Rows rows;
        int from[2], to[2];
        bool stands;
        Rows after;  // with what has fallen
    };
    // In the first case the swap makes the rows 232 and 111; the ones vanish and the upper row
    // falls, which leaves ___ over 232.
    for (const Case& c : std::vector<Case>{{{"212", "131"}, {1, 0}, {1, 1}, true, {"___", "232"}},
             {{"212", "131"}, {1, 1}, {1, 0}, true, {"___", "232"}},
             {{"212", "131"}, {0, 0}, {0, 1}, false, {"212", "131"}},
             {{"2112", "1331"}, {0, 0}, {0, 1}, true, {"___2", "2331"}},  // three in the upper row
             {{"1_11"}, {0, 0}, {1, 0}, true, {"____"}},                  // into an empty cell
             {{"1_21"}, {0, 0}, {1, 0}, false, {"1_21"}}, {{"1.11"}, {0, 0}, {1, 0}, false, {"1.11"}},
             {{"1211", "3433"}, {0, 0}, {1, 0}, true, {"2___", "3433"}},
             {{"11211", "33133"}, {2, 0}, {2, 1}, true, {"__S__", "33233"}},  // the bonus comes where the player was
             {{"1211", "3133"}, {1, 1}, {1, 0}, true, {"_V__", "3233"}},
             {{"B2", "34"}, {0, 0}, {1, 0}, true, {"__", "__"}},  // fires in its new cell,
             {{"B2", "34"}, {1, 0}, {0, 0}, true, {"__", "__"}},  // also when the other one was dragged
             {{"2P3.x", "342.."}, {0, 0}, {1, 0}, true, {"__3._", "_42.."}}}) {
        Play(c.rows);
        Settle();
        const int moves = field->Steps->Left();
        field->UserListener->TrySwap(At(c.from[0], c.from[1]), At(c.to[0], c.to[1]));
        Settle();
        // A move that stands counts as 1 and costs one step; one that is swung back is free.
        EXPECT_EQ(field->Steps->Left(), moves - c.stands) << testing::PrintToString(c.rows);
        EXPECT_EQ(Read(int(c.rows[0].size()), int(c.rows.size())), c.after);
    }
    // The message is only put together when the check fails, so errors[0] isn't read from an empty
    // list.
    EXPECT_EQ(errors.size(), 0u) << errors[0];
}

TEST_F(DrawnBoardTest, ChipsGlideToEachOthersPlacesAndBackWhereThatMakesNothing) {
    // To the right, 1211 becomes 2111 and the move stands. Downwards, the rows become 3211 and
    // 1433, without a match, so both chips must glide back as well.
    for (int row : {0, 1}) {
        Play({"1211", "3433"});
        Settle();
        Chip *first = At(0, 0)->Chip, *second = row ? At(0, 1)->Chip : At(1, 0)->Chip;
        field->UserListener->TrySwap(first->Cell, second->Cell);
        EXPECT_LT(FollowUntilStill({first, second}), .5f) << "a chip leaps";
    }
}

TEST_F(DrawnBoardTest, AFrameShowsWhichChipTheFingerHasChosen) {
    Play({"12345", "34512"});
    Settle();
    // With the default of 0 even a faint frame is found, which suits the checks that one has gone;
    // .9 asks for one that is fully seen.
    auto framed = [this](float alpha = 0) { return CellsWith("m3_cell_selector", alpha); };
    const Places chosen{{1, 0}}, other{{4, 0}};
    Game::Mouse->OnMouseDownListeners(FingerOn(At(1, 0)));
    EXPECT_EQ(framed(.9f), chosen);
    Game::Mouse->OnMouseUpListeners(FingerOn(At(1, 0)));
    for (int frames = 0; frames < 30; frames++, Frame()) ASSERT_EQ(framed(.9f), chosen) << "it blinks";
    TapsByFinger(At(4, 0));
    Pass(.5f);
    EXPECT_EQ(framed(), other);
    // A chosen chip is given up after a while without a second tap, and its frame goes with it.
    Pass(2);
    EXPECT_EQ(framed(), Places());
    TapsByFinger(At(1, 0));
    TapsByFinger(At(2, 0));
    Pass(1);
    EXPECT_EQ(framed(), Places()) << "they have changed places";
}

TEST_F(DrawnBoardTest, WhatCantBeMovedGetsNoFrame) {
    PlayWith(R"({"I": 3, "J": 1, "Type": "Box"}, {"I": 4, "J": 1, "Type": "Ice"})", "", {"12345_", "34512."});
    // The box, the ice and the empty cell are each pressed after a chip was chosen, so the old
    // choice has to be dropped and no new one made.
    for (const Cell* cell : {At(3, 1), At(4, 1), At(5, 0)}) {
        TapsByFinger(At(0, 0));
        Game::Mouse->OnMouseDownListeners(FingerOn(cell));
        EXPECT_FALSE(CellsWith("m3_cell_selector").contains({cell->Col, cell->Row}));
        Game::Mouse->OnMouseUpListeners(FingerOn(cell));
        Pass(.5f);
        EXPECT_EQ(CellsWith("m3_cell_selector"), Places()) << "nor does the chip chosen before keep its own";
    }
}

TEST_F(DrawnBoardTest, ABonusComesWhereTheLastChipOfItsMatchHasLanded) {
    // The chip in column 2 falls one row and completes the line of four, so the LightV appears
    // there and not at an end of the row.
    Play({"..1.", "11_1"});
    Settle();
    EXPECT_EQ(Read(4, 2), (Rows{".._.", "__V_"}));
    // The swap lifts the bubbled chip into the upper row, where it completes four ones. The bubble
    // bursts instead of its chip, so the LightV has to take another cell.
    PlayWith(R"({"I": 1, "J": 1, "Type": "SoapBubble"})", "", {"1211", "3133"});
    field->UserListener->TrySwap(At(1, 1), At(1, 0));
    Settle();
    EXPECT_EQ(Count(ItemType::LightV), 1);
    EXPECT_EQ(Read(2, 1)[0][1], '1') << "but never where a bubble has kept its chip";
}

TEST_F(DrawnBoardTest, ChipsSwapOnlyWithTheirNeighbours) {
    // Putting either wanted chip into the gap would make 1112 of the second row. The move would
    // stand if it were allowed, so the nine steps left show that it was refused.
    Play({"3143", "2112", "3443", "1334"});
    Settle();
    const Cell* gap = At(0, 1);
    for (const Cell* wanted : {At(1, 0), At(0, 3)}) {  // over a corner, and two cells away
        EXPECT_FALSE(SwapsByFinger(*field, wanted, gap));
        for (const Cell* cell : {wanted, gap}) TapsByFinger(cell);
        EXPECT_EQ(field->Steps->Left(), 9);
    }
}

TEST_F(DrawnBoardTest, AFallingBonusCantBeCaught) {
    Play({"B", "_211", "_", "_", "_"});
    const Chip* falling = At(0, 0)->Chip;
    do {
        // The bomb passes column 0 on its way down, and each frame in which it counts as being in
        // row 1 is tried. The check comes before Frame, so the start of the fall isn't missed.
        if (At(0, 1)->Chip == falling) EXPECT_FALSE(SwapsByFinger(*field, At(0, 1), At(1, 1)));
        Frame();
    } while (falling->Moving);
    EXPECT_EQ(falling->Cell, At(0, 4));
}

TEST_F(DrawnBoardTest, TwoTapsSwapUnlessTheFirstIsLongAgo) {
    // Swapping the two makes 2111, a move that stands, so it costs one of the nine steps. After
    // 2.5 seconds the first tap is forgotten and the second only chooses a chip.
    for (float pause : {.5f, 2.5f}) {
        Play({"1211", "3433"});
        Settle();
        TapsByFinger(At(0, 0));
        Pass(pause);
        TapsByFinger(At(1, 0));
        EXPECT_EQ(field->Steps->Left(), pause < 2 ? 8 : 9);
    }
}
