/*
 * Sends lines to the cheat console and checks both the replies and what the game's managers hold
 * afterwards. The managers are shared through Game, so within a test a later line works on what
 * the earlier ones left. One fixture joins the replies of a line into a single string for
 * comparing; the other plays on a real board, where a command may be refused until the board or a
 * lesson has settled. Commands that ask the server are not done when Run returns: requests have to
 * finish and a frame has to pass before the result is looked at.
 */
#include "core/GameServer.h"
#include "core/PlayerManager.h"
#include "core/server/GameServerConnection.h"
#include "core/state/GameStateSaver.h"
#include "devtools/console/GameCheatsConsole.h"
#include "locations/LevelFixture.h"
#include "match3/board/Cell.h"
#include "match3/board/FieldItems.h"
#include "tutorials/TutorialsManager.h"
#include "wealth/AlbumsManager.h"
#include "wealth/CoinsManager.h"
#include "wealth/GemsManager.h"

using namespace Games;

class GameCheatsConsoleTest : public GameTest {
protected:
    void TearDown() override {
        // A test below puts its server's secret into the environment, which belongs to the whole
        // process and would otherwise still be set for the tests that follow.
        unsetenv("GLINTMERE_SERVER_SECRET");
        GameTest::TearDown();
        Engine::Files::SetFolders(Engine::Files::ShippedFolder(), {});  // its save is no other test's
    }
    static std::string Run(std::string_view line) {
        std::string replies;
        // A newline goes in only when there is text already, so a command without replies gives an
        // empty string, and two replies give "a\nb".
        for (const std::string& reply : GameCheatsConsole::Run(line)) replies += (replies.empty() ? "" : "\n") + reply;
        return replies;
    }
};

// The rows are one session and not separate cases: the getLosesCount row reads what losesCount
// set, and the second get_campaigns shows that campaign 6 is gone while 5 stayed.
TEST_F(GameCheatsConsoleTest, RunsWhatIsWellFormedAndNothingElse) {
    // The limit of 5 makes "life 7" fail. Starting from 3 lives, a balance of 2 after "life 2"
    // shows that the command sets the count, although its reply speaks of adding.
    Game::Lives->SetMaxCount(5, false);
    Game::Lives->SetCount(3);
    Game::Player->SessionNum = 9;
    const struct {
        const char *line, *reply;
    } cases[] = {
        {"coins 120", "Coins added: 120. Current balance: 120"},
        {"coins -1", "Coins cannot be below 0"},
        {"coins", "coins takes 1 arguments"},
        {"coins many", "many is no number"},
        {"coins 99999999999", "99999999999 is no number"},
        {"gem 3 4", "gem takes 1 arguments"},
        {"gem 30", "Gems added: 30. Current balance: 30"},
        {"life 7", "Lives count cannot be below 0 and above 5"},
        {"  life   2 ", "Lives added: 2. Current balance: 2"},
        {"lvl 8", "Set current user level 8"},
        {"lvl 0", "Levels count from 1"},
        {"losesCount 4", "Set total loses count: 4"},
        {"getLosesCount", "Total loses count: 4"},
        {"loseLevel", "No level is being played"},
        {"buy small", "The store isn't ready"},
        {"breakSync", ""},
        {"showSafe", "Not available"},
        {"get_campaigns", "----------------------"},
        {"campaign 5 2", "Campaign: 5. Group: 2"},
        {"campaign 6 1", "Campaign: 6. Group: 1"},
        {"remove_campaign 6", "Campaign: 6. Removed"},
        {"get_campaigns", "Campaign: 5. Group: 2\n----------------------"},
        {"nonsense", "There is no command nonsense"},
        {"", ""},
    };
    for (const auto& [line, reply] : cases) EXPECT_EQ(Run(line), reply) << line;
    EXPECT_EQ(Game::Coins->Count(), 120);
    EXPECT_EQ(Game::Lives->Count(), 2);
    // "lvl 8" makes level 8 the current one, so 7 are completed; the refused "lvl 0" after it
    // changed nothing.
    EXPECT_EQ(Game::Levels->NumCompleted(), 7);
    // It began at 9, so the lines above have lowered it by two.
    EXPECT_EQ(Game::Player->SessionNum, 7);
    // An exception thrown by a command passes through Run to the caller.
    EXPECT_THROW(Run("triggerError"), std::runtime_error);
}

TEST_F(GameCheatsConsoleTest, ChoosesALevelsVariant) {
    // Two existing levels serve as the variants of level 1, so what is played can be compared with
    // levels 7 and 8 themselves.
    Game::Levels->ReadSettings(R"({"Groups": [{"NumTotal": 9, "Levels": [
        {"Number": 1, "FileName": {"Items": [{"FileName": "level_7"}, {"FileName": "level_8"}]}}]}]})");
    Game::Levels->ChooseSettings();
    for (const char* number : {"1", "2"}) {
        EXPECT_EQ(
            Run(Engine::Format("MultiLevel {0}", number)), Engine::Format("Level name set to variant {0}", number));
        EXPECT_EQ(Game::Levels->GetLevelFileName(1), *number == '1' ? "level_7" : "level_8");
        // The file name alone would not show that the level is read again: in the second round
        // level 1 was already read as variant 1 and must still give the other background.
        EXPECT_EQ(
            Game::Levels->GetLevelJson(1)->Background, Game::Levels->GetLevelJson(*number == '1' ? 7 : 8)->Background)
            << "it is played at once";
    }
    EXPECT_EQ(Run("MultiLevel 3"), "The level has no such variant");
    // Variants count from 1. The 0 takes the choice back, and no fixed name is kept for the level.
    EXPECT_EQ(Run("MultiLevel 0"), "Level Cleared");
    EXPECT_EQ(Game::Levels->States.GetFixedLevelName(1), "");
}

