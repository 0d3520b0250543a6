#include "core/state/SavedManager.h"
#include "events/EventsFixture.h"
#include "events/YarEventsFactory.h"
#include "events/mini_event/RewardYarEventPickingRubies.h"
#include "events/x2/RewardYarEventsX2.h"
#include "events/x2/YarEventsX2Panel.h"
#include "events/x2/YarEventsX2StampRoped.h"
#include "game/loading/SettingsLoader.h"
#include "interface/buttons/InteractiveObject.h"
#include "interface/tooltips/TooltipManager.h"
#include "wealth/rewards/Reward.h"
#include "wealth/rewards/RewardKinds.h"

using namespace Games;
using Engine::Json;

namespace {

/// An event that only takes its time.
struct PlainEvent : YarEvent {
    struct Settings : YarEventSettings {
        explicit Settings(const Json& json) : goal(json["Goal"].Int()) {
            if (goal < 0) throw std::invalid_argument("no such goal");
        }
        int goal;
    };
    PlainEvent(YarEventSharedId sid, const Settings&, YarEventStates& states) : YarEvent(sid, states) {}
    float GetProgress() const override { return .5f; }
    std::string GetMultiplyItemIcon() const override { return "icon"; }
    void Start() override { starts++; }
    void UpdateAfterLoseLevel() override {
        loses++;
        if (SharedId.EventId() == 1) throw std::runtime_error("broken event");
    }
    static inline int starts = 0, loses = 0;
};

}  // namespace

constexpr auto Type = static_cast<YarEventType>(77);
static YarEventsFactory::Kind<PlainEvent, PlainEvent::Settings, YarEventStates> kind(Type);

static const YarEventSharedId first(Type, 1), second(Type, 2);

class YarEventsTest : public EventsFixture {
protected:
    void SetUp() override {
        EventsFixture::SetUp();
        PlainEvent::starts = PlainEvent::loses = 0;
    }
    void ReadSettings(std::string_view list = R"({"EventType":"77","EventId":1},{"EventType":"77","EventId":2})") {
        EventsFixture::ReadSettings(list);
    }
    void ReadStarter(std::string_view endTime, std::string_view triggers = R"("OnMap")", int id = 1) {
        events->Starters.Read(
            Engine::Format(R"({"List":[{"Event":"77.{0}","Triggers":[{1}],"EndTime":{2}}]})", id, triggers, endTime));
    }
    static Json Save(std::string_view record) {
        return Json::Parse(R"({"yar_events":{"events":{"77.1":)" + std::string(record) + "}}}");
    }
};

TEST_F(YarEventsTest, AStarterStartsItsEventOnceAndNeverWhileItRuns) {
    ReadSettings();
    ReadStarter(R"({"Type":"FromStartTime","Duration":5})");
    ReadStarter(R"({"Type":"FromStartTime","Duration":5})", "", 2);
    events->Starters.StartByStartGame();
    EXPECT_TRUE(events->Storage.Empty());
    events->Starters.StartByOnMap();
    const std::int64_t start = Now();
    Pass(4);
    ASSERT_TRUE(events->Storage.Find(first));
    EXPECT_FALSE(events->Storage.Find(second));
    EXPECT_EQ(events->States.GetStates(first).NumOfStarts, 1);
    EXPECT_NEAR(events->States.GetStates(first).EndTime, start + 5, 1);
    events->Starters.StopStartByOnMap();
    Pass(4);
    EXPECT_FALSE(events->Storage.Find(first));
    EXPECT_EQ(events->States.GetStates(first).Status, YarEventStatus::Completed);
    EXPECT_EQ(PlainEvent::starts, 1);
    std::int64_t ago = 0;
    EXPECT_TRUE(events->Access.GetDelayBetweenEnd(first, ago));
    EXPECT_NEAR(ago, 2, 1);
}

TEST_F(YarEventsTest, AnEventMayComeAgainAndAgainForATimeOfTheSameLength) {
    const std::int64_t now = Now(), origin = now - 3 * 110;
    struct {
        std::int64_t from, duration, delay, end;
    } cases[] = {
        {origin - 20, 100, 10, now + 80},
        {origin - 105, 100, 10, 0},
        {origin - 100, 100, 10, now},
        {now + 50, 100, 10, 0},
        {now, 0, 0, now},
    };
    for (auto& c : cases)
        EXPECT_EQ((YarEventStarterEndTime{YarEventStarterEndTimeType::Interval, c.duration, c.from, c.delay}.Calculate(
                      first)),
            c.end)
            << c.from - now;
    // From the first Monday of 1970 when nothing else is said.
    std::int64_t end = YarEventStarterEndTime{YarEventStarterEndTimeType::Interval, 7 * 86400, 0, 0}.Calculate(first);
    EXPECT_EQ((end - 334800) % (7 * 86400), 0);
    EXPECT_GT(end, now);
}

