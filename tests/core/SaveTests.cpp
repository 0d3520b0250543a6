#include "analytics/Told.h"
#include "core/ABCampaignsManager.h"
#include "core/GameServer.h"
#include "core/GameTest.h"
#include "core/KeysManager.h"
#include "core/MigrationsManager.h"
#include "core/MusicManager.h"
#include "core/PlayerManager.h"
#include "core/ServerTime.h"
#include "core/SoundsManager.h"
#include "core/TextsManager.h"
#include "core/server/GameRequestSecurity.h"
#include "core/server/GameResponseSecurity.h"
#include "core/server/GameServerConnection.h"
#include "core/state/GameStateSaver.h"
#include "engine/Files.h"
#include "engine/Gzip.h"
#include "engine/Recording.h"
#include "engine/Renderer.h"
#include "engine/Templates.h"
#include "engine/Text.h"
#include "engine/Window.h"
#include "events/YarEventsManager.h"
#include "events/mini_event/PickingRubies.h"
#include "game/loading/FirstLoader.h"
#include "interface/buttons/YarButton.h"
#include "locations/LocationsManager.h"
#include "store/PurchasesManager.h"
#include "store/ShopManager.h"
#include "store/VideoAdvertiseManager.h"
#include "tutorials/TutorialsManager.h"
#include "wealth/AlbumsManager.h"
#include "wealth/BoostersManager.h"
#include "wealth/CoinsManager.h"
#include "wealth/GameSettings.h"
#include "wealth/GemsManager.h"
#include "wealth/LevelsManager.h"
#include "wealth/LivesManager.h"
#include "wealth/PrestartBoostersManager.h"
#include "wealth/TimestampsManager.h"
#include <SDL.h>
#include <chrono>
#include <csignal>
#include <fstream>
#include <sys/resource.h>
#include <thread>

using namespace Games;
using Engine::Files, Engine::Json;

namespace {

/// Starts and ends whole games over one folder, as a player does.
class SaveTests : public GameTest {
protected:
    std::string folder, shipped = Files::ShippedFolder();
    std::string choice;   // of two saves, when the game asks
    std::string offered;  // the level that it named there

