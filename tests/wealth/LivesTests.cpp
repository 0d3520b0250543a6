/*
 * Checks lives, coins, timestamps and the clock they depend on. Lives recover with time, are
 * occupied when a level starts and are then spent or returned; endless lives suspend the cost for
 * a while. Tests either feed in a saved state or let time pass through Later, which moves the
 * engine's time and then has the server clock tell its listeners. Amounts added as hidden count at
 * once for coins and lives, but are shown when they land.
 */
#include "core/GameTest.h"
#include "core/ServerTime.h"
#include "engine/Json.h"
#include "locations/home/LivesPanel.h"
#include "wealth/CoinsManager.h"
#include "wealth/LivesManager.h"
#include "wealth/TimestampsManager.h"

using namespace Games;
using Engine::Json;

namespace {

class LivesTests : public GameTest {
protected:
    void SetUp() override {
        GameTest::SetUp();
        Game::ServerTime->Start();
        // Seven lives for 900 coins make 128 apiece, rounded down, which a test below relies on.
        Game::Lives->ReadSettings(R"({"MaxCount": 5, "RecoverDuration": 1800, "Buying": {
            "Price": {"Type": "Coins", "Count": 900}, "Reward": {"Items": [{"Type": "Lives", "Count": 7}]}}})");
    }
    // Times are absolute seconds. An occupy of 0 means that no level was under way, and an infin
    // of 0 that no endless time was running.
    static Json Saved(int count, std::int64_t recover, std::int64_t occupy = 0, std::int64_t infin = 0) {
        return Json::Object()
            .Set("count", count)
            .Set("recover", recover)
            .Set("occupy", occupy)
            .Set("infin", Json::Object().Set("end", infin));
    }
    static void Later(double seconds) {
        Engine::Time::PassAway(seconds);
        Game::ServerTime->Update();
    }
};

TEST_F(LivesTests, WhatTheLastRunLeft) {
    // With a life back every 1800 seconds, 2700 seconds give one life and leave 900 until the
    // next. A level left at the maximum starts recovery when it was begun: after 600 seconds 1200
    // remain, and after 2000 the life is back. A recovery time in the future begins again at the
    // full 1800. A left of -1 marks rows in which nothing recovers.
    struct {
        const char* what;
        int count;
        std::int64_t recover, occupy, infin;  // seconds ago; infin: seconds from now
        int expected;
        std::int64_t left;
    } cases[] = {
        {"two periods have passed", 3, 4000, 0, 0, 5, -1},
        {"cut at the maximum", 4, 4000, 0, 0, 5, -1},
        {"a second too early", 2, 1799, 0, 0, 2, 1},
        {"one and a half periods", 2, 2700, 0, 0, 3, 900},
        {"left a level at 3", 3, 0, 10, 0, 2, 1800},
        {"left a level at the maximum", 5, 9999, 600, 0, 4, 1200},
        {"left a level long ago", 5, 9999, 2000, 0, 5, -1},
        {"left a level that cost nothing", 3, 0, 10, 100, 3, 1800},
        {"left a level with no life", 0, 0, 10, 0, 0, 1800},
        {"more than the maximum", 8, 99999, 0, 0, 8, -1},
        {"times in the future", 2, -500, 0, 0, 2, 1800},
    };
    for (auto& c : cases) {
        LivesManager lives;
        lives.ReadSettings(R"({"MaxCount": 5, "RecoverDuration": 1800})");
        lives.ReadStates(Saved(c.count, utc - c.recover, c.occupy ? utc - c.occupy : 0, c.infin ? utc + c.infin : 0));
        // The start settles what the last run left open: an occupied life is taken and time gone
        // by is paid out.
        lives.StartUpdating(Game::ServerTime);
        EXPECT_EQ(lives.Count(), c.expected) << c.what;
        if (lives.IsRecovering()) EXPECT_EQ(lives.GetRecoverSecsLeft(), c.left) << c.what;
        EXPECT_FALSE(lives.LevelWasStartedButNotCompleted());
        // Each round has its own manager tied to the shared clock, so the listeners are removed
        // before that manager is destroyed.
        Game::ServerTime->OnChangeListeners.Clear();
    }
}

