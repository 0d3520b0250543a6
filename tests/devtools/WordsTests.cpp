/*
 * Sends JSON commands to Engine::Driver and checks both the answers and what they did to the game.
 * GameWords::Add has to run first, as it makes the game's commands known to the driver. Tests that
 * need a board reset the level data, go to M3 and wait until play has begun, because before that
 * there is no settled board to ask about.
 */
#include "core/state/GameStateSaver.h"
#include "devtools/GameWords.h"
#include "devtools/console/GameCheatsConsole.h"
#include "engine/Driver.h"
#include "engine/Input.h"
#include "engine/Typing.h"
#include "locations/LevelFixture.h"
#include "match3/DrawnBoardTest.h"
#include "store/PurchasesManager.h"
#include "store/VideoAdvertiseManager.h"
#include "store/ads/VideoAdvertiseController.h"
#include "tutorials/TutorialsManager.h"
#include "wealth/BoostersManager.h"
#include "wealth/PrestartBoostersManager.h"
#include <sstream>

using namespace Games;

class WordsTests : public GameTest {};

TEST_F(WordsTests, WhatDidNothingIsAnError) {
    GameWords::Add();
    // Lines that name something unknown or change nothing must be answered with an error. The
    // count of boosters is refused here, yet accepted in a later test that calls
    // Balance::ReadBoosters first.
    for (const char* line : {R"({"do":"player","boosters":3})", R"({"do":"event","begin":"PickingRubies.1"})",
             R"({"do":"event","start":"PickingRubies.9"})", R"({"do":"event","complete":"PickingRubies.1"})",
             R"({"do":"popup","name":"Nobody"})", R"({"do":"goto","screen":"Homescreen"})"})
        EXPECT_TRUE(Engine::Driver::Do(line).Has("error")) << line;
}

/// Once play has begun.
class LevelWordsTest : public LevelFixture {
protected:
    void SetUp() override {
        LevelFixture::SetUp();
        GameWords::Add();
        Game::Canvas = Engine::Scene::Find("Canvas")->GetRect();
    }
    void TearDown() override {
        LevelFixture::TearDown();
        Engine::Files::SetFolders(Engine::Files::ShippedFolder(), {});  // what was bought is no other test's
    }
    /// The answer to a line, in which ' stands for ".
    static std::string Do(std::string line) {
        // The answer is turned back the same way, so expected strings can be written with ' too. A
        // text with an apostrophe of its own cannot be sent through here, as it would become a
        // quote.
        std::ranges::replace(line, '\'', '"');
        std::string answer = Engine::Driver::Do(line).Dump();
        std::ranges::replace(answer, '"', '\'');
        return answer;
    }
    static Engine::Json State(const char* of) {
        return Engine::Driver::Do(Engine::Format(R"({"do":"state","of":"{0}"})", of));
    }
};

TEST_F(LevelWordsTest, APlayerIsSetByNumbersOfWhatHeHas) {
    Balance::ReadBoosters();
    EXPECT_FALSE(Engine::Driver::Do(R"({"do":"player","levels":7,"lives":2,"boosters":3})").Has("error"));
    for (const char* line :
        {R"({"do":"player","level":9})", R"({"do":"player","levels":"9"})", R"({"do":"goto","screen":"Moon"})",
            R"({"do":"loot","reward":{}})", R"({"do":"store","answers":"Perhaps"})", R"({"do":"ads","ends":"Well"})"})
        EXPECT_TRUE(Engine::Driver::Do(line).Has("error")) << line;
    // Checked after the refused lines, to show that they changed nothing: the count is still 7,
    // not 9.
    EXPECT_EQ(Game::Levels->NumCompleted(), 7);
    EXPECT_EQ(Game::Lives->Count(), 2);
    EXPECT_EQ(Game::Boosters->GetCount(BoosterId::Glove), 3);
    EXPECT_EQ(Game::PrestartBoosters->GetCount(PrestartBoosterId::Sun), 3);
}

TEST_F(LevelWordsTest, GotoEndsALevelThatCostsNothing) {
    level->Data.Reset(3);
    Game::Locations->Goto(LocationId::M3);
    Until([this] { return IsPlaying(); });
    ASSERT_TRUE(Game::Lives->LevelWasStartedButNotCompleted());
    Engine::Driver::Do(R"({"do":"goto","screen":"Homescreen"})");
    EXPECT_FALSE(Game::Lives->LevelWasStartedButNotCompleted());
    EXPECT_EQ(Game::Lives->Count(), 5);
    const std::string home = "{'do':'until','is':'screen:Homescreen','seconds':0.02}";
    EXPECT_NE(Do(home).find("error"), std::string::npos) << "no touch is taken yet";
    // The screen is not reported as reached while the mouse is locked, so the same line fails
    // before this wait and succeeds after it.
    Until([] { return !Game::Mouse->Locked(); });
    EXPECT_EQ(Do(home).find("error"), std::string::npos);
}

