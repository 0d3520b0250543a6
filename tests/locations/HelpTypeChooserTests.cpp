/*
 * Checks which help a player is given for a level. Decide is tried first with ready-made players
 * and chances, in a table that pins down the nodes and their limits. Choose is then asked by level
 * number alone, which shows that settings, purchases, losses and attempts are gathered from the
 * game's managers.
 */
#include "core/GameTest.h"
#include "locations/HelpTypeChooser.h"
#include "store/PurchasesManager.h"
#include "wealth/LevelsManager.h"

using namespace Games;

TEST(HelpTypeChooser, FollowsThePlayersHistory) {
    using Player = HelpTypeChooser::Player;
    struct Case {
        Player player;
        int node;
        HelpType low, high;  // for a small and a large chance
    };
    const HelpType None = HelpType::None, Curve = HelpType::Curve, Good = HelpType::Good, Bad = HelpType::Bad;
    // Fields that a row leaves out keep Player's defaults. Neighbouring rows lie on both sides of
    // a limit: 899 coins lead to node 11010 and 900 to 11011, 18 attempts to 11008 and 19 to
    // 11009.
    for (const Case& c :
        std::vector<Case>{{{.LevelNumber = 7, .Attempts = 3, .LastPurchaseLevel = 5}, 11001, Good, Good},
            {{.LevelNumber = 8, .LastPurchaseLevel = 5}, 11005, Good, Good}, {{.Setting11002 = Bad}, 11002, Bad, Bad},
            {{.Attempts = 1, .LosesTotal = 1, .Setting11002 = Bad}, 11003, Good, Good},
            {{.Attempts = 1, .LosesTotal = 2, .Setting11002 = Bad, .Setting11004 = Curve}, 11004, Curve, Curve},
            {{.Attempts = 3, .HardLevel = true}, 11006, Bad, Curve},
            {{.Attempts = 4, .HardLevel = true}, 11007, Curve, Curve},
            {{.Attempts = 18, .HardLevel = true}, 11008, None, Curve},
            {{.Attempts = 19, .HardLevel = true}, 11009, None, Good},
            {{.Attempts = 1, .Coins = 899}, 11010, Curve, Good}, {{.Attempts = 1, .Coins = 900}, 11011, None, Curve},
            {{.Attempts = 1, .Coins = 3000}, 11012, None, Curve}}) {
        EXPECT_EQ(HelpTypeChooser::Decide(c.player, .05f).Node, c.node);
        EXPECT_EQ(HelpTypeChooser::Decide(c.player, .05f).Type, c.low) << c.node;
        EXPECT_EQ(HelpTypeChooser::Decide(c.player, .95f).Type, c.high) << c.node;
    }
}

class HelpTypeChooserTest : public GameTest {
protected:
    static void ReadSettings(const char* group) {
        Game::Levels->ReadSettings(Engine::Format(R"({"Groups": [{"NumTotal": 9, {0}}]})", group));
        Game::Levels->ChooseSettings();
    }
};

TEST_F(HelpTypeChooserTest, KnowsWhatThePlayerHasLostAndBought) {
    ReadSettings(R"("UseLevelAdj": false)");
    EXPECT_EQ(HelpTypeChooser::Choose(3), HelpType::None);
    ReadSettings(R"("UseLevelAdj": true,
        "LevelSettingsHelp": {"HelpNodes": [{"Id": 11002, "HelpSetting": {"HelpType": "Bad"}}]})");
    EXPECT_EQ(HelpTypeChooser::Choose(3), HelpType::Bad);
    // The purchase is noted for level 3, so Choose(3) turns to Good while level 6 still gets the
    // Bad of node 11002.
    Game::Purchases->ReadStates(Engine::Json::Object().Set("ext", 3));
    EXPECT_EQ(HelpTypeChooser::Choose(3), HelpType::Good) << "something was bought in this level";
    EXPECT_EQ(HelpTypeChooser::Choose(6), HelpType::Bad);
    Game::Levels->Lose();
    Game::Levels->IncAttempts(6);
    EXPECT_EQ(HelpTypeChooser::Choose(6), HelpType::Good) << "after the first loss of all";

    ReadSettings(R"("UseLevelAdj": true, "Levels": [{"Number": 6, "Sand": 1}])");
    // Choose takes no chance from outside, so it is asked thirty times to make a rare Good show
    // itself.
    for (int i = 0; i < 30; i++) EXPECT_NE(HelpTypeChooser::Choose(6), HelpType::Good) << "it is meant to be hard";
}
