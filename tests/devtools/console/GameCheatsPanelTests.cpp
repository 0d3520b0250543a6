/*
 * Works the cheat panel as a tester would, by key, click and touch over a running level, and
 * checks the managers behind it. Controls are found by the captions they show, so a renamed
 * caption breaks the test that presses it. The backquote key toggles the panel, and options that
 * show something in the game close it themselves, which is why tests open it again before the next
 * press. Press and Run let time pass after acting, while Set doesn't, so tests add a wait where an
 * effect needs one.
 */
#include "analytics/own/StatisticsServerConnection.h"
#include "core/ABCampaignsManager.h"
#include "core/state/GameStateSaver.h"
#include "devtools/GameWords.h"
#include "devtools/console/GameCheatsPanel.h"
#include "engine/Input.h"
#include "engine/ScrollView.h"
#include "engine/Typing.h"
#include "events/YarEventsManager.h"
#include "events/mini_event/PickingRubies.h"
#include "interface/PopupsManager.h"
#include "interface/controls/NumberField.h"
#include "locations/LevelFixture.h"
#include "match3/Finger.h"
#include "match3/rules/DebugsInfo.h"
#include "store/PurchasesManager.h"
#include "tutorials/TutorialsManager.h"
#include "wealth/BoostersManager.h"
#include "wealth/CoinsManager.h"
#include "wealth/GemsManager.h"
#include "wealth/PrestartBoostersManager.h"

using namespace Games;

/// A tester's level.
class GameCheatsPanelTest : public LevelFixture {
protected:
    void SetUp() override {
        SetCheats(true);
        LevelFixture::SetUp();
        GameWords::Add();
        // The level has to be chosen before going to the board, which plays what Data holds.
        level->Data.Reset(3);
        Game::Locations->Goto(LocationId::M3);
        Until([this] { return IsPlaying(); });
    }
    void TearDown() override {
        // Cheats are a global switch, so they are turned off again for the tests that follow.
        SetCheats(false);
        LevelFixture::TearDown();
    }
    static void Type(std::string_view text) {
        // One byte goes out at a time, as from a keyboard. Texts have to be ASCII, since a longer
        // character would arrive in pieces.
        for (std::size_t i = 0; i < text.size(); i++) Engine::Typing::OnText()(text.substr(i, 1));
    }
    // Call it with the panel closed: the same key would close an open one, and the assertion would
    // fail.
    void Open() {
        Type("`");
        Pass(1);
        ASSERT_TRUE(IsOpen());
    }
    static Engine::SceneObject* Panel() { return Engine::Scene::Find("GameCheatsPanel"); }
    // A panel that was never created counts as closed, just like one that is inactive.
    static bool IsOpen() { return Panel() && Panel()->IsActive(); }
    // Compares the whole caption and passes over buttons without a text. The search doesn't stop
    // at a match, so among equal captions the last one is clicked.
    void Press(std::string_view caption) {
        YarButton* found = nullptr;
        Panel()->Each<YarButton>([&](YarButton& button) {
            if (button.Text() && button.Text()->TextField()->GetText() == caption) found = &button;
        });
        // A failed ASSERT leaves only this helper and the test goes on; it is here so that a null
        // button isn't clicked.
        ASSERT_TRUE(found) << caption;
        found->Click();
        Pass(1);
    }
    // Returns null if no field bears the caption. Set checks for that, but tests that use the
    // result directly rely on the field being there.
    static NumberField* FindNumber(std::string_view caption) {
        NumberField* found = nullptr;
        Panel()->Each<NumberField>([&](NumberField& number) {
            if (number.GetObject().Need<Engine::Text>("Caption")->GetText() == caption) found = &number;
        });
        return found;
    }
    // The click gives the field the keyboard, so the typed text lands there, and the newline
    // confirms it.
    static void Set(std::string_view caption, std::string_view value) {
        ASSERT_TRUE(FindNumber(caption)) << caption;
        FindNumber(caption)->GetObject().Need<InputField>("Field")->Click();
        Type(value);
        Type("\n");
    }
    /// Types a line into the console.
    void Run(std::string_view line) {
        // The console has no caption to go by, so the first input field found is taken. That holds
        // as long as it comes before the number fields, which have input fields of their own.
        InputField* console = nullptr;
        Panel()->Each<InputField>([&](InputField& field) {
            if (!console) console = &field;
        });
        console->Click();
        Type(line);
        Type("\n");
        Pass(1);
    }
    // One text has to equal the words in full; a part of a longer text doesn't count.
    static bool Says(std::string_view words) {
        bool found = false;
        Panel()->Each<Engine::Text>([&](const Engine::Text& text) { found |= text.GetText() == words; });
        return found;
    }
};