    void SetUp() override {
        GameTest::SetUp();
        folder = (std::filesystem::temp_directory_path() / ("glintmere_save_" + std::to_string(getpid()))).string();
        std::filesystem::remove_all(folder);
        Files::SetFolders(shipped, folder);
    }
    void TearDown() override {
        unsetenv("GLINTMERE_SERVER_URL");
        GameTest::TearDown();
        Files::SetFolders(shipped, "");
        std::filesystem::remove_all(folder);
    }
    void UseServer(const GameServer& server) {
        setenv("GLINTMERE_SERVER_URL", server.Url().c_str(), 1);
        setenv("GLINTMERE_SERVER_SECRET", GameServer::Secret, 1);
    }
    static bool Click(const std::string& name) {
        auto* object = Engine::Scene::Find(name);
        auto* button = object ? object->Get<YarButton>() : nullptr;
        if (!button || button->IsDisabled()) return false;
        button->Click();
        return true;
    }
    /// From the app's start until play; real time while a request is open.
    float Play(Engine::Call<void()> onLoaded = {}) {
        auto start = std::chrono::steady_clock::now();
        main.Start();
        if (onLoaded) Game::FirstLoader->OnLoadCompleteListeners.Add(std::move(onLoaded));
        for (int i = 0; i < 3000 && !main.Started(); i++) {
            Frame();
            if (Engine::App::IsAwaitingMore()) std::this_thread::sleep_for(std::chrono::milliseconds(16));
            if (i % 60) continue;
            if (auto* item = choice.empty() ? nullptr : Engine::Scene::Find("ChooseSavingPopup/" + choice)) {
                offered = item->FindDeep("DescLevel")->Get<Engine::Text>()->GetText();
                if (Click("ChooseSavingPopup/" + choice)) choice.clear();
            }
            Click("ChooseSavingPopup/BtnOk");
            Click("PrivacyPolicyPopup/BtnOk");
        }
        EXPECT_TRUE(main.Started());
        return std::chrono::duration<float>(std::chrono::steady_clock::now() - start).count();
    }
    void Settle() {
        for (int i = 0; i < 100; i++) {
            Frame();
            if (Engine::App::IsAwaitingMore()) std::this_thread::sleep_for(std::chrono::milliseconds(5));
        }
    }
    /// The app is ended without a word, after the last pause.
    void Quit(bool afterPause = true) {
        if (afterPause) {
            main.Pause(true);
            Engine::App::SetPaused(true);
            Engine::App::FinishRequests(5);
            Engine::App::SetPaused(false);
        }
        Files::FinishWrites();
        Game::Clear();
        main = Games::Main();
        errors.clear();
    }
    static Json Saved() { return Json::Parse(Engine::Gzip::Unpack(Files::Read("game_save.json").value_or(""))); }
    static void PutSave(const Json& json) { Files::Write("game_save.json", Engine::Gzip::Pack(json.Dump())); }
    static void Reinstall() {
        for (const char* file : {"game_save.json", "game_save.copy.json"}) Files::Delete(file);
    }
};

TEST_F(SaveTests, NewPlayersGetTheirGiftAndLandInTheFirstLevel) {
    Play();
    EXPECT_TRUE(Game::Player->IsNewUser);
    EXPECT_EQ(Game::Player->SessionNum, 1);
    EXPECT_FALSE(Game::Player->IsOldUser());
    EXPECT_FALSE(Game::Settings->PolicyUrl.empty() || Game::Settings->TermsUrl.empty()) << "what they agree to";
    EXPECT_EQ(Game::Lives->Count(), 5);
    EXPECT_GT(Game::Coins->Count(), 0);
    EXPECT_TRUE(Game::Sounds->Enabled() && Game::Music->Enabled());
    EXPECT_EQ(Game::Locations->CurrentId(), LocationId::M3);

    Game::Levels->SetNumCompleted(3);
    int coins = Game::Coins->Count();
    Quit();
    Play();
    EXPECT_FALSE(Game::Player->IsNewUser);
    EXPECT_EQ(Game::Player->SessionNum, 2);
    EXPECT_EQ(Game::Coins->Count(), coins);
    EXPECT_EQ(Game::Locations->CurrentId(), LocationId::Homescreen);
    EXPECT_TRUE(Game::Albums->Album()) << "photos to win";
    EXPECT_FALSE(Game::PrestartBoosters->Settings.GetWithPrice().empty()) << "boosters to buy";
}

TEST_F(SaveTests, OnceTheGameHasStartedAllOfItWorks) {
    Play();
    Game::Levels->SetNumCompleted(30);
    Quit();
    Play([] {
        Game::YarEvents->Starters.Read(R"({"List": [{"Event": "PickingRubies.1", "Triggers": ["StartGame"],
            "EndTime": {"Type": "FromStartTime", "Duration": 1000}}]})");
    });
    EXPECT_TRUE(Game::YarEvents->Storage.FindFirst<PickingRubies>()) << "events that come with the start";
    EXPECT_FALSE(Game::KeysManager->IsLocked(Engine::Key::Back));
    Pass(3);
    EXPECT_TRUE(Game::Purchases->ReadyToExecute()) << "the store";
    EXPECT_TRUE(Game::VideoAdvertise->CanShowRewardedAd());
    EXPECT_FALSE(Game::VideoAdvertise->Settings.empty()) << "offers of videos";
    EXPECT_TRUE(Game::Boosters->Settings.Find(BoosterId::Shovel)) << "tools";
    ASSERT_FALSE(Game::Shop->Settings.GetEnabled().empty());
    for (const ShopSlotSettings* slot : Game::Shop->Settings.GetEnabled())
        EXPECT_TRUE(Game::Shop->Settings.FindUI(slot->Id, ShopSlotUIPage::Simple)) << slot->Name;
    Game::Tutorial->Show(1);
    EXPECT_TRUE(Game::Tutorial->IsActive()) << "lessons";
}

TEST_F(SaveTests, TheRecordHoldsAllInItsOrder) {
    Play();
    Frame();
    Files::FinishWrites();
    std::string keys;
    Json save = Saved();
    for (auto& [key, value] : save.Entries()) keys += key + " ";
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
    for (int i = 0; i < 10; i++) Game::Coins->Add(1);
    Game::Gems->Add(1);
    Frame();
    Frame();
    Files::FinishWrites();
    EXPECT_EQ(Game::Saver->LocalState->Version, version + 1);
    EXPECT_EQ(Saved()["diamonds"]["count"].Int(), Game::Coins->Count());
    Game::Saver->StopWatch();
    Game::Saver->MarkToSave();
    Frame();
    EXPECT_EQ(Game::Saver->LocalState->Version, version + 1);
    Game::Saver->StartWatch();
    Frame();
    EXPECT_EQ(Game::Saver->LocalState->Version, version + 2);
    Game::Saver->StartWatch();
    EXPECT_EQ(errors.back(), "GameStateWatcher already listening: True");
}

