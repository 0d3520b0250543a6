/*
 * Runs the whole game against a GameServer in the same process and checks when the save's copy is
 * fetched, offered, replaced or left alone. A test usually plays and quits to put a copy on the
 * server, changes that copy, the local file or the server's mood, and plays again. What counts is
 * that a copy which is ahead, or which could not be compared, is not overwritten. The last tests
 * look at the signatures and error texts of single requests. The server's address and secret reach
 * the game through environment variables, which are set before play begins.
 */
#include "core/GameServer.h"
#include "core/PlayerManager.h"
#include "core/ServerTime.h"
#include "core/WholeGame.h"
#include "core/server/GameRequestSecurity.h"
#include "core/server/GameResponseSecurity.h"
#include "core/server/GameServerConnection.h"
#include "core/state/GameStateSaver.h"
#include "engine/Gzip.h"
#include "engine/Templates.h"
#include "engine/Window.h"
#include "locations/LocationsManager.h"
#include "store/PurchasesManager.h"
#include "wealth/CoinsManager.h"
#include "wealth/LevelsManager.h"
#include <SDL.h>
#include <chrono>
#include <thread>

using namespace Games;
using Engine::Files, Engine::Json;

namespace {

/// The save's copy on a server, and the player's other devices.
class ServerCopyTests : public WholeGame {
protected:
    GameServer server;