TEST_F(GameCheatsPanelTest, KeepsFingersFromTheBoardWhileItIsOpen) {
    Open();
    // The level waits for a move here, so it is the open panel alone that stops the swap. The last
    // check of the test makes the same swap with the panel closed.
    EXPECT_FALSE(SwapsByFinger(*level->Field));
    Type("`");
    Pass(1);
    EXPECT_FALSE(IsOpen());
    // Another key must not open it.
    Type("a");
    Pass(1);
    EXPECT_FALSE(IsOpen());
    SetCheats(false);
    Type("`");
    Pass(1);
    EXPECT_FALSE(IsOpen()) << "players have no cheats";
    EXPECT_TRUE(SwapsByFinger(*level->Field));
}

TEST_F(GameCheatsPanelTest, ChangesWhatItsCaptionsName) {
    Open();
    Set("Glove", "7");
    Set("Sun", "4");
    EXPECT_EQ(Game::Boosters->GetCount(BoosterId::Glove), 7);
    EXPECT_EQ(Game::PrestartBoosters->GetCount(PrestartBoosterId::Sun), 4);
    Set("Lives", "2");
    // This number is the count of completed levels itself, while the console's "lvl 7" would name
    // the current level and give 6.
    Set("LevelsCompleted", "7");
    EXPECT_EQ(Game::Lives->Count(), 2);
    EXPECT_EQ(Game::Levels->NumCompleted(), 7);
    // The two fields are only filled in here; the campaign changes when Ab_Apply is pressed.
    Set("Ab_Id", "4");
    Set("Ab_Group", "3");
    Press("Ab_Apply");
    EXPECT_EQ(Game::AbCampaigns->GetGroup(4), 3);
    Press("SwapDebug");
    EXPECT_TRUE(Debugs->EnabledSwapDebug);
    // The button flips the setting, so a second press takes it back.
    Press("LoseAllPurchases");
    EXPECT_TRUE(Game::Purchases->CheatLoseAllPurchases());
    Press("LoseAllPurchases");
    EXPECT_FALSE(Game::Purchases->CheatLoseAllPurchases());
    // The test doesn't know how this stands at the start, so it asks only that the press turns it
    // round.
    const bool sends = StatisticsServerConnection::IsAvailable();
    Press("StatisticsSendToServer");
    EXPECT_NE(StatisticsServerConnection::IsAvailable(), sends);
    for (const char* kind : {"Sun", "Lives"}) {
        // Tells whether the endless supply of the kind at hand is running; the first letter is
        // enough to tell Sun from Lives.
        auto lasts = [&] {
            return *kind == 'S' ? Game::PrestartBoosters->IsInfin(PrestartBoosterId::Sun) : Game::Lives->IsInfin();
        };
        Press(kind + std::string("_1h"));
        EXPECT_FALSE(IsOpen()) << "the reward is to be seen";
        EXPECT_EQ(Game::Popups->LastOpenedName(), "RewardPopup");
        // Back goes down in one frame and up in the next, so the game sees a whole key press.
        for (bool down : {true, false}) Engine::Input::PushKey(Engine::Key::Back, down), Frame();
        Pass(5);
        EXPECT_TRUE(lasts()) << kind;
        Open();
        Press(kind + std::string("_Stop"));
        EXPECT_FALSE(lasts()) << kind;
    }
    Press("GotoHomescreen");
    // The way to the other location keeps the mouse locked, so the end of the lock marks the
    // arrival.
    Until([] { return !Game::Mouse->Locked(); });
    EXPECT_EQ(Game::Locations->CurrentId(), LocationId::Homescreen);
}