TEST_F(SaveTests, WhateverThePlayerDoesIsSavedAtOnceAndComesBack) {
    Play();
    main.Pause(true);
    main.Pause(false);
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
        {"music goes off", [] { Game::Music->SetEnabled(false); }},
        {"sounds go off", [] { Game::Sounds->SetEnabled(false); }},
    };
    Json saved;
    for (auto& c : cases) {
        c.happens();
        Pass(.04f);
        Files::FinishWrites();
        saved = Saved();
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
    Game::Lives->Occupy();
    Pass(.04f);
    Quit(false);
    Play();
    EXPECT_EQ(Game::Lives->Count(), 4);
    Engine::Time::PassAway(Game::Lives->Settings.RecoverDuration);
    Frame();
    EXPECT_EQ(Game::Lives->Count(), 5);
}

TEST_F(SaveTests, MusicComesBackAfterACallAndHushesForFanfares) {
    Recording recording;
    Play();
    Game::Sounds->SetEnabled(false);
    recording.Begin();
    main.Pause(true);
    main.Pause(false);
    Pass(2);
    EXPECT_GT(Loudness(recording.End(), 1, 2), .001f);
    Game::Sounds->SetEnabled(true);
    Game::Sounds->Play("m3_level_lose_popup_sound");
    Pass(1);
    EXPECT_EQ(Game::Music->GetMusicVolume(), 0);
    EXPECT_TRUE(Game::Sounds->IsPlaying("m3_level_lose_popup_sound"));
    main.Pause(true);
    EXPECT_FALSE(Game::Sounds->IsPlaying("m3_level_lose_popup_sound"));
}

TEST_F(SaveTests, AClockThatIsSetRightGivesBackThePaidTimeThatItTook) {
    Play();
    Game::Lives->AddInfin(7200);
    Quit();
    for (int set : {-86400, 86400}) {
        Engine::Time::SetUtc(Engine::Time::Utc() + set);
        Play();
        EXPECT_NEAR(double(Game::Lives->CalcInfinLeft()), 7200, 60) << set;
        EXPECT_EQ(Told::Server("SimpleEvent", {"event_name"}), "OutOfSyncTime") << "who reads the statistics knows";
        Quit();
    }
}

