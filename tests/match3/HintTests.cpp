/*
 * Checks which move the board picks as a hint, how that hint looks on screen, and what becomes of
 * a board with no move left. The BoardTest cases build a field from rows of text and start the
 * hint searches by hand. The DrawnBoardTest cases play a board, let time pass in frames, and read
 * chip positions, scales and marked cells. Both find the hint in field->Hints, and SetDirty is how
 * the drawn cases end it.
 */
#include "core/SoundsManager.h"
#include "engine/Random.h"
#include "match3/DrawnBoardTest.h"
#include "match3/board/ChipDeform.h"
#include "match3/rules/FieldHints.h"
#include "match3/rules/IM3Level.h"

using namespace Games;

TEST_F(BoardTest, HintsTheBestMove) {
    struct Case {
        std::vector<std::string> rows;
        const char* shown;  // what the hinted swap makes; none for no hint
        bool hint;          // true when no reshuffle is needed
    };
    // The better move must win wherever it lies. In the first board, swapping the first two chips
    // of the top row gives only 2111, while swapping column 1 with the row below gives 1111 over
    // 2222, hence LightV. In the third, a plain three can be made in the upper rows, yet the lower
    // five is expected.
    for (const Case& c : std::vector<Case>{{{"1211", "2122"}, "LightV", true},
             {{"11211", "34143", "......", "5454.", "4545."}, "Sun", true},  // before the square below
             {{"1213", "2142", "......", "33433", "44344"}, "Sun", true},
             {{"1_11"}, "SimpleChip", true},                              // a chip slides into an empty cell
             {{"1_11.", ".....", "22B22", "33133"}, "SimpleChip", true},  // before a sun that moves a bonus
             {{"22B22", "33244"}, "Sun", true}, {{"1234", "3412"}, nullptr, false},
             {{"1B34", "3412"}, nullptr, true},  // the bomb can be tapped
             {{"S134", "3412"}, nullptr, false}}) {
        for (int seed = 0; seed < 8; seed++) {
            // The seed is set before the board is built, so the outcome may depend on chance
            // neither there nor in the search.
            Engine::Random::Seed(std::uint64_t(seed));
            Construct(TextBoard::Json(c.rows));
            EXPECT_EQ(field->Hints->TryStartEnabledHint(), c.hint) << testing::PrintToString(c.rows);
            const Hint& hint = field->Hints->Current();
            ASSERT_EQ(hint.Active(), c.shown != nullptr) << testing::PrintToString(c.rows);
            if (!c.shown) continue;
            // Works the result out again from the colours and the two cells, so a hint whose cells
            // make something else than the best move is caught.
            ItemType made =
                FieldHints::CalcMatchTypeAfterSwap(field->Cells->MatchColors, hint.CellFrom(), hint.CellTo());
            EXPECT_EQ(Engine::EnumName(made), c.shown) << testing::PrintToString(c.rows);
        }
    }
}

TEST_F(BoardTest, HintsTwoSunsWhenNothingElseIsLeft) {
    Construct(TextBoard::Json({"SS34", "3412"}));
    EXPECT_FALSE(field->Hints->TryStartEnabledHint());
    EXPECT_TRUE(field->Hints->TryStartAdditionalEnabledHint());
    EXPECT_TRUE(field->Hints->Current().Active());
    // A lone sun is a move while there is a colour to hit.
    for (const auto& [row, fires] : {std::pair{"S.3", true}, {"Sxx", false}}) {
        Construct(TextBoard::Json({row}));
        EXPECT_FALSE(field->Hints->TryStartEnabledHint());
        EXPECT_EQ(field->Hints->TryStartAdditionalEnabledHint(), fires) << row;
    }
    Construct(TextBoard::Json({"1234"}));
    EXPECT_FALSE(field->Hints->TryStartEnabledHint());
    EXPECT_FALSE(field->Hints->TryStartAdditionalEnabledHint());
}

TEST_F(DrawnBoardTest, NudgesTheChipsUntilSomethingHappens) {
    Play({"1211", "3433"});
    Settle();
    const Hint& hint = field->Hints->Current();
    ASSERT_TRUE(hint.Active());
    Cell* from = hint.CellFrom();
    auto moved = [&] { return from->Chip->View->Pos() != from->Pos; };
    // Stops .2 seconds short of the delay, then goes .3 past it, so the nudge must begin within
    // that half second.
    Pass(field->Settings.HintDelay - .2f);
    EXPECT_FALSE(moved());
    Pass(.5f);
    EXPECT_TRUE(moved());
    field->SetDirty();
    // No frame runs after SetDirty, so the chip must be back in its cell, and the hint ended,
    // within that call.
    EXPECT_FALSE(moved());
    EXPECT_FALSE(hint.Active());
}

