/*
 * Plays levels through real popups and boosters, then compares what was recorded about them with
 * exact strings. The fixture starts a level, presses buttons and uses up the moves; the tests read
 * the records back through Told::Server for the game's own server and Told::Services for outside
 * kits. In an expected string, spaces part the fields of a record, commas part the records, and a
 * dash stands for a field that a record lacks. The tests act on the shared Game managers, so the
 * order of calls decides the balances, attempt numbers and events they expect.
 */
#include "analytics/Told.h"
#include "engine/SceneObject.h"
#include "interface/PopupsManager.h"
#include "interface/buttons/YarButton.h"
#include "locations/LevelFixture.h"
#include "match3/Finger.h"
#include "match3/board/FieldItems.h"
#include "match3/rules/FieldBoosters.h"
#include "match3/rules/FieldStatistics.h"
#include "match3/rules/FieldSteps.h"
#include "match3/rules/FieldTasks.h"
#include "popups/BuyItemPopup.h"
#include "popups/BuyLivesPopup.h"
#include "popups/LevelReplayPopup.h"
#include "wealth/BoostersManager.h"
#include "wealth/CoinsManager.h"
#include "wealth/GemsManager.h"
#include "wealth/PrestartBoostersManager.h"
#include "wealth/rewards/RewardKinds.h"
#include <functional>

using namespace Games;

/// What a player does in levels, as those learn of it who read the statistics.
class LevelStatisticsTests : public LevelFixture {
protected:
    void SetUp() override {
        LevelFixture::SetUp();
        Balance::ReadBoosters();
        Game::Levels->SetNumCompleted(44);
        Game::Coins->SetCount(5000);
        // The outside kit hears nothing before this call, so it has to come before the first
        // level.
        Game::Statistics->OnGameStart();
        Frame();
    }
    void Play(int number, std::initializer_list<PrestartBoosterId> brings = {}) {
        level->Data.Reset(number).SetPreBoosters(brings);
        Game::Locations->Goto(LocationId::M3);
        Until([this] { return IsPlaying(); });
    }
    void Press(const char* button) {
        Until([&] { return Engine::Scene::Find(button) && !Game::Mouse->Locked(); });
        Engine::Scene::Find(button)->Get<YarButton>()->Click();
        Pass(1);
    }
    /// Of all goals, "80 67": how much they ask for, and how much of it is left.
    std::string Goals() const {
        // CountTotal keeps what was asked while Count falls towards zero: tasks of 50 and 30 with
        // 40 and 27 left give "80 67".
        int total = 0, left = 0;
        for (const Task* task : level->Field->Tasks->List) total += task->CountTotal, left += task->Count;
        return std::to_string(total) + " " + std::to_string(left);
    }
    // Marking the field unstable makes it check itself again, so that the empty counter is
    // noticed. Returning with the mouse unlocked lets the caller press a button of the popup at
    // once.
    void RunOutOfMoves() {
        level->Field->Steps->SetLeft(0);
        level->Field->SetUnstable();
        Until([] { return Game::Popups->LastOpenedName() == "LevelLosePopup" && !Game::Mouse->Locked(); });
    }
};