TEST_F(LivesTests, LevelsOccupyALife) {
    LivesManager& lives = *Game::Lives;
    lives.ReadStates(Json());
    lives.StartUpdating(Game::ServerTime);
    ASSERT_EQ(lives.Count(), 5);  // a fresh player has all
    lives.Occupy();
    EXPECT_THROW(lives.Occupy(), std::logic_error);
    EXPECT_EQ(lives.Count(), 5);
    Later(100);
    lives.SpendOccupied();
    EXPECT_EQ(lives.Count(), 4);
    // Recovery runs from the moment the life is spent, not from the start of the level 100 seconds
    // earlier.
    EXPECT_EQ(lives.GetRecoverSecsLeft(), 1800);
    Later(60);
    lives.Occupy();
    lives.SpendOccupied();
    // Of the 1800 seconds 60 had passed. The count is now 3, and the next life brings it to 4.
    EXPECT_EQ(lives.GetRecoverSecsLeft(), 1740);  // a second loss doesn't start it anew
    EXPECT_THROW(lives.SpendOccupied(), std::logic_error);
    EXPECT_THROW(lives.ReturnOccupied(), std::logic_error);
    int changes = 0;
    lives.OnChangeListeners.Add([&] { changes++; });
    Later(1740);
    EXPECT_EQ(lives.Count(), 4);
    EXPECT_EQ(changes, 1);

    lives.AddInfin(100);
    lives.Occupy();
    // The endless 100 seconds run out during the level. What counts is that they ran when the life
    // was occupied.
    Later(200);
    lives.SpendOccupied();
    EXPECT_EQ(lives.Count(), 5);  // it was free when the level began
    lives.Add(3);
    // Neither time nor a refill may cut the 8 lives down to the maximum of 5.
    Later(100000);
    lives.TryRefill();
    EXPECT_EQ(lives.Count(), 8) << "who has more than five keeps them";
    EXPECT_THROW(lives.SetCount(-1), std::logic_error);
}

TEST_F(LivesTests, InfiniteLivesShowWhenTheyLand) {
    LivesManager& lives = *Game::Lives;
    lives.SetCount(2);
    // Hidden endless time fills the lives at once, while the visible count stays at 2 until it
    // lands.
    lives.AddInfin(3600, true);
    EXPECT_EQ(lives.Count(), 5);
    EXPECT_EQ(lives.CountVisible(), 2);
    EXPECT_FALSE(lives.IsInfin());
    Later(5);
    lives.RemoveHiddenInfin(3600);
    EXPECT_EQ(lives.CountVisible(), 5);
    EXPECT_TRUE(lives.IsInfin());
    // The five seconds in flight aren't taken off: the whole hour begins at the landing.
    EXPECT_EQ(lives.CalcInfinLeft(), 3600);
    EXPECT_EQ(lives.Settings.Buying.UnitPriceInCoins, 128);
}

TEST_F(LivesTests, EndlessTimeCountsFromItsLanding) {
    LivesManager& lives = *Game::Lives;
    lives.ReadStates(Json());
    lives.StartUpdating(Game::ServerTime);
    lives.AddInfin(900, true);
    Later(3600);
    EXPECT_FALSE(lives.IsInfin());
    lives.RemoveHiddenInfin(900);
    EXPECT_EQ(lives.CalcInfinLeft(), 900);
    // One second of the 900 is left, so a level begun now still costs nothing.
    Later(899);
    lives.Occupy();
    lives.SpendOccupied();
    EXPECT_EQ(lives.Count(), 5) << "what is shown as free is free";
    // More of it lands while some runs.
    lives.AddInfin(100, true);
    // The last second runs out before the new 100 land, so they count in full.
    Later(1);
    lives.RemoveHiddenInfin(100);
    EXPECT_EQ(lives.CalcInfinLeft(), 100);
}

TEST_F(LivesTests, ThePanelSeesEndlessLivesEnd) {
    Game::Lives->ReadStates(Saved(3, utc - 100, 0, utc + 10));
    LivesPanel panel("LivesPanel");
    panel.Show(0);
    Engine::SceneObject *count = panel.SceneObject()->FindDeep("TmpCount"),
                        *plus = panel.SceneObject()->FindDeep("Plus");
    EXPECT_FALSE(count->IsActive() || plus->IsActive());
    auto left = [&panel] {
        // The conversion stops at the first character that isn't a digit, so only the leading
        // number of the timer is read.
        return std::stoi(panel.SceneObject()->FindDeep("TmpTimer")->Get<Engine::Text>()->GetText());
    };
    EXPECT_EQ(left(), 10);
    EXPECT_TRUE(panel.SceneObject()->Get<InteractiveObject>()->IsEnabled()) << "missing lives can be bought";
    Later(11);
    EXPECT_TRUE(count->IsActive() && plus->IsActive()) << "some are still missing";
    EXPECT_EQ(count->Get<Engine::Text>()->GetText(), "3");
    // 111 of the 1800 seconds have passed, which leaves 1689, or 28 minutes and 9 seconds.
    EXPECT_EQ(left(), 28) << "minutes until the next one";
}

TEST_F(LivesTests, ALevelGoneIntoWithoutALifeCanBeLeft) {
    Game::Lives->SetCount(0);
    Game::Lives->Occupy();
    Game::Lives->SpendOccupied();
    EXPECT_EQ(Game::Lives->Count(), 0);
}

TEST_F(LivesTests, ALifeThatCameBackIsSavedSo) {
    Game::Lives->SetCount(5);
    Game::Lives->Occupy();
    Json saved;
    // Saves in the middle of the notice, as a listener may. The occupied mark must be gone by
    // then, or the saved state would differ from the final one.
    Game::Lives->OnChangeListeners.Add([&saved] { saved = Game::Lives->GetStates(); });
    Game::Lives->ReturnOccupied();
    EXPECT_EQ(saved, Game::Lives->GetStates()) << "or the next start would take it";
}

