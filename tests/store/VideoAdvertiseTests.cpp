/*
 * Plays rewarded videos through a LocalAdLayer whose ending a test can set, and checks what the
 * player is paid, how often, and what is reported. The fixture reads two offers, starts the
 * manager and gives the first load time to arrive. Show then sets an ending and starts a coroutine
 * that waits for the controller; the result lands in a field that is read once game time has
 * passed. Game holds the shared managers, so settings are read before Init, and time has to run
 * before an outcome can be seen.
 */
#include "analytics/Told.h"
#include "core/GameTest.h"
#include "core/TextsManager.h"
#include "interface/InterfacesManager.h"
#include "interface/buttons/YarButton.h"
#include "interface/icons/IconsPanel.h"
#include "store/VideoAdvertiseManager.h"
#include "store/ads/VideoAdsIcon.h"
#include "store/ads/VideoAdvertiseController.h"
#include "wealth/CoinsManager.h"
#include "wealth/LevelsManager.h"
#include "wealth/prices/Price.h"
#include "wealth/rewards/Reward.h"
#include <set>

using namespace Games;
using Ending = LocalAdLayer::Ending;

/// Level 12 of a player who may watch one video there for three spinners.
class VideoAdvertiseTest : public GameTest {
protected:
    static LocalAdLayer& Network() { return Game::VideoAdvertise->AdLayer; }
    RewardVideoAdController controller{VideoAdvertisePlacementType::Match3Hand};

    void SetUp() override {
        GameTest::SetUp();
        Game::Levels->ReadSettings(R"({"Groups": [{"NumTotal": 50}]})");
        Game::Levels->ChooseSettings();
        // Eleven completed levels make level 12 the current one; uses are counted under that
        // number, as in GetLvlUse(7, 12).
        Game::Levels->SetNumCompleted(11);
        // Max is the highest count of uses at which an offer still stands. With "0" offer 7 is
        // there while its count is 0 and gone once one video was watched; offer 6 has no Access
        // and so no such limit.
        Game::VideoAdvertise->ReadSettings(R"({"List": [
            {"Id": 6, "Placement": "LeftIcon", "Reward": {"Items": [{"Type": "Coins", "Count": 5}]}},
            {"Id": 7, "Placement": "Match3Hand", "Access": {"Type": "VideoAdvertiseLevelUse", "Id": "Match3Hand", "Max": "0"},
             "Reward": {"Items": [{"Type": "Match3Spinners", "Count": 3}]}}]})");
        Game::VideoAdvertise->Init();
        Pass(.3f);
    }
    /// What it answers: 1 watched, 0 not, -1 nothing yet.
    int Show(std::optional<Ending> ending) {
        // The coroutine writes here only when ShowAsync has finished, so a -1 that remains means
        // that the wait is still going on.
        answer = -1;
        Network().SetEnding(ending);
        // Forget lets the coroutine run on by itself up to the point where it waits. The ending
        // has to be set before this call, and may be cleared right after it because the video that
        // was started has already taken it.
        Wait().Forget();
        Network().SetEnding({});  // the next one may end otherwise
        Pass(.2f);
        return answer;
    }
    int Answer() const { return answer; }

private:
    Engine::Async<> Wait() { answer = co_await controller.ShowAsync(); }
    int answer = -1;
};

// A closed video leaves the count for level 12 at 0, a watched one raises it to 1. The count
// belongs to one offer and one level: level 13 and the icon's place stay at 0.
TEST_F(VideoAdvertiseTest, OnlyAVideoThatWasWatchedPaysAndOnceALevel) {
    Game::Statistics->OnGameStart();
    EXPECT_EQ(Network().Told, (std::vector<std::string>{"init", "load"}));
    controller.Init();
    ASSERT_TRUE(controller.IsAvailableReward());
    EXPECT_EQ(Show(Ending::Closed), 0);
    EXPECT_EQ(Game::VideoAdvertise->GetLvlUse(7, 12), 0);
    Pass(.3f);  // the next one loads at once
    EXPECT_EQ(Show(Ending::Watched), 1);
    EXPECT_EQ(Game::VideoAdvertise->GetLvlUse(7, 12), 1);
    EXPECT_EQ(Game::VideoAdvertise->GetLvlUse(7, 13), 0);
    EXPECT_EQ(Game::VideoAdvertise->GetPlacementLvlUse(VideoAdvertisePlacementType::LeftIcon, 12), 0);
    controller.Init();
    EXPECT_FALSE(controller.IsAvailableReward()) << "once a level";
    Pass(.3f);
    EXPECT_EQ(Show(Ending::Failed), 0);
    EXPECT_EQ(Told::Services("DevToDev CustomEvent videoAdRevenue", {"sessionNum"}), "0") << "one was paid for";
}

