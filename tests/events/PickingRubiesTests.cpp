/*
 * Drives one PickingRubies event through its whole life: points are collected, tiers are reached
 * and taken, and the event ends or begins anew. The fixture feeds in settings and a starter,
 * starts the event and keeps a pointer to it. Rewards then add points, either at once or first
 * hidden and shown later, and the tests watch what follows in the states, the purse, the reports
 * and the interface. That pointer lives no longer than the event, so it has to be looked up again
 * after a restart, an end or a new start. Time moves only through Pass and Frame, and many
 * expectations depend on how many seconds have gone by.
 */
#include "analytics/StatisticsManager.h"
#include "analytics/Told.h"
#include "core/Localization.h"
#include "core/SoundsManager.h"
#include "core/TextsManager.h"
#include "core/access/Access.h"
#include "engine/Files.h"
#include "engine/ScrollView.h"
#include "events/EventsFixture.h"
#include "events/mini_event/PickingRubies.h"
#include "events/mini_event/PickingRubiesPanel.h"
#include "events/mini_event/PickingRubiesPopups.h"
#include "events/mini_event/PickingRubiesRewardTakeEffect.h"
#include "events/mini_event/RewardYarEventPickingRubies.h"
#include "interface/PopupsManager.h"
#include "interface/buttons/YarButton.h"
#include "interface/panels/PanelsList.h"
#include "interface/slides/InterfaceLocker.h"
#include "interface/tooltips/TooltipManager.h"
#include "match3/board/Field.h"
#include "match3/board/FieldCells.h"
#include "match3/board/FieldConstructor.h"
#include "match3/rules/FieldCollectInfo.h"
#include "match3/rules/M3LocationData.h"
#include "wealth/CoinsManager.h"
#include "wealth/GemsManager.h"
#include "wealth/LevelsManager.h"
#include "wealth/LivesManager.h"
#include "wealth/rewards/Reward.h"
#include "wealth/rewards/RewardKinds.h"
#include <map>
#include <set>

using namespace Games;

/// The harvest: collect boxes, and a ladder of 10, 20 and 30 more pays gifts.
class PickingRubiesTest : public EventsFixture {
protected:
    // Belongs to the storage of events, not to the fixture. Once the event has ended it must not
    // be used before Find has set it again.
    PickingRubies* event = nullptr;

    // Amounts are steps, not totals: with 10, 20 and 30 the tiers are reached at 10, 30 and 60
    // points. The second tier has no reward, so taking it adds nothing to the purse. The colour,
    // the icon, the scale of 3 and the title are each checked again further down.
    void SetUp() override {
        EventsFixture::SetUp();
        ReadSettings(R"({"EventType":"PickingRubies","EventId":1,
            "Match3":{"ItemType":"Box","Icon":"icon","ScoreScale":[{"LevelHard":"Red","Scale":3}]},
            "Popup":{"Title":"Harvest","Desc":"Wanted","ImagePrefab":"PickingRubiesInfoImageBerries","Color":"#FF0000"},
            "Rewards":[{"Id":1,"Amount":10,"Reward":{"Items":[{"Type":"Coins","Count":50}]}},{"Id":2,"Amount":20},
                {"Id":3,"Amount":30,"Reward":{"Items":[{"Type":"Coins","Count":5},{"Type":"Gems","Count":2}]}}]})");
        // The 10 is the event's length in seconds. Tests that call Pass(12) mean to outlast it,
        // and those that read the timer subtract the seconds passed from it.
        ReadStarter("PickingRubies.1", 10);
        Start();
    }
    // Gives null when no such event is running, which is how the tests see that it has ended.
    void Find() { event = events->Storage.FindFirst<PickingRubies>(); }
    void Start() {
        events->Starters.StartByStartGame();
        Find();
        ASSERT_TRUE(event);
    }
    // The events are read back from what was saved, so the pointer from before is replaced.
    // Whatever should outlast a restart has to be checked after this call.
    void Restart() {
        EventsFixture::Restart();
        Find();
        ASSERT_TRUE(event);
    }
    // Reads the leading number of the timer's text and drops what follows it. It works for the
    // panel and the popup alike, since both have a Timer below them.
    static int TimeLeftOn(const Engine::SceneObject* view) {
        return std::stoi(view->FindDeep("Timer")->Need<Engine::Text>("Text")->GetText());
    }
    // Takes the tier by its place in the list, so it relies on the ids in the settings being 1, 2,
    // 3 in that order. An id of 0 or above 3 would reach outside the list.
    void Take(int id) { event->TakeReward(event->Settings.Rewards[std::size_t(id - 1)]); }
    // Amount in the result counts only the points that belong to this tier: with 25 points landed,
    // the second tier has 25 - 10 = 15.
    YarEventRewardInfo Info(int id) const { return event->GetRewardInfo(event->Settings.Rewards[std::size_t(id - 1)]); }
};

