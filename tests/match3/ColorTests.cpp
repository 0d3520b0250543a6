/*
 * Checks how colours are chosen for new chips, from the start of a level to the refill after a
 * hit. The goal's remainder and the moves left are compared with a curve, which yields a
 * ColorizingType; that in turn decides whether new chips avoid matches, fall by chance, or make
 * matches and bonuses. The tests take these stages one by one and then together, through
 * NewChipsTest, which replaces part of a real board and looks at what follows. Much of this is
 * chance, so seeds are fixed and cases repeated.
 */
#include "engine/Files.h"
#include "engine/Random.h"
#include "match3/DrawnBoardTest.h"
#include "match3/items/emitters/FieldEmitters.h"
#include "match3/rules/ColorizingTypeChooser.h"
#include "match3/rules/FieldColorizer.h"
#include "match3/rules/FieldHints.h"
#include "match3/rules/FieldLayers.h"
#include "match3/rules/FieldMatches.h"
#include "match3/rules/FieldStatistics.h"
#include "match3/rules/FieldSteps.h"
#include "wealth/LevelsManager.h"

using namespace Games;

TEST_F(BoardTest, StartsWithoutAMatchButWithAMove) {
    Engine::Random::Seed(1);
    for (int start = 0; start < 1000; start++) {
        // Goes round levels 1 to 20: start 0 and start 20 both read level_1, so 1000 starts give
        // each level 50 tries.
        std::string file = "levels/level_" + std::to_string(1 + start % 20) + ".json";
        Construct(*Engine::Files::ReadShipped(file));
        field->Matches->Fill();
        EXPECT_EQ(field->Matches->Count(), 0) << file;
        EXPECT_TRUE(field->Hints->HasEnabledSwap(field->Cells->MatchColors, true)) << file;
    }
    // Hardly room for one: the move is planted.
    const std::string rule =
        R"("Emitters": {"Rules": [{"Id": 0, "Colors": [1, 2, 3, 4, 5]}], "Items": [{"Type": "Emitter"}, {"I": 1, "Type": "Emitter"}, {"I": 2, "Type": "Emitter"}]})";
    for (int start = 0; start < 50; start++) {
        Construct(TextBoard::Json({"___", "___"}, rule));
        EXPECT_TRUE(field->Hints->HasEnabledSwap(field->Cells->MatchColors, true));
    }
    // The message after << is evaluated only if the check fails, so errors[0] isn't touched while
    // the list is empty.
    EXPECT_EQ(errors.size(), 0u) << errors[0];
}

TEST_F(BoardTest, SteersColoursAlongTheCurve) {
    using enum ColorizingType;
    EXPECT_EQ(ColorizingTypeChooser::CalcTasksTo(HelpType::Good, 100), -10);
    EXPECT_EQ(ColorizingTypeChooser::CalcTasksTo(HelpType::Good, 150), -15);
    EXPECT_EQ(ColorizingTypeChooser::CalcTasksTo(HelpType::Curve, 150), 6);
    Game::Levels->ReadSettings(R"({"Groups": [{"LevelSettingsColorize": {}}]})");
    Game::Levels->ChooseSettings();
    Construct(TextBoard::Json({"12", "21"}, R"("Steps": 20)"));
    // Moves can only be taken away here, never given back, so calls must come with movesLeft
    // falling or equal: 20, 16, 10 and at last 5. A case with more moves added further down would
    // silently run with fewer.
    auto choose = [&](int left, int movesLeft, HelpType help) {
        field->Layers->Left = left;
        field->Layers->Total = 40;
        while (field->Steps->Left() > movesLeft) field->Steps->Dec();
        return ColorizingTypeChooser::ChooseByCurve(*field, help);
    };
    EXPECT_EQ(choose(40, 20, HelpType::Curve), Random) << "no move yet";
    EXPECT_EQ(choose(40, 16, HelpType::Curve), Random) << "never helped before a quarter of the moves";
    // Half of the 20 moves are gone. From here on only the remainder of the 40 grows, and the
    // answers turn from hindering to helping: 14 left is ahead of the curve, 17 is about on it, 25
    // is far behind.
    EXPECT_EQ(choose(14, 10, HelpType::Curve), NoMatchesHard);
    EXPECT_EQ(choose(15, 10, HelpType::Curve), NoBonusMatches);
    EXPECT_EQ(choose(17, 10, HelpType::Curve), Random);
    EXPECT_EQ(choose(20, 10, HelpType::Curve), WithMatches);
    EXPECT_EQ(choose(25, 10, HelpType::Curve), WithBonusMatches);
    Put(ItemType::Bomb, At(5, 5));
    At(5, 5)->Refresh();
    EXPECT_EQ(choose(25, 10, HelpType::Curve), WithMatches);
    EXPECT_EQ(choose(25, 10, HelpType::Good), WithBonusMatches);
    // One bomb already lies at (5, 5), so the loop variable is the number of bombs on the board.
    // Good still helps towards a bonus with 4 of them and stops at 5, whereas Curve already
    // stopped at the first.
    for (int bombs = 2; bombs <= 5; bombs++) {
        Put(ItemType::Bomb, At(5 + bombs, 5));
        At(5 + bombs, 5)->Refresh();
        EXPECT_EQ(choose(25, 10, HelpType::Good), bombs < 5 ? WithBonusMatches : WithMatches) << bombs;
    }
    // What should be left when a quarter of the moves is.
    for (auto [curve, left] : {std::pair{HelpType::Curve, 9}, {HelpType::CurveSineOld, 8}, {HelpType::CurveLinear, 14}})
        EXPECT_EQ(choose(left, 5, curve), NoBonusMatches) << int(curve);
}

