/*
 * Checks how won and bought things travel over the screen and when they count. A won reward raises
 * the real count at once, while the visible count waits until its pictures land or the drop is
 * stopped. The first tests check this bookkeeping, the curve and the delays alone; the later ones
 * run a level or the home screen, record where each picture first and last appears, and compare
 * that with the places of counters, buttons and panels. Waiting for the loot screen to go keeps
 * one flight from being mistaken for the next.
 */
#include "core/SoundsManager.h"
#include "core/TextsManager.h"
#include "events/mini_event/RewardYarEventPickingRubies.h"
#include "locations/Homescreen.h"
#include "locations/PlayedLevel.h"
#include "popups/LevelStartPopup.h"
#include "popups/loot/LootFlySpiralBezierMover.h"
#include "popups/loot/LootManager.h"
#include "wealth/CoinsManager.h"
#include "wealth/GemsManager.h"
#include "wealth/LivesManager.h"
#include "wealth/RewardsManager.h"
#include "wealth/rewards/Reward.h"
#include "wealth/rewards/RewardKinds.h"
#include <map>

using namespace Games;

// Each call makes a reward of its own, so a sum such as "+50" over two calls shows that separate
// rewards are gathered for one flight.
static void GiveWon(const RewardItem& item) {
    Reward reward;
    reward.Merge(item);
    reward.TakeLoot();
}

using LootTest = GameTest;

TEST_F(LootTest, WhatIsWonCountsAtOnceAndShowsWhenItHasFlown) {
    Game::Coins->SetCount(100);
    GiveWon(RewardCoins(20));
    GiveWon(RewardCoins(30));
    // An empty win goes into the queue with the others; the checks at the end show that it leaves
    // nothing to drop and no lock on the interface.
    GiveWon(RewardCoins(0));
    GiveWon(RewardGems(2));
    GiveWon(RewardLivesInfin(900));
    EXPECT_EQ(Game::Coins->Count(), 150);
    EXPECT_EQ(Game::Coins->CountVisible(), 100);
    EXPECT_EQ(Game::Gems->CountVisible(), 0);
    EXPECT_FALSE(Game::Lives->IsInfin());
    // The home screen closes before anything could fly.
    Game::Loot->StopDrop();
    // Stopping settles what was waiting: 100 + 20 + 30 coins are now visible, and the gems and
    // endless lives have arrived as well.
    EXPECT_EQ(Game::Coins->CountVisible(), 150);
    EXPECT_EQ(Game::Gems->CountVisible(), 2);
    EXPECT_TRUE(Game::Lives->IsInfin());
    EXPECT_FALSE(Game::Loot->TryDrop());
    EXPECT_TRUE(InterfaceLocker::Empty());
}

TEST_F(LootTest, ASpiralBeginsAwayFromItsEnd) {
    // 0.4 of the nearer axis: 1.2 to the side, and half of that up and down.
    LootFlySpiralBezierMover right({1, -2}, {4, 6}), left({-1, 2}, {-4, -6});
    // An axis without a value isn't checked at that moment.
    struct {
        float progress;
        // From (1, -2) the path to (4, 6) spans 3 by 8, so the swing is 0.4 * 3 = 1.2 sideways and
        // 0.6 in height. That gives y = -2 + 0.6 = -1.4, then x = 1 - 1.2 = -0.2, then y = -2 -
        // 0.6 = -2.6, before the curve goes to its end.
        std::optional<float> x, y;
    } cases[] = {{0, 1, -2}, {.2f, {}, -1.4f}, {.3f, -.2f, {}}, {.5f, {}, -2.6f}, {1, 4, 6}};
    for (auto& c : cases) {
        const Engine::Vec2 at = right.At(c.progress), mirrored = left.At(c.progress);
        if (c.x) EXPECT_NEAR(at.x, *c.x, .001f) << c.progress;
        if (c.y) EXPECT_NEAR(at.y, *c.y, .001f) << c.progress;
        // The second mover has both its points negated, so at any moment the two places must add
        // up to zero.
        EXPECT_NEAR((at + mirrored).Length(), 0, .001f) << c.progress;
    }
}