/// As on the home screen.
struct ShownPanel {
    // Declared before the panel, which is built with a reference to it. Members are destroyed in
    // reverse order, so the panel goes first and the list outlives it.
    PanelsList list{"List", false};
    PickingRubiesPanel panel{list};
    bool HasRoom = false;  // what stands below it has moved down
    ShownPanel() {
        // Listens before the panel is added and the list opens, so the very first change is
        // noticed too.
        panel.OnHostListeners.Add([this](bool on) { HasRoom = on; });
        list.Add(&panel);
        list.Open();
    }
    Engine::SceneObject* SceneObject() const { return panel.SceneObject(); }
    bool Shows() const { return SceneObject()->IsActive(); }
    // Gives the text as "points/needed" within the current tier, such as "3/20". Static, because
    // the ladder popup has a bar of the same build.
    static std::string ProgressOn(const Engine::SceneObject* view) {
        return view->FindDeep("ProgressBar")->Need<Engine::Text>("Text")->GetText();
    }
    std::string Progress() const { return ProgressOn(SceneObject()); }
};

// Follows points that are given but still in flight. Of the 35, ten are hidden, so 25 count: the
// first tier is full and the second has 15 of 20. When they land, the second is full and 35 - 30 =
// 5 are left for the third.
TEST_F(PickingRubiesTest, TiersOpenWhenTheirPointsHaveLandedAndPayOnce) {
    RewardYarEventPickingRubies(35).Take();
    RewardYarEventPickingRubies(10).HideValue();
    EXPECT_TRUE(Info(1).Acceptable);
    EXPECT_FALSE(Info(2).Acceptable) << "ten still fly";
    EXPECT_EQ(Info(2).Amount, 15);
    RewardYarEventPickingRubies(10).ShowValue();
    EXPECT_TRUE(Info(2).Acceptable);
    EXPECT_EQ(Info(3).Amount, 5);
    // In percent of the whole ladder: 35 of 60 is 58.3, cut to 58.
    EXPECT_EQ(events->Statistics.GetEventProgress(YarEventType::PickingRubies), 58);

    // The second Take of the same tier must change nothing. Count has the 50 at once, while
    // CountVisible stays behind until an effect has shown them, so both are compared with the same
    // earlier value.
    const int coins = Game::Coins->Count();
    Take(1);
    Take(1);
    EXPECT_EQ(Game::Coins->Count(), coins + 50);
    EXPECT_EQ(Game::Coins->CountVisible(), coins) << "until the panel has shown it";
    EXPECT_EQ(event->FindNextReward()->Id, 2);

    // Both what was taken and what was reached but not taken have to come back from the save,
    // along with the raw count of points.
    Restart();
    EXPECT_TRUE(Info(1).Accepted);
    EXPECT_TRUE(Info(2).Acceptable);
    EXPECT_EQ(event->States.NumberOfCollected, 35);
}

// Conditions elsewhere may ask whether an event runs, by its type alone or by type and id, and how
// long ago it started or ended.
TEST_F(PickingRubiesTest, WhatElseIsOfferedMayDependOnIt) {
    auto expect = [](const char* condition, bool holds) {
        EXPECT_EQ(Access::TryCreate(Engine::Json::Parse(condition))->IsEnabled(), holds) << condition;
    };
    // Four seconds after the start lie between the two limits below: a Min of 3 holds and a Min of
    // 6 doesn't.
    Pass(4);
    expect(R"({"Type": "YarEventActive", "Value": "PickingRubies"})", true);
    expect(R"({"Type": "YarEventActive", "Value": "RainbowPass"})", false);
    expect(R"({"Type": "YarEventActive", "Value": "PickingRubies.1"})", true);
    expect(R"({"Type": "YarEventActive", "Value": "PickingRubies.2"})", false);
    expect(R"({"Type": "YarEventDelayBetweenStart", "Value": "PickingRubies.1", "Min": "3"})", true);
    expect(R"({"Type": "YarEventDelayBetweenStart", "Value": "PickingRubies.1", "Min": "6"})", false);
    // The delay since the start runs on after the end: 4 + 3 = 7 seconds pass the limit of 6. The
    // delay since the end is only 3, which passes 2 but not 6.
    events->Cheats.CompleteAll();
    Pass(3);
    expect(R"({"Type": "YarEventDelayBetweenStart", "Value": "PickingRubies.1", "Min": "6"})", true);
    expect(R"({"Type": "YarEventDelayBetweenEnd", "Value": "PickingRubies.1", "Min": "2"})", true);
    expect(R"({"Type": "YarEventDelayBetweenEnd", "Value": "PickingRubies.1", "Min": "6"})", false);
}

