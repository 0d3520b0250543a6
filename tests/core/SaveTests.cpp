/*
 * Checks what reaches the save file on the device and what a later start makes of it. The tests
 * play a whole game, change something through its managers, let a few frames pass so that the
 * saver notices, and call FinishWrites before they look at the file. Others put a damaged file in
 * place between Quit and Play. The game's saver, its managers and the files are shared by all
 * steps of a test, so their order matters.
 */
#include "analytics/Told.h"
#include "core/ABCampaignsManager.h"
#include "core/MusicManager.h"
#include "core/PlayerManager.h"
#include "core/SoundsManager.h"
#include "core/WholeGame.h"
#include "core/state/GameStateSaver.h"
#include "engine/Gzip.h"
#include "events/YarEventsManager.h"
#include "events/mini_event/PickingRubies.h"
#include "events/sale/SaleRainbowPass.h"
#include "events/x2/RewardYarEventsX2.h"
#include "tutorials/TutorialsManager.h"
#include "wealth/AlbumsManager.h"
#include "wealth/BoostersManager.h"
#include "wealth/CoinsManager.h"
#include "wealth/GemsManager.h"
#include "wealth/LevelsManager.h"
#include "wealth/LivesManager.h"
#include "wealth/PrestartBoostersManager.h"
#include "wealth/TimestampsManager.h"
#include <csignal>
#include <sys/resource.h>

using namespace Games;
using Engine::Files, Engine::Json;

