/*
 * Puts the statistics through crashes, pauses, damaged files, a full disk and a dead server, then
 * looks at what remains. Events for the game's own server wait in queues by priority, each with
 * its own file, until TrySend hands them over in batches; calls to outside services go into a
 * journal that is read back from disk. Begin starts the parts this needs and Crash drops the game,
 * so what a later Begin finds must have come from files. The server fixture adds a local server
 * that records requests, and SlowKit acts as a kit that isn't ready yet.
 */
#include "analytics/FTUEStatistics.h"
#include "analytics/StatisticsManager.h"
#include "analytics/Told.h"
#include "analytics/devtodev/DevToDevStatistics.h"
#include "analytics/own/StatisticsServerConnection.h"
#include "analytics/own/YarStatistics.h"
#include "analytics/services/AppsFlyerStatistics.h"
#include "analytics/services/ServicesJournal.h"
#include "core/ServerTime.h"
#include "core/WholeGame.h"
#include "core/state/GameStateSaver.h"
#include "engine/ContentServer.h"
#include "engine/Files.h"
#include "engine/SceneObject.h"
#include "locations/GlintmereM3Location.h"
#include "locations/LocationsManager.h"
#include "match3/board/Field.h"
#include "match3/rules/FieldTasks.h"
#include "popups/PrivacyPolicyPopup.h"
#include "tutorials/TutorialsManager.h"
#include "wealth/BoostersManager.h"
#include "wealth/LevelsManager.h"
#include "wealth/LivesManager.h"
#include "wealth/rewards/RewardKinds.h"
#include <csignal>
#include <set>
#include <sstream>
#include <sys/resource.h>
#include <thread>

using namespace Games;
using Engine::Files, Engine::Json;