TEST_F(SaveTests, BrokenFilesAreKeptAsideAndTheirCopyTaken) {
    for (std::string broken : {std::string("no gzip"), Engine::Gzip::Pack("no JSON"), Engine::Gzip::Pack("[1]"),
             Engine::Gzip::Pack(R"({"a": {"a": 1}})"), Engine::Gzip::Pack("{\"version\": 5}").substr(0, 12)}) {
        Files::Write("game_save.json", broken);
        Play();
        EXPECT_TRUE(Game::Player->IsNewUser);
        EXPECT_EQ(Game::Lives->Count(), 5);
        EXPECT_EQ(Files::Read("game_save.broken.json"), broken);
        EXPECT_FALSE(errors.empty());
        Game::Levels->SetNumCompleted(12);
        Quit();
        Files::Write("game_save.json", broken);
        Play();
        EXPECT_EQ(Game::Levels->NumCompleted(), 12);
        Quit();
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
    rlimit full{64, before.rlim_max};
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
    EXPECT_EQ(Saved()["diamonds"]["count"].Int(), coins + 2);
}

TEST_F(SaveTests, OneWrongValueCostsOnlyItsManager) {
    Play();
    Game::Levels->SetNumCompleted(7);
    Game::Gems->Add(5);
    Quit();
    Json save = Saved();
    save.Find("diamonds")->Set("count", "many");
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
    Json& events = *save.Find("yar_events")->Find("events");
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
    save.Find("music")->Set("enabled", "yes");
    PutSave(save);
    Play();
    EXPECT_TRUE(Game::Sounds->Enabled());
    EXPECT_FALSE(errors.empty());
    EXPECT_TRUE(Files::Exists("game_save.broken.json"));
}

TEST_F(SaveTests, WithoutItsCatalogueTheGameSaysSoAndSavesNothing) {
    std::string copy = folder + "_shipped";
    std::filesystem::copy(
        shipped, copy, std::filesystem::copy_options::recursive | std::filesystem::copy_options::create_hard_links);
    std::filesystem::remove(copy + "/resources_common.json");
    Files::SetFolders(copy, folder);
    main.Start();
    Pass(8);
    auto* popup = Engine::Scene::Find("LoadErrorPopup");
    ASSERT_TRUE(popup);
    auto* title = popup->FindDeep("Title");
    ASSERT_TRUE(title);
    EXPECT_FALSE(title->Get<Engine::Text>()->GetText().empty());
    EXPECT_FALSE(main.Started());
    EXPECT_FALSE(Files::Exists("game_save.json"));
    std::filesystem::remove_all(copy);
}

TEST_F(SaveTests, ABrokenSettingsFileIsNamedAndTheGameStarts) {
    std::string copy = folder + "_shipped";
    std::filesystem::copy(
        shipped, copy, std::filesystem::copy_options::recursive | std::filesystem::copy_options::create_hard_links);
    std::string broken = copy + "/settings/lives_settings.json";
    std::filesystem::remove(broken);
    std::ofstream(broken) << "{\n\"MaxCount\": 5,\n!\n}";
    Files::SetFolders(copy, folder);
    Play();
    std::filesystem::remove_all(copy);
    auto told = std::ranges::count_if(errors, [](const std::string& line) {
        return line.find("lives_settings") != std::string::npos && line.find("line 3") != std::string::npos;
    });
    EXPECT_EQ(told, 1);
    EXPECT_GT(Game::Coins->Count(), 0);
}

TEST_F(SaveTests, AFirstLoadThatFailsSaysSo) {
    main.Start();
    Game::FirstLoader->OnLoadCompleteListeners.Add([] { throw std::runtime_error("expected by the test"); });
    Pass(5);
    EXPECT_FALSE(main.Started());
    EXPECT_TRUE(Engine::Scene::Find("LoadErrorPopup/BtnOk"));
    EXPECT_EQ(errors, std::vector<std::string>{"expected by the test"});
}

// Nothing that ships makes anybody complain.
TEST_F(SaveTests, ShippedFilesAreSoundAndInThePhonesLanguage) {
    Play();
    EXPECT_EQ(errors, std::vector<std::string>());
    EXPECT_EQ(Game::Texts->Get("Purchase_Free"), "Free");
}

TEST_F(SaveTests, TheBarNeverFallsBack) {
    main.Start();
    float widest = 0;
    for (int i = 0; i < 600 && !Engine::Scene::Find("PrivacyPolicyPopup"); i++) {
        Frame();
        auto* bar = Engine::Scene::Find("Bar");
        if (!bar) continue;
        float width = bar->Get<Engine::SpriteRenderer>()->GetSize().x;
        EXPECT_GE(width, widest);
        widest = width;
    }
    EXPECT_GT(widest, 7.5f) << "it goes before it is full";
    EXPECT_FALSE(Game::Music->Name().empty()) << "nobody waits in silence";
}

TEST_F(SaveTests, RecordsCompare) {
    auto make = [](int levels, int sessions, int version) {
        GameState state("x");
        state.States = Json::Object();
        state.States.Set("levels", Json::Object().Set("num_completed", levels))
            .Set("player", Json::Object().Set("session_num", sessions));
        state.Version = version;
        return state;
    };
    using enum GameStateEquality;
    struct {
        int mine[3], theirs[3];
        GameStateEquality expected, reverse;
    } cases[] = {
        {{12, 30, 80}, {12, 30, 80}, Equal, Equal},
        {{12, 30, 81}, {12, 30, 80}, Older, Younger},
        {{0, 0, 1}, {12, 30, 80}, Younger, Older},
        {{13, 30, 79}, {12, 30, 80}, OutOfSync, OutOfSync},
        {{13, 30, 80}, {12, 30, 80}, OutOfSync, OutOfSync},
        {{12, 29, 81}, {12, 30, 80}, OutOfSync, OutOfSync},
    };
    for (auto& c : cases) {
        GameState mine = make(c.mine[0], c.mine[1], c.mine[2]), theirs = make(c.theirs[0], c.theirs[1], c.theirs[2]);
        EXPECT_EQ(mine.Compare(theirs), c.expected);
        EXPECT_EQ(theirs.Compare(mine), c.reverse);
    }

    GameState behind = make(10, 20, 50), ahead = make(12, 30, 80);
    auto pay = [](GameState& state, const char* ids) {
        state.States.Set("purchases", Json::Object().Set("taken", Json::Parse(ids)));
    };
    pay(behind, R"(["a"])");
    EXPECT_EQ(behind.Compare(ahead), OutOfSync) << "money would be lost without a question";
    EXPECT_EQ(ahead.Compare(behind), OutOfSync);
    pay(ahead, R"(["a", "b"])");
    EXPECT_EQ(behind.Compare(ahead), Younger);
    EXPECT_EQ(ahead.Compare(behind), Older);
}

TEST_F(SaveTests, AReinstalledGameGetsItsCopyBackEvenAfterABadDay) {
    GameServer server;
    UseServer(server);
    Play();
    Game::Levels->SetNumCompleted(12);
    for (int i = 0; i < 30; i++) Game::Player->IncSessionNum();
    Quit();
    ASSERT_EQ(server.Saves.size(), 1u);
    EXPECT_EQ(server.Refused, 0);
    std::string copy = server.Saves.begin()->second;

    Reinstall();
    for (auto mood : {GameServer::Mood::Broken, GameServer::Mood::Lying}) {
        server.Mood = mood;
        Play();
        EXPECT_EQ(Game::Levels->NumCompleted(), 0);
        Settle();
        server.Mood = GameServer::Mood::Well;
        Quit();
        EXPECT_EQ(server.Saves.begin()->second, copy);
    }
    choice = "Item2";  // by now the new game has more versions than the copy
    Play();
    EXPECT_EQ(Game::Levels->NumCompleted(), 12);
    EXPECT_EQ(Game::Locations->CurrentId(), LocationId::Homescreen);
    Quit();
    EXPECT_NE(server.Saves.begin()->second, copy);

    server.Mood = GameServer::Mood::Broken;
    Play();
    Settle();
    server.Mood = GameServer::Mood::Well;
    Game::Levels->SetNumCompleted(13);
    Quit();
    EXPECT_EQ(Json::Parse(server.Saves.begin()->second)["levels"]["num_completed"].Int(), 13)
        << "a bad start holds up no later copy";
}

TEST_F(SaveTests, AnEmptyCopyIsNoneAndANewPlayerGetsTheGift) {
    GameServer server;
    UseServer(server);
    Play();
    const int gift = Game::Coins->Count();
    Quit();
    for (const char* copy : {"{}", "null", "[]"}) {
        server.Saves.begin()->second = copy;
        Reinstall();
        Play();
        EXPECT_EQ(Game::Coins->Count(), gift) << copy;
        Quit();
    }
}

TEST_F(SaveTests, ACopyWithAWrongValueIsKeptBeforeItIsReplaced) {
    GameServer server;
    UseServer(server);
    Play();
    Game::Levels->SetNumCompleted(12);
    Quit();
    Json save = Saved();
    save.Find("diamonds")->Set("count", "many");
    server.Saves.begin()->second = save.Dump();
    Reinstall();
    Play();
    EXPECT_EQ(Game::Levels->NumCompleted(), 12);
    EXPECT_EQ(Json::Parse(Engine::Gzip::Unpack(Files::Read("game_save.broken.json").value_or("")))["diamonds"]["count"]
                  .Text(),
        "many");
}

TEST_F(SaveTests, AServerCopyWithoutItsPartsReplacesNothing) {
    GameServer server;
    UseServer(server);
    Play();
    Game::Levels->SetNumCompleted(12);
    int coins = Game::Coins->Count();
    Quit();
    const std::string damaged = R"({"levels": {"num_completed": 99}, "player": {"session_num": 99}, "version": 999})";
    server.Saves.begin()->second = damaged;
    Play();
    EXPECT_EQ(Game::Levels->NumCompleted(), 12);
    EXPECT_EQ(Game::Coins->Count(), coins);
    EXPECT_TRUE(Files::Exists("game_save.broken.json")) << "it may be of use";
}

TEST_F(SaveTests, ClosingTheWindowStillSendsTheCopy) {
    GameServer server;
    UseServer(server);
    Play();
    Settle();
    Game::Levels->SetNumCompleted(12);
    main.Pause(true);  // as the window does before it goes
    main.Stop();
    ASSERT_EQ(server.Saves.size(), 1u);
    EXPECT_EQ(Json::Parse(server.Saves.begin()->second)["levels"]["num_completed"].Int(), 12);
    Game::Create();
    Play();
    Settle();
    Game::Levels->SetNumCompleted(13);
    main.Stop();  // without a pause
    EXPECT_EQ(Json::Parse(server.Saves.begin()->second)["levels"]["num_completed"].Int(), 13);
    Game::Create();
}

TEST_F(SaveTests, ThePhoneThatIsPutAwayHasSentItsCopy) {
    GameServer server;
    UseServer(server);
    Play();
    Settle();
    Game::Levels->SetNumCompleted(12);
    ASSERT_EQ(SDL_InitSubSystem(SDL_INIT_EVENTS), 0);
    SDL_FlushEvents(SDL_FIRSTEVENT, SDL_LASTEVENT);
    SDL_Event event{};
    event.type = SDL_APP_WILLENTERBACKGROUND;
    SDL_PushEvent(&event);
    main.Pause(true);
    Engine::Window::ReadEvents(false);  // a phone doesn't return from the next one
    EXPECT_EQ(Json::Parse(server.Saves.begin()->second)["levels"]["num_completed"].Int(), 12);
    SDL_QuitSubSystem(SDL_INIT_EVENTS);
    Engine::App::SetPaused(false);
}

TEST_F(SaveTests, ASlowServerGetsOneSaveAtATimeAndTheNewestLast) {
    GameServer server;
    UseServer(server);
    Play();
    Settle();
    server.Mood = GameServer::Mood::Slow;
    std::size_t before = server.Requests().size();
    for (int levels : {10, 11, 12}) {
        Game::Levels->SetNumCompleted(levels);
        Game::Saver->Save();
        Frame();
        std::this_thread::sleep_for(std::chrono::milliseconds(20));
    }
    Engine::App::FinishRequests(5);
    auto requests = server.Requests();
    ASSERT_EQ(requests.size(), before + 4) << "each asks first; the second was overtaken while it waited";
    EXPECT_GT(requests.back().time - requests[before].time, .19);
    EXPECT_EQ(Json::Parse(server.Saves.begin()->second)["levels"]["num_completed"].Int(), 12);
}

TEST_F(SaveTests, ADeletedUserStaysDeletedThoughASaveWasOnItsWay) {
    GameServer server;
    UseServer(server);
    Play();
    Settle();
    ASSERT_EQ(server.Saves.size(), 1u);
    GameServerConnection::Init({server.Url(), Json::Object(), .2f});
    server.Mood = GameServer::Mood::Hanging;
    std::size_t before = server.Requests().size();
    Game::Saver->Save();
    for (int i = 0; i < 1000 && server.Requests().size() == before; i++) {
        Frame();
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    server.Mood = GameServer::Mood::Well;
    Game::Saver->ClearUser().Forget();
    Settle();
    EXPECT_TRUE(server.Saves.empty());
    main.Pause(true);
    Files::FinishWrites();
    for (const char* file : {"game_save.json", "game_save.copy.json"}) EXPECT_FALSE(Files::Exists(file)) << file;
}

TEST_F(SaveTests, MigrationsThatAreDueRunAtTheStartAndAreRemembered) {
    Game::Migrations->ReadSettings(R"({"List": [{"Id": 1, "Type": "None", "StartupType": "Once"},
        {"Id": 2, "Type": "None", "StartupType": "Once", "Access": {"Type": "LevelsCompleted", "Min": "3"}}]})");
    Play();
    EXPECT_EQ(errors, std::vector<std::string>{"Can't create migration with type None"}) << "there are no kinds yet";
    Game::Migrations->SaveStart(7, utc);
    const Json saved = Game::Migrations->GetStates();
    Game::Migrations->ReadStates({});
    EXPECT_FALSE(Game::Migrations->Started(7));
    Game::Migrations->ReadStates(saved);
    EXPECT_TRUE(Game::Migrations->Started(7)) << "or it would run at each start";
}

