#include "engine/Files.h"
#include "engine/Random.h"
#include "match3/DrawnBoardTest.h"
#include "match3/items/emitters/FieldEmitters.h"
#include "match3/rules/ColorizingTypeChooser.h"
#include "match3/rules/FieldColorizer.h"
#include "match3/rules/FieldHints.h"
#include "match3/rules/FieldLayers.h"
#include "match3/rules/FieldMatches.h"
#include "match3/rules/FieldSteps.h"
#include "wealth/LevelsManager.h"

using namespace Games;

TEST_F(BoardTest, StartsWithoutAMatchButWithAMove) {
    Engine::Random::Seed(1);
    for (int start = 0; start < 1000; start++) {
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
    auto choose = [&](int left, int movesLeft, HelpType help) {
        field->Layers->Left = left;
        field->Layers->Total = 40;
        while (field->Steps->Left() > movesLeft) field->Steps->Dec();
        return ColorizingTypeChooser::ChooseByCurve(*field, help);
    };
    EXPECT_EQ(choose(40, 20, HelpType::Curve), Random) << "no move yet";
    EXPECT_EQ(choose(40, 16, HelpType::Curve), Random) << "never helped before a quarter of the moves";
    EXPECT_EQ(choose(14, 10, HelpType::Curve), NoMatchesHard);
    EXPECT_EQ(choose(15, 10, HelpType::Curve), NoBonusMatches);
    EXPECT_EQ(choose(17, 10, HelpType::Curve), Random);
    EXPECT_EQ(choose(20, 10, HelpType::Curve), WithMatches);
    EXPECT_EQ(choose(25, 10, HelpType::Curve), WithBonusMatches);
    Put(ItemType::Bomb, At(5, 5));
    At(5, 5)->Refresh();
    EXPECT_EQ(choose(25, 10, HelpType::Curve), WithMatches);
    EXPECT_EQ(choose(25, 10, HelpType::Good), WithBonusMatches);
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
        EXPECT_EQ(rule.GetColorNoMatchesHard(at({"110.", "2.2.", "..2.", "..3."}), 2, 0), 3);
    }
    rule.Colors = {1, 1, 2};
    int ones = 0;
    for (int i = 0; i < 3000; i++) ones += rule.GetColorRandom() == 1;
    EXPECT_NEAR(ones, 2000, 150);
}