TEST_F(BoardTest, TheCurveMeasuresAllThatTheGoalsStillAskFor) {
    Construct(TextBoard::Json(
        {"12x", "21x"}, R"("Steps": 9, "Tasks": [{"Item": "SimpleChip", "Color": 1, "Count": 7}, {"Item": "Box"}])"));
    field->Layers->Prepare();
    EXPECT_EQ(field->Layers->Left, 7 + 5 + 5);
    for (int chips = 0; chips < 3; chips++) field->Tasks->List[0]->DecCount();
    At(2, 0)->Items.Get(ItemType::Box)->SetPower(1);
    field->Layers->CalcCountsLeftAndTotal();
    // The goal for chips gives 7 - 3 = 4, the damaged box 1 and the untouched one 5. Total keeps
    // the 17 from the start, as progress is measured against it.
    EXPECT_EQ(field->Layers->Left, 4 + 1 + 5);
    EXPECT_EQ(field->Layers->Total, 17);

    Construct(R"({"Background": ["11", "11"], "Tasks": [{"Item": "Carpets"}], "Items": [
        {"Type": "Carpets", "Color": 1, "Power": 9, "Int1": 2, "Int2": 2, "Ints1": [7]}]})");
    field->Layers->Prepare();
    EXPECT_EQ(field->Layers->Left, 9) << "a large thing counts once";
}