    void SetUp() override {
        WholeGame::SetUp();
        setenv("GLINTMERE_SERVER_URL", server.Url().c_str(), 1);
        setenv("GLINTMERE_SERVER_SECRET", GameServer::Secret, 1);
    }
    void TearDown() override {
        unsetenv("GLINTMERE_SERVER_URL");
        WholeGame::TearDown();
    }
    /// Until all that was sent is answered, and what follows it.
    void Settle() {
        // One round is not enough, since an answer may lead to a further request that starts in a
        // later frame.
        for (int i = 0; i < 100; i++) {
            Frame();
            Engine::App::FinishRequests(5);
        }
    }
    static void Reinstall() {
        // The local copy has to go too, or the next start would restore the game from it without
        // the server.
        for (const char* file : {"game_save.json", "game_save.copy.json"}) Files::Delete(file);
    }
};

TEST_F(ServerCopyTests, RecordsCompare) {
    auto make = [](int levels, int sessions, int version) {
        GameState state("x");
        state.States = Json::Object();
        state.States.Set("levels", Json::Object().Set("num_completed", levels))
            .Set("player", Json::Object().Set("session_num", sessions));
        state.Version = version;
        return state;
    };
    using enum GameStateEquality;
    // The numbers are levels, sessions and version. "Older" is the state that has come further, as
    // 81 against 80 with the rest equal. When the numbers point different ways, as 13 levels at
    // version 79 against 12 at version 80, neither side wins. More levels at the same version are
    // no clear lead either.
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
    // The state that is behind holds a payment that the other lacks, so it can't simply be
    // replaced. Once the other lists "a" as well, the order is clear again.
    pay(behind, R"(["a"])");
    EXPECT_EQ(behind.Compare(ahead), OutOfSync) << "money would be lost without a question";
    EXPECT_EQ(ahead.Compare(behind), OutOfSync);
    pay(ahead, R"(["a", "b"])");
    EXPECT_EQ(behind.Compare(ahead), Younger);
    EXPECT_EQ(ahead.Compare(behind), Older);
}

TEST_F(ServerCopyTests, AReinstalledGameGetsItsCopyBackEvenAfterABadDay) {
    // The server says that it has no save but still stores what it is sent, so the first copy gets
    // there.
    server.Mood = GameServer::Mood::NotFound;
    Play();
    Game::Levels->SetNumCompleted(12);
    // Together with the 12 levels, this keeps the copy ahead of the new games below, which add a
    // few sessions of their own.
    for (int i = 0; i < 30; i++) Game::Player->IncSessionNum();
    Quit();
    ASSERT_EQ(server.Saves.size(), 1u);
    EXPECT_EQ(server.Refused, 0);
    std::string copy = server.Saves.begin()->second;

    Reinstall();
    // A page in place of JSON comes with status 200 and must not pass for "no save". After such a
    // start the game has not seen the copy, so even a server that is well again when it quits must
    // keep the old one.
    for (auto mood : {GameServer::Mood::Broken, GameServer::Mood::Lying}) {
        server.Mood = mood;
        Play();
        EXPECT_EQ(Game::Levels->NumCompleted(), 0);
        Settle();
        server.Mood = GameServer::Mood::Well;
        Quit();
        EXPECT_EQ(server.Saves.begin()->second, copy);
    }
    for (auto mood : {GameServer::Mood::Broken, GameServer::Mood::NotFound}) {
        server.Mood = mood;
        // Here the server recovers between the failed question and the first save, the moment at
        // which a new game could wipe out the old copy.
        Play([this] { server.Mood = GameServer::Mood::Well; });  // right before the first save
        Settle();
        Quit();
        EXPECT_EQ(server.Saves.begin()->second, copy);
    }
    // Item2 stands for the server's save and Item1 for the one on the device.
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
    // The save on the device has grown out of the server's copy, so this one may replace it.
    Game::Levels->SetNumCompleted(13);
    Quit();
    EXPECT_EQ(Json::Parse(server.Saves.begin()->second)["levels"]["num_completed"].Int(), 13)
        << "a bad start holds up no later copy";
}

TEST_F(ServerCopyTests, AnEmptyCopyIsNoneAndANewPlayerGetsTheGift) {
    Play();
    const int gift = Game::Coins->Count();
    Quit();
    // All three can be parsed but hold no save. Taking one for a state would start the game
    // without the coins that a new player gets.
    for (const char* copy : {"{}", "null", "[]"}) {
        server.Saves.begin()->second = copy;
        Reinstall();
        Play();
        EXPECT_EQ(Game::Coins->Count(), gift) << copy;
        Quit();
    }
}

TEST_F(ServerCopyTests, ACopyWithAWrongValueIsKeptBeforeItIsReplaced) {
    Play();
    Game::Levels->SetNumCompleted(12);
    Quit();
    Json save = Saved();
    save.Find("diamonds")->Set("count", "many");
    server.Saves.begin()->second = save.Dump();
    Reinstall();
    Play();
    EXPECT_EQ(Game::Levels->NumCompleted(), 12);
    // The copy's wrong value must still be found in the broken file, which is packed like any
    // save.
    EXPECT_EQ(Json::Parse(Engine::Gzip::Unpack(Files::Read("game_save.broken.json").value_or("")))["diamonds"]["count"]
                  .Text(),
        "many");
}

TEST_F(ServerCopyTests, AServerCopyWithoutItsPartsReplacesNothing) {
    Play();
    Game::Levels->SetNumCompleted(12);
    int coins = Game::Coins->Count();
    Quit();
    // It leads in levels, sessions and version, so a comparison alone would choose it; but the
    // coins and other managers are missing.
    const std::string damaged = R"({"levels": {"num_completed": 99}, "player": {"session_num": 99}, "version": 999})";
    server.Saves.begin()->second = damaged;
    Play();
    EXPECT_EQ(Game::Levels->NumCompleted(), 12);
    EXPECT_EQ(Game::Coins->Count(), coins);
    EXPECT_TRUE(Files::Exists("game_save.broken.json")) << "it may be of use";
}

TEST_F(ServerCopyTests, ClosingTheWindowStillSendsTheCopy) {
    Play();
    Settle();
    Game::Levels->SetNumCompleted(12);
    // No frame runs between the pause and Stop, so the sending has to be completed within these
    // calls.
    main.Pause(true);  // as the window does before it goes
    main.Stop();
    ASSERT_EQ(server.Saves.size(), 1u);
    EXPECT_EQ(Json::Parse(server.Saves.begin()->second)["levels"]["num_completed"].Int(), 12);
    // Stop ends the game, so a new one is made before playing on, and again at the end for
    // TearDown.
    Game::Create();
    Play();
    Settle();
    Game::Levels->SetNumCompleted(13);
    main.Stop();  // without a pause
    EXPECT_EQ(Json::Parse(server.Saves.begin()->second)["levels"]["num_completed"].Int(), 13);
    Game::Create();
}

TEST_F(ServerCopyTests, ThePhoneThatIsPutAwayHasSentItsCopy) {
    Play();
    Settle();
    Game::Levels->SetNumCompleted(12);
    ASSERT_EQ(SDL_InitSubSystem(SDL_INIT_EVENTS), 0);
    // Events left over from before would otherwise be read along with the one pushed below.
    SDL_FlushEvents(SDL_FIRSTEVENT, SDL_LASTEVENT);
    SDL_Event event{};
    event.type = SDL_APP_WILLENTERBACKGROUND;
    SDL_PushEvent(&event);
    main.Pause(true);
    // The copy is checked right after this call with no further frame, so reading the event must
    // itself wait until the save has been sent.
    Engine::Window::ReadEvents(false);  // a phone doesn't return from the next one
    EXPECT_EQ(Json::Parse(server.Saves.begin()->second)["levels"]["num_completed"].Int(), 12);
    SDL_QuitSubSystem(SDL_INIT_EVENTS);
    Engine::App::SetPaused(false);
}

TEST_F(ServerCopyTests, ASlowServerGetsOneSaveAtATimeAndTheNewestLast) {
    Play();
    Settle();
    server.Mood = GameServer::Mood::Slow;
    std::size_t before = server.Requests().size();
    // The three saves come within about 60 milliseconds, while the slow server needs 200 for its
    // first answer. The save with 10 levels is on its way, 11 waits and is replaced by 12. Two
    // saves with a question and a write each make four requests.
    for (int levels : {10, 11, 12}) {
        Game::Levels->SetNumCompleted(levels);
        Game::Saver->Save();
        Frame();
        std::this_thread::sleep_for(std::chrono::milliseconds(20));
    }
    Engine::App::FinishRequests(5);
    auto requests = server.Requests();
    ASSERT_EQ(requests.size(), before + 4) << "each asks first; the second was overtaken while it waited";
    // If the requests had gone out side by side, the last would have come much sooner after the
    // first.
    EXPECT_GT(requests.back().time - requests[before].time, .19);
    EXPECT_EQ(Json::Parse(server.Saves.begin()->second)["levels"]["num_completed"].Int(), 12);
}

TEST_F(ServerCopyTests, ADeletedUserStaysDeletedThoughASaveWasOnItsWay) {
    Play();
    Settle();
    ASSERT_EQ(server.Saves.size(), 1u);
    GameServerConnection::Init({server.Url(), Json::Object(), .2f});
    server.Mood = GameServer::Mood::Hanging;
    std::size_t before = server.Requests().size();
    Game::Saver->Save();
    // The deletion must meet a save that is already open, so this waits until the server has
    // received it.
    for (int i = 0; i < 1000 && server.Requests().size() == before; i++) {
        Frame();
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    server.Mood = GameServer::Mood::Well;
    Game::Saver->ClearUser().Forget();
    Settle();
    EXPECT_TRUE(server.Saves.empty());
    // A pause normally saves; after the deletion it must not bring the files back.
    main.Pause(true);
    Files::FinishWrites();
    for (const char* file : {"game_save.json", "game_save.copy.json"}) EXPECT_FALSE(Files::Exists(file)) << file;
}

TEST_F(ServerCopyTests, ThePlayerChoosesWhenSavesDisagree) {
    Play();
    Game::Levels->SetNumCompleted(12);
    Quit();
    Json mine = Saved(), theirs = mine;
    // Each save has a lost purchase that the other lacks, so after either choice both must be
    // there.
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
        // The popup names the level to play next: 13 for 12 levels won, 21 for 20.
        EXPECT_NE(offered.find(std::to_string(levels + 1)), std::string::npos) << offered;
        EXPECT_EQ(Game::Levels->NumCompleted(), levels) << item;
        EXPECT_EQ(Game::Purchases->GetLostPurchases().size(), 2u) << "what was paid is kept either way";
        Quit();
        EXPECT_EQ(Json::Parse(server.Saves.begin()->second)["levels"]["num_completed"].Int(), levels);
    }
}

TEST_F(ServerCopyTests, WhatAnotherDeviceHasPlayedMeanwhileIsNotReplaced) {
    Play();
    Quit();
    const std::string copy = server.Saves.begin()->second;
    using Engine::App;
    // The last save before the other device plays either arrives, is refused by a full server, or
    // never leaves the phone. In none of these cases may the game conclude that the server's copy
    // is still its own.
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
        // The other device's save appears only now, after this game has started and compared, so
        // the save at Quit has to look at the server again.
        server.Saves.begin()->second = theirs.Dump();
        Game::Levels->SetNumCompleted(1);
        Quit();
        EXPECT_EQ(Json::Parse(server.Saves.begin()->second)["levels"]["num_completed"].Int(), 20);
    }
}