TEST_F(GameCheatsPanelTest, ShowsThePopupsThatItNames) {
    Balance::ReadBoosters();
    const struct {
        const char *option, *popup;
    } cases[] = {{"Rewards5", "RewardPopup"}, {"Rewards9", "RewardPopup"}, {"Rewards9_2", "RewardPopup"},
        {"RewardsLives", "RewardPopup"}, {"RewardsMax", "RewardPopup"},
        {"OpenAboutPrestartBombPopup", "AboutPrestartBoosterPopup"}, {"OpenAboutGlovePopup", "AboutBoosterPopup"},
        {"OpenBuyPrestartSunPopup", "BuyPrestartBoosterPopup"}, {"OpenBuyRakePopup", "BuyBoosterPopup"},
        {"OpenGameExitPopup", "GameExitPopup"}, {"Showcase", "ShowcasePopup"}};
    for (const auto& [option, popup] : cases) {
        // The key toggles, so this works from the second turn on only because the option before
        // has closed the panel.
        Open();
        Press(option);
        EXPECT_EQ(Game::Popups->CountOpened(), 1) << option;
        EXPECT_EQ(Game::Popups->LastOpenedName(), popup) << option;
        for (bool down : {true, false}) Engine::Input::PushKey(Engine::Key::Back, down), Frame();
        Pass(3);
        // This is an ASSERT because a popup left open would spoil the count and the name in all
        // cases after it.
        ASSERT_EQ(Game::Popups->CountOpened(), 0) << option;
    }
}

TEST_F(GameCheatsPanelTest, AFingerScrollsToWhatDoesntFit) {
    Open();
    auto* scroll = Panel()->GetBelow<Engine::ScrollView>();
    const auto [width, height] = scroll->GetContent()->GetRect()->GetSize();
    for (int i = 0; i < scroll->GetContent()->GetChildCount(); i++) {
        // Positions are those of the centres, with y running down into the negative. A control 40
        // high at y = -100 therefore reaches 40 / 2 + 100 = 120 down, which must lie within the
        // content's height.
        const Engine::RectTransform& control = *scroll->GetContent()->GetChild(i)->GetRect();
        EXPECT_LE(control.GetAnchoredPosition().x + control.GetWidth() / 2, width);
        EXPECT_LE(control.GetHeight() / 2 - control.GetAnchoredPosition().y, height);
    }
    // The finger comes down on a button on purpose: a drag that begins there has to scroll and
    // must not count as a click, so the coins stay at 0.
    const Engine::Vec2 coins = FindNumber("Coins")->GetObject().Need("Plus")->GetTransform().GetPosition().XY();
    const Engine::Vec2 finger = Engine::Camera::WorldToScreen(coins);
    Touch(Engine::TouchPhase::Began, finger);
    for (int way : {100, 200, 300}) Touch(Engine::TouchPhase::Moved, finger + Engine::Vec2(0, float(way)));
    Touch(Engine::TouchPhase::Ended, finger + Engine::Vec2(0, 300));
    EXPECT_GT(scroll->GetOffset().y, 100);
    EXPECT_EQ(Game::Coins->Count(), 0);
    // A click on the same button does work, and one step of it is 10 coins.
    FindNumber("Coins")->GetObject().Need<YarButton>("Plus")->Click();
    EXPECT_EQ(Game::Coins->Count(), 10);
}