TEST_F(LevelWordsTest, TheBoardIsToldAndChanged) {
    // Two swaps would match; a web holds one of them.
    std::string json = TextBoard::Json(
        {"112.112", "341.341"}, R"("Steps": 9, "Tasks": [{"Item": "SimpleChip", "Color": 3, "Count": 5}])");
    // The web is put at the end of the list of items, so the last ] of the text must be the one
    // that closes that list.
    json.insert(json.rfind(']'), R"(, {"I": 6, "J": 1, "Type": "Web", "Power": 1})");
    level->Data.Reset(0);
    level->Data.Json = FieldJson::Load(json, "test");
    Game::Locations->Goto(LocationId::M3);
    Until([this] { return IsPlaying(); });
    // Takes the column first, as the commands do, while cells is indexed by row and then column.
    auto cell = [](int col, int row) { return State("board")["cells"][std::size_t(row)][std::size_t(col)].Dump(); };
    const Engine::Json board = State("board");
    // Read as status playing, 9 moves, busy 0, locks 0 and no closed cells.
    EXPECT_EQ(board["status"].Text() + board["moves"].Dump() + board["busy"].Dump() + board["locks"].Dump() +
            board["closed"].Dump(),
        "playing900[]");
    EXPECT_EQ(board["goals"].Dump(), R"([{"type":"SimpleChip","color":3,"left":5}])");
    EXPECT_EQ(cell(2, 0) + cell(3, 0) + cell(6, 1), R"("SimpleChip:2"null"SimpleChip:1+Web:1")");
    // Swapping the 2 at [2,0] with the 1 below it makes 111 in the top row. The same swap in
    // column 6 would match too, but the web holds that chip.
    EXPECT_EQ(State("moves").Dump(), "[[[2,0],[2,1],\"SimpleChip\"]]");
    // [40,1] lies outside the board and is passed over. The chip at [0,1] has colour 3, so the
    // goal drops from 5 to 4.
    Do("{'do':'hit','cells':[[0,1],[40,1]]}");
    EXPECT_EQ(State("board")["closed"].Dump(), "[[0,1]]") << "what burst there lets no chip in yet";
    // Only one is counted, because [3,0] is a hole. The web goes together with its chip.
    EXPECT_EQ(Do("{'do':'empty','cells':[[6,1],[3,0]]}"), "{'emptied':1}");
    Until([this] { return IsPlaying(); });
    // The chips of the top row have fallen by one: the 1 into [0,1], the 2 into [6,1]. Nothing new
    // comes in from above, so [0,0] stays empty.
    EXPECT_EQ(cell(0, 0) + cell(0, 1) + cell(6, 1), R"("""SimpleChip:1""SimpleChip:2")");
    EXPECT_EQ(State("board")["goals"][0]["left"].Int(), 4);
    Do("{'do':'petard','cell':[0,1]}");
    Pass(3);
    // The only chip of colour 3 left stood at [4,1], so the petard put at [0,1] reaches across the
    // hole in column 3.
    EXPECT_EQ(State("board")["goals"][0]["left"].Int(), 3);
    Do("{'do':'spinners','count':2}");
    Pass(5);
    EXPECT_EQ(level->Field->Items->Find(ItemType::Spinner).size(), 2u);
}