TEST_F(VideoAdvertiseTest, WhoClosesItEarlyGetsNothing) {
    InitInterface();
    // Both rounds run for the video's whole Duration. After an early close that shows no reward
    // arrives later, and without a close it is what earns the 1.
    for (bool closes : {true, false}) {
        Show({});
        Pass(LocalAdLayer::ShowDelay);
        const Engine::SceneObject* screen = Engine::Scene::Find("AdScreen");
        ASSERT_TRUE(screen);
        if (closes) screen->FindDeep("BtnClose")->Need<YarButton>()->Click();
        Pass(LocalAdLayer::Duration);
        EXPECT_EQ(Answer(), closes ? 0 : 1);
        EXPECT_FALSE(Engine::Scene::Find("AdScreen")) << "it would cover the game";
        Pass(1);
    }
}

TEST_F(VideoAdvertiseTest, OneOfSeveralOffersIsChosenByChanceAndUsesUpAll) {
    Game::VideoAdvertise->ReadSettings(R"({"List": [
        {"Id": 1, "Placement": "Match3Hand", "Access": {"Type": "VideoAdvertiseLevelUse", "Id": "Match3Hand", "Max": "0"},
         "Reward": {"Items": [{"Type": "Match3Spinners", "Count": 3}]}},
        {"Id": 2, "Placement": "Match3Hand", "Access": {"Type": "VideoAdvertiseLevelUse", "Id": "Match3Hand", "Max": "0"},
         "Reward": {"Items": [{"Type": "Match3Spinners", "Count": 5}]}}]})");
    std::set<const Reward*> offered;
    // Init draws an offer at random. If both are equally likely, 100 draws miss one of them with a
    // chance of 2 in 2 to the power of 100.
    for (int i = 0; i < 100; i++) {
        controller.Init();
        offered.insert(controller.GetReward());
    }
    // Stops here if an offer didn't come up, since the loop below might then run on for ever
    // looking for the first one.
    ASSERT_EQ(offered.size(), 2u);
    while (controller.GetReward() != Game::VideoAdvertise->Settings[0].Reward) controller.Init();
    EXPECT_EQ(Show(Ending::Watched), 1);
    controller.Init();
    EXPECT_FALSE(controller.IsAvailableReward());
}

TEST_F(VideoAdvertiseTest, TheHomeScreensIconGoesWhenItsOfferIsUsedUpOrVideosAreBoughtOff) {
    Game::VideoAdvertise->ReadSettings(R"({"List": [{"Id": 6, "Placement": "LeftIcon",
        "Reward": {"Items": [{"Type": "Coins", "Count": 5}]},
        "Access": {"Type": "VideoAdvertiseLevelUse", "Id": "LeftIcon", "Max": "0"}}]})");
    VideoAdsIconController icon;
    IconsPanel left("IconsTopLeftPanel", IconLocation::Left);
    left.Show(0);
    // Counts the icons at rest in their place after a second for moving. An icon that has slid
    // aside may still be a child of the panel, so its x decides and not its presence.
    auto stands = [&] {
        Pass(1);
        return std::ranges::count_if(left.SceneObject()->GetChildren(),
            [](const auto* view) { return view->GetTransform().GetLocalPosition().x == 0; });
    };
    EXPECT_EQ(stands(), 1);
    Network().SetEnding(Ending::Watched);
    icon.OnIconClick();
    EXPECT_EQ(stands(), 0);
    EXPECT_EQ(Game::Coins->Count(), 5) << "what it promised";
    Game::Levels->SetNumCompleted(12);
    Game::VideoAdvertise->Impl.OnChangeAvailableListeners(true);
    EXPECT_EQ(stands(), 1) << "the next level brings another one";
    Game::VideoAdvertise->SetStatus(VideoAdvertiseStatus::Purchased);
    EXPECT_EQ(stands(), 0);
}