TEST_F(LevelStatisticsTests, EachCoinThatIsSpentIsToldOnceWithWhatItBought) {
    Play(40);  // an earlier one, and very hard
    Game::Lives->SetCount(2);
    BuyBoosterPopup::Open(BoosterId::Glove);
    Press("BuyBoosterPopup/BtnBuy");
    BuyPrestartBoosterPopup::Open(PrestartBoosterId::Bomb, {});
    Press("BuyPrestartBoosterPopup/BtnBuy");
    BuyLivesPopup::Open();
    Press("BuyLivesPopup/BtnBuy");
    RunOutOfMoves();
    Press("LevelLosePopup/BuyMovesContainer");

    // Here count is the price in coins and balance what is left after paying: 5000 - 1900 = 3100,
    // then 1900, 1000 and 100.
    EXPECT_EQ(Told::Server("SpendDiamonds", {"type", "id", "count", "balance", "user_level", "attempt"}),
        "BuyBoosterPopup 2 1900 3100 level_40 1, BuyPrestartBoosterPopup 2 1200 1900 level_40 1, "
        "BuyLivesPopup 3 900 1000 level_40 1, BuyMoves 5 900 100 level_40 1");
    // The five moves make two records: they are bought for 900 coins and at once used up on the
    // level, where the pack Moves5 itself serves as the currency.
    EXPECT_EQ(Told::Services("DevToDev VirtualCurrencyPayment", {"purchaseId", "amount", "price", "currency"}),
        "BoosterSwap 3 1900 Coins, PreBoosterBomb 3 1200 Coins, Lives 3 900 Coins, Moves5 5 900 Coins, "
        "UsingOnLevel 1 1 Moves5");
    EXPECT_EQ(Told::Services("DevToDev IncrementCard", {"PaySumCoins"}), "1900, 1200, 900, 900");
    EXPECT_EQ(Told::Services(
                  "DevToDev CustomEvent CustomPurchase", {"Name", "Count", "InCoins", "Level_Type", "Level_Attempts"}),
        "BoosterSwap 3 1900 VeryHard 1, PreBoosterBomb 3 1200 VeryHard 1, Lives 3 900 VeryHard 1, Moves5 5 900 "
        "VeryHard 1");
    EXPECT_EQ(Told::Services("DevToDev CustomEvent CustomPurchase", {"TasksLeft"}).find("-1"), std::string::npos)
        << "that means at home";
    EXPECT_EQ(Told::Services("Firebase LogEvent spend_virtual_currency", {"item_name", "value"}),
        "Coins 1900, Match3Booster 1900, Coins 1200, PrestartBooster 1200, Coins 900, Lives 900, Coins 900, Moves5 "
        "900");
    // Bought boosters are booked twice, as pieces and as their worth in coins, while lives and
    // moves are booked as pieces alone. Moves5 counts as one pack here, though the payment above
    // told five moves.
    EXPECT_EQ(Told::Services("DevToDev CurrencyAccrual", {"currency", "amount", "type"}),
        "BoosterSwap 3 Bought, BoostersInCoins 1900 Bought, PreBoosterBomb 3 Bought, PreBoostersInCoins 1200 Bought, "
        "Lives 3 Bought, Moves5 1 Bought");
    EXPECT_EQ(Told::Server("GetPBoosters", {"booster_type", "booster_count"}), "2 3");
    EXPECT_EQ(Told::Server("GetLives", {"lives_count"}), "3");
    EXPECT_EQ(Told::Services("DevToDev Tutorial", {"step"}), "") << "those are the steps of new players";
}