TEST_F(ServerCopyTests, ASaveFromAnotherDevicesBackupGetsACopyOfItsOwn) {
    Play();
    Game::Levels->SetNumCompleted(12);
    Quit();
    Json save = Saved();
    // An id that isn't this device's marks a save that came from elsewhere. From then on the game
    // has to store its copy under its own device id.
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
        // The size is checked before the next line, because operator[] would itself add a missing
        // entry.
        ASSERT_EQ(server.Saves.size(), 2u);
        EXPECT_EQ(Json::Parse(server.Saves[GameStateSaver::DeviceId()])["levels"]["num_completed"].Int(), 12);
    }
}

TEST_F(ServerCopyTests, ANewPhoneGoesOnWithWhatTheOldOneHasPlayedSinceItsBackup) {
    Play();
    Game::Levels->SetNumCompleted(12);
    Quit();
    Json backup = Saved();
    backup.Set("save_id", "the old one");
    // Taken over is only a copy that is ahead throughout. One that is behind, or that has more
    // levels but a lower version, leaves the 12 levels of the backup. The old phone's entry stays
    // as it was in every case.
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

TEST_F(ServerCopyTests, SavesThatNobodyCouldChooseBetweenAreBothKept) {
    Play();
    Game::Levels->SetNumCompleted(12);
    Quit();
    Json theirs = Saved();
    theirs.Find("levels")->Set("num_completed", 20);
    theirs.Set("version", 1);
    server.Saves.begin()->second = theirs.Dump();
    main.Start();
    // An empty template leaves the popup with nothing to choose from. The start must still come to
    // its end, keep the local game and leave the server's save alone.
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
TEST_F(ServerCopyTests, SignaturesTellWhoAnsweredAndWhatWasAsked) {
    ContentServer web;
    // Serves the given body and time under one fixed signature and returns whether the game
    // accepts it. Changing one digit of the body or one second of the time must be enough to fail.
    auto check = [&](std::string body, std::string time) {
        web.Set("a",
            {.body = std::move(body),
                .headers =
                    "X-Timestamp: " + time + "\r\nX-Signature: 7YTi2bsKsLUH819yz39chykuqa7ULfaMCc9dP/Q6cws=\r\n"});
        Engine::WebRequest request(Engine::WebRequest::Method::Get, web.Address() + "a");
        request.Send().Forget();
        // The request only moves on while frames run; the limit keeps a lost answer from blocking
        // the test for good.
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
    // The same data sent as Get have another digest, so the method decides what is digested.
    data.Method = Engine::WebRequest::Method::Get;
    EXPECT_EQ(GameRequestSecurity::CalcContentDigest(data), "E0iUDPeN+fH1a+zpyPfyQGD7e/DqQdUIzLbA1DLAGsg=");
}

TEST_F(ServerCopyTests, ServerCallsTellWhatWentWrong) {
    GameServerConnection::Init({server.Url(), Json::Object(), .1f});
    Game::ServerTime->Start();
    auto ask = [&](std::string id) {
        std::string answer;
        // The coroutine gets its values as parameters, which live in its frame. Captures would be
        // gone with the lambda object at its first wait. The pointer leads to a local of ask, so
        // the coroutine has to finish before ask returns.
        [](std::string saveId, std::string* to) -> Engine::Async<> {
            try {
                auto reply = co_await GameServerUserSaves::Get(saveId);
                *to = reply.StateHash.empty() ? "none" : reply.StateHash;
            } catch (const std::exception& e) {
                *to = e.what();
            }
        }(std::move(id), &answer)
                                                       .Forget();
        // An empty answer means "not yet", which is why a missing save is reported as "none".
        for (int i = 0; i < 2000 && answer.empty(); i++) {
            Frame();
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        return answer;
    };
    EXPECT_EQ(ask("a"), "none");
    server.Saves["../x?y=/"] = "{}";
    EXPECT_EQ(ask("../x?y=/"), "{}");
    // The slashes and signs of an id are escaped, so it remains one part of the path; dots are
    // left as they are.
    EXPECT_EQ(server.Requests().back().path, "game/..%2Fx%3Fy%3D%2F");
    EXPECT_EQ(ask(".."), "none");
    EXPECT_EQ(server.Requests().back().path, "game/..");
    for (auto mood : {GameServer::Mood::Broken, GameServer::Mood::Hanging}) {
        server.Mood = mood;
        std::size_t before = server.Requests().size();
        EXPECT_EQ(ask("a"), "Not exists request result. Can not connect to server.");
        // A call that fails is tried twice before the error is told.
        EXPECT_EQ(server.Requests().size(), before + 2);
    }
    server.Mood = GameServer::Mood::Lying;
    EXPECT_EQ(ask("a"), "Empty result of JSON");
    server.Mood = GameServer::Mood::Well;
    // The server keeps checking with its own key, so the game's next signature no longer matches.
    // The refusal arrives with status 200, and its code and message must be taken from the JSON.
    setenv("GLINTMERE_SERVER_SECRET", "another", 1);
    EXPECT_EQ(ask("a"), "Server error. Code: 7. Message: wrong signature");
}

}  // namespace