TEST_F(GameCheatsConsoleTest, TakesOverAnotherDevicesSaveOnlyWhole) {
    GameServer server;
    setenv("GLINTMERE_SERVER_SECRET", GameServer::Secret, 1);
    GameServerConnection::Init({server.Url(), Engine::Json::Object(), 5});
    Game::ServerTime->Start();
    Game::Saver->Init();
    // These 50 coins mark the player's own state and must survive each save that can't be taken
    // over.
    Game::Coins->SetCount(50);
    // Coins are stored under "diamonds": the 900 here come back from the coins manager below.
    server.Saves["theirs"] =
        R"({"player": {"session_num": 3}, "levels": {"num_completed": 12}, "diamonds": {"count": 900}})";
    server.Saves["empty"] = "{}";
    // Cut off in the middle of a key, so it can't be parsed.
    server.Saves["torn"] = R"({"diamonds": {"cou)";
    // The check at the head of a turn judges the turn before it, so the good save has to come
    // last; its own result is checked after the loop.
    for (const char* device : {"nobody", "empty", "torn", "theirs"}) {
        EXPECT_EQ(Game::Coins->Count(), 50);
        Run(Engine::Format("getGameState {0}", device));
        Engine::App::FinishRequests(5);
        Frame();
    }
    EXPECT_EQ(Game::Coins->Count(), 900);
    EXPECT_EQ(Game::Levels->NumCompleted(), 12);
    // The file may still be on its way to the disk, so the writes are waited for before it is
    // looked up.
    Engine::Files::FinishWrites();
    EXPECT_TRUE(Engine::Files::Exists("game_save.json"));

    Game::Saver->UnlockServerSaves(true);
    EXPECT_EQ(Run("saveState"), "Game state saved in server:...");
    Engine::App::FinishRequests(5);
    // The save is sent under this device's own id, not under "theirs", and carries the coins that
    // were taken over.
    const Engine::Json sent = Engine::Json::Parse(server.Saves[GameStateSaver::DeviceId()]);
    EXPECT_EQ(sent["diamonds"]["count"].Int(), 900);
}

TEST_F(GameCheatsConsoleTest, ALevelSetByHandOpensItsPhotosWithoutACelebration) {
    // Photo 1 has no condition and photo 2 needs 3 completed levels. "lvl 9" means 8 completed and
    // opens it; "lvl 2" means 1 completed and closes it again.
    Game::Albums->ReadSettings(R"({"Photos": [{"Id": 1}, {"Id": 2}], "Albums": [{"Id": 5, "Photos": [{"PhotoId": 1},
        {"PhotoId": 2, "Access": {"Type": "LevelsCompleted", "Min": "3"}}]}]})");
    Game::Albums->ChooseSettings();
    Run("lvl 9");
    EXPECT_TRUE(Game::Albums->PhotoOpened(2));
    Run("lvl 2");
    EXPECT_FALSE(Game::Albums->PhotoOpened(2));
}

class LevelConsoleTest : public LevelFixture {};

TEST_F(LevelConsoleTest, LosesALevelThatWaitsForAMove) {
    level->Data.Reset(3);
    Game::Locations->Goto(LocationId::M3);
    Until([this] { return IsPlaying(); });
    // Taking a chip out of the board sets others falling, which makes the level busy for a while.
    level->Field->Items->Find(ItemType::SimpleChip)[0]->Cell->HitByBonus(Hitting::Create(HittingType::ByBonus));
    EXPECT_EQ(GameCheatsConsole::Run("loseLevel")[0], "No level is being played") << "chips still fall";
    Until([this] { return IsPlaying(); });
    GameCheatsConsole::Run("loseLevel");
    // A level lost by command ends like one that ran out of steps, and does so before another
    // frame passes.
    EXPECT_EQ(level->Field->Status(), FieldStatus::NoSteps);
}

TEST_F(LevelConsoleTest, ShowsAndEndsLessons) {
    Game::Tutorial->Init();
    level->Data.Reset(1);
    Game::Locations->Goto(LocationId::M3);
    // Gives 0 while a lesson fades or the mouse is locked, so waiting for an id also waits until
    // the lesson can be acted upon.
    auto leads = [] { return Game::Tutorial->IsFading() || Game::Mouse->Locked() ? 0 : Game::Tutorial->ActiveId(); };
    Until([&] { return leads() != 0; });
    const std::string first = std::to_string(leads());
    EXPECT_EQ(GameCheatsConsole::Run("skipTutorial 999")[0], "That tutorial isn't running");
    // Both commands are tried on the same lesson, which is why each turn starts it again by number
    // after it has ended.
    for (const char* command : {"skipTutorial ", "finishTutorial "}) {
        GameCheatsConsole::Run(command + first);
        Until([&] { return std::to_string(leads()) != first; });
        Pass(1);
        GameCheatsConsole::Run("tutorial " + first);
        Until([&] { return std::to_string(leads()) == first; });
    }
}