TEST_F(LevelStatisticsTests, ALevelTellsHowItWasPlayedAndTheNextBeginsAnew) {
    Game::Boosters->SetCount(BoosterId::Shovel, 1);
    Game::PrestartBoosters->SetCount(PrestartBoosterId::Bomb, 1);
    // The light comes from a timed supply and the bomb from the stock, so the loss must tell two
    // prestart boosters with one amulet among them.
    Game::PrestartBoosters->AddInfin(PrestartBoosterId::Light, 6000);
    Play(7, {PrestartBoosterId::Light, PrestartBoosterId::Bomb});
    const int moves = level->Field->Steps->Total();
    EXPECT_TRUE(SwapsByFinger(*level->Field));
    Until([this] { return IsPlaying(); });
    // A booster takes two acts: choosing it, then pointing at a cell. The chip's place on the
    // field is turned into a screen position for the mouse listeners; the first simple chip found
    // will do.
    level->Field->Boosters->OnUserSelectBooster(BoosterId::Shovel);
    const Cell* chip = level->Field->Items->Find(ItemType::SimpleChip)[0]->Cell;
    Game::Mouse->OnMouseDownListeners(Engine::Camera::WorldToScreen(chip->PosGlobal().XY()));
    Until([this] { return IsPlaying(); });
    RunOutOfMoves();
    Press("LevelLosePopup/BuyMovesContainer");
    Until([this] { return IsPlaying(); });
    EXPECT_TRUE(SwapsByFinger(*level->Field));
    Until([this] { return IsPlaying(); });
    Reward gift;
    gift.AddRewardItem(std::make_unique<RewardCoins>(7));
    // The reward is announced to the statistics but not handed out: the loss reports 7 earned
    // coins while the balance stays at 5000 - 900 = 4100.
    Game::Statistics->TrackRewardBeforeTake("Gift", gift);
    RunOutOfMoves();
    const std::string goals = Goals();
    Press("LevelLosePopup/BtnClose");
    const std::string log = Told::Server("Drops", {"actions"});

    constexpr auto outcome = "DevToDev CustomEvent PlayingOnLevel", end = "DevToDev FinishProgressionEvent level_7";
    EXPECT_EQ(Told::Server("UsingPBooster", {"level_name", "pboosters"}), "level_7 1, level_7 2");
    EXPECT_EQ(Told::Server("UsingBooster", {"level_name", "move", "booster_id"}), "level_7 1 1");
    EXPECT_EQ(Told::Server("LoseLevel",
                  {"level_name", "level_attempt", "level_use_shovel", "diamonds_buy_moves", "pboosters",
                      "pboosters_amulets"}),
        "level_7 1 1 1 2 1");
    // If the level gives 20 moves, the total is 25 with the five bought, and the played ones are
    // 21: the first 20 and one swap after the purchase. The 300 coins are the worth of the shovel;
    // the 900 for moves show as one purchase.
    EXPECT_EQ(Told::Services("DevToDev CustomEvent LoseLevel",
                  {"MovesTotal", "Moves", "MovesByCoins", "coinsSpentOnBoosters", "pBoosters", "pBoostersAmulets"}),
        std::to_string(moves + 5) + " " + std::to_string(moves + 1) + " 1 300 2 1");
    EXPECT_EQ(Told::Services("DevToDev CustomEvent LoseLevel", {"TasksTotal", "TasksLeft"}), goals);
    EXPECT_EQ(
        Told::Services("DevToDev CustomEvent ShowLosePopup", {"Reaction", "UsedMoves", "UsedBoosters", "BalanceCoins"}),
        "BuyMoves 1 1 4100, CloseWindow 1 1 4100");
    // Boosters from the stock or a timed supply cost nothing now, yet they are told with their
    // worth in coins: 300, 400 and 300.
    EXPECT_EQ(Told::Services("DevToDev CustomEvent CustomSpend", {"Name", "Count", "InCoins"}),
        "PreBoosterLight 1 300, PreBoosterBomb 1 400, BoosterShovel 1 300, Coins 900 900");
    EXPECT_EQ(Told::Services("DevToDev VirtualCurrencyPayment", {"purchaseId", "price", "currency"}),
        "UsingOnLevel 1 PreBoosterLight, UsingOnLevel 300 PreBoostersInCoins, UsingOnLevel 1 PreBoosterBomb, "
        "UsingOnLevel 400 PreBoostersInCoins, UsingOnLevel 1 BoosterShovel, UsingOnLevel 300 BoostersInCoins, "
        "Moves5 900 Coins, UsingOnLevel 1 Moves5");
    // Spending is 900 for moves and 300 for the shovel, so 1200; the 700 that the prestart
    // boosters are worth stay out.
    EXPECT_EQ(Told::Services(outcome, {"WinOrLose", "LevelType", "MovesTotal", "MovesSpent", "Spending"}),
        "Lose Normal " + std::to_string(moves + 5) + " " + std::to_string(moves + 1) + " 1200");
    EXPECT_EQ(Told::Services(end, {"success", "spent", "earned"}),
        R"(0 {"MovesByCoins":900,"SpendBoostersInCoins":300} {"Coins":7})");

    Game::Lives->AddInfin(6000);
    EXPECT_TRUE(LevelReplayPopupController::Replay());
    Pass(2);
    Until([this] { return IsPlaying(); });
    EXPECT_TRUE(SwapsByFinger(*level->Field));
    Until([this] { return IsPlaying(); });
    // Makes the second try last more than the nine seconds that the check of its duration asks
    // for.
    Pass(10);
    for (Task* task : level->Field->Tasks->List)
        while (!task->Completed) task->DecCount();
    // The level's reward isn't fixed here, so it is measured as the growth of the balance over the
    // press that closes the win popup.
    const int coins = Game::Coins->Count();
    Press("LevelWinPopup/BtnOk");
    const std::string earned = std::to_string(Game::Coins->Count() - coins);
    // Cuts out the last record. It needs at least two, because without a separator rfind gives
    // npos and adding 2 wraps round to 1. The last record must not contain a comma and a space
    // itself.
    auto last = [](const std::string& told) { return told.substr(told.rfind(", ") + 2); };
    EXPECT_EQ(last(Told::Services(outcome, {"WinOrLose", "MovesTotal", "MovesSpent", "Spending"})),
        "Win " + std::to_string(moves) + " 1 0")
        << "the last blast's moves aren't the player's";
    EXPECT_EQ(last(Told::Services(end, {"success", "spent", "earned"})), R"(1 - {"Coins":)" + earned + "}");
    const int duration = std::stoi(last(Told::Services(end, {"duration"})));
    EXPECT_TRUE(duration > 9 && duration < 120) << duration;
    // The log of the first try loses its last character, the closing bracket, so that a longer log
    // beginning with the same moves would be found too. The search starts behind the first log,
    // which would otherwise match itself.
    EXPECT_EQ(Told::Server("Drops", {"actions"}).find(log.substr(0, log.size() - 1), log.size()), std::string::npos)
        << "the moves of one try aren't told with the next";
    EXPECT_EQ(last(Told::Services("DevToDev CurrencyAccrual", {"currency", "amount", "source", "type"})),
        "Coins " + earned + " WinLevel Earned");
    const std::string balances = Told::Services("DevToDev LevelUp", {"level", "balances"});
    EXPECT_TRUE(balances.starts_with("7 {\"Coins\":" + std::to_string(Game::Coins->Count()))) << balances;
    EXPECT_NE(balances.find("\"AmuletLives\":1"), std::string::npos) << balances;
    EXPECT_EQ(Told::Server("WinLevel", {"level_name", "level_attempt", "diamonds_buy_moves"}), "level_7 2 0");
    EXPECT_EQ(Told::Services("DevToDev CustomEvent WinLevel", {"LevelName", "Attempt"}), "level_7 2");
    EXPECT_EQ(Told::Services("DevToDev CustomEvent ChooseAlg", {"LevelNumber", "Attempt"}), "7 1, 7 2");
    EXPECT_EQ(Told::Server("Drops", {"level_number", "win"}), "7 0, 7 1");
}

