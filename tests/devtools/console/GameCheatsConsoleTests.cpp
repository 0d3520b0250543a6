#include "core/GameServer.h"
#include "core/GameTest.h"
#include "core/ServerTime.h"
#include "core/server/GameServerConnection.h"
#include "core/state/GameStateSaver.h"
#include "devtools/console/GameCheatsConsole.h"
#include "engine/Files.h"
#include "wealth/CoinsManager.h"
#include "wealth/LevelsManager.h"
#include "wealth/LivesManager.h"

using namespace Games;

using GameCheatsConsoleTest = GameTest;

TEST_F(GameCheatsConsoleTest, RunsWhatIsWellFormedAndNothingElse) {
    Game::Lives->SetMaxCount(5, false);
    Game::Lives->SetCount(3);
    const struct {
        const char *line, *reply;
    } cases[] = {
        {"coins 120", "Coins added: 120. Current balance: 120"},
        {"coins -1", "Coins cannot be below 0"},
        {"coins", "coins takes 1 arguments"},
        {"coins many", "many is no number"},
        {"coins 99999999999", "99999999999 is no number"},
        {"life 7", "Lives count cannot be below 0 and above 5"},
        {"  life   2 ", "Lives added: 2. Current balance: 2"},
        {"lvl 8", "Set current user level 8"},
        {"lvl 0", "Levels count from 1"},
        {"showSafe", "Not available"},
        {"get_campaigns", "----------------------"},
        {"nonsense", "There is no command nonsense"},
    };
    for (const auto& [line, reply] : cases)
        EXPECT_EQ(GameCheatsConsole::Run(line), std::vector<std::string>{reply}) << line;
    EXPECT_TRUE(GameCheatsConsole::Run("").empty());
    EXPECT_EQ(Game::Coins->Count(), 120);
    EXPECT_EQ(Game::Lives->Count(), 2);
    EXPECT_EQ(Game::Levels->NumCompleted(), 7);
    EXPECT_THROW(GameCheatsConsole::Run("triggerError"), std::runtime_error);
}

TEST_F(GameCheatsConsoleTest, TakesOverAnotherDevicesSaveOnlyWhole) {
    GameServer server;
    setenv("GLINTMERE_SERVER_SECRET", GameServer::Secret, 1);
    GameServerConnection::Init({server.Url(), Engine::Json::Object(), 5});
    Game::ServerTime->Start();
    Game::Saver->Init();
    Game::Coins->SetCount(50);
    server.Saves["theirs"] =
        R"({"player": {"session_num": 3}, "levels": {"num_completed": 12}, "diamonds": {"count": 900}})";
    server.Saves["empty"] = "{}";
    server.Saves["torn"] = R"({"diamonds": {"cou)";
    for (const char* device : {"nobody", "empty", "torn", "theirs"}) {
        EXPECT_EQ(Game::Coins->Count(), 50);
        GameCheatsConsole::Run(Engine::Format("getGameState {0}", device));
        Engine::App::FinishRequests(5);
        Frame();
    }
    EXPECT_EQ(Game::Coins->Count(), 900);
    EXPECT_EQ(Game::Levels->NumCompleted(), 12);
    unsetenv("GLINTMERE_SERVER_SECRET");
    Engine::Files::SetFolders(Engine::Files::ShippedFolder(), {});  // its save is no other test's
}