namespace {

/// The game can end without a word and start again.
class StatisticsTests : public WholeGame {
protected:
    // The environment and the network setting belong to the whole process and would otherwise leak
    // into the next test.
    void TearDown() override {
        unsetenv("GLINTMERE_STATISTICS_URL");
        Engine::App::SetNetwork(Engine::App::Network::Local);
        WholeGame::TearDown();
    }
    // Starts clock, save and statistics without the rest of the game. After a crash this is where
    // queues and funnel steps come back from their files.
    void Begin() {
        Game::ServerTime->Start();
        Game::Saver->Init();
        Game::Statistics->Init();
    }
    // Writes already under way are finished, but nothing is asked to save itself, so what was held
    // in memory alone is lost. Pointers and references into the old Game are invalid afterwards,
    // which is why Own looks the statistics up anew.
    void Crash() {
        Files::FinishWrites();
        Game::Clear();
        Game::Create();
    }
    void PlayFirstLevel() {
        Play();
        for (int i = 0; i < 6000 && !Game::Lives->LevelWasStartedButNotCompleted(); i++) Frame();
    }
    static YarStatistics& Own() { return *Game::Statistics->Yar; }
    static void Add(int count, int priority, const std::string& name = "event") {
        for (int i = 1; i <= count; i++) Own().AddSimpleEvent(name + std::to_string(i), priority);
    }
    // An event without a name, such as one that saves the user's parameters, adds just the blank.
    static std::string Names(int priority) {
        std::string names;
        for (const auto& event : Own().Events.GetQueue(priority).GetAll())
            names += event.Params["event_name"].Text() + " ";
        return names;
    }
    // Shows what is on disk, which may lag behind the queue in memory. A missing file is parsed as
    // empty text.
    static Json File(int priority) {
        return Json::Parse(Files::Read("stat_events_" + std::to_string(priority) + ".json").value_or(""));
    }
    /// "DevToDev CustomEvent Focus", a line each.
    static std::vector<std::string> Journal() {
        std::vector<std::string> calls;
        std::istringstream lines(Files::Read(ServicesJournal::FileName).value_or(""));
        for (std::string line; std::getline(lines, line);) {
            const Json call = Json::Parse(line);
            calls.push_back(
                call["to"].Text() + " " + call["call"].Text() + (call.Has("name") ? " " + call["name"].Text() : ""));
        }
        return calls;
    }
};

// ---- The queues of our own server

TEST_F(StatisticsTests, QueuesSurviveAKill) {
    Begin();
    // One more than the queue keeps: event1, the oldest, is dropped and eleven remain.
    Add(12, 1);
    Add(2, 4, "last");  // an unknown priority is the last one
    Own().AddEventSaveUserParams(3);
    // Sending hasn't been switched on here, but TrySend and the frame after it also bring the
    // queues to their files.
    Own().TrySend();
    Frame();
    Crash();
    Begin();
    EXPECT_EQ(Names(1), "event2 event3 event4 event5 event6 event7 event8 event9 event10 event11 event12 ")
        << "the newest are kept";
    EXPECT_EQ(Names(3), "last1 last2  ");
    EXPECT_EQ(Own().Events.GetQueue(3).GetAll().back().RPCMethod, "User.saveParams");
    EXPECT_EQ(Own().Events.GetQueue(3).GetAll().front().RPCMethod, "EventNew.processBatch");
    EXPECT_EQ(File(1)["0"]["SimpleEvent"]["event_time"].Long(), utc);
    EXPECT_EQ(errors, std::vector<std::string>());
}

TEST_F(StatisticsTests, APauseWritesWhatWaits) {
    Begin();
    Add(1, 2);
    Game::Statistics->FTUEEvent("first");
    Game::Statistics->FTUEEvent("second");
    Game::Statistics->StopTrack();  // the app may never come back
    Crash();
    Begin();
    EXPECT_EQ(Names(2), "event1 ");
    EXPECT_EQ(Game::Statistics->FTUE->GetEvents().size(), 2u);
}

TEST_F(StatisticsTests, AFullDiskCostsOneLineAndNothingElse) {
    Begin();
    Add(1, 1);
    Own().TrySend();
    Frame();
    Files::FinishWrites();
    rlimit before;
    getrlimit(RLIMIT_FSIZE, &before);
    // Lowers just the soft limit, to 16 bytes; the hard limit stays, so the old value can be set
    // again without special rights.
    rlimit full{16, before.rlim_max};
    // A write beyond the limit raises SIGXFSZ, which ends the process by default. When it is
    // ignored, the write fails with an error, much as it would on a full disk.
    auto handler = std::signal(SIGXFSZ, SIG_IGN);
    setrlimit(RLIMIT_FSIZE, &full);
    Add(2, 1, "late");
    Own().TrySend();
    Frame();
    Files::FinishWrites();
    Frame();
    // The limit holds for each file the process writes, so it is lifted before the results are
    // checked.
    setrlimit(RLIMIT_FSIZE, &before);
    std::signal(SIGXFSZ, handler);
    EXPECT_EQ(errors.size(), 1u);
    EXPECT_EQ(File(1).Size(), 1u) << "the last good file stays";
    Own().TrySend();
    Frame();
    // The queue in memory kept the two late events, and the next TrySend writes them along with
    // the first.
    EXPECT_EQ(File(1).Size(), 3u);
}

TEST_F(StatisticsTests, DamagedFilesAreEmptyQueues) {
    // Nothing at all, a list where an object belongs, an object with wrong entries, and one cut
    // off in the middle of writing. Each must load as empty and without an error message.
    for (const char* text : {"", "[1,2]", "{\"0\":5,\"1\":[]}", "{\"0\":{\"Sim"}) {
        Files::Write("stat_events_1.json", text);
        Files::Write("ftue_events.json", text);
        Begin();
        EXPECT_EQ(Own().Events.Count(), 0) << text;
        EXPECT_TRUE(Game::Statistics->FTUE->GetEvents().empty()) << text;
        Crash();
    }
    EXPECT_EQ(errors, std::vector<std::string>());
}

TEST_F(StatisticsTests, NothingStaysOfAPlayerWhoIsForgotten) {
    Begin();
    Add(1, 1);
    Game::Statistics->FTUEEvent("first");
    Game::Statistics->StopTrack();
    // The pause has put both events on disk by now, so forgetting has to clear the files as well
    // as the memory.
    Game::Statistics->ClearUser();
    Crash();
    Begin();
    EXPECT_EQ(Own().Events.Count(), 0);
    EXPECT_TRUE(Game::Statistics->FTUE->GetEvents().empty());
}

TEST_F(StatisticsTests, ToolsHaveTheNumbersThatTheServerKnowsAndAnOrderWithinTheSecond) {
    Begin();
    auto add = [](BoosterId id) { Own().AddEventGetBoosters("Shop", id, 1, "level_1"); };
    // order_num counts the events of one second: four at once get 1 to 4, and after 1.1 seconds
    // the count is back at 1. booster_type follows the order of this list.
    for (BoosterId id : {BoosterId::Shovel, BoosterId::Glove, BoosterId::Rake, BoosterId::RakeV}) add(id);
    Pass(1.1f);
    add(BoosterId::Shovel);
    EXPECT_EQ(Told::Server("GetBoosters", {"booster_type", "order_num"}), "1 1, 2 2, 3 3, 4 4, 1 1");
}

TEST_F(StatisticsTests, ThePlayersIdComesFromTheDevice) {
    YarStatistics own;
    own.Init("some-device");
    // The number is pinned because another way of deriving it would make known players look like
    // new ones. It is larger than a signed 64-bit integer can hold, and Uid is text.
    EXPECT_EQ(own.Uid, "13751040094770423686");
}

TEST_F(StatisticsTests, EachServiceKnowsThePlayerByTheSameId) {
    Begin();
    const std::string& uid = Own().Uid;
    const std::string device = GameStateSaver::DeviceId();
    // The card is filled by three calls with one of these fields each, hence the dashes for the
    // other two. Firebase is given the device's own id as user id, while the crash metadata
    // carries Uid.
    EXPECT_EQ(Told::Services("DevToDev SetCard", {"Uid", "Ver", "DeviceId"}),
        uid + " - -, - " + Game::BundleVersion + " -, - - " + device);
    EXPECT_EQ(Told::Services("Firebase SetUserId", {"id"}), device);
    EXPECT_EQ(Told::Services("Firebase SetCrashMetadata", {"Uid"}), uid);
}

/// A server that writes down the requests it took.
class StatisticsServerTests : public StatisticsTests {
protected:
    ContentServer server;
    // Holds the requests that were accepted, decoded and in order of arrival; asked also counts
    // those refused with 500.
    std::vector<Json> taken;
    std::atomic<int> asked = 0;
    std::atomic<bool> dead = false;