TEST_F(VideoAdvertiseTest, NothingCanBePressedUntilItShows) {
    auto locked = [] { return Game::Mouse->Locked(); };
    InitInterface();
    Game::VideoAdvertise->ShowRewardedAd();
    EXPECT_TRUE(locked());
    Pass(LocalAdLayer::ShowDelay - .1f);
    EXPECT_TRUE(locked());
    Pass(.2f);
    EXPECT_FALSE(locked()) << "it has a button of its own";
    Pass(LocalAdLayer::Duration + .2f);  // tweens count whole milliseconds of each frame
    EXPECT_TRUE(locked()) << "a second tap";
    Pass(.5f);
    EXPECT_FALSE(locked());
    Network().SetEnding(Ending::Failed);
    Game::VideoAdvertise->ShowRewardedAd();
    EXPECT_TRUE(locked());
    Pass(.7f);
    EXPECT_FALSE(locked());
    Network().LoadAd({});
    Pass(.2f);
    // A network that says nothing more.
    EXPECT_EQ(Show(Ending::Silent), -1);
    EXPECT_TRUE(locked());
    auto turns = [] { return Game::Interfaces->Panels()->Find("LoadingIcon") != nullptr; };
    EXPECT_FALSE(turns());
    // With the .2 s of Show this makes 2.2 s, and the 19 s below bring it to 21.2 s. Somewhere
    // between the two the wait is given up: the lock and the icon go, and the coroutine gets 0
    // instead of waiting on.
    Pass(2);
    EXPECT_TRUE(turns()) << "the player sees that something goes on";
    Pass(19);
    EXPECT_FALSE(locked());
    EXPECT_FALSE(turns());
    EXPECT_EQ(Answer(), 0);
}

TEST_F(VideoAdvertiseTest, EventsCarryWhatARealNetworkTells) {
    Game::Statistics->OnGameStart();
    std::string keys;
    auto listen = [&keys](AdRewardedEvents::Event& event) {
        event.Add([&keys](const Engine::Json& data) {
            for (const auto& [key, value] : data.Entries()) keys += key + " ";
        });
    };
    listen(Network().RewardedEvents.OnAdReceivedRewardEvent);
    listen(Network().RewardedEvents.OnAdDisplayFailedEvent);
    const std::string ad = "Ab Unit Country CPM Network Precision AuctionId InstanceId SegmentName LifetimeRevenue ";
    Show(Ending::Watched);
    EXPECT_EQ(std::exchange(keys, {}), "RewardName RewardAmount PlacementName " + ad);
    Pass(.3f);
    Show(Ending::Failed);
    EXPECT_EQ(keys, "Code ErrorCode Description " + ad);

    AdRewardedEvents& events = Network().RewardedEvents;
    // A blank country and a null unit both have to reach the services as "-", so this ends in "one
    // 2 - -".
    const Engine::Json info = Engine::Json::Parse(R"({"Network": "one", "CPM": 2, "Country": " ", "Unit": null})");
    const std::pair<const char*, AdRewardedEvents::Event*> told[] = {{"videoAdLoaded", &events.OnAdLoadedEvent},
        {"videoAdFailed", &events.OnAdLoadFailedEvent}, {"videoAdDisplayError", &events.OnAdDisplayFailedEvent},
        {"videoAdDisplayed", &events.OnAdDisplayedEvent}, {"videoAdClicked", &events.OnAdClickedEvent},
        {"videoAdDismiss", &events.OnAdDismissedEvent}, {"videoAdRevenue", &events.OnAdReceivedRewardEvent}};
    for (auto& [name, event] : told) {
        (*event)(info);
        const std::string all =
            Told::Services(std::string("DevToDev CustomEvent ") + name, {"Network", "CPM", "Country", "Unit"});
        EXPECT_TRUE(all.ends_with("one 2 - -")) << name << ": " << all;
    }
}

TEST_F(VideoAdvertiseTest, OnlyTheOneWhoShowsAVideoHearsOfItsEnd) {
    RewardVideoAdController other{VideoAdvertisePlacementType::LeftIcon};
    int told = 0;
    for (auto* event : {&other.OnShowComplete, &other.OnError}) event->Add([&told] { told++; });
    controller.Init();
    other.Init();
    // The second controller listens without showing anything, so an end that went out to all
    // listeners would raise its count or use up offer 6.
    other.StartListening();
    EXPECT_EQ(Show(Ending::Watched), 1);
    EXPECT_EQ(Game::VideoAdvertise->GetLvlUse(7, 12), 1);
    EXPECT_EQ(Game::VideoAdvertise->GetLvlUse(6, 12), 0) << "an offer that nobody took";
    Pass(.3f);
    EXPECT_EQ(Show(Ending::Failed), 0);
    EXPECT_EQ(told, 0);
}