TEST_F(LootTest, TheLaterTheCloser) {
    // Each start is computed from the one before, so a deviation carries on to the rest. The gaps
    // between the wanted starts are .07, .09, .109, .13, .101 and .02: they widen at first and
    // draw together at the end.
    std::vector<float> starts{0};
    for (int appeared = 1; appeared < 7; appeared++)
        starts.push_back(LootFlyEffect::NextDelay(starts.back(), appeared, 15));
    const float wanted[] = {0, .07f, .16f, .269f, .399f, .5f, .52f};
    for (int i = 0; i < 7; i++) EXPECT_NEAR(starts[i], wanted[i], .001f) << i;
}

/// What flies over a level or the home screen.
class FlightTest : public LevelTest {
protected:
    // One picture's journey: where it was first seen and where it was last seen.
    struct Flight {
        std::string picture;
        Engine::Vec2 from, to;
    };
    void SetUp() override {
        LoadPictures();
        LevelTest::SetUp();
        Game::Sounds->SetEnabled(true);
    }
    /// Until all that flies now has landed and is gone.
    std::vector<Flight> WatchFlights() {
        // Keyed by the object, so the flights come out in the order of addresses, not of time.
        // Tests can't rely on which one is first unless there is exactly one.
        std::map<const Engine::SceneObject*, Flight> seen;
        // The condition does the recording, as it is asked again while frames run. It is met when
        // something has been seen and nothing flies any more, so it doesn't end before the first
        // picture appears.
        Until([&seen] {
            bool flies = false;
            for (const Engine::SceneObject* one : Game::Interfaces->CanvasLoot()->GetObject().GetChildren()) {
                const std::string& name = one->GetName();
                if (!one->IsActive() || !(name.starts_with("LootFlying") || name.starts_with("MovesBadge"))) continue;
                const Engine::Vec2 place = one->GetTransform().GetPosition().XY();
                const auto* image = one->Get<Engine::Image>();
                // A flying object without an Image of its own is recorded with an empty name, as
                // the coins are.
                Flight first{image ? image->GetSprite()->name : "", place, place};
                // An object seen before keeps its entry, and with it the first place; just the
                // last place is overwritten each time.
                seen.try_emplace(one, std::move(first)).first->second.to = place;
                flies = true;
            }
            return !flies && !seen.empty();
        });
        std::vector<Flight> flights;
        for (const auto& [object, flight] : seen) flights.push_back(flight);
        return flights;
    }
    static void ExpectNear(Engine::Vec2 place, Engine::Vec2 wanted, float distance) {
        EXPECT_LT((place - wanted).Length(), distance)
            << place.x << " " << place.y << " instead of " << wanted.x << " " << wanted.y;
    }
    /// The same, after the sum that shows where they come from.
    std::vector<Flight> WatchFlightsUnder(const char* sum) {
        // The sum has to be read before the flights are watched, because it may be gone when they
        // have landed. No bonus is expected beside it, so the text stands in the middle.
        Until([] { return IsSeen("LootCounterView/Container/Text"); });
        const Engine::Vec2 middle = PlaceOf("LootCounterView").XY();
        EXPECT_EQ(Read("LootCounterView", "Text"), sum);
        EXPECT_EQ(Engine::Scene::Find("LootCounterView/Container/Text")->Get<Engine::Text>()->GetAlpha(), 1);
        ExpectNear(PlaceOf("LootCounterView/Container/Text").XY(), middle, .1f);
        EXPECT_FALSE(IsSeen("LootCounterView/Container/BonusText"));
        auto flights = WatchFlights();
        for (const Flight& flight : flights) ExpectNear(flight.from, middle, .1f);
        return flights;
    }
    // Going home during the event brings up its info popup, which has to be dismissed before the
    // home screen counts as reached.
    void GoHomeWithAHarvest() {
        StartHarvest("OnMap");
        Game::Locations->Goto(LocationId::Homescreen);
        Until([] { return IsOpen("PickingRubiesInfoPopup"); });
        Game::KeysManager->OnBackListeners();
        Until(IsHome);
    }
    // The count already includes the multiplier: 50 at times 2 is shown as 25 and another 25. The
    // icon is set here, so tests can recognise the picture.
    static RewardYarEventPickingRubies Berries(int count, int times = 1) {
        RewardYarEventPickingRubies berries(count);
        berries.Icon = "icon_heart";
        berries.MultiplyKoff = times;
        return berries;
    }
};