class NewChipsTest : public DrawnBoardTest {
protected:
    void SetUp() override {
        DrawnBoardTest::SetUp();
        Engine::Random::Seed(1);
        Game::Levels->ReadSettings(R"({"Groups": [{"LevelSettingsColorize": {}}]})");
        Game::Levels->ChooseSettings();
    }
    // A half-open range of columns: {1, 0, 2} replaces row 0 in columns 0 and 1, and {4} the upper
    // four rows over the full width of 12.
    struct Part {
        int rows, from = 0, to = 12;  // the upper rows between these columns
    };
    /// Half of the moves are gone and the goal still asks for so many of 40, when a part of the board is replaced.
    void Replace(const Rows& board, Part part, HelpType help, int left, bool movesBought = false) {
        // Every column gets an emitter that brings colours 1 to 3, while the goal asks for 4. What
        // falls in therefore can't change the goal's count, which stays where the test has set it.
        std::string emitters;
        for (int col = 0; col < int(board[0].size()); col++)
            emitters += Engine::Format(R"({0}{"I": {1}, "Type": "Emitter"})", col ? ", " : "", col);
        Play(board,
            R"("Steps": 20, "Tasks": [{"Item": "SimpleChip", "Color": 4, "Count": 40}],
            "Emitters": {"Rules": [{"Id": 0, "Colors": [1, 2, 3]}], "Items": [)" +
                emitters + "]}");
        // Help, moves and the goal's count have to be set before the first hit, because the chips
        // that replace the hit ones get their colours under these conditions.
        field->Settings.Help = help;
        field->Steps->SetLeft(10);
        if (movesBought) field->Statistics->OnBuyMoves();
        while (field->Tasks->List[0]->Count > left) field->Tasks->List[0]->DecCount();
        for (Cell* cell : field->Cells->List)
            if (cell->Row < part.rows && cell->Col >= part.from && cell->Col < part.to) Blast({cell});
        Settle();
    }
    // The refill after the hits makes the first wave; a count above 1 means that new chips matched
    // and set off another.
    bool Matched() const { return field->Colorizer->CascadeNum() > 1; }
};

TEST_F(NewChipsTest, MatchByThemselvesUnlessPlayIsToBecomeHarder) {
    for (auto [help, left, match] : {std::tuple{HelpType::Random, 2, true}, {HelpType::Good, 2, true},
             {HelpType::Curve, 2, false}, {HelpType::Bad, 40, false}})
        for (int game = 0; game < 3; game++) {
            Replace({"123123123123", "231231231231", "312312312312", "123123123123"}, {4}, help, left);
            EXPECT_EQ(Matched(), match) << int(help);
        }
    for (bool movesBought : {true, false}) {
        Replace({"123123123123", "231231231231", "312312312312", "123123123123"}, {4}, HelpType::Bad, 40, movesBought);
        EXPECT_EQ(Matched(), movesBought) << "who has bought moves isn't held back in that level";
    }
}

TEST_F(NewChipsTest, SoonStopMatchingByThemselves) {
    constexpr int games = 40;
    int waves = 0;
    for (int game = 0; game < games; game++) {
        Replace({"123123123123", "231231231231", "312312312312", "123123123123"}, {4}, HelpType::Random, 2);
        waves += field->Colorizer->CascadeNum();
    }
    EXPECT_LT(waves, 4.9f * games);  // 5.9 if all waves were random
}

TEST_F(NewChipsTest, MatchForWhoIsBehindTheCurveAndMakeABonusForWhoIsFarBehind) {
    struct Case {
        Rows board;
        Part match, bonus;
    };
    // Left 20 at half of the moves asks for matches, left 25 for bonuses. In the column 1, 2, 3, 3
    // replacing two rows leaves a pair of 3s, which a single new 3 completes. Replacing three rows
    // leaves one 3, so all three new chips must be 3 to make the four in line that a LightH or
    // LightV takes.
    for (const Case& c : std::vector<Case>{
             {{"1", "2", "3", "3"}, {2}, {3}}, {{"1233.1"}, {1, 0, 2}, {1, 0, 3}}, {{"3312.1"}, {1, 2, 4}, {1, 1, 4}}})
        for (int game = 0; game < 5; game++) {
            Replace(c.board, c.match, HelpType::Curve, 20);
            EXPECT_TRUE(Matched()) << testing::PrintToString(c.board);
            for (HelpType help : {HelpType::Curve, HelpType::Good}) {
                Replace(c.board, c.bonus, help, 25);
                EXPECT_TRUE(Matched()) << testing::PrintToString(c.board);
                EXPECT_TRUE(field->Items->Any(ItemType::LightH) || field->Items->Any(ItemType::LightV));
            }
        }
}

TEST_F(NewChipsTest, HelpOnlyWithColoursThatTheirEmittersBring) {
    for (int game = 0; game < 5; game++) {
        // The pair of 4s invites a third, but no emitter here brings a 4. Both must still lie at
        // the bottom after the board has settled.
        Replace({"1", "2", "4", "4"}, {2}, HelpType::Curve, 20);
        const Rows now = Read(1, 4);
        EXPECT_EQ(now[2] + now[3], "44") << "no third one may come";
    }
}

TEST_F(BoardTest, PicksColoursByTheirNeighbours) {
    EmitterRule rule(field.get());
    rule.Colors = {1, 2, 3};
    auto at = [](const std::vector<std::string>& rows) {
        Grid<int> grid;
        grid.Fill(-1);
        for (int row = 0; row < int(rows.size()); row++)
            for (int col = 0; col < int(rows[std::size_t(row)].size()); col++)
                if (char c = rows[std::size_t(row)][std::size_t(col)]; c != '.') grid(col, row) = c - '0';
        return grid;
    };
    // The middle of the upper row is free.
    for (int i = 0; i < 30; i++) {
        EXPECT_EQ(rule.GetColorNoMatchesHard(at({"101", "223"}), 1, 0), 3) << "touches none of its kind";
        EXPECT_NE(rule.GetColorNoMatchesSoft(at({"101", "223"}), 1, 0), 1);
        EXPECT_NE(rule.GetColorNoBonus(at({"11011"}), 2, 0), 1);
        // The free cell has 1, 1 to its left and 2, 2 below, so either colour would make three in
        // line. Only 3 remains; the 3 further down doesn't touch the cell.
        EXPECT_EQ(rule.GetColorNoMatchesHard(at({"110.", "2.2.", "..2.", "..3."}), 2, 0), 3);
    }
    rule.Colors = {1, 1, 2};
    int ones = 0;
    // Colour 1 is listed twice among three, so it should come in two of three draws: 2000 of 3000.
    // The standard deviation is about 26, which makes 150 a wide margin.
    for (int i = 0; i < 3000; i++) ones += rule.GetColorRandom() == 1;
    EXPECT_NEAR(ones, 2000, 150);
}