TEST_F(GameCheatsPanelTest, StartsAndFillsTheChosenEvent) {
    YarEventsManager& events = *Game::YarEvents;
    // Two events of one kind that differ in their ids, so that starting one of them shows whether
    // the choice was obeyed.
    std::string list, starters;
    for (const char* id : {"1", "2"}) {
        // Format fills in {0} and {1} and leaves the JSON's own braces alone. The {0} is the comma
        // between entries, empty for the first.
        list += Engine::Format(R"({0}{"EventType": "PickingRubies", "EventId": {1}, "Match3": {"ItemType": "SimpleChip",
            "ItemColor": 1}, "Rewards": [{"Id": 1, "Amount": 100}]})",
            list.empty() ? "" : ",", id);
        starters += Engine::Format(R"({0}{"Event": "PickingRubies.{1}", "Triggers": ["OnMap"],
            "EndTime": {"Type": "FromStartTime", "Duration": 1000}})",
            starters.empty() ? "" : ",", id);
    }
    events.Settings.ReadEventSettings(R"({"List": [)" + list + "]}");
    events.Settings.SetLoaded();
    events.Starters.Read(R"({"List": [)" + starters + "]}");
    Open();
    Set("SELECT_EventType", "2");
    Set("SELECT_EventId", "2");
    Press("START_Event");
    // The cast holds because the id names the kind PickingRubies. The pointer is used only while
    // the event runs, and COMPLETE_Event below removes it from the storage.
    auto* event = static_cast<PickingRubies*>(events.Storage.Find(YarEventSharedId::Parse("PickingRubies.2")));
    // Both events have the same trigger, yet only the chosen one may start.
    EXPECT_FALSE(events.Storage.Find(YarEventSharedId::Parse("PickingRubies.1")));
    ASSERT_TRUE(event);
    Open();
    Set("ADD_KEYS", "30");
    Pass(5);
    EXPECT_EQ(event->States.NumberOfCollected, 30);
    Open();
    Press("X2_1h");
    Pass(5);
    EXPECT_TRUE(events.X2.IsActiveNow());
    Open();
    Press("X2_Stop");
    EXPECT_FALSE(events.X2.IsActiveNow());
    Open();
    Press("COMPLETE_Event");
    EXPECT_FALSE(events.Storage.Find(YarEventSharedId::Parse("PickingRubies.2")));
    Game::Saver->Init();
    // Both options have to remove a running event, so each turn starts it anew. The panel still
    // remembers the type and id chosen above.
    for (const char* option : {"Complete_Events", "Clear_Events"}) {
        Open();
        Press("START_Event");
        EXPECT_TRUE(events.Storage.Find(YarEventSharedId::Parse("PickingRubies.2"))) << option;
        Open();
        Press(option);
        EXPECT_FALSE(events.Storage.Find(YarEventSharedId::Parse("PickingRubies.2"))) << option;
    }
}

TEST_F(GameCheatsPanelTest, RunsTheConsolesLines) {
    Game::Tutorial->Init();
    Open();
    Run("gem 30");
    // One line shows up in three places: as a reply, in the manager, and in the number field of
    // the panel that is already open.
    EXPECT_TRUE(Says("Gems added: 30. Current balance: 30"));
    EXPECT_EQ(Game::Gems->Count(), 30);
    EXPECT_EQ(FindNumber("Gems")->GetValue(), 30);
    Press("Help");
    EXPECT_TRUE(Says("coins: Add coins"));
    // The console lets this command's exception through; the panel catches it and shows its text
    // instead.
    Run("triggerError");
    EXPECT_TRUE(Says("Test console error"));
    Run("t 102");
    EXPECT_FALSE(IsOpen()) << "the touch that closes the panel would end the lesson";
    // The lesson is ended first, so that the number field below has to start it by itself.
    Game::Tutorial->SkipCurrent();
    Pass(2);
    Open();
    Set("Tutorial", "102");
    Pass(1);
    EXPECT_TRUE(!IsOpen() && Game::Tutorial->ActiveId() == 102);
}