TEST_F(DrawnBoardTest, AHintFramesTheTwoAndThoseTheyWillMatch) {
    struct Case {
        Rows board;
        Places two, others;
        int mover[2];  // which of the two will match
    };
    // In the fourth board the left 1 of the lower row goes right and makes a square: .11 over 121
    // becomes .11 over 211. So the pair is (0, 1) and (1, 1), the three other 1s get the selector,
    // and the mover is (0, 1).
    for (const Case& c : std::vector<Case>{{{"1211", "3434"}, {{0, 0}, {1, 0}}, {{2, 0}, {3, 0}}, {0, 0}},
             {{"1121", "3434"}, {{2, 0}, {3, 0}}, {{0, 0}, {1, 0}}, {3, 0}},
             {{"212", "131"}, {{1, 0}, {1, 1}}, {{0, 1}, {2, 1}}, {1, 0}},
             {{".11", "121"}, {{0, 1}, {1, 1}}, {{1, 0}, {2, 0}, {2, 1}}, {0, 1}},
             {{"11.", "121"}, {{1, 1}, {2, 1}}, {{0, 0}, {1, 0}, {0, 1}}, {2, 1}},
             {{"121", ".11"}, {{0, 0}, {1, 0}}, {{2, 0}, {1, 1}, {2, 1}}, {0, 0}},
             {{"121", "11."}, {{1, 0}, {2, 0}}, {{0, 0}, {0, 1}, {1, 1}}, {2, 0}}}) {
        Play(c.board);
        Settle();
        Pass(field->Settings.HintDelay + .3f);
        EXPECT_EQ(CellsWith("m3_hint_pair"), c.two);
        EXPECT_EQ(CellsWith("m3_cell_selector"), c.others);
        for (auto [col, row] : c.two) {
            const M3View& view = *At(col, row)->Chip->View;
            EXPECT_NE(view.Pos(), At(col, row)->Pos) << "both stir";
            EXPECT_EQ(view.SceneTransform->GetLocalScale().x > 1, col == c.mover[0] && row == c.mover[1]);
        }
        field->SetDirty();
        Pass(.3f);
        EXPECT_TRUE(CellsWith("m3_hint_pair").empty() && CellsWith("m3_cell_selector").empty());
    }
}

TEST_F(DrawnBoardTest, NudgesNothingDuringALesson) {
    struct Lesson final : IM3Level {
        bool goesOn = true;
        bool IsTeaching() const override { return goesOn; }
        void OnLevelStartWin() override {}
        void OnLevelTasksComplete(Engine::Call<void()>) override {}
        void OnLevelWin(int) override {}
    } lesson;
    // The field is given the address of a local, so it must be reset before the test ends.
    field->Level = &lesson;
    Play({"1211", "3433"});
    Settle();
    const Cell* from = field->Hints->Current().CellFrom();
    // The hint is there all along and only the nudge is withheld: once the lesson ends, the same
    // chip must stir without a new move.
    for (bool goesOn : {true, false}) {
        lesson.goesOn = goesOn;
        Pass(field->Settings.HintDelay + .5f);
        EXPECT_EQ(from->Chip->View->Pos() == from->Pos, goesOn);
    }
    field->Level = nullptr;
}

TEST_F(DrawnBoardTest, WhatAHintSwellsNeverLeaps) {
    for (bool touched : {false, true}) {
        Play({"1211", "3433"});
        Settle();
        const Cell* cell = field->Hints->Current().CellFrom();
        Engine::Transform* view = cell->Chip->View->SceneTransform;
        ChipDeform& deformation = *cell->Chip->Deformation;
        auto size = [&] { return view->GetLocalScale().x; };
        auto swell = [&] {
            for (int i = 0; i < 600 && size() < 1.13f; i++) Frame();
        };
        // Steps frame by frame and compares each size with that of the frame before: no more than
        // .06 of change, and less than a fifth of a cell away from its place.
        auto follow = [&](float seconds) {
            for (float last = size(); seconds > 0; seconds -= 1 / 60.f, last = size()) {
                Frame();
                ASSERT_NEAR(size(), last, .06f);
                ASSERT_LT((view->GetLocalPosition() - cell->Pos).XY().Length(), .2f * Cell::Size);
            }
        };
        if (touched) {
            swell();
            deformation.Hold(view, cell->Pos);
            follow(.1f);
            deformation.LetGo();
            follow(1);
        }
        swell();
        field->SetDirty();
        // Checked before any frame runs: SetDirty must leave the size about where the hint had it,
        // to shrink over the next half second to exactly 1.
        EXPECT_GT(size(), 1.1f);
        follow(.5f);
        EXPECT_EQ(size(), 1);
    }
}