TEST_F(VideoAdvertiseTest, ALoadThatFailsDoesNotEndAVideo) {
    Network().SetEnding(Ending::Watched);
    bool answer = false;
    // Show would let the video finish before the failed load could be told, so this test has its
    // own coroutine. It keeps references to the controller and the answer, which therefore have to
    // outlive it.
    auto wait = [](RewardVideoAdController& controller, bool& answer) -> Engine::Async<> {
        answer = co_await controller.ShowAsync();
    };
    wait(controller, answer).Forget();
    Network().RewardedEvents.OnAdLoadFailedEvent({});
    Pass(.2f);
    EXPECT_TRUE(answer);
}

TEST_F(VideoAdvertiseTest, OffersWithoutTheRewardOfTheirPlaceAreLeftOut) {
    // Of six records one stays: the lose popup's offer of steps. Coins there, a record without a
    // reward, and coins at the other three places are dropped.
    Game::VideoAdvertise->ReadSettings(R"({"List": [
        {"Id": 1, "Placement": "LevelLosePopup", "Reward": {"Items": [{"Type": "Coins", "Count": 5}]}},
        {"Id": 2, "Placement": "LeftIcon"},
        {"Id": 5, "Placement": "LevelStartPopup", "Reward": {"Items": [{"Type": "Coins", "Count": 5}]}},
        {"Id": 6, "Placement": "LevelWinPopup", "Reward": {"Items": [{"Type": "Coins", "Count": 5}]}},
        {"Id": 7, "Placement": "Match3Hand", "Reward": {"Items": [{"Type": "Coins", "Count": 5}]}},
        {"Id": 3, "Placement": "LevelLosePopup", "Reward": {"Items": [{"Type": "Match3Steps", "Count": 3}]}}]})");
    ASSERT_EQ(Game::VideoAdvertise->Settings.size(), 1u);
    EXPECT_EQ(Game::VideoAdvertise->Settings[0].Id, 3);
    EXPECT_ANY_THROW(Game::VideoAdvertise->ReadSettings(R"({"List": [{"Id": 4, "Placement": "LevelLoosePopup"}]})"));
    EXPECT_TRUE(Game::VideoAdvertise->Settings.empty());
}

TEST_F(VideoAdvertiseTest, WithoutVideosItAsksAgainAfterHalfAMinute) {
    Network().SetFilled(false);
    EXPECT_EQ(Show(Ending::Watched), 0);
    auto loads = [] { return std::ranges::count(Network().Told, "load"); };
    // With Show's .2 s that is 28.2 s with just the load from SetUp; by 33.2 s the second one has
    // been asked for.
    Pass(28);
    EXPECT_EQ(loads(), 1);
    Network().SetFilled(true);
    Pass(5);  // tweens count whole milliseconds of each frame
    EXPECT_EQ(loads(), 2);
    EXPECT_TRUE(controller.CanShow());
}

TEST_F(VideoAdvertiseTest, WhoHasBoughtThemOffGetsTheRewardsWithoutThem) {
    Game::Texts->Read(R"({"List": [{"Id": "VideoAdvertisePriceText", "Text": "Watch"},
        {"Id": "VideoAdvertisePriceText_Take", "Text": "Take"}]})");
    const auto price = Price::TryCreate(Engine::Json::Parse(R"({"Type": "Ads"})"));
    EXPECT_EQ(price->GetBtnText(), "Watch");
    Network().SetFilled(false);
    Reward pack;  // of several
    pack.Merge(*Reward::TryCreate(
        Engine::Json::Parse(R"({"Items": [{"Type": "VideoAdvertiseStatus", "Value": "Purchased"}]})")));
    pack.Take();
    Game::VideoAdvertise->ReadStates(Game::VideoAdvertise->GetStates());
    EXPECT_EQ(price->GetBtnText(), "Take");
    EXPECT_EQ(Show({}), 1);
}