TEST_F(SaveTests, ThePlayerChoosesWhenSavesDisagree) {
    GameServer server;
    UseServer(server);
    Play();
    Game::Levels->SetNumCompleted(12);
    Quit();
    Json mine = Saved(), theirs = mine;
    mine.Find("purchases")->Set("lost", Json::Parse(R"([{"name": "paid_late", "transaction_id": "t"}])"));
    theirs.Find("levels")->Set("num_completed", 20);
    theirs.Find("purchases")->Set("lost", Json::Parse(R"([{"name": "paid_elsewhere", "transaction_id": "u"}])"));
    theirs.Set("version", 1);  // ahead in levels, behind in versions
    for (auto [item, levels] : {std::pair("Item1", 12), {"Item2", 20}}) {
        PutSave(mine);
        server.Saves.begin()->second = theirs.Dump();
        choice = item;
        Play();
        EXPECT_EQ(choice, "") << "nobody asked";
        EXPECT_NE(offered.find(std::to_string(levels + 1)), std::string::npos) << offered;
        EXPECT_EQ(Game::Levels->NumCompleted(), levels) << item;
        EXPECT_EQ(Game::Purchases->GetLostPurchases().size(), 2u) << "what was paid is kept either way";
        Quit();
        EXPECT_EQ(Json::Parse(server.Saves.begin()->second)["levels"]["num_completed"].Int(), levels);
    }
}