// Has no expectation after the clearing: it passes if tearing down the game with the list out of
// its place does no harm.
TEST_F(PickingRubiesTest, TheGameMayEndWhileTheLadderIsPulled) {
    InitInterface();
    PickingRubiesMainPopup::Open(*event);
    Pass(2);
    auto* view = Game::Interfaces->Panels()->GetBelow<Engine::ScrollView>();
    ASSERT_TRUE(view);
    // Pulls the content away from where it rests, and no frame runs before Game::Clear, so the
    // list has had no time to come back.
    view->SetOffset({0, -200});
    Game::Clear();
}

// Checks the order of the reports and the numbers in them. The points come in two halves of 30, so
// progress goes from 50 to 100 percent.
TEST_F(PickingRubiesTest, ReportsTellHowFarItIs) {
    Game::Statistics->OnGameStart();
    Frame();
    // The report counts levels since the event began: 5 completed less the 2 from its start gives
    // the 3 expected below.
    event->States.StartedLevel = 2;
    Game::Levels->SetNumCompleted(5);
    RewardYarEventPickingRubies(30).Take();
    // Sent by hand with a time of 77, a value that makes this one report easy to find among the
    // others.
    Game::Statistics->MiniEvent(StatEventMiniEvents::Progress, event->SharedId.Value, 77, true);
    RewardYarEventPickingRubies(30).Take();
    for (int id : {1, 2, 3}) Take(id);
    // With all tiers taken the event ends in this short while, which sends Win. The Start after it
    // belongs to the next run, so both stand at progress 0.
    Pass(.1f);
    Start();
    constexpr auto report = "DevToDev CustomEvent MiniEvent";
    EXPECT_EQ(Told::Services(report, {"Event", "Progress"}),
        "Progress 50, Progress 50, Progress 100, TakeReward 100, TakeReward 100, TakeReward 100, Win 0, Start 0");
    const std::string all = Told::Services(
        report, {"Time", "Id", "Type", "Duration", "LevelsCompleted", "TakeReward", "sessionNum", "Progress"});
    // The numbers follow the order of the names asked for above: time 77, id 1, the type, length
    // 10, levels 3, and at the end progress 50.
    EXPECT_NE(all.find(" 77 1 PickingRubies 10 3 1 0 50,"), std::string::npos) << all;
    // Three entries for three tiers taken: one item from the first, none from the second and two
    // from the third.
    EXPECT_EQ(Told::Services("DevToDev CurrencyAccrual", {"currency", "amount", "source", "type"}),
        "Coins 50 PickingRubies Earned, Coins 5 PickingRubies Earned, Gems 2 PickingRubies Earned");
}

// Three things in turn keep the event alive after its ten seconds: points in flight, a reached
// tier that nobody has taken, and a level being played. Each is released only when the next
// already holds, and the event is looked up anew each time because the old pointer might be gone.
TEST_F(PickingRubiesTest, ItDoesntEndWhileSomethingIsOwed) {
    RewardYarEventPickingRubies(10).TakeAndHide();
    Pass(12);
    Find();
    ASSERT_TRUE(event) << "points still fly";
    RewardYarEventPickingRubies(10).ShowValue();
    Pass(1);
    Find();
    ASSERT_TRUE(event) << "a reached tier waits";
    Take(1);
    // Must follow Take without a frame between them. For that moment nothing is owed any more, and
    // one update would end the event.
    events->Logic.UpdateAfterStartLevel(0);
    Pass(1);
    Find();
    ASSERT_TRUE(event) << "a level is played";
    events->Logic.UpdateAfterLoseLevel();
    Pass(.1f);
    Find();
    EXPECT_FALSE(event);
    RewardYarEventPickingRubies(10).Take();  // flown in too late
    // Ten points were given twice, but those that came after the end aren't added to the first:
    // the saved count is 10, not 20.
    EXPECT_EQ(events->States.GetStates()["events"]["2.1"]["number_of_collected"].Int(), 10);
}