TEST_F(LevelStatisticsTests, ALevelThatIsLeftIsNotPlayedToItsEndAndOneWithCheatsNotCounted) {
    std::string progress;
    for (bool cheats : {false, true}) {
        Play(3);
        // One use of the first booster up to four of the last give each counter its own value, so
        // mixed-up fields would show. The round with cheats uses none and must read 0 0 0 0, which
        // also proves that the counts of the first round are gone.
        for (int uses = 1; BoosterId id : {BoosterId::Shovel, BoosterId::Glove, BoosterId::Rake, BoosterId::RakeV}) {
            for (int i = 0; i < uses && !cheats; i++) level->Field->Statistics->OnUseBooster(id);
            uses++;
        }
        int need = 0;
        // The counts are summed before they are lowered by one, so need is the whole demand and
        // the progress equals the number of tasks: goals of 20 and 30 give "50 2".
        for (Task* task : level->Field->Tasks->List) need += task->Count, task->DecCount();
        progress = Engine::Format("{0} {1}", need, level->Field->Tasks->List.size());
        level->Field->Statistics->SetUsedCheats(cheats);
        level->Exit();
        Pass(3);
    }
    // Leaving is no outcome, yet both rounds count as lost for our own server. The log of moves is
    // stricter: Drops has one record, for the round without cheats.
    EXPECT_EQ(Told::Services("DevToDev CustomEvent PlayingOnLevel", {"WinOrLose"}), "");
    EXPECT_EQ(Told::Server("LoseLevel", {"task_need", "task_progress"}), progress + ", " + progress);
    EXPECT_EQ(Told::Server("LoseLevel",
                  {"level_use_shovel", "level_use_exchange", "level_use_x_lightning", "level_use_v_lightning"}),
        "1 2 3 4, 0 0 0 0");
    EXPECT_EQ(Told::Server("Drops", {"level_number", "win"}), "3 0");
    Game::Statistics->TrackBuyLives(1);
    EXPECT_EQ(Told::Services("DevToDev CustomEvent CustomPurchase", {"Name", "TasksLeft"}), "Lives -1") << "at home";
}

