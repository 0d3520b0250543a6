/*
 * Reads saved player records, counts a start and sets the install time, then checks the results
 * and that the record survives being written and read again.
 */
#include "core/GameTest.h"
#include "core/PlayerManager.h"
#include "core/ServerTime.h"

using namespace Games;

namespace {

class PlayerTests : public GameTest {};

TEST_F(PlayerTests, InstallTimeIsSetOnce) {
    // The session is the saved number plus one, and "null" counts as zero. A policy value of 0
    // must be accepted just like a missing one in a new record.
    struct {
        const char* saved;
        int session;
        bool hasOldTime, mustAccept;
    } cases[] = {
        {"null", 1, false, true},
        {R"({"session_num": 5})", 6, true, false},
        {R"({"session_num": 5, "policy_accepted": 0})", 6, true, true},
        {R"({"install_time": 4102444800, "session_num": 2, "policy_accepted": 1})", 3, false, false},
    };
    Game::ServerTime->Start();
    for (auto& c : cases) {
        PlayerManager player;
        player.ReadStates(Engine::Json::Parse(c.saved));
        player.IncSessionNum();
        player.SetInstallTime();
        player.SetInstallTime();
        EXPECT_EQ(player.SessionNum, c.session);
        EXPECT_EQ(player.IsOldUser(), c.hasOldTime);
        EXPECT_EQ(player.RequireAcceptPolicy, c.mustAccept);
        PlayerManager again;
        again.ReadStates(player.GetStates());
        EXPECT_EQ(again.GetStates(), player.GetStates());
    }
}

}  // namespace