// The gift of a reached tier is taken through the panel, by way of TryShowRewardEffects. That call
// returns true while the panel is busy, which keeps other popups back.
TEST_F(PickingRubiesTest, ItsPanelGivesWhatWasReachedAndGoesWithIt) {
    InitInterface();
    const int coins = Game::Coins->CountVisible();
    RewardYarEventPickingRubies(13).Take();
    ShownPanel panel;
    // While the panel still slides in, the answer is true but the tier isn't taken yet. Only the
    // call a second later accepts it.
    EXPECT_TRUE(events->Popups.TryShowRewardEffects()) << "no offer comes first while it slides in";
    EXPECT_FALSE(Info(1).Accepted);
    EXPECT_EQ(panel.SceneObject()->FindDeep("Reward")->FindDeep("Label")->Need<Engine::Text>()->GetText(), "50");
    EXPECT_TRUE(panel.HasRoom);
    Pass(1);
    EXPECT_TRUE(events->Popups.TryShowRewardEffects());
    EXPECT_TRUE(Info(1).Accepted);
    Pass(8);
    EXPECT_EQ(Game::Coins->CountVisible(), coins + 50);
    // Of 13 points the first tier used 10, so the bar begins the next with 3.
    EXPECT_EQ(panel.Progress(), "3/20") << "those above count for the next one";
    EXPECT_TRUE(panel.SceneObject()->FindDeep("Fill")->IsActive());
    EXPECT_TRUE(InterfaceLocker::Empty());
    EXPECT_FALSE(Engine::Scene::Find("LootDropScreen")) << "it would take all touches";
    // Makes 12 seconds in all, past the event's 10. The panel then hides and gives back its room,
    // and it must find the new run by itself after the next start.
    Pass(3);
    EXPECT_FALSE(panel.Shows()) << "its time is over";
    EXPECT_FALSE(panel.HasRoom);
    events->Starters.StartByStartGame();
    Pass(1);
    EXPECT_TRUE(panel.Shows());
    EXPECT_TRUE(panel.HasRoom);
}

// The bar follows the points that have landed, not those collected. Ten are given and hidden, then
// shown in two halves, and each frame is sampled to see how the number moves.
TEST_F(PickingRubiesTest, ItsSignCountsPointsWhenTheyLand) {
    InitInterface();
    // Switched on because the sound of counting is asked for at the end.
    Game::Sounds->SetEnabled(true);
    ShownPanel panel;
    RewardYarEventPickingRubies(10).TakeAndHide();
    Pass(1);
    const Engine::SceneObject& sign = *panel.SceneObject();
    EXPECT_EQ(panel.Progress(), "0/10") << "they still fly";
    EXPECT_FALSE(sign.FindDeep("Fill")->IsActive());
    float swung = 0;
    std::vector<int> counted;
    // Runs the given time frame by frame, at 60 a second. It keeps each number the bar has shown
    // and the widest swing of the sign.
    auto watch = [&](float seconds) {
        for (int i = 0; i < seconds * 60; i++, Frame()) {
            counted.push_back(std::stoi(panel.Progress()));
            swung = std::max(swung, std::abs(sign.GetTransform().GetLocalRotation()));
        }
    };
    std::vector<float> widths;
    for (const char* progress : {"5/10", "10/10"}) {
        RewardYarEventPickingRubies(5).ShowValue();
        watch(.2f);
        // Asked shortly after the points landed, while the number still runs up. The full second
        // that follows lets the bar and the swing come to rest before they are measured.
        EXPECT_TRUE(events->Popups.TryShowRewardEffects()) << "nothing comes over a bar that fills";
        watch(1);
        EXPECT_EQ(panel.Progress(), progress);
        EXPECT_EQ(sign.GetTransform().GetLocalRotation(), 0);
        widths.push_back(sign.FindDeep("Fill")->GetRect()->GetWidth());
    }
    // At 10 of 10 the fill has to be twice as wide as at 5 of 10, give or take one unit.
    EXPECT_NEAR(widths[1], widths[0] * 2, 1);
    EXPECT_TRUE(std::ranges::is_sorted(counted)) << "it never counts back";
    // 7 lies between the two resting values 5 and 10, so it's seen only if the number runs through
    // them one by one.
    EXPECT_TRUE(std::ranges::count(counted, 7)) << "nor leaps";
    EXPECT_GT(swung, 1) << "they have weight";
    EXPECT_TRUE(Heard("count_score_sound"));
}

// An event can name a prefab for its panel. The first one names a template that is loaded here,
// the second one that doesn't exist, and it gets the usual sign instead.
TEST_F(PickingRubiesTest, AnEventMayBringASignOfItsOwn) {
    InitInterface();
    // Ends the event from SetUp, so that the ones below run alone. The fixture's pointer isn't
    // used from here on.
    events->Cheats.CompleteAll();
    ASSERT_TRUE(Engine::Templates::Load("OwnSign", R"({"is": "PickingRubiesPanel", "name": "OwnSign"})"));
    ReadSettings(
        R"({"EventType":"PickingRubies","EventId":2,"Panel":{"Prefab":"OwnSign"},"Rewards":[{"Id":1,"Amount":9}]},
        {"EventType":"PickingRubies","EventId":3,"Panel":{"Prefab":"Forgotten"},"Rewards":[{"Id":1,"Amount":9}]})");
    ShownPanel panel;
    // The first pair is spelled out to fix the type, so braces are enough for the second. One and
    // the same panel has to change its sign between the two events.
    for (auto [id, sign] : {std::pair(2, "OwnSign"), {3, "PickingRubiesPanel"}}) {
        ReadStarter("PickingRubies." + std::to_string(id), 10);
        ASSERT_TRUE(events->Cheats.StartEvent({YarEventType::PickingRubies, id}));
        Pass(1);
        EXPECT_TRUE(panel.Shows());
        EXPECT_EQ(panel.SceneObject()->GetName(), sign);
        EXPECT_EQ(panel.Progress(), "0/9");
        // Ends this event before the next turn starts another, since the panel shows one at a
        // time.
        events->Cheats.CompleteAll();
        Pass(1);
    }
    // Templates are shared by the whole program, so this one would otherwise stay for the tests
    // that follow.
    Engine::Templates::Unload("OwnSign");
}