TEST_F(DrawnBoardTest, TheChipsOfADeadBoardFlyToTheirNewPlaces) {
    field->SetLevelNumber(1);
    Game::Sounds->SetEnabled(true);
    Play({"1212", "3434", "1212", "3434"});
    Item* key = Put(ItemType::Key, At(0, 0));
    key->Draw(At(0, 0)->Chip->View->SceneObject, {});
    std::vector<Chip*> chips;
    for (Item* chip : field->Items->Find(ItemType::SimpleChip)) chips.push_back(static_cast<Chip*>(chip));
    const int depth = chips[0]->View->Depth(), keysDepth = key->View->Depth();
    EXPECT_LT(FollowUntilStill(chips), .9f) << "a chip leaps";
    EXPECT_TRUE(Heard("m3_reshuffle_sound"));
    for (const Chip* chip : chips) EXPECT_EQ(chip->View->Depth(), depth) << "it covers what lies on others";
    EXPECT_EQ(key->View->Depth(), keysDepth);
}

TEST_F(DrawnBoardTest, RearrangesADeadBoardOrLosesIt) {
    field->SetLevelNumber(1);
    Play({"1212", "3434", "1212", "3434"});
    Settle();
    EXPECT_EQ(field->Status(), FieldStatus::None);
    EXPECT_TRUE(field->Hints->Current().Active());
    std::string chips;
    for (const std::string& row : Read(4, 4)) chips += row;
    std::ranges::sort(chips);
    EXPECT_EQ(chips, "1111222233334444");
    for (const Cell* cell : field->Cells->List)
        if (cell->Chip) EXPECT_EQ(cell->Chip->View->Pos(), cell->Pos);
    for (Cell* cell : field->Cells->List) {
        if (!cell->Chip) continue;
        // Paints the dead pattern back: row 0 gets 1 and 2 in turn, row 1 gets 1 * 2 + 0 + 1 = 3
        // and then 4, and so on down. The same level must then be rearranged a second time.
        cell->Chip->SetColor(cell->Row % 2 * 2 + cell->Col % 2 + 1);
        cell->Refresh();
    }
    field->SetUnstable();
    Settle();
    EXPECT_EQ(field->Status(), FieldStatus::None) << "each time that no move is left";
    EXPECT_TRUE(field->Hints->Current().Active());

    std::string bubbles;
    for (int col = 0; col < 4; col++)
        bubbles += Engine::Format(R"({0}{"I": {1}, "Type": "SoapBubble"})", col ? ", " : "", col);
    PlayWith(bubbles, "", {"1212", "3434", "1212", "3434"});
    EXPECT_TRUE(field->Hints->Current().Active());
    EXPECT_EQ(Read(4, 1), Rows{"1212"}) << "what lies under bubbles stays";
    // The web holds the 1 in column 0, so only 2, 1 and 1 may trade places. 1211 would need the
    // held chip to move and 1112 is a match already, which leaves 1121, where the last two chips
    // swap.
    PlayWith(R"({"I": 0, "Type": "Web"})", "", {"1211"});
    EXPECT_EQ(Read(4, 1), Rows{"1121"}) << "what a web holds makes no move";

    // The first has a match that no hint shows, for which it must not be rearranged for ever.
    for (const Rows& board : std::vector<Rows>{{"1S11"}, {"SS34", "3412"}, {"S.3"}}) {
        Play(board);
        Settle();
        EXPECT_EQ(field->Status(), FieldStatus::None) << board[0] << ": a sun is always a move";
    }
    // Nor must the board wait for chips to fly where bubbles hold them all.
    PlayWith(R"({"I": 0, "Type": "SoapBubble"}, {"I": 2, "Type": "SoapBubble"}, {"I": 3, "Type": "SoapBubble"})", "",
        {"1S11"});
    ExpectQuiet();

    // Of six chips only two share a colour, so no order of them can line up three, and the field
    // must give up instead of rearranging for ever.
    Play({"123", "451"});
    for (int i = 0; i < 600 && field->Status() == FieldStatus::None; i++) Frame();
    EXPECT_EQ(field->Status(), FieldStatus::NoSwapsAndShuffles);
    EXPECT_EQ(errors.size(), 0u) << errors[0];
}