TEST_F(SaveTests, WhatAnotherDeviceHasPlayedMeanwhileIsNotReplaced) {
    GameServer server;
    UseServer(server);
    Play();
    Quit();
    const std::string copy = server.Saves.begin()->second;
    using Engine::App;
    for (auto [network, mood] : {std::pair(App::Network::Local, GameServer::Mood::Well),
             {App::Network::Local, GameServer::Mood::Full}, {App::Network::None, GameServer::Mood::Well}}) {
        server.Saves.begin()->second = copy;
        Play();
        Settle();
        Game::Saver->UnlockServerSaves(true);  // as a start that has just compared
        server.Mood = mood;
        App::SetNetwork(network);
        Game::Saver->Save();
        Settle();
        server.Mood = GameServer::Mood::Well;
        App::SetNetwork({});
        Json theirs = Json::Parse(copy);
        theirs.Find("levels")->Set("num_completed", 20);
        theirs.Set("version", 900);
        server.Saves.begin()->second = theirs.Dump();
        Game::Levels->SetNumCompleted(1);
        Quit();
        EXPECT_EQ(Json::Parse(server.Saves.begin()->second)["levels"]["num_completed"].Int(), 20);
    }
}

TEST_F(SaveTests, ASaveFromAnotherDevicesBackupGetsACopyOfItsOwn) {
    GameServer server;
    UseServer(server);
    Play();
    Game::Levels->SetNumCompleted(12);
    Quit();
    Json save = Saved();
    save.Set("save_id", "the other one");
    for (auto mood : {GameServer::Mood::Well, GameServer::Mood::Broken}) {  // at the start
        PutSave(save);
        server.Saves = {{"the other one", "its copy"}};
        server.Mood = mood;
        Play();
        Settle();
        server.Mood = GameServer::Mood::Well;
        Quit();
        EXPECT_EQ(server.Saves["the other one"], "its copy");
        ASSERT_EQ(server.Saves.size(), 2u);
        EXPECT_EQ(Json::Parse(server.Saves[GameStateSaver::DeviceId()])["levels"]["num_completed"].Int(), 12);
    }
}