// Closing the list in the middle of an effect must finish it at once: the visible coins catch up
// with the real ones and the interface isn't left locked.
TEST_F(PickingRubiesTest, WhoLeavesWhileAGiftFliesHasItsCoins) {
    InitInterface();
    ShownPanel panel;
    Pass(1);
    RewardYarEventPickingRubies(10).Take();
    EXPECT_TRUE(events->Popups.TryShowRewardEffects());
    Pass(1);
    panel.list.Close();
    EXPECT_EQ(Game::Coins->CountVisible(), Game::Coins->Count());
    EXPECT_TRUE(InterfaceLocker::Empty());
}

// Takes all three tiers in one go, first waiting and then tapping, and compares how many frames it
// took. Both ways must give the same gifts.
TEST_F(PickingRubiesTest, GiftsThatCameTogetherAreAllGivenSoonerToWhoTaps) {
    InitInterface();
    ShownPanel panel;
    // Indexed by taps: 0 for the run that waits, 1 for the one that taps.
    int frames[2] = {};
    std::map<std::string, int> most;  // that the bar has shown of each tier: "/10"
    for (bool taps : {false, true}) {
        Pass(1);
        const int coins = Game::Coins->CountVisible(), gems = Game::Gems->CountVisible();
        // 60 = 10 + 20 + 30 fills the whole ladder, so the purse gains 50 + 5 coins and 2 gems.
        RewardYarEventPickingRubies(60).Take();
        Pass(.15f);  // its bar still fills
        EXPECT_TRUE(events->Popups.TryShowRewardEffects());
        // The locker tells when the effects are over. If it were empty at once, both counts would
        // stay 0 and the comparison at the end would fail.
        for (; !InterfaceLocker::Empty(); frames[taps]++) {
            // 1800 frames are 30 seconds, a limit that turns an endless effect into a failure
            // instead of a hang.
            ASSERT_LT(frames[taps], 1800) << "it never ends";
            Engine::SceneObject* screen = Engine::Scene::Find("LootDropScreen");
            // Taps on each tenth frame and only while the screen is there, as it comes and goes
            // between the gifts.
            if (taps && screen && frames[taps] % 10 == 0) screen->Need<InteractiveObject>()->Click();
            Frame();
            const std::string shown = panel.Progress();
            // The key is the text from the slash on, so "3/20" counts for "/20". A tier seen for
            // the first time begins at 0. Only the run without taps is recorded, because taps may
            // cut the filling short.
            int& known = most[shown.substr(shown.find('/'))];
            if (!taps) known = std::max(known, std::stoi(shown));
        }
        EXPECT_EQ(Game::Coins->CountVisible(), coins + 55);
        EXPECT_EQ(Game::Gems->CountVisible(), gems + 2);
        Pass(1);
        EXPECT_FALSE(panel.Shows()) << "there is nothing left to collect";
        panel.list.Close();
        Pass(1);
        panel.list.Open();
        EXPECT_FALSE(panel.Shows()) << "also when the player comes home again";
        // All tiers are taken, so the event is over. The second turn needs a new one.
        Start();
    }
    // Multiplied before it is divided: tapping has to save more than a third of the frames.
    EXPECT_LT(frames[true], frames[false] * 2 / 3);
    // One point short is accepted, so the last number needn't have been seen before the bar moves
    // on to the next tier.
    for (auto [tier, points] : {std::pair("/10", 10), {"/20", 20}, {"/30", 30}})
        EXPECT_GE(most[tier], points - 1) << tier << ": its bar fills for each";
}