TEST_F(LevelWordsTest, TheDeviceAndThePlayerAreTold) {
    Do("{'do':'notch','pixels':110}");
    EXPECT_EQ(Engine::Screen::GetSafeArea().Top(), 1920 - 110);
    Game::Saver->Init();
    Do("{'do':'player','coins':70}");
    // What the commands call coins is saved under diamonds.
    EXPECT_EQ(State("save")["diamonds"]["count"].Int(), 70);
    Do("{'do':'loot','reward':{'Items':[{'Type':'Coins','Count':50}]}}");
    Pass(3);
    EXPECT_EQ(State("save")["diamonds"]["count"].Int(), 120);
    std::string typed;
    Engine::Typing::OnText().Add([&typed](std::string_view letter) { typed += std::string(letter) + "."; });
    Do("{'do':'type','text':'12'}");
    EXPECT_EQ(typed, "1.2.");

    MouseLocker lock("a test");
    lock.Lock();
    EXPECT_EQ(State("locks").Dump(), R"(["a test"])");
    lock.Unlock();

    Game::Tutorial->Init();
    Do("{'do':'tutorials','on':false}");
    level->Data.Reset(3);
    Game::Locations->Goto(LocationId::M3);
    Until([this] { return IsPlaying(); });
    Pass(2);
    EXPECT_EQ(State("tutorial")["id"].Int(), 0) << "the guide keeps quiet";

    Do("{'do':'popup','name':'AboutGamePopup'}");
    Pass(1);
    // The comma keeps Frame inside the loop, so the press and the release fall into separate
    // frames.
    for (bool down : {true, false}) Engine::Input::PushKey(Engine::Key::Back, down), Frame();
    Pass(1);
    EXPECT_EQ(State("popup").Dump(), R"({"open":0,"answer":"closed"})");
    Do("{'do':'popup','name':'AboutGamePopup'}");
    Pass(1);
    EXPECT_EQ(State("popup").Dump(), R"({"open":1,"answer":""})");

    const std::string over = "{'do':'until','is':'level_over','seconds':0.02}";
    EXPECT_NE(Do(over).find("error"), std::string::npos);
    level->Field->Lose(FieldStatus::NoSteps);
    EXPECT_EQ(State("board")["status"].Text(), "no_moves");
    EXPECT_EQ(Do(over).find("error"), std::string::npos);
}

TEST_F(LevelWordsTest, StoreAndVideosBehaveAsAsked) {
    Game::Purchases->ReadSettings(
        R"({"AppId": "app", "ValidationKey": "key", "List": [{"Name": "small", "StoreId": "s.small", "Price": 1}]})");
    Game::Saver->Init();
    Game::Purchases->Init();
    Game::VideoAdvertise->ReadSettings(*Engine::Files::ReadShipped("settings/video_advertise.json"));
    Game::VideoAdvertise->Init();
    Pass(.5f);
    for (bool pays : {false, true}) {
        Do(pays ? "{'do':'store','answers':'Paid'}" : "{'do':'store','answers':'Cancelled'}");
        // Neither 0 nor 1, so a callback that never comes fails in both rounds.
        int paid = -1;
        Game::Purchases->Execute("small", [&paid](bool yes) { paid = yes; });
        Pass(2);
        EXPECT_EQ(paid, pays);
    }
    const std::size_t paid = Game::Purchases->GetStates()["taken"].Size();
    // The store still answers Paid from the last round, so this purchase goes through as well.
    GameCheatsConsole::Run("buy small");
    Pass(2);
    EXPECT_EQ(Game::Purchases->GetStates()["taken"].Size(), paid + 1) << "by the console, too";
    RewardVideoAdController video{VideoAdvertisePlacementType::LeftIcon};
    for (bool seen : {false, true}) {
        Do(seen ? "{'do':'ads','ends':'Watched'}" : "{'do':'ads','ends':'Closed'}");
        int watched = -1;
        // The lambda captures nothing and takes references instead: captures would die with the
        // temporary lambda while the coroutine is still waiting. video and watched must outlive
        // it, so it has to finish within the Pass below.
        [](RewardVideoAdController& of,
            int& to) -> Engine::Async<> { to = co_await of.ShowAsync(); }(video, watched).Forget();
        Pass(1);
        EXPECT_EQ(watched, seen);
    }
    Do("{'do':'ads','filled':false}");
    EXPECT_FALSE(Game::VideoAdvertise->AdLayer.IsAdReady(""));
}

TEST_F(LevelWordsTest, EveryPopupOpensByItsName) {
    Balance::ReadBoosters();
    Game::Saver->Init();
    level->Data.Reset(3);
    Game::Locations->Goto(LocationId::M3);
    Until([this] { return IsPlaying(); });
    const std::string names = Do("{'do':'popup'}");
    // Without a name the command answers with an error that lists the known popups after the word
    // only. For '... only A B' this cuts out A B, up to the last quote, and the stream splits it
    // at the spaces.
    std::istringstream words(names.substr(names.find("only") + 4, names.rfind('\'') - names.find("only") - 4));
    int open = 0;
    for (std::string name; words >> name;) {
        Do("{'do':'popup','name':'" + name + "','reward':{'Items':[{'Type':'Coins','Count':50}]}}");
        Pass(1);
        EXPECT_EQ(State("popup")["open"].Int(), ++open) << name;
        // Popups stay open on top of one another, so the count grows by one each time. It is read
        // again here so that one popup that fails to open does not fail those after it.
        open = State("popup")["open"].Int();
    }
}