TEST_F(SaveTests, ANewPhoneGoesOnWithWhatTheOldOneHasPlayedSinceItsBackup) {
    GameServer server;
    UseServer(server);
    Play();
    Game::Levels->SetNumCompleted(12);
    Quit();
    Json backup = Saved();
    backup.Set("save_id", "the old one");
    struct {
        int levels, sessions, version, expected;
    } cases[] = {{20, 9, 900, 20}, {11, 1, 1, 12}, {20, 9, 1, 12}};
    for (auto& c : cases) {
        Json theirs = backup;
        theirs.Find("levels")->Set("num_completed", c.levels);
        theirs.Find("player")->Set("session_num", c.sessions);
        theirs.Set("version", c.version);
        PutSave(backup);
        server.Saves = {{"the old one", theirs.Dump()}};
        Play();
        EXPECT_EQ(Game::Levels->NumCompleted(), c.expected);
        Quit();
        EXPECT_EQ(server.Saves["the old one"], theirs.Dump());
        EXPECT_EQ(Json::Parse(server.Saves[GameStateSaver::DeviceId()])["levels"]["num_completed"].Int(), c.expected);
    }
}

TEST_F(SaveTests, SavesThatNobodyCouldChooseBetweenAreBothKept) {
    GameServer server;
    UseServer(server);
    Play();
    Game::Levels->SetNumCompleted(12);
    Quit();
    Json theirs = Saved();
    theirs.Find("levels")->Set("num_completed", 20);
    theirs.Set("version", 1);
    server.Saves.begin()->second = theirs.Dump();
    main.Start();
    Engine::Templates::Load("ChooseSavingPopup", "[]");
    for (int i = 0; i < 1000 && !main.Started(); i++) {
        Frame();
        std::this_thread::sleep_for(std::chrono::milliseconds(2));
    }
    ASSERT_TRUE(main.Started());
    EXPECT_EQ(Game::Levels->NumCompleted(), 12);
    Quit();
    EXPECT_EQ(Json::Parse(server.Saves.begin()->second)["levels"]["num_completed"].Int(), 20);
    choice = "Item2";
    Play();
    EXPECT_EQ(Game::Levels->NumCompleted(), 20) << "it asks again at the next start";
}