// Walks from the panel to the ladder popup and then into a level that lasts longer than the event.
// Panel and popup have to stay until the player is home again.
TEST_F(PickingRubiesTest, ItsPanelOpensTheLadderUntilTheLastLevelIsOver) {
    InitInterface();
    ShownPanel panel;
    Pass(1);
    EXPECT_NEAR(TimeLeftOn(panel.SceneObject()), 9, 1);
    RewardYarEventPickingRubies(3).Take();
    EXPECT_TRUE(events->Popups.TryShowRewardEffects()) << "nothing comes over a bar that fills";
    Pass(1);
    // The bar has come to rest and 3 points reach no tier, so nothing keeps other popups back.
    EXPECT_FALSE(events->Popups.TryShowRewardEffects());
    RewardYarEventPickingRubies(10).Take();
    // Taken directly and not through the panel, which has to move on to "3/20" all the same.
    Take(1);
    Pass(1);
    EXPECT_EQ(panel.Progress(), "3/20");
    // Remembered while the panel is at rest, to see that after closing and opening it slides back
    // to the very same place.
    const Engine::Vec3 place = panel.SceneObject()->GetTransform().GetPosition();
    panel.list.Close();
    Pass(1);
    EXPECT_FALSE(panel.Shows()) << "it would hang over the next screen";
    panel.list.Open();  // home again
    Pass(1);
    EXPECT_EQ(panel.SceneObject()->GetTransform().GetPosition(), place);
    panel.SceneObject()->Need<InteractiveObject>()->Click();
    Pass(1);
    EXPECT_EQ(Game::Popups->CountOpened(), 1);
    const Engine::SceneObject* ladder = Engine::Scene::Find("PickingRubiesMainPopup");
    ASSERT_TRUE(ladder);
    // Six seconds have passed by now, which leaves about 4 of 10. A difference of 1 is allowed.
    EXPECT_NEAR(TimeLeftOn(ladder), 5, 1);
    EXPECT_EQ(ShownPanel::ProgressOn(ladder), "3/20");

    // Holds the event while its time runs out during the next ten seconds.
    events->Logic.UpdateAfterStartLevel(0);
    Pass(10);
    EXPECT_TRUE(panel.Shows());
    // Nothing here reports the level as won or lost. Asking for effects is what tells that the
    // player is home, and after it the event may end and take its panel and its popup along.
    EXPECT_FALSE(events->Popups.TryShowRewardEffects());  // home again, with nothing to show
    Pass(1);
    EXPECT_FALSE(panel.Shows());
    EXPECT_EQ(Game::Popups->CountOpened(), 0);
}

// With 13 points and the first tier taken, the lowest step is done, the second is the current one
// and the highest is still locked. The two ends of the ladder are compared, as they differ in
// almost every mark.
TEST_F(PickingRubiesTest, TheLadderTellsWhatWasTakenAndWhatStillWaits) {
    InitInterface();
    RewardYarEventPickingRubies(13).Take();
    Take(1);
    PickingRubiesMainPopup::Open(*event);
    Pass(1);
    const Engine::SceneObject* popup = Engine::Scene::Find("PickingRubiesMainPopup");
    ASSERT_TRUE(popup);
    // From "#FF0000" in the settings.
    EXPECT_EQ(popup->Need<Engine::Image>("Scroller")->GetColor(), Engine::Color(1, 0, 0, 1)) << "the event's own";
    const auto tiers = popup->Need("Scroller/Content")->GetChildren();
    // Found by height, so the order of the children doesn't matter. The ladder grows upwards: the
    // first tier is the lowest.
    auto [lowest, highest] =
        std::ranges::minmax(tiers, {}, [](const auto* tier) { return tier->GetTransform().GetPosition().y; });
    EXPECT_EQ(lowest->Need<Engine::Text>("Path/Active/Count")->GetText(), "1");
    EXPECT_EQ(lowest->Need<Engine::Text>("Tile/Amount")->GetText(), "10");
    EXPECT_EQ(highest->Need<Engine::Text>("Tile/Amount")->GetText(), "30") << "what is needed after those below";
    EXPECT_EQ(highest->Need<Engine::Text>("Path/Disabled/Count")->GetText(), "3");
    // The flag is true for the tier that was taken. Mark and Active follow it, Padlock, Disabled
    // and Last are its opposite, and Current holds for neither.
    for (auto [tier, reached] : {std::pair(lowest, true), {highest, false}}) {
        EXPECT_EQ(tier->Need("Tile/Mark")->IsActive(), reached) << "it was taken";
        EXPECT_EQ(tier->Need("Tile/Padlock")->IsActive(), !reached);
        EXPECT_EQ(tier->Need("Path/Active")->IsActive(), reached);
        EXPECT_EQ(tier->Need("Path/Disabled")->IsActive(), !reached);
        EXPECT_FALSE(tier->Need("Tile/Current")->IsActive()) << "the second one is";
        EXPECT_EQ(tier->Need("Tile/Last")->IsActive(), !reached) << "the main prize";
    }
    // A taken tier keeps its tile but loses the gift on it.
    EXPECT_EQ(lowest->Need("Tile/Reward")->GetChildCount(), 0) << "and its gift is gone";
    auto* gift = highest->Need("Tile/Reward")->GetBelow<InteractiveObject>();
    ASSERT_TRUE(gift && gift->IsEnabled());
    Game::Sounds->SetEnabled(true);
    gift->Click();
    EXPECT_TRUE(Heard("click_sound"));
    // A set, since the order of the items in the tooltip isn't part of what is checked.
    std::set<std::string> inside;
    for (const auto* item : Engine::Scene::Find("RewardTooltipItem")->GetParent()->GetChildren())
        inside.insert(std::string(item->Need<Engine::Text>("Count")->GetText()));
    EXPECT_EQ(inside, (std::set<std::string>{"5", "×2"}));
}

