/*
 * Checks how settings groups turn into a table of levels, and that the shipped table matches the
 * shipped files. A group is chosen by the player's progress; its listed levels, ranges and
 * patterns are then merged into one map ordered by number. The progress therefore has to be set
 * before a group is chosen.
 */
#include "core/GameTest.h"
#include "engine/Files.h"
#include "wealth/LevelsManager.h"
#include "wealth/rewards/Reward.h"

using namespace Games;

class LevelsSettingsTest : public GameTest {};

TEST_F(LevelsSettingsTest, ListsRangesAndPatternsMakeTheLevels) {
    Game::Levels->SetNumCompleted(3);
    LevelsSettingsGroups groups;
    groups.Init(R"({"ExtLevelsCount": 12, "Groups": [
        {"Access": {"Type": "LevelsCompleted", "Min": "5"}, "NumTotal": 1},
        {"NumTotal": 10, "Levels": [{"Number": 4, "Hard": 1, "FileName": {"Items": [{"FileName": "a"}, {"FileName": "b"}]}}],
         "LevelSettingsMinMax": [{"Min": 1, "Max": 100, "Step": 2, "IgnoreNumbers": [5], "FileNamePostfix": "_x", "Sand": 1, "Hard": 1}, {"Min": 1, "Max": 9, "Step": 0}],
         "LevelSettingsConstructors": [{"Number": {"Min": 4, "Max": 99, "Step": 8}, "Origin": {"Hard": 2, "Reward": {"Items": [{"Type": "Coins", "Count": 7}]}}}]}
    ]})");
    const LevelsSettings& chosen = *groups.ChooseSettings();
    EXPECT_EQ(chosen.NumTotal, 10);
    std::string numbers;
    for (const auto& [number, level] : chosen.Levels) numbers += std::to_string(number) + " ";
    // The range gives 1, 3, 7 and 9: it skips the ignored 5 and ends at NumTotal, 10. The pattern
    // gives 4 and 12, as it may go on to ExtLevelsCount, and its next step, 20, lies beyond.
    EXPECT_EQ(numbers, "1 3 4 7 9 12 ");
    EXPECT_EQ(chosen.Find(3)->FileNames, std::vector<std::string>{"level_3_x"});
    EXPECT_EQ(chosen.Find(3)->Sand, 1);
    EXPECT_EQ(chosen.Find(3)->Hard, LevelHard(1));
    // A pattern only makes a listed level hard.
    EXPECT_EQ(chosen.Find(4)->Hard, LevelHard::Red);
    EXPECT_EQ(chosen.Find(4)->FileNames.size(), 2u);
    EXPECT_EQ(chosen.Find(4)->Reward, nullptr);
    // Level 12 isn't listed, so it takes everything from the pattern, the reward included, unlike
    // level 4 above.
    EXPECT_EQ(chosen.Find(12)->Reward->ItemsCount(), 1);
    EXPECT_EQ(errors.size(), 1u) << "the range without steps";
    Game::Levels->SetNumCompleted(5);
    // Both groups are open now, and the one listed first is taken.
    EXPECT_EQ(groups.ChooseSettings()->NumTotal, 1) << "a group for who has come so far";
}

TEST_F(LevelsSettingsTest, ALevelWithSeveralFilesStaysTheOneThatWasDrawn) {
    Game::Levels->ReadSettings(R"({"Groups": [{"NumTotal": 5, "Levels": [
        {"Number": 4, "FileName": {"Items": [{"FileName": "level_7"}, {"FileName": "level_8"}]}}]}]})");
    Game::Levels->ChooseSettings();
    const std::string drawn = Game::Levels->GetLevelFileName(4);
    EXPECT_TRUE(drawn == "level_7" || drawn == "level_8") << drawn;
    // Twenty rounds, because a name drawn anew from two files could match a few times by chance.
    for (int start = 0; start < 20; start++) {
        Game::Levels->ReadStates(Game::Levels->GetStates());
        EXPECT_EQ(Game::Levels->GetLevelFileName(4), drawn);
    }
}

TEST_F(LevelsSettingsTest, FaultyFilesAreRefused) {
    // The first group lists a number twice, the second names an unknown help type.
    for (const char* group : {R"({"Levels": [{"Number": 4}, {"Number": 4}]})",
             R"({"LevelSettingsHelp": {"HelpNodes": [{"Id": 1, "HelpSetting": {"HelpType": "good"}}]}})"})
        EXPECT_THROW(LevelsSettingsGroups().Init(std::string(R"({"Groups": [)") + group + "]}"), std::invalid_argument)
            << group;
}

TEST_F(LevelsSettingsTest, EveryShippedLevelIsReached) {
    Game::Levels->ReadSettings(Engine::Files::ReadShipped("settings/levels_settings.json").value());
    Game::Levels->ChooseSettings();
    int last = Game::Levels->NumTotal();
    // Goes one past the end, so that a shipped file beyond NumTotal is noticed as well as a
    // missing one.
    for (int number = 1; number <= last + 1; number++)
        EXPECT_EQ(Engine::Files::HasShipped("levels/" + Game::Levels->GetLevelName(number) + ".json"), number <= last)
            << number << ": NumTotal in levels_settings.json is the number of levels";
    Game::Levels->SetNumCompleted(last);
    EXPECT_EQ(Game::Levels->GetCurrLevelNumber(), last) << "statistics of who has won all name a level that there is";
}