    void SetUp() override {
        StatisticsTests::SetUp();
        server.SetHandler([this](const ContentServer::Request& request) -> ContentServer::Reply {
            asked++;
            if (dead) return {500, "out of order", ContentServer::Way::Answer};
            std::string text;
            // Undoes the form encoding of the value after the first '=': %7B becomes '{' and '+' a
            // space. Skipping two more characters passes over the hex digits; without an '=' npos
            // + 1 is 0 and the whole body is read.
            for (std::size_t i = request.body.find('=') + 1; i < request.body.size(); i++) {
                if (request.body[i] == '%') text += char(std::stoi(request.body.substr(i + 1, 2), nullptr, 16)), i += 2;
                else text += request.body[i] == '+' ? ' ' : request.body[i];
            }
            taken.push_back(Json::Parse(text));
            return {200, "{}", ContentServer::Way::Answer};
        });
        std::string address = server.Address();
        address.pop_back();
        setenv("GLINTMERE_STATISTICS_URL", address.c_str(), 1);
        Begin();
        YarStatistics::InitServerConnection();
    }
    /// Until all that was sent is answered, and what follows it.
    void Settle() {
        // Takes many rounds because an answer is handled in a frame and may set off the next
        // request.
        for (int i = 0; i < 200; i++) {
            Frame();
            Engine::App::FinishRequests(10);
        }
    }
};

TEST_F(StatisticsServerTests, EventsGoInOrderAndInLimits) {
    Add(3, 1, "urgent");
    Own().AddEventSaveUserParams(1);
    Add(40, 3);
    Own().TrySend();
    Settle();
    EXPECT_EQ(asked, 0) << "sending must be switched on";

    StatisticsServerConnection::SetAvailable(true);
    Own().TrySend();
    Settle();
    // Thirty of the 44 events go at once: the user's parameters in a request of their own, then a
    // batch of 29 with the 3 urgent ones and the first 26 of the others. That leaves 40 - 26 = 14
    // in memory and on disk.
    ASSERT_EQ(taken.size(), 2u);
    EXPECT_EQ(taken[0]["method"].Text(), "User.saveParams");
    EXPECT_EQ(taken[0]["params"][0].Text(), Own().Uid);
    EXPECT_EQ(taken[1]["method"].Text(), "EventNew.processBatch");
    EXPECT_EQ(taken[1]["id"].Int(), 1);
    const Json& batch = taken[1]["params"][0];
    ASSERT_EQ(batch.Size(), 29u);
    EXPECT_EQ(batch[2]["params"]["event_name"].Text(), "urgent3");
    EXPECT_EQ(batch[28]["params"]["event_name"].Text(), "event26");
    EXPECT_EQ(batch[28]["params"]["uid"].Text(), Own().Uid);
    EXPECT_EQ(Own().Events.Count(), 14);
    EXPECT_EQ(File(3).Size(), 14u);
}

TEST_F(StatisticsServerTests, ADeadServerDoesNotMatter) {
    dead = true;
    StatisticsServerConnection::SetAvailable(true);
    Add(12, 3);
    Own().TrySend();
    Settle();
    const int attempts = asked;
    EXPECT_GT(attempts, 0);
    for (int i = 0; i < 20; i++) Own().TrySend();
    Settle();
    EXPECT_EQ(asked, attempts) << "it is left alone for a while";
    EXPECT_EQ(Own().Events.Count(), 12);

    dead = false;
    // Longer than the time for which the server is left alone, so the twelve events go out without
    // a new TrySend.
    Pass(65);  // the timer tries again
    Settle();
    ASSERT_EQ(taken.size(), 1u);
    EXPECT_EQ(taken[0]["params"][0].Size(), 12u);
    EXPECT_EQ(Own().Events.Count(), 0);
    Add(10, 3);
    Own().TrySend();
    Settle();
    EXPECT_EQ(taken.size(), 2u) << "it is trusted again";
    EXPECT_EQ(errors, std::vector<std::string>());
}

TEST_F(StatisticsServerTests, EachEventArrivesOnceOverAPauseAndTimesWithoutNetwork) {
    auto arrived = [this] {
        std::string names;
        for (const Json& request : taken)
            for (const Json& event : request["params"][0].Items()) names += event["params"]["event_name"].Text() + " ";
        return names;
    };
    StatisticsServerConnection::SetAvailable(true);
    Engine::App::SetNetwork(Engine::App::Network::None);
    Add(10, 3, "a");
    Own().TrySend();
    Settle();
    EXPECT_EQ(asked, 0);
    Engine::App::SetNetwork(Engine::App::Network::Local);
    Own().TrySend();
    Add(1, 3, "b");
    Own().TrySend();  // the first are still on their way
    Settle();
    EXPECT_EQ(arrived(), "a1 a2 a3 a4 a5 a6 a7 a8 a9 a10 ");
    // Pausing and going on must not send the ten again. b1 is too few for a batch at first and
    // goes by itself within the next 31 seconds.
    Game::Statistics->StopTrack();
    Game::Statistics->StartTrack();
    Pass(31);
    Settle();
    EXPECT_EQ(arrived(), "a1 a2 a3 a4 a5 a6 a7 a8 a9 a10 b1 ");
}

TEST_F(StatisticsServerTests, EventsGoTenAtATimeAndFewerAfterAWhile) {
    StatisticsServerConnection::SetAvailable(true);
    auto add = [this](int count) {
        Add(count, 3);
        Own().TrySend();
        Settle();
        return taken.size();
    };
    // The user's parameters go by themselves, so the first request comes without a batch. Then
    // nine events wait, the tenth sends them, and the eleventh stays until the time has passed.
    Own().AddEventSaveUserParams(1);
    EXPECT_EQ(add(0), 1u) << "an empty batch is none";
    EXPECT_EQ(add(9), 1u);
    EXPECT_EQ(add(1), 2u);
    EXPECT_EQ(add(1), 2u);
    Pass(60);
    Settle();
    ASSERT_EQ(taken.size(), 3u);
    EXPECT_EQ(taken[1]["params"][0].Size(), 10u);
    EXPECT_EQ(taken[2]["params"][0].Size(), 1u);
}

// ---- Outside services

/// A kit that gets ready when the test says so.
struct SlowKit : DevToDevSdk {
    std::vector<std::string>& calls;
    Engine::Call<void()> onReady;
    bool broken = false;