TEST_F(FlightTest, WhatWasBoughtFliesToWhereThePlayerWillFindIt) {
    auto expectFlight = [this](const RewardItem& bought, const char* picture, const char* panel, const char* part) {
        SCOPED_TRACE(std::string(panel) + " " + part);
        const Engine::Vec2 shop{1, 1};
        // Taken before the purchase, so that a tick heard in an earlier flight doesn't pass for
        // this one.
        const float before = Engine::Time::Frame();
        // Raises the purchase notice directly with a made-up place in the shop; nothing is paid.
        Game::Rewards->OnBoughtListeners(bought, shop);
        const Engine::Vec2 place = Engine::Scene::Find(panel)->FindDeep(part)->GetTransform().GetPosition().XY();
        for (const Flight& flight : WatchFlights()) {
            EXPECT_EQ(flight.picture, picture);
            ExpectNear(flight.from, shop, .01f);
            ExpectNear(flight.to, place, .1f);
        }
        EXPECT_GT(HeardAt("coin_tick_sound"), before);
    };
    const RewardBooster shovel(BoosterId::Shovel, 1);
    expectFlight(shovel, "icon_booster_1", "GlintmereM3BoostersPanel", "Shovel");

    GoHome();
    // The same shovel has another goal on each screen: its own button in a level, the play button
    // at home, and the home tab while another section is open.
    expectFlight(shovel, "icon_booster_1", "BtnPlay", "Image");
    expectFlight(RewardCoins(1), "", "CoinsPanel_TopLeft", "Icon");

    auto& tabs = static_cast<Homescreen*>(Game::Locations->Current())->NavigationSystem;
    tabs.NavigateTo(HomeScreenSectionType::Cards);
    Pass(1);
    expectFlight(shovel, "icon_booster_1", "HomePanelItem", "Icon");
    tabs.NavigateTo(HomeScreenSectionType::Home);
    Pass(1);

    // With the level's popup open, a life flies to its start button and a booster to the button of
    // that booster.
    LevelStartPopupController::Open(12);
    Pass(1);
    expectFlight(RewardLives(1), "icon_heart", "LevelStartPopup", "BtnOk");
    expectFlight(
        RewardPrestartBooster(PrestartBoosterId::Bomb, 1), "icon_prestart_booster_2", "LevelStartPopup", "Bomb");
}

TEST_F(FlightTest, CoinsWonTogetherFlyUnderTheirSum) {
    GoHome();
    for (int round : {1, 2}) {  // the pictures of the first are used again
        SCOPED_TRACE(round);
        const float before = Engine::Time::Frame();
        // Both wins are given before a frame runs, so they share one flight under 20 + 30 = 50.
        for (int count : {20, 30}) GiveWon(RewardCoins(count));
        const auto flights = WatchFlightsUnder("+50");
        EXPECT_GT(flights.size(), 5u) << "a handful";
        for (const Flight& coin : flights) ExpectNear(coin.to, PlaceOf("CoinsPanel_TopLeft/Image/Icon").XY(), 1.5f);
        EXPECT_GT(HeardAt("pick_loot_sound"), before);
        // The second round must begin with the screen and the sum gone, or it could read what the
        // first left behind.
        Until([] { return !IsSeen("LootDropScreen") && !IsSeen("LootCounterView"); }, 2);
    }
}

TEST_F(FlightTest, AnEventsPointsFlyToItsSignAsOnePicture) {
    GoHomeWithAHarvest();
    for (int count : {20, 30}) GiveWon(Berries(count));
    const auto flights = WatchFlightsUnder("+50");
    ASSERT_EQ(flights.size(), 1u);
    EXPECT_EQ(flights[0].picture, "icon_heart");
    ExpectNear(flights[0].to, PlaceOf("PickingRubiesPanel/Image/Content/Icon").XY(), 1.5f);
}