// The announcement names what is still needed for the next tier. Closing it must not start a
// level, while its play button must.
TEST_F(PickingRubiesTest, ItsAnnouncementSaysWhatIsMissingAndLeadsToPlay) {
    InitInterface();
    // The texts are given here because the popup puts them together: [AMOUNT] becomes 10 - 3 = 7,
    // and [ITEM] the word whose key carries the form for 7 and the item's type, Box.
    Game::Texts->Read(R"({"List": [{"Id": "Wanted", "Text": "[AMOUNT] [ITEM]"},
        {"Id": "Harvest", "Text": "Harvest"}, {"Id": "PickingRubies_PopupBtnPlay", "Text": "Play"},
        {"Id": "PickingRubies_Numeral_eqAndMore5_Box", "Text": "boxes"}]})");
    // Play leads to the window of the next level, so there have to be levels to play and a life to
    // spend.
    Game::Levels->ReadSettings(R"({"Groups":[{"NumTotal":9}]})");
    Game::Levels->ChooseSettings();
    Game::Lives->SetCount(1);
    RewardYarEventPickingRubies(3).Take();
    PickingRubiesInfoPopup::Open(*event);
    Pass(1);
    Engine::Scene::Find("PickingRubiesInfoPopup")->FindDeep("BtnClose")->Need<YarButton>()->Click();
    Pass(1);
    EXPECT_EQ(Game::Popups->CountOpened(), 0) << "who closes it doesn't play";
    // Opened here as the game does by itself. The popup is then searched anew, for the first one
    // was closed.
    events->Popups.TryOpenPopup();
    Pass(1);
    const Engine::SceneObject* popup = Engine::Scene::Find("PickingRubiesInfoPopup");
    EXPECT_EQ(popup->FindDeep("Title")->Need<Engine::Text>()->GetText(), "Harvest");
    EXPECT_EQ(popup->FindDeep("BtnOk")->GetBelow<Engine::Text>()->GetText(), "Play");
    EXPECT_EQ(popup->FindDeep("Desc")->Need<Engine::Text>()->GetText(), "7 boxes");
    // The popup shows the 5 coins of the third tier, not the 50 of the first. Only the first two
    // characters are compared, so that 50 can't pass for 5.
    EXPECT_EQ(popup->FindDeep("CountCoins")->Need<Engine::Text>()->GetText().substr(0, 2), "5 ") << "the last gift's";
    popup->FindDeep("BtnOk")->Need<YarButton>()->Click();
    Pass(1);
    EXPECT_EQ(Game::Popups->LastOpenedName(), "LevelStartPopup");
}

// The numeral picks one of three word forms by count and language. Both languages use the same key
// names with different rules, so 21 takes eqAndMore5 in English but eq1 in Russian.
TEST_F(PickingRubiesTest, WhatIsMissingIsCountedInGoodRussianAndEnglish) {
    PickingRubiesM3Settings strawberries;
    strawberries.ItemType = ItemType::SimpleChip;
    // For a chip the key ends with the type and the colour, here SimpleChip1.
    strawberries.ItemColor = 1;
    auto expect = [&](int count, const std::string& form) {
        const std::string& word = Game::Texts->Get("PickingRubies_Numeral_" + form + "_SimpleChip1");
        EXPECT_EQ(PickingRubiesInfoPopup::GetItemNumeral(count, strawberries), word) << count;
        // Without this, a key that is missing could give an empty word on both sides, and the
        // comparison would still pass.
        EXPECT_FALSE(word.empty());
    };
    Game::Localization->Init(Language::En);
    Game::Texts->Read(Engine::Files::ReadShipped("localizations_en_texts/picking_rubies_popup_texts.json").value());
    for (auto [count, form] : {std::pair(1, "eq1"), {2, "eqAndMore2"}, {21, "eqAndMore5"}}) expect(count, form);
    *Game::Texts = {};
    // The texts were emptied just before, so that no English word can stand in for a Russian one
    // that is missing.
    Game::Localization->Init(Language::Ru);
    Game::Texts->Read(Engine::Files::ReadShipped("texts/picking_rubies_popup_texts.json").value());
    // The last digit decides, except for the teens: 21 goes like 1, but 11 and 12 don't go like 1
    // and 2, and neither does 112, which ends in 12.
    for (auto [count, form] : {std::pair(1, "eq1"), {2, "eqAndMore2"}, {4, "eqAndMore2"}, {5, "eqAndMore5"},
             {11, "eqAndMore5"}, {12, "eqAndMore5"}, {20, "eqAndMore5"}, {21, "eq1"}, {112, "eqAndMore5"}})
        expect(count, form);
}