namespace {

/// What is kept on the device.
class SaveTests : public WholeGame {};

TEST_F(SaveTests, TheRecordHoldsAllInItsOrder) {
    Play();
    Frame();
    Files::FinishWrites();
    std::string keys;
    Json save = Saved();
    for (auto& [key, value] : save.Entries()) keys += key + " ";
    // The string fixes the order of the keys as well as their presence.
    EXPECT_EQ(keys,
        "save_id version time lock player lives levels diamonds boosters prestart_boosters gems tutorials timestamps "
        "music "
        "sounds abcampaigns purchases migrations video_advertise albums yar_events ")
        << "a new manager? Add its key here";
}

TEST_F(SaveTests, ManyChangesOfAFrameAreOneWrite) {
    Play();
    Pass(.1f);
    auto version = Game::Saver->LocalState->Version;
    // Eleven changes by two managers must raise the version by just one.
    for (int i = 0; i < 10; i++) Game::Coins->Add(1);
    Game::Gems->Add(1);
    Frame();
    Frame();
    Files::FinishWrites();
    EXPECT_EQ(Game::Saver->LocalState->Version, version + 1);
    EXPECT_EQ(Saved()["diamonds"]["count"].Int(), Game::Coins->Count());
    Game::Saver->StopWatch();
    // A mark made while the watch is stopped is not lost: nothing is written in the next frame,
    // but the save follows once the watch starts again.
    Game::Saver->MarkToSave();
    Frame();
    EXPECT_EQ(Game::Saver->LocalState->Version, version + 1);
    Game::Saver->StartWatch();
    Frame();
    EXPECT_EQ(Game::Saver->LocalState->Version, version + 2);
    // A second start is reported as an error and does not throw.
    Game::Saver->StartWatch();
    EXPECT_EQ(errors.back(), "GameStateWatcher already listening: True");
}

TEST_F(SaveTests, WhateverThePlayerDoesIsSavedAtOnceAndComesBack) {
    Play();
    main.Pause(true);
    main.Pause(false);
    // The cases run in one game and lean on those before them: a life must be occupied before it
    // is spent, and an event started before FindFirst can give it. Keep that order when you add
    // one.
    struct {
        const char* what;
        void (*happens)();
    } cases[] = {
        {"lives are free for a time", [] { Game::Lives->AddInfin(600); }},
        {"a level begins", [] { Game::Lives->Occupy(); }},
        {"it is lost for nothing", [] { Game::Lives->SpendOccupied(); }},
        {"levels are won and pay", [] { Game::Levels->SetNumCompleted(3), Game::Coins->Add(5); }},
        {"gems come", [] { Game::Gems->Add(5); }},
        {"a tool is used", [] { Game::Boosters->UseOne(BoosterId::Shovel, 4); }},
        {"a booster comes", [] { Game::PrestartBoosters->Add(PrestartBoosterId::Sun, 1); }},
        {"a booster is taken along", [] { Game::PrestartBoosters->TryUseOne(PrestartBoosterId::Sun, false); }},
        {"a booster is free for a time", [] { Game::PrestartBoosters->AddInfin(PrestartBoosterId::Sun, 600); }},
        {"a lesson is over", [] { Game::Tutorial->SetShowed(5); }},
        {"a popup that comes once was seen", [] { Game::Timestamps->Set(TimestampId::DisplayRatingPopup); }},
        {"a photo opens", [] { Game::Albums->SetPhotoOpened(3); }},
        {"a test puts the player into a group", [] { Game::AbCampaigns->SetGroup(ABCampaignId::M3Help, 2); }},
        {"a harvest begins", [] { Game::YarEvents->Cheats.StartEvent({YarEventType::PickingRubies, 1}); }},
        {"it is announced", [] { Game::YarEvents->Storage.FindFirst<PickingRubies>()->TryOpenPopup(); }},
        {"something is collected", [] { Game::YarEvents->Storage.FindFirst<PickingRubies>()->CollectReward(5000); }},
        {"it pays a gift",
            [] {
                auto* harvest = Game::YarEvents->Storage.FindFirst<PickingRubies>();
                harvest->TakeReward(harvest->Settings.Rewards[0]);
            }},
        {"its rewards double", [] { RewardYarEventsX2(600).Take(), RewardYarEventsX2(0).ShowValue(); }},
        {"a sale begins", [] { Game::YarEvents->Cheats.StartEvent({YarEventType::RainbowPass, 1}); }},
        {"it is announced", [] { Game::YarEvents->Storage.FindFirst<SaleRainbowPass>()->TryOpenPopup(); }},
        {"music goes off", [] { Game::Music->SetEnabled(false); }},
        {"sounds go off", [] { Game::Sounds->SetEnabled(false); }},
    };
    // It lives outside the loop because the last file read is compared again after the restart.
    Json saved;
    for (auto& c : cases) {
        c.happens();
        // .04 seconds come to two frames, as 2.4 is rounded.
        Pass(.04f);
        Files::FinishWrites();
        saved = Saved();
        // All managers are compared after each case, so a change that also touches another manager
        // can't go unsaved.
        for (const SavedManager& manager : Game::Saver->Managers)
            EXPECT_EQ(saved[manager.key].Dump(), manager.get().Dump()) << c.what << ": " << manager.key;
    }
    Quit(false);
    Play();
    for (const SavedManager& manager : Game::Saver->Managers)
        if (manager.key != "player")  // it counts the starts
            EXPECT_EQ(manager.get().Dump(), saved[manager.key].Dump()) << manager.key;
}

TEST_F(SaveTests, ALevelLeftWithTheAppCostsALifeThatComesBack) {
    Play();
    Game::Levels->SetNumCompleted(3);
    // The level is begun and never ended before the game quits; the next start must count it as a
    // life lost.
    Game::Lives->Occupy();
    Pass(.04f);
    Quit(false);
    Play();
    const int all = Game::Lives->Settings.MaxCount;
    EXPECT_EQ(Game::Lives->Count(), all - 1);
    Engine::Time::PassAway(Game::Lives->Settings.RecoverDuration);
    Frame();
    EXPECT_EQ(Game::Lives->Count(), all);
}

TEST_F(SaveTests, AClockThatIsSetRightGivesBackThePaidTimeThatItTook) {
    Play();
    Game::Lives->AddInfin(7200);
    Quit();
    // The clock first goes back a day and then forward again to the right time. A day is far
    // longer than the 7200 seconds of free lives, so the second jump would use them all up if it
    // were counted as time passed.
    for (int set : {-86400, 86400}) {
        Engine::Time::SetUtc(Engine::Time::Utc() + set);
        Play();
        EXPECT_NEAR(double(Game::Lives->CalcInfinLeft()), 7200, 60) << set;
        EXPECT_EQ(Told::Server("SimpleEvent", {"event_name"}), "OutOfSyncTime") << "who reads the statistics knows";
        Quit();
    }
}

// The kinds of damage are no gzip, gzip without JSON, JSON that is no object, an object without
// the known keys, and gzip cut off after 12 bytes. In each round the first start finds no copy and
// begins anew; the second finds the copy that the first game left, with its 12 levels.
TEST_F(SaveTests, BrokenFilesAreKeptAsideAndTheirCopyTaken) {
    for (std::string broken : {std::string("no gzip"), Engine::Gzip::Pack("no JSON"), Engine::Gzip::Pack("[1]"),
             Engine::Gzip::Pack(R"({"a": {"a": 1}})"), Engine::Gzip::Pack("{\"version\": 5}").substr(0, 12)}) {
        Files::Write("game_save.json", broken);
        Play();
        EXPECT_TRUE(Game::Player->IsNewUser);
        EXPECT_EQ(Game::Lives->Count(), Game::Lives->Settings.MaxCount);
        EXPECT_EQ(Files::Read("game_save.broken.json"), broken);
        EXPECT_FALSE(errors.empty());
        Game::Levels->SetNumCompleted(12);
        Quit();
        Files::Write("game_save.json", broken);
        Play();
        EXPECT_EQ(Game::Levels->NumCompleted(), 12);
        Quit();
        // Two broken files per round are kept under two names. All must go, or the next round
        // would start from this round's copy.
        for (const char* file : {"game_save.copy.json", "game_save.broken.json", "game_save.broken2.json"})
            EXPECT_TRUE(Files::Delete(file));
    }
    Files::Write("game_save.json", "");
    Play();
    EXPECT_TRUE(Game::Player->IsNewUser);
    Game::Levels->SetNumCompleted(12);
    Quit();
    Files::Write("game_save.json", "");
    Play();
    EXPECT_EQ(Game::Levels->NumCompleted(), 12);
    Quit();
    Files::Delete("game_save.json");  // put aside, and no room on the disk for another since
    Play();
    EXPECT_EQ(Game::Levels->NumCompleted(), 12);
}

TEST_F(SaveTests, AFullDiskLeavesTheLastSave) {
    Play();
    Pass(.1f);
    Files::FinishWrites();
    int coins = Saved()["diamonds"]["count"].Int();
    rlimit before;
    getrlimit(RLIMIT_FSIZE, &before);
    // Only the soft limit is lowered, so it can be raised again afterwards. A write past 64 bytes
    // now fails.
    rlimit full{64, before.rlim_max};
    // Without this the system would end the whole test program with SIGXFSZ, where the write
    // should merely return an error.
    auto handler = std::signal(SIGXFSZ, SIG_IGN);
    setrlimit(RLIMIT_FSIZE, &full);
    Game::Coins->Add(1);
    Pass(.1f);
    Files::FinishWrites();
    setrlimit(RLIMIT_FSIZE, &before);
    std::signal(SIGXFSZ, handler);
    EXPECT_EQ(Saved()["diamonds"]["count"].Int(), coins);
    EXPECT_NE(errors.back().find("game_save.json: File too large"), std::string::npos);
    Game::Coins->Add(1);
    Pass(.1f);
    // The coin whose save failed was still in memory, so the next write brings both.
    EXPECT_EQ(Saved()["diamonds"]["count"].Int(), coins + 2);
}

TEST_F(SaveTests, OneWrongValueCostsOnlyItsManager) {
    Play();
    Game::Levels->SetNumCompleted(7);
    Game::Gems->Add(5);
    Quit();
    Json save = Saved();
    // A text where a number belongs: the coins fall back to 0, while gems, levels and player keep
    // their values.
    save.Find("diamonds")->Set("count", "many");
    // This time is beyond the 2147483647 of a signed 32-bit number, so it also shows that the
    // value is kept in 64 bits.
    save.Find("player")->Set("install_time", std::int64_t(4102444800));  // 2100
    PutSave(save);
    Play();
    EXPECT_EQ(Game::Coins->Count(), 0);
    EXPECT_EQ(Game::Gems->Count(), 5);
    EXPECT_EQ(Game::Levels->NumCompleted(), 7);
    EXPECT_EQ(Game::Player->InstallTime, 4102444800);
    EXPECT_TRUE(Files::Exists("game_save.broken.json"));
}

TEST_F(SaveTests, ADamagedEventCostsItselfAndTheFileIsKept) {
    Play();
    Quit();
    Json save = Saved();
    // A reference into the save, so that the two damaged events below land in the record that is
    // put back.
    Json& events = *save.Find("yar_events")->Find("events");
    // The key joins type and id. This event has the right shape but a wrong status; the next one
    // is no object at all.
    events.Set("1.1", Json::Object().Set("event_type", 1).Set("id", 1).Set("status", "x"));
    events.Set("1.2", 5);
    PutSave(save);
    Play();
    EXPECT_FALSE(Game::YarEvents->States.FindStates({YarEventType(1), 1}));
    EXPECT_GT(Game::Coins->Count(), 0);
    EXPECT_TRUE(Files::Exists("game_save.broken.json"));
}

TEST_F(SaveTests, ASwitchThatIsNoneIsToldOfAndKept) {
    Play();
    Quit();
    Json save = Saved();
    // A text in place of a switch: the start must report it and set the file aside, and the sounds
    // stay on.
    save.Find("music")->Set("enabled", "yes");
    PutSave(save);
    Play();
    EXPECT_TRUE(Game::Sounds->Enabled());
    EXPECT_FALSE(errors.empty());
    EXPECT_TRUE(Files::Exists("game_save.broken.json"));
}

}  // namespace