TEST_F(LevelStatisticsTests, WhatThePlayerHasAndGetsIsToldUnderItsName) {
    Game::Coins->SetCount(11);
    Game::Gems->SetCount(12);
    Game::Lives->AddInfin(600);
    // The stocks are numbered 21 to 24 and 31 to 33, unlike each other and the coins and gems, so
    // a value told under a wrong name stands out.
    for (int count = 21; BoosterId id : {BoosterId::Shovel, BoosterId::Glove, BoosterId::Rake, BoosterId::RakeV})
        Game::Boosters->SetCount(id, count++);
    using enum PrestartBoosterId;
    for (int count = 31; PrestartBoosterId id : {Light, Bomb, Sun}) Game::PrestartBoosters->SetCount(id, count++);
    Game::Statistics->TrackStartSession();
    Play(20, {Sun, Bomb});
    EXPECT_EQ(Told::Server("StartSession", {"diamonds", "lives"}), "11 5");
    EXPECT_EQ(Told::Server("SaveSessionParams",
                  {"diamonds", "lives", "booster_shovel", "booster_exchange", "booster_light_x", "booster_light_v",
                      "pbooster_2light", "pbooster_basket", "pbooster_sun"}),
        "11 5 21 22 23 24 31 32 33");
    EXPECT_EQ(
        Told::Server("StartLevel", {"booster_1", "booster_2", "booster_3", "booster_4", "diamonds"}), "21 22 23 24 11");
    EXPECT_EQ(
        Told::Services("DevToDev CustomEvent StartSessionCustom",
            {"Coins", "Gems", "Lives", "LivesInfin", "Shovel", "Glove", "Rake", "RakeV", "Lights", "Bomb", "Sun"}),
        "11 12 5 600 21 22 23 24 31 32 33");
    EXPECT_EQ(Told::Services("DevToDev CustomEvent CustomLevelBalances",
                  {"EventType", "Level_Type", "BalanceCoins", "BalanceShovel", "BalanceGlove", "BalanceRake",
                      "BalanceRakeV", "BalanceLights", "BalanceBomb", "BalanceSun"}),
        "StartLevel Hard 11 21 22 23 24 31 32 33");
    EXPECT_EQ(Told::Services("DevToDev CustomEvent StartLevel", {"LevelNumber", "Complexity", "pBoosters"}),
        "20 TotallyHard 6");
    Game::Statistics->TrackGuideScreenShow();  // only the first level's is a step
    EXPECT_EQ(Told::Services("DevToDev Tutorial", {"step"}), "28") << "the last of a new player's steps";

    Reward gift;
    gift.AddRewardItem(std::make_unique<RewardGems>(5));
    gift.AddRewardItem(std::make_unique<RewardLives>(3));
    gift.AddRewardItem(std::make_unique<RewardBooster>(BoosterId::Shovel, 2));
    gift.AddRewardItem(std::make_unique<RewardPrestartBooster>(Sun, 4));
    gift.AddRewardItem(std::make_unique<RewardLivesInfin>(600));
    gift.AddRewardItem(std::make_unique<RewardPrestartBoosterInfin>(Light, 300));
    Game::Statistics->TrackRewardBeforeTake("Gift", gift);
    // Gems and lives are absent from Rewards. Boosters carry their worth, 2 x 300 = 600 for the
    // shovels and 4 x 633 = 2532 for the suns; timed rewards have a worth of 0 and carry their
    // seconds instead.
    EXPECT_EQ(Told::Services("DevToDev CustomEvent Rewards", {"Source", "Name", "Count", "InCoins", "InSecs"}),
        "Gift Shovel 2 600 0, Gift Sun 4 2532 0, Gift LivesInfin 1 0 600, Gift LightsInfin 1 0 300");
    EXPECT_EQ(Told::Services("DevToDev CurrencyAccrual", {"currency", "amount", "type"}),
        "Gems 5 Earned, BoosterShovel 2 Earned, BoostersInCoins 600 Earned, PreBoosterSun 4 Earned, "
        "PreBoostersInCoins 2532 Earned");
    EXPECT_EQ(Told::Services("DevToDev CustomEvent AmuletAccept", {"Name", "Secs"}), "Lives 600, Lights 300");
    EXPECT_EQ(Told::Server("GetGems", {"type", "gems_count"}), "Gift 5");
    EXPECT_EQ(Told::Server("GetLives", {"type", "lives_count"}), "Gift 3");
    EXPECT_EQ(Told::Server("GetBoosters", {"type", "booster_type", "booster_count"}), "Gift 1 2");
    EXPECT_EQ(Told::Server("GetPBoosters", {"type", "booster_type", "booster_count"}), "Gift 3 4");
    EXPECT_EQ(
        Told::Server("AmuletAccept", {"source", "amulet_name", "amulet_secs"}), "Gift Lives 600, Gift Lights 300");

    // Two levels are given up one after the other, to see that the type belongs to the level
    // played and isn't carried over from the one before.
    GiveUp();
    level->Exit();
    Pass(3);
    Play(5);
    GiveUp();
    EXPECT_EQ(Told::Services("DevToDev CustomEvent PlayingOnLevel", {"LevelNumber", "LevelType"}), "20 Hard, 5 Normal");
}