TEST_F(LivesTests, CountsHideWhatStillFlies) {
    CoinsManager& coins = *Game::Coins;
    int changes = 0;
    coins.OnChangeListeners.Add([&] { changes++; });
    coins.SetCount(0);
    EXPECT_EQ(changes, 0);
    coins.Add(50);
    coins.AddHidden(50);
    EXPECT_EQ(coins.CountVisible(), 0);
    // More lands than was hidden. The hidden amount stops at zero, so 50 are shown and not 80.
    coins.RemoveHidden(80);
    EXPECT_EQ(coins.CountVisible(), 50);
    // Adding, hiding and landing give one notice each; setting the 0 that was already there gave
    // none.
    EXPECT_EQ(changes, 3);
    EXPECT_THROW(coins.Spend(51), std::logic_error);
    EXPECT_EQ(coins.GetStates()["count"].Dump(), "50");
    coins.ReadStates({});
    EXPECT_EQ(coins.Count(), 0) << "another save, in which there were none";
}

TEST_F(LivesTests, ADamagedBalanceTakesWhatIsPaidFor) {
    CoinsManager& coins = *Game::Coins;
    // A negative balance counts as 0 before the 5500 are added. The second is 647 short of the
    // largest 32-bit integer, so the sum has to stop at Max instead of overflowing.
    for (auto [saved, sum] :
        {std::pair("-100000", 5500), {"2147483000", CoinsManager::Max}, {"9e15", CoinsManager::Max}}) {
        coins.ReadStates(Json::Object().Set("count", saved[1] == 'e' ? Json(9e15) : Json::Parse(saved)));
        coins.Add(5500);
        EXPECT_EQ(coins.Count(), sum) << saved;
    }
}

TEST_F(LivesTests, AClockThatIsSetMakesNothingFreeForLongerOrShorter) {
    LivesManager& lives = *Game::Lives;
    ServerTime& clock = *Game::ServerTime;
    constexpr int hour = 3600, day = 24 * hour;
    // Time set back gives nothing, and making it up again costs nothing: a day back, then a day
    // and an hour forward, uses one hour of the two. What ran out during a jump forward stays gone
    // when the clock returns. Steps of 30 seconds back aren't made up for, so the two forward
    // steps in the last row cost 60 seconds.
    struct {
        std::vector<int> away;  // by the device's clock, between one start and the next
        int left;               // of two hours
    } cases[] = {
        {{hour}, hour},
        {{3 * hour}, 0},
        {{-365 * day}, 2 * hour},
        {{-day, day}, 2 * hour},
        {{-day, day + hour}, hour},
        {{-day, -1, day}, 2 * hour},
        {{-day, -day, 2 * day}, 2 * hour},
        {{-day, hour, day}, hour},
        {{-day, 3 * hour, day}, 0},
        {{-day, day, day}, 0},
        {{day, -day}, 0},
        {{-30, 30, -30, 30}, 2 * hour - 60},
    };
    for (auto& c : cases) {
        // Clears what the previous row left behind, so that each row begins with a clock that
        // isn't behind and two full hours.
        clock.CompareWithSave(clock.Now(), 0);
        lives.ClearInfin();
        lives.AddInfin(2 * hour);
        std::string told;
        for (int seconds : c.away) {
            told += std::to_string(seconds) + " ";
            const Json saved = lives.GetStates();
            // The time and how far the clock lies behind are taken before the device's clock
            // moves, as a save would hold them. The restarted clock is compared with them before
            // the lives are read, because the lives reckon by that clock.
            const std::int64_t time = clock.Now(), behind = clock.GetBehind();
            Engine::Time::SetUtc(time + seconds);
            clock.Start();
            clock.CompareWithSave(time, behind);
            lives.ReadStates(saved);
        }
        EXPECT_EQ(lives.CalcInfinLeft(), c.left) << told;
    }
}

TEST_F(LivesTests, Timestamps) {
    TimestampsManager& times = *Game::Timestamps;
    constexpr float fiveDays = 432000;
    EXPECT_FALSE(times.HasCooldown(TimestampId::DisplayRatingPopup, fiveDays));
    // The name and the number 12 stand for the same entry. Four of the five days have passed, so
    // the cooldown still holds; at 432001 seconds it is over by one.
    times.Set(TimestampId::DisplayRatingPopup, utc - 4 * 86400);
    EXPECT_TRUE(times.HasCooldown(12, fiveDays));
    times.Set(12, utc - 432001);
    EXPECT_FALSE(times.HasCooldown(12, fiveDays));
    // A time in the future gives no cooldown, or a clock once set ahead would block the popup for
    // long.
    times.Set(12, utc + 10);
    EXPECT_FALSE(times.HasCooldown(12, fiveDays));
    // The first time is too large for a signed 32-bit integer and must come back unchanged, as
    // must the entry 99.
    times.ReadStates(Json::Parse(R"({"12": 4102444800, "99": 5})"));
    EXPECT_EQ(times.GetStates().Dump(), R"({"12":4102444800,"99":5})");
}

}  // namespace