TEST_F(YarEventsTest, RunningEventsComeBackFromTheSave) {
    struct {
        std::string_view what, record;
        std::int64_t start, end;
        int status, live;
    } cases[] = {
        {"runs", R"({"id":1,"event_type":77,"num_starts":3,"novelty":"kept","start_time":{0},"end_time":{1}})", -50, 50,
            0, 1},
        {"ended while the game was closed", R"({"id":1,"event_type":77,"start_time":{0},"end_time":{1}})", -50, -10, 2,
            0},
        {"the clock was set back", R"({"id":1,"event_type":77,"start_time":{0},"end_time":{1}})", 1000, 2000, 0, 0},
        {"is over", R"({"id":1,"event_type":77,"status":2,"start_time":{0},"end_time":{1}})", -50, 50, 2, 0},
        {"of an old version", R"({"id":1,"event_type":1,"sale_type":77,"start_time":{0},"end_time":{1}})", -50, 50, 0,
            1},
    };
    ReadSettings();
    for (auto& c : cases) {
        SCOPED_TRACE(c.what);
        events->Clear();
        events->States.ReadStates(Save(Engine::Format(c.record, Now() + c.start, Now() + c.end)));
        EXPECT_EQ(events->Access.IsActive(first), c.live);
        ASSERT_TRUE(events->States.FindStates(first));
        Json saved = events->States.GetStates()["events"]["77.1"];
        EXPECT_EQ(saved["status"].Int(), c.status);
        if (c.what == "runs") {
            EXPECT_EQ(saved["novelty"].Text(), "kept");
            EXPECT_EQ(saved["num_starts"].Int(), 3);
        }
    }
    events->Clear();
    events->States.ReadStates(Json::Parse(
        Engine::Format(R"({"sales":{"sales":{"1":{"id":1,"sale_type":77,"start_time":{0},"end_time":{1}}}}})",
            Now() - 50, Now() + 50)));
    EXPECT_TRUE(events->Access.IsActive(first)) << "from when there were only sales";
    events->Clear();
    EXPECT_FALSE(events->States.FindStates(first)) << "the next save's player gets nothing of this one";
}

TEST_F(YarEventsTest, AClockThatIsSetRightLeavesARunningEventItsTime) {
    ReadSettings();
    for (int ahead : {0, 3600, 4 * 86400}) {
        events->Clear();
        const std::int64_t saved = Now() + ahead;
        Game::ServerTime->CompareWithSave(saved, 0);
        events->States.ReadStates(Save(
            Engine::Format(R"({"id":1,"event_type":77,"start_time":{0},"end_time":{1}})", saved - 50, saved + 50)));
        EXPECT_TRUE(events->Access.IsActive(first)) << ahead;
        ASSERT_TRUE(events->States.FindStates(first));
        EXPECT_EQ(events->States.FindStates(first)->EndTime - Now(), 50) << ahead;
    }
}

TEST_F(YarEventsTest, SavedEventsWaitForTheirSettings) {
    Json running =
        Save(Engine::Format(R"({"id":1,"event_type":77,"start_time":{0},"end_time":{1}})", Now() - 1, Now() + 50));
    events->States.ReadStates(running);
    events->Clear();
    events->States.ReadStates(running);
    EXPECT_TRUE(events->Storage.Empty());
    ReadSettings();
    EXPECT_TRUE(events->Access.IsActive(first));
    EXPECT_EQ(events->Storage.GetAndSortByStart().size(), 1u);
    EXPECT_TRUE(errors.empty());
}

TEST_F(YarEventsTest, FaultyEntriesCostOnlyThemselves) {
    ReadSettings(
        R"({"EventType":"Nonsense","EventId":1},{"EventType":"77","EventId":1,"Goal":-1},{"EventType":"77","EventId":2,"Disabled":true},{"EventType":"77","EventId":3})");
    EXPECT_EQ(errors.size(), 2u);
    EXPECT_EQ(events->Settings.GetSettings().size(), 2u);
    ReadStarter("{}");
    EXPECT_EQ(errors.size(), 3u);
    errors.clear();
    for (int id : {1, 2, 3}) ReadStarter(R"({"Type":"FromStartTime","Duration":50})", R"("StartGame")", id);
    events->Starters.StartByStartGame();
    EXPECT_EQ(events->Storage.GetAndSortByStart().size(), 1u) << "neither unknown nor disabled ones run";
    EXPECT_EQ(events->States.GetStates({YarEventType(77), 2}).Status, YarEventStatus::Completed);
    EXPECT_FALSE(events->States.FindStates(first));

    events->Clear();
    const Json damaged =
        Json::Parse(R"({"yar_events":{"events":{"a":{"id":"x"},"b":7,"c":{"id":3,"event_type":77,"start_time":[]}}}})");
    EXPECT_THROW(events->States.ReadStates(damaged), PartlyRead);
    EXPECT_TRUE(events->Storage.Empty());
}