TEST_F(FlightTest, WhatTheDoubleTimeBroughtIsCountedBesideTheRest) {
    GoHomeWithAHarvest();
    auto placeOf = [](const char* text) {
        // Measured from the middle of the view: negative is to the left, positive to the right.
        return PlaceOf(std::string("LootCounterView/Container/") + text).x - PlaceOf("LootCounterView").x;
    };
    GiveWon(Berries(50, 2));
    Until([] { return IsSeen("LootCounterView/Container/BonusText"); });
    EXPECT_EQ(Read("LootCounterView", "Text"), "+25");
    EXPECT_EQ(Read("LootCounterView", "BonusText"), "+25");
    EXPECT_LT(placeOf("Text"), -1);
    EXPECT_GT(placeOf("BonusText"), 1);
    // Without this wait the bonus text of the first win could still be visible and end the next
    // wait too early.
    Until([] { return !IsSeen("LootDropScreen"); });

    GiveWon(Berries(2, 2));
    Until([] { return IsSeen("LootCounterView/Container/BonusText"); });
    EXPECT_EQ(Read("LootCounterView", "BonusText"), "+1");
    EXPECT_FALSE(IsSeen("LootCounterView/Container/Text")) << "one alone isn't counted";
    // With the plain part hidden, the bonus moves from the right side to the middle.
    EXPECT_NEAR(placeOf("BonusText"), 0, .1f);
}

TEST_F(FlightTest, CoinsAlsoReachTheirCounterWhenThePlayerHurries) {
    GoHome();
    for (bool late : {false, true}) {
        SCOPED_TRACE(late);
        // Read anew in each round, since the first has already added 50 coins.
        const int before = Game::Coins->Count();
        GiveWon(RewardCoins(50));
        Until([] { return IsSeen("LootCounterView"); });
        // The visible count rises with the first landing, so this round hurries a flight that is
        // partly done, while the other hurries one with no coin landed yet.
        if (late) Until([before] { return Game::Coins->CountVisible() > before; });  // the first has landed
        Engine::Scene::Find("LootDropScreen")->Get<InteractiveObject>()->Click();
        const float hurries = Engine::Time::Frame();
        for (const Flight& flight : WatchFlights())
            ExpectNear(flight.to, PlaceOf("CoinsPanel_TopLeft/Image/Icon").XY(), 1.5f);
        EXPECT_LT(Engine::Time::Frame() - hurries, .5f) << "the player is in a hurry";
        Until([] { return !IsSeen("LootDropScreen"); }, 2);
        Pass(1);
    }
    EXPECT_EQ(errors, std::vector<std::string>());
}

TEST_F(FlightTest, BoughtMovesFlyFromTheirOfferToTheCounter) {
    Game::Texts->Read(R"({"List": [{"Id": "LevelLosePopup_AddMoves_5", "Text": "+[COUNT] moves"},
        {"Id": "LevelLosePopup_BtnBuyMoves", "Text": "for [PRICE]"}]})");
    Lose();
    // Taken before the press, as the place where the badge must start.
    const Engine::Vec2 offer =
        Engine::Scene::Find("LevelLosePopup/BuyMovesContainer")->FindDeep("Badge")->GetTransform().GetPosition().XY();
    EXPECT_EQ(Button("LevelLosePopup/BuyMovesContainer").Text()->TextField()->GetText(), "for <sprite=2>900");
    Press("LevelLosePopup/BuyMovesContainer");
    EXPECT_EQ(Read("MovesBadge", "MovesDesc"), "+5 moves");
    // The badge is caught because the recording also accepts names that begin with "MovesBadge".
    const auto flights = WatchFlights();
    ASSERT_EQ(flights.size(), 1u);
    ExpectNear(flights[0].from, offer, .1f);
    const Engine::SceneObject* counter = Engine::Scene::Find("GlintmereM3TasksPanel")->FindDeep("Moves");
    ExpectNear(flights[0].to, counter->GetTransform().GetPosition().XY(), .5f);
    for (const char* sound : {"buy_item_sound", "pick_loot_sound"}) EXPECT_GT(HeardAt(sound), 0) << sound;
}

TEST_F(FlightTest, CoinsTakeTheGoalsPlaceOnlyWhileMovesAreForSale) {
    // The panel's height during play is the measure for both checks: it must have moved up by more
    // than 1 while moves are for sale, and be back within .1 once play goes on.
    const float goals = PlaceOf("GlintmereM3TasksPanel").y;
    Lose();
    EXPECT_GT(PlaceOf("GlintmereM3TasksPanel").y, goals + 1);
    EXPECT_TRUE(IsSeen("CoinsPanel_TopLeft"));
    Press("LevelLosePopup/BuyMovesContainer");
    Until([this] { return IsPlaying(); });
    EXPECT_NEAR(PlaceOf("GlintmereM3TasksPanel").y, goals, .1f);
    EXPECT_FALSE(IsSeen("CoinsPanel_TopLeft"));
}