TEST_F(LevelStatisticsTests, WhatWasToldIsWrittenAtOnceForAPhoneMayEndTheGame) {
    Game::Statistics->Init();
    Reward gift;
    gift.AddRewardItem(std::make_unique<RewardGems>(5));
    StatisticsManager& told = *Game::Statistics;
    // The cases run one after another in the same game, so their order counts: StartLevel enters
    // the level during which the later ones happen, and level->Data is read when a case runs, not
    // when the table is built.
    struct {
        const char* event;
        std::function<void()> happens;
    } cases[] = {
        {"InstallGame", [&] { told.TrackOnLoadGameStates(true); }},
        {"StartSession", [&] { told.TrackStartSession(); }},
        {"StartLevel", [&] { Play(20); }},
        {"BuyMoves", [&] { told.TrackBuyMoves(); }},
        {"BuyLivesPopup", [&] { told.TrackBuyLives(5); }},
        {"BuyBoosterPopup", [&] { told.TrackBuyBooster(*Game::Boosters->Settings.Find(BoosterId::Glove)); }},
        {"BuyPrestartBoosterPopup",
            [&] { told.TrackBuyPrestartBooster(*Game::PrestartBoosters->Settings.Find(PrestartBoosterId::Sun)); }},
        {"UsingBooster", [&] { told.TrackUsingBooster(BoosterId::Glove); }},
        {"UsingPBooster", [&] { told.TrackUsingPreBooster(PrestartBoosterId::Sun); }},
        {"GetGems", [&] { told.TrackRewardBeforeTake("Gift", gift); }},
        {"FocusReturn", [&] { told.TrackFocusReturn(); }},
        {"LoseLevel", [&] { told.TrackLoseLevel(level->Data, {}, true); }},
        {"WinLevel", [&] { told.TrackWinLevel(level->Data, true); }},
    };
    for (auto& [event, happens] : cases) {
        happens();
        // One frame is all that an event gets to reach its file; the test calls neither StopTrack
        // nor TrySend to help it along.
        Frame();
        Engine::Files::FinishWrites();
        std::string written;
        for (const char* file : {"stat_events_1.json", "stat_events_2.json", "stat_events_3.json"})
            written += Engine::Files::Read(file).value_or("");
        EXPECT_NE(written.find(event), std::string::npos) << event;
    }
}