TEST_F(YarEventsTest, OffersAndTiersThatCouldntBeTakenAreToldAndLeftOut) {
    for (const char* faulty :
        {R"({"EventType":"RainbowPass","EventId":1,"Slots":[{"SlotId":1,"Price":{"Type":"Free"}}]})",
            R"({"EventType":"RainbowPass","EventId":1,"Slots":[{"SlotId":1,"Reward":{"Items":[{"Type":"Gems"}]}}]})",
            R"({"EventType":"PickingRubies","EventId":1,"Rewards":[{"Id":1,"Amount":1},{"Id":1,"Amount":2}]})"}) {
        errors.clear();
        ReadSettings(faulty);
        EXPECT_EQ(errors.size(), 1u) << faulty;
        EXPECT_TRUE(events->Settings.GetSettings().empty()) << faulty;
    }
}

TEST_F(YarEventsTest, ABrokenEventLeavesTheOthersTheirTurn) {
    ReadSettings();
    for (int id : {1, 2}) ReadStarter(R"({"Type":"FromStartTime","Duration":50})", R"("StartGame")", id);
    events->Starters.StartByStartGame();
    events->Logic.UpdateAfterLoseLevel();
    EXPECT_EQ(PlainEvent::loses, 2);
    EXPECT_EQ(errors.size(), 1u);
    events->Cheats.CompleteAll();
    EXPECT_TRUE(events->Storage.Empty());
}

TEST_F(YarEventsTest, ALevelThatBeganWhileRewardsDoublePaysTwice) {
    auto& x2 = events->X2;
    const std::int64_t now = Now();
    x2.Add(3600);
    x2.Add(600);
    Restart();
    EXPECT_EQ(x2.EndTime, now + 4200);
    Reward reward;
    reward.Merge(RewardCoins(10));
    reward.Merge(RewardYarEventPickingRubies(4));
    events->Logic.TryMultiplyReward(reward);
    EXPECT_EQ(reward.FindFirst<RewardYarEventPickingRubies>()->Count, 4) << "the level began before";
    events->Logic.UpdateAfterStartLevel(now);
    x2.Clear();
    events->Logic.TryMultiplyReward(reward);
    EXPECT_EQ(reward.FindFirst<RewardYarEventPickingRubies>()->Count, 8);
    EXPECT_EQ(reward.FindFirst<RewardCoins>()->Count, 10);
    RewardYarEventsX2(60).TakeAndHide();
    EXPECT_TRUE(x2.IsActiveNow());
    EXPECT_FALSE(x2.IsActiveVisible());
    RewardYarEventsX2(60).ShowValue();
    EXPECT_EQ(x2.CalcLeftVisible(), 60);
}

TEST_F(YarEventsTest, TheHomeScreenAndPopupsTellThatRewardsDouble) {
    InitInterface();
    ReadSettings();
    ReadStarter(R"({"Type":"FromStartTime","Duration":500})", R"("StartGame")");
    events->Starters.StartByStartGame();
    YarEventsX2Panel onPlayButton;
    onPlayButton.CreateSceneObject(Game::Interfaces->Panels());
    onPlayButton.Appear();
    YarEventsX2StampRoped onPopup;
    for (bool on : {false, true, false, true}) {
        SCOPED_TRACE(on);
        if (on) RewardYarEventsX2(5).Take();
        Pass(1.1f);
        onPopup.TryAppear(Game::Interfaces->Panels());
        EXPECT_EQ(Engine::Scene::Find("YarEventsX2Panel/Container") != nullptr, on);
        EXPECT_EQ(Engine::Scene::Find("YarEventsX2StampRoped") != nullptr, on);
        if (!on) continue;
        for (const char* timer : {"YarEventsX2Panel/Container/Timer/Text", "YarEventsX2StampRoped/Timer/Text"})
            EXPECT_NEAR(std::stoi(Engine::Scene::Find(timer)->Need<Engine::Text>()->GetText()), 4, 1) << timer;
        Engine::Scene::Find("YarEventsX2StampRoped")->Need<InteractiveObject>()->Click();
        EXPECT_EQ(Game::Tooltip->CountOpened(), 1);
        EXPECT_TRUE(Engine::Scene::Find("RewardTooltipItem")) << "it shows what doubles";
        Pass(5);
        EXPECT_EQ(Game::Tooltip->CountOpened(), 0);
    }
    EXPECT_EQ(std::ranges::count(
                  Game::Interfaces->Panels()->GetChildren(), "YarEventsX2StampRoped", &Engine::SceneObject::GetName),
        1)
        << "the next time there aren't two";
}