    explicit SlowKit(std::vector<std::string>& calls) : calls(calls) {}
    // Just keeps the callback, so the kit stays unready until the test calls onReady.
    void Init(std::string_view, bool, Engine::Call<void()> ready) override { onReady = ready; }
    void Do(const DevToDevCall& call) override {
        if (broken) throw std::runtime_error("the kit is broken");
        calls.push_back(call.Name.empty() ? Engine::EnumName(call.Type) : call.Name);
    }
    void SetCard(std::string_view, const Json&) override {}
    void IncrementCard(std::string_view, int) override {}
};

TEST_F(StatisticsTests, ReportsWaitForTheKitInOrder) {
    std::vector<std::string> calls, expected{"Tutorial", "SendBufferedEvents"};
    auto* kit = new SlowKit(calls);
    Game::Statistics->DevToDev->Sdk.reset(kit);
    Begin();
    Game::Statistics->TrackPerformanceTime("MainAwake");  // too early
    Game::Statistics->TrackInstallForTutorial();
    Game::Statistics->TrackInstallForTutorial();  // once is enough
    Game::Statistics->OnGameStart();
    for (int i = 0; i < 1000; i++) {
        expected.push_back("event" + std::to_string(i));
        Game::Statistics->DevToDev->TrackCustomEvent(expected.back(), {});
    }
    Frame();
    EXPECT_TRUE(calls.empty());
    // A kit may report from a thread of its own. The join ends that call before the next frame,
    // which delivers the waiting calls in order, the first two ahead of the thousand.
    std::thread(kit->onReady).join();
    Frame();
    EXPECT_EQ(calls, expected);

    kit->broken = true;
    const int waiting = Own().Events.Count();
    Game::Statistics->TrackStartSession();
    // A session adds StartSession and SaveSessionParams to our own queue. The exception of the
    // broken kit becomes one error message and doesn't stop them.
    EXPECT_EQ(Own().Events.Count(), waiting + 2) << "the others report all the same";
    EXPECT_EQ(errors.size(), 1u);
}

TEST_F(StatisticsTests, FunnelStepsStayUntilTheKitCanTakeThem) {
    std::vector<std::string> calls;
    auto* kit = new SlowKit(calls);
    Game::Statistics->DevToDev->Sdk.reset(kit);
    Begin();
    Game::Levels->ReadSettings(Files::ReadShipped("settings/levels_settings.json").value_or(""));
    Game::Levels->ChooseSettings();
    Pass(1);
    Game::Statistics->FTUEEvent("Install");
    Pass(2);
    Game::Statistics->OnGameStart();
    Game::Statistics->FTUEEvent("Level1_FieldReady");
    const auto& events = Game::Statistics->FTUE->GetEvents();
    ASSERT_EQ(events.size(), 2u);
    EXPECT_EQ(events[0].TimeFromInstall, 0);
    EXPECT_EQ(events[0].TimeFromPreviousEvent, 0);
    // The first step is told with zeros. The second comes 1 + 2 = 3 seconds after Begin and 2
    // after the first.
    EXPECT_EQ(events[1].TimeFromInstall, 3);
    EXPECT_EQ(events[1].TimeFromPreviousEvent, 2);
    EXPECT_EQ(events[1].Counter, 2);
    kit->onReady();
    Frame();
    Game::Statistics->FTUEEvent("Level1_Completed");
    EXPECT_TRUE(events.empty());
    // The two stored steps are handed over once the kit is ready, and the third goes straight
    // through, leaving nothing stored.
    EXPECT_EQ(calls, (std::vector<std::string>{"SendBufferedEvents", "FTUE", "FTUE", "FTUE"}));
}

TEST_F(StatisticsTests, FunnelStepsAreToldOnceWhateverComesBetween) {
    auto run = [this](Engine::App::Network network, int completed) {
        Begin();
        Game::Levels->ReadSettings(Files::ReadShipped("settings/levels_settings.json").value_or(""));
        Game::Levels->ChooseSettings();
        Game::Levels->SetNumCompleted(completed);
        Engine::App::SetNetwork(network);
        Game::Statistics->OnGameStart();
        Frame();
    };
    // The journal shows the current run alone, so a step told in an earlier one must not come up
    // again.
    auto told = [] { return Told::Services("DevToDev CustomEvent FTUE", {"Event", "Counter", "Params"}); };
    using enum Engine::App::Network;
    run(None, 1);
    Game::Statistics->FTUEEvent("first", 7);
    Pass(125);  // long enough to be written
    EXPECT_EQ(told(), "");
    Crash();
    run(Local, 2);
    Game::Statistics->FTUEEvent("second");
    EXPECT_EQ(told(), "first 1 7, second 1 0");
    Game::Statistics->StopTrack();
    Crash();
    // Nineteen completed levels still count as a new player, twenty no longer do.
    run(Local, 19);
    Game::Statistics->FTUEEvent("last");
    EXPECT_EQ(told(), "last 1 0");
    Game::Statistics->StopTrack();
    Crash();
    run(Local, 20);
    Game::Statistics->FTUEEvent("too late");
    EXPECT_EQ(told(), "") << "no new player any more";
}

TEST_F(StatisticsTests, TheAttributionServiceHearsWhatPlayersPayAndOfTwoLevels) {
    // Devices named here count as testers: their payments aren't reported, so just the other
    // device's purchase appears.
    setenv("GLINTMERE_TESTERS", "tester,another", 1);
    for (const char* device : {"tester", "player"}) {
        AppsFlyerStatistics attribution;
        attribution.Init(device);
        attribution.TrackRealPayment("pack", .99f, "USD", device);
        for (int level = 1; level <= 12; level++) attribution.LevelWin(level);
        // From here the service learns of payments from its server, so the game must not report
        // the same sale again.
        attribution.EnablePaymentVerification();
        attribution.TrackRealPayment("pack", .99f, "USD", "told by the service's own server");
    }
    unsetenv("GLINTMERE_TESTERS");
    EXPECT_EQ(std::ranges::count(Journal(), "AppsFlyer Start"), 2) << "else it sends nothing";
    // Of levels 1 to 12 won on each device, just the first and the twelfth are told, once per
    // device.
    EXPECT_EQ(Told::Services("AppsFlyer SendEvent af_bg_user_playable", {"af_level"}), "1, 1");
    EXPECT_EQ(Told::Services("AppsFlyer SendEvent af_level_achieved", {"af_level"}), "12, 12");
    EXPECT_EQ(Told::Services("AppsFlyer SendEvent af_purchase", {"TRANSACTION_ID", "af_revenue"}), "player 0.99");
}

TEST_F(StatisticsTests, TheMoveLogEndsWithTheLastGoal) {
    Match3Statistics record;
    // The first 0 is the action that reaches the last goal and is kept in full. The one after it
    // still takes up its place in the list, but as null.
    for (int left : {2, 1, 0, 0}) {
        Match3StatisticsAction action;
        action.TasksLeft = left;
        record.AddAction(action, 0);
    }
    const Json actions = record.GetActions();
    ASSERT_EQ(actions.Size(), 4u);
    EXPECT_EQ(actions[2].Size(), 17u);
    EXPECT_EQ(actions[2][0].Int(), 7);
    EXPECT_TRUE(actions[3].IsNull());
}

TEST_F(StatisticsTests, TheGameStartsWithoutOnlineServicesAndTellsOfIt) {
    // Makes the online services fail with a chosen error, which must come out in one log message
    // while the loading goes on to its end.
    Game::FirstLoader->UnityGameServicesLoader.Services.Fails = {"RequestFailedException", 503, "closed today"};
    bool loaded = false;
    Game::FirstLoader->OnLoadCompleteListeners.Add([&loaded] { loaded = true; });
    Game::Statistics->OnGameStart();  // before it the kit hears nothing
    main.Start();
    Pass(5);
    EXPECT_TRUE(loaded);
    EXPECT_EQ(errors,
        std::vector{"UnityGameServicesLoader.Start exception. Exception type: RequestFailedException. \n" +
            std::string(72, ' ') + "Error code: 503. Error msg: closed today."});
    EXPECT_TRUE(std::ranges::count(Journal(), "DevToDev CustomEvent customUnityGameServiceError"));
}

TEST_F(StatisticsTests, ASessionGivesItsJournal) {
    PlayFirstLevel();
    Game::Statistics->TrackBuyBooster(*Game::Boosters->Settings.Find(BoosterId::Glove));
    Game::Locations->M3().OnLevelLoseOrExit(true);
    Reward reward;
    reward.AddRewardItem(std::make_unique<RewardCoins>(50));
    reward.AddRewardItem(std::make_unique<RewardLives>(1));
    Game::Statistics->TrackRewardBeforeTake("WinLevel", reward);
    Game::Statistics->TrackWinLevel(Game::Locations->M3().Data, true);

    std::vector<std::string> calls = Journal();
    // What is told while the game starts is cut off. Without a StartLevel the list becomes empty,
    // and the comparison fails.
    calls.erase(calls.begin(), std::ranges::find(calls, "DevToDev CustomEvent StartLevel"));
    const std::vector<std::string> expected{"DevToDev CustomEvent StartLevel", "DevToDev StartProgressionEvent level_1",
        "DevToDev CustomEvent CustomLevelBalances", "DevToDev Tutorial", "Firebase LogEvent level_start",
        // the booster
        "DevToDev CustomEvent CustomPurchase", "DevToDev CustomEvent CustomSpend",
        "Firebase LogEvent spend_virtual_currency", "DevToDev VirtualCurrencyPayment", "DevToDev IncrementCard",
        "DevToDev CurrencyAccrual", "DevToDev CurrencyAccrual", "Firebase LogEvent spend_virtual_currency",
        // the loss
        "DevToDev CustomEvent LoseLevel", "DevToDev FinishProgressionEvent level_1",
        "DevToDev CustomEvent PlayingOnLevel", "DevToDev CustomEvent CustomLevelBalances",
        "Firebase LogEvent level_end",
        // the win
        "DevToDev CustomEvent Rewards", "DevToDev CurrencyAccrual", "Firebase LogEvent earn_virtual_currency",
        "DevToDev LevelUp", "AppsFlyer SendEvent af_bg_user_playable", "DevToDev CustomEvent WinLevel",
        "DevToDev FinishProgressionEvent level_1", "DevToDev CustomEvent PlayingOnLevel",
        "DevToDev CustomEvent CustomLevelBalances", "Firebase LogEvent level_end", "Firebase LogEvent level_up"};
    // Calls of other names are dropped, so new kinds of report don't break this test. A missing,
    // repeated or reordered call of the listed names still does.
    std::erase_if(calls, [&](const std::string& call) { return std::ranges::find(expected, call) == expected.end(); });
    EXPECT_EQ(calls, expected) << "whatever else is told";

    std::set<std::string> keys;
    std::istringstream lines(Files::Read(ServicesJournal::FileName).value_or(""));
    for (std::string text; std::getline(lines, text);)
        if (const Json line = Json::Parse(text); line["name"].Text() == "LoseLevel")
            for (const Json& value : line["values"].Items()) keys.insert(value[0].Text());
    for (const char* key : {"LevelNumber", "LevelName", "LevelVersion", "Attempt", "Moves", "MovesTotal",
             "MovesByCoins", "coinsSpentOnBoosters", "pBoosters", "pBoostersAmulets", "sessionNum", "Complexity",
             "ObstaclesTotal", "ObstaclesLeft", "TasksTotal", "TasksLeft", "MovesByAds", "KeysNumber", "KeysMax"})
        EXPECT_TRUE(keys.contains(key)) << "nobody learns a lost level's " << key;

    Files::FinishWrites();
    std::string own;
    // Nothing was sent, so the third queue still holds the session's events in order; the loss and
    // the win are each followed by their Drops.
    for (const auto& event : Own().Events.GetQueue(3).GetAll()) own += event.Name + " ";
    EXPECT_EQ(own,
        "StartSession SaveSessionParams StartLevel GetBoosters LoseLevel Drops GetDiamonds GetLives WinLevel Drops ");
}

/// From the first start to the second level, as every new player goes.
TEST_F(StatisticsTests, TheFirstStepsOfANewPlayerAreTold) {
    Game::Tutorial->SetDisabled(true);
    // Tries again in each frame, as the button may not exist yet or the mouse be locked. After
    // 6000 frames the failure names the button that was waited for.
    auto press = [this](const char* name) {
        for (int i = 0; i < 6000; i++) {
            Frame();
            if (!Game::Mouse->Locked() && Click(name)) return;
        }
        ADD_FAILURE() << "there is no " << name;
    };
    PlayFirstLevel();
    Pass(2);
    for (Task* task : Game::Locations->M3().Field->Tasks->List)
        while (!task->Completed) task->DecCount();
    press("LevelWinPopup/BtnOk");
    Pass(20);
    press("BtnPlay");
    press("BtnOkContainer/BtnOk");
    Pass(10);
    EXPECT_EQ(Told::Services("DevToDev Tutorial", {"step"}), "1, 2, 3, 4, 5, 6, 7, 8, 9, 10");
    EXPECT_EQ(Told::Services("DevToDev CustomEvent FTUE", {"Event", "Counter"}),
        "Install 1, ShowPolicyWindow 2, PolicyWindow_ClickOK 3, Level1_FieldReady 4, Level1_Completed 5, "
        "Level1_WinPopup 6, Level1_WinPopupClose 7, Level1_UnLoadingWindow 8, HomeScreenReturn 9, "
        "Level2_StartButton 10");
    auto leaveAndReturn = [this] {
        main.Pause(true);
        main.Pause(false);
    };
    leaveAndReturn();
    Game::Lives->AddInfin(600);
    PrivacyPolicyPopup::Open({});
    Pass(1);
    leaveAndReturn();
    // With timed lives the number is told as -1; a dash means that no popup was open.
    EXPECT_EQ(Told::Services("DevToDev CustomEvent Focus", {"event", "LevelNumber", "Lives", "Popup"}),
        Engine::Format("FocusReturn 2 {0} -, FocusReturn 2 -1 PrivacyPolicyPopup", Game::Lives->Count()));
    EXPECT_EQ(Told::Server("FocusReturn", {"session_num"}), "1, 1");
    EXPECT_EQ(std::ranges::count(Journal(), "Firebase LogEvent login"), 1);
    EXPECT_EQ(Told::Services("Firebase LogEvent level_start", {"level_name"}), "1, 2");
    EXPECT_EQ(Told::Server("", {"device", "country", "mem_total", "disk_avail"}), "PC none 0 0");
    EXPECT_EQ(Told::Server("InstallGame", {"country", "install_mode", "utm_source"}), "none Unknown ");
    Engine::App::OnLowMemory()();
    EXPECT_EQ(Told::Services("DevToDev CustomEvent LowMemoryWarning", {"sessionNum"}), "1");
    EXPECT_EQ(Told::Server("InstallGame", {"install_time"}), std::to_string(utc));

    main.Stop();
    // A second start on the same files. Without a network a funnel step told anew wouldn't reach
    // the journal but would wait in GetEvents, so both are checked.
    Game::Create();
    Engine::App::SetNetwork(Engine::App::Network::None);
    Play();
    Pass(1);
    EXPECT_EQ(Told::Services("DevToDev CustomEvent FTUE", {"Event", "Counter"}), "") << "not once more";
    EXPECT_TRUE(Game::Statistics->FTUE->GetEvents().empty()) << "nor later";
    EXPECT_EQ(Told::Server("InstallGame", {"install_time"}), std::to_string(utc));
    EXPECT_EQ(Told::Server("StartSession", {"session_num"}), "1, 2");
    Game::Statistics->FTUEEvent("waits");
    // Without a network the step can't be delivered, so the pause has to write it down.
    main.Pause(true);  // a phone may end a sleeping game
    Files::FinishWrites();
    EXPECT_NE(Files::Read("ftue_events.json").value_or("").find("waits"), std::string::npos);
    EXPECT_EQ(errors, std::vector<std::string>());
}

}  // namespace