// The expected signatures are those of `openssl dgst -sha256 -hmac`.
TEST_F(SaveTests, SignaturesTellWhoAnsweredAndWhatWasAsked) {
    setenv("GLINTMERE_SERVER_SECRET", GameServer::Secret, 1);
    ContentServer server;
    auto check = [&](std::string body, std::string time) {
        server.Set("a",
            {.body = std::move(body),
                .headers =
                    "X-Timestamp: " + time + "\r\nX-Signature: 7YTi2bsKsLUH819yz39chykuqa7ULfaMCc9dP/Q6cws=\r\n"});
        Engine::WebRequest request(Engine::WebRequest::Method::Get, server.Address() + "a");
        request.Send().Forget();
        for (int i = 0; i < 2000 && request.GetResult() == Engine::WebResult::InProgress; i++) {
            Frame();
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        return GameResponseSecurity::CheckSignature(request);
    };
    EXPECT_TRUE(check("{\"a\": 1,\r\n \"b\": [2]}", "1766000000"));
    EXPECT_FALSE(check("{\"a\": 2,\r\n \"b\": [2]}", "1766000000"));
    EXPECT_FALSE(check("{\"a\": 1,\r\n \"b\": [2]}", "1766000001"));

    RequestData data{Engine::WebRequest::Method::Post, "/game/1", {{"state", "a \"b\""}, {"n", "1"}}, 1766000000};
    data.ContentDigest = GameRequestSecurity::CalcContentDigest(data);
    EXPECT_EQ(data.ContentDigest, "sWvP2Musf+dbfBFS9rLnB3huKs6xcrG0KoRYqUjJGhs=");
    EXPECT_EQ(GameRequestSecurity::CalcSignature(data), "E/zVKgbOawiEcoJ43LaEeGJpD92W3TlA/LMY32jq/wA=");
    data.Method = Engine::WebRequest::Method::Get;
    EXPECT_EQ(GameRequestSecurity::CalcContentDigest(data), "E0iUDPeN+fH1a+zpyPfyQGD7e/DqQdUIzLbA1DLAGsg=");
}

TEST_F(SaveTests, ServerCallsTellWhatWentWrong) {
    GameServer server;
    UseServer(server);
    GameServerConnection::Init({server.Url(), Json::Object(), .1f});
    Game::ServerTime->Start();
    auto ask = [&](std::string id) {
        std::string answer;
        [](std::string saveId, std::string* to) -> Engine::Async<> {
            try {
                auto reply = co_await GameServerUserSaves::Get(saveId);
                *to = reply.StateHash.empty() ? "none" : reply.StateHash;
            } catch (const std::exception& e) {
                *to = e.what();
            }
        }(std::move(id), &answer)
                                                       .Forget();
        for (int i = 0; i < 2000 && answer.empty(); i++) {
            Frame();
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        return answer;
    };
    EXPECT_EQ(ask("a"), "none");
    server.Saves["../x?y=/"] = "{}";
    EXPECT_EQ(ask("../x?y=/"), "{}");
    EXPECT_EQ(server.Requests().back().path, "game/..%2Fx%3Fy%3D%2F");
    EXPECT_EQ(ask(".."), "none");
    EXPECT_EQ(server.Requests().back().path, "game/..");
    for (auto mood : {GameServer::Mood::Broken, GameServer::Mood::Hanging}) {
        server.Mood = mood;
        std::size_t before = server.Requests().size();
        EXPECT_EQ(ask("a"), "Not exists request result. Can not connect to server.");
        EXPECT_EQ(server.Requests().size(), before + 2);
    }
    server.Mood = GameServer::Mood::Lying;
    EXPECT_EQ(ask("a"), "Empty result of JSON");
    server.Mood = GameServer::Mood::Well;
    setenv("GLINTMERE_SERVER_SECRET", "another", 1);
    EXPECT_EQ(ask("a"), "Server error. Code: 7. Message: wrong signature");
}

}  // namespace