// Goes through two whole runs. Points, tiers and the announcement start from nothing each time,
// while within a run the announcement comes once, even across a restart.
TEST_F(PickingRubiesTest, EachRunBeginsAnewAndIsAnnouncedOnce) {
    InitInterface();
    for (int run = 0; run < 2; run++) {
        SCOPED_TRACE(run);
        EXPECT_EQ(event->GetProgress(), 0);
        EXPECT_EQ(event->FindNextReward()->Id, 1);
        EXPECT_TRUE(events->Popups.TryOpenPopup());
        EXPECT_FALSE(events->Popups.TryOpenPopup());
        Restart();
        EXPECT_FALSE(events->Popups.TryOpenPopup());
        // Ten more than the ladder's 60, so having too many points is covered as well.
        RewardYarEventPickingRubies(70).Take();
        for (int id : {1, 2, 3}) Take(id);
        // With nothing left to take, the last tier is given and not null, so callers always have
        // one to show.
        EXPECT_EQ(event->FindNextReward()->Id, 3);
        Pass(.1f);
        EXPECT_TRUE(events->Storage.Empty()) << "all tiers are taken";
        Start();
    }
}

// Plays no real level: it builds a field of one cell, tracks boxes on it and asks for the reward
// of a win. Four boxes give 4 points on a usual level and 4 x 3 = 12 on the hard one.
TEST_F(PickingRubiesTest, ALevelCountsWhatIsWantedAndAHardOneMore) {
    Game::Levels->ReadSettings(R"({"Groups":[{"NumTotal":9,"Levels":[{"Number":7,"Hard":2}]}]})");
    Game::Levels->ChooseSettings();
    struct {
        int level, boxes, points;
    } cases[] = {{7, 0, 0}, {6, 4, 4}, {7, 4, 12}};
    for (auto& c : cases) {
        Field field;
        field.Constructor->ConstructLevel(*FieldJson::Load(R"({"Cells":[{"I":0,"J":0}]})", "test"));
        M3LocationData data;
        // Comes before the binding, so that CollectInfo is bound to a list in which the event has
        // already put what it wants.
        events->Logic.PrepareM3LocationData(data.Reset(c.level));
        field.CollectInfo->BindToCollect(data.CollectItems);
        for (int i = 0; i < c.boxes; i++) field.CollectInfo->TryTrackCollect(field.Cells->List[0], ItemType::Box, 1, 0);
        // One more box, tracked with 2 instead of 0 as the last argument. It must not count, or
        // the cases would give 1, 5 and 15.
        field.CollectInfo->TryTrackCollect(field.Cells->List[0], ItemType::Box, 1, 2);
        auto reward = events->Logic.TryCreateRewardAfterWin(data, field);
        // There may be no reward at all, or one without these points. Both count as 0, which is
        // what the level without boxes expects.
        const auto* points = reward ? reward->FindFirst<RewardYarEventPickingRubies>() : nullptr;
        EXPECT_EQ(points ? points->Count : 0, c.points) << c.level;
        if (!points) continue;
        // Merged into a fresh reward, as it would be with the rest of a win, to see that the icon
        // survives that.
        Reward won;
        won.Merge(*reward);
        EXPECT_TRUE(won.Items[0]->HasIconTexture()) << "they show among what was won";
        EXPECT_EQ(won.Items[0]->GetIconTexture(), "icon");
    }
    // The ten seconds are over, but the points that were won haven't been shown yet, and that
    // holds the event.
    Pass(12);
    Find();
    EXPECT_TRUE(event) << "it stays until the home screen has shown them";
}

// Pure geometry that needs no fixture. Five items lie as three above and two below, and the group
// is scaled to the width given.
TEST(PickingRubiesEffect, ItemsOfABoxLieInRows) {
    auto five = PickingRubiesRewardTakeEffect::PlaceItems(5, 10.8f);
    ASSERT_EQ(five.at.size(), 5u);
    // About .794, so five items are made smaller to fit.
    EXPECT_NEAR(five.scale, 10.8f / 13.6f, .001f);
    // The second is the middle of the upper three, and the fourth and fifth mirror each other
    // below it.
    EXPECT_FLOAT_EQ(five.at[1].x, 0);
    EXPECT_FLOAT_EQ(five.at[3].x, -five.at[4].x);
    EXPECT_GT(five.at[0].y, five.at[3].y);
    auto one = PickingRubiesRewardTakeEffect::PlaceItems(1, 10.8f);
    EXPECT_EQ(one.at[0], Engine::Vec2());
}
