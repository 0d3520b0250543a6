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

class LootTest : public GameTest {
protected:
    static void Win(const RewardItem& item) {
        Reward reward;
        reward.Merge(item);
        reward.TakeLoot();
    }
};

TEST_F(LootTest, WhatIsWonCountsAtOnceAndShowsWhenItHasFlown) {
    Game::Coins->SetCount(100);
    Win(RewardCoins(20));
    Win(RewardCoins(30));
    Win(RewardCoins(0));
    Win(RewardGems(2));
    Win(RewardLivesInfin(900));
    EXPECT_EQ(Game::Coins->Count(), 150);
    EXPECT_EQ(Game::Coins->CountVisible(), 100);
    EXPECT_EQ(Game::Gems->CountVisible(), 0);
    EXPECT_FALSE(Game::Lives->IsInfin());
    // The home screen closes before anything could fly.
    Game::Loot->StopDrop();
    EXPECT_EQ(Game::Coins->CountVisible(), 150);
    EXPECT_EQ(Game::Gems->CountVisible(), 2);
    EXPECT_TRUE(Game::Lives->IsInfin());
    EXPECT_FALSE(Game::Loot->TryDrop());
    EXPECT_TRUE(InterfaceLocker::Empty());
}

TEST_F(LootTest, ASpiralBeginsAwayFromItsEnd) {
    // 0.4 of the nearer axis: 1.2 to the side, and half of that up and down.
    LootFlySpiralBezierMover right({1, -2}, {4, 6}), left({-1, 2}, {-4, -6});
    struct {
        float progress;
        std::optional<float> x, y;
    } cases[] = {{0, 1, -2}, {.2f, {}, -1.4f}, {.3f, -.2f, {}}, {.5f, {}, -2.6f}, {1, 4, 6}};
    for (auto& c : cases) {
        const Engine::Vec2 at = right.At(c.progress), mirrored = left.At(c.progress);
        if (c.x) EXPECT_NEAR(at.x, *c.x, .001f) << c.progress;
        if (c.y) EXPECT_NEAR(at.y, *c.y, .001f) << c.progress;
        EXPECT_NEAR((at + mirrored).Length(), 0, .001f) << c.progress;
    }
}

TEST_F(LootTest, TheLaterTheCloser) {
    std::vector<float> starts{0};
    for (int appeared = 1; appeared < 7; appeared++)
        starts.push_back(LootFlyEffect::NextDelay(starts.back(), appeared, 15));
    const float wanted[] = {0, .07f, .16f, .269f, .399f, .5f, .52f};
    for (int i = 0; i < 7; i++) EXPECT_NEAR(starts[i], wanted[i], .001f) << i;
}

/// What flies over a level or the home screen.
class FlightTest : public LevelTest {
protected:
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
        std::map<const Engine::SceneObject*, Flight> seen;
        Until([&seen] {
            bool flies = false;
            for (const Engine::SceneObject* one : Game::Interfaces->CanvasLoot()->GetObject().GetChildren()) {
                const std::string& name = one->GetName();
                if (!one->IsActive() || !(name.starts_with("LootFlying") || name.starts_with("MovesBadge"))) continue;
                const Engine::Vec2 place = one->GetTransform().GetPosition().XY();
                const auto* image = one->Get<Engine::Image>();
                Flight first{image ? image->GetSprite()->name : "", place, place};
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
    static float HeardAt(const char* sound) {
        const auto& heard = Game::Sounds->StartTimes();
        return heard.contains(sound) ? heard.find(sound)->second : -1;
    }
};

TEST_F(FlightTest, WhatWasBoughtFliesToWhereThePlayerWillFindIt) {
    auto expectFlight = [this](const char* item, const char* picture, const char* panel, const char* part) {
        SCOPED_TRACE(std::string(item) + " " + panel);
        Reward bought;
        bought.Init(Engine::Json::Parse(Engine::Format(R"({"Items": [{"Type": {0}, "Count": 1}]})", item)));
        const Engine::Vec2 popup{1, 1};
        const float before = Engine::Time::Frame();
        Game::Rewards->OnBoughtListeners(*bought.Items[0], popup);
        const Engine::SceneObject* target = Engine::Scene::Find(panel)->FindDeep(part);
        const Engine::Vec2 place = target->GetTransform().GetPosition().XY();
        for (const Flight& flight : WatchFlights()) {
            EXPECT_EQ(flight.picture, picture);
            ExpectNear(flight.from, popup, .01f);
            ExpectNear(flight.to, place, .1f);
        }
        EXPECT_GT(HeardAt("coin_tick_sound"), before);
    };
    expectFlight(R"("Booster", "Id": "Shovel")", "icon_booster_1", "GlintmereM3BoostersPanel", "Shovel");
    GoHome();
    expectFlight(R"("Booster", "Id": "Shovel")", "icon_booster_1", "BtnPlay", "Image");
    expectFlight(R"("Coins")", "", "CoinsPanel_TopLeft", "Icon");
    auto& tabs = static_cast<Homescreen*>(Game::Locations->Current())->NavigationSystem;
    tabs.NavigateTo(HomeScreenSectionType::Cards);
    Pass(1);
    expectFlight(R"("Booster", "Id": "Shovel")", "icon_booster_1", "HomePanelItem", "Icon");
    tabs.NavigateTo(HomeScreenSectionType::Home);
    Pass(1);
    LevelStartPopupController::Open(12);
    Pass(1);
    expectFlight(R"("Lives")", "icon_heart", "LevelStartPopup", "BtnOk");
    expectFlight(R"("PrestartBooster", "Id": "Bomb")", "icon_prestart_booster_2", "LevelStartPopup", "Bomb");
}

TEST_F(FlightTest, WhatWasWonTogetherFliesUnderItsSum) {
    StartHarvest("OnMap");
    Game::Locations->Goto(LocationId::Homescreen);
    Until([] { return IsOpen("PickingRubiesInfoPopup"); });
    Game::KeysManager->OnBackListeners();
    Until(IsHome);
    for (bool points : {false, false, true}) {  // coins twice: their pictures are used again
        SCOPED_TRACE(points);
        const float before = Engine::Time::Frame();
        for (int count : {20, 30}) {
            RewardYarEventPickingRubies strawberries(count);
            strawberries.Icon = "icon_heart";
            Reward won;
            if (points) won.Merge(strawberries);
            else won.Merge(RewardCoins(count));
            won.TakeLoot();
        }
        Until([] { return IsSeen("LootCounterView/Container/Text"); });
        const Engine::Vec2 middle = PlaceOf("LootCounterView").XY();
        const auto* sum = Engine::Scene::Find("LootCounterView/Container/Text")->Get<Engine::Text>();
        EXPECT_EQ(sum->GetText(), "+50");
        EXPECT_EQ(sum->GetAlpha(), 1);
        ExpectNear(sum->GetTransform().GetPosition().XY(), middle, .1f);
        EXPECT_FALSE(IsSeen("LootCounterView/Container/BonusText"));
        const std::string icon = points ? "PickingRubiesPanel/Image/Content/Icon" : "CoinsPanel_TopLeft/Image/Icon";
        const auto flights = WatchFlights();
        EXPECT_EQ(flights.size(), points ? 1u : 15u);
        for (const Flight& flight : flights) {
            EXPECT_EQ(flight.picture, points ? "icon_heart" : "");
            ExpectNear(flight.from, middle, .1f);
            ExpectNear(flight.to, PlaceOf(icon).XY(), 1.5f);
        }
        EXPECT_GT(HeardAt("pick_loot_sound"), before);
        Until([] { return !IsSeen("LootDropScreen") && !IsSeen("LootCounterView"); }, 2);
    }
}

TEST_F(FlightTest, WhatTheDoubleTimeBroughtIsCountedBesideTheRest) {
    StartHarvest("OnMap");
    Game::Locations->Goto(LocationId::Homescreen);
    Until([] { return IsOpen("PickingRubiesInfoPopup"); });
    Game::KeysManager->OnBackListeners();
    Until(IsHome);
    for (int count : {50, 2}) {
        RewardYarEventPickingRubies strawberries(count);
        strawberries.MultiplyKoff = 2;
        Reward won;
        won.Merge(strawberries);
        won.TakeLoot();
        Until([] { return IsSeen("LootCounterView/Container/BonusText"); });
        EXPECT_EQ(Read("LootCounterView", "BonusText"), "+" + std::to_string(count / 2));
        const float bonus = PlaceOf("LootCounterView/Container/BonusText").x - PlaceOf("LootCounterView").x;
        if (count > 2) {
            EXPECT_EQ(Read("LootCounterView", "Text"), "+25");
            EXPECT_GT(bonus, 1);
            EXPECT_LT(PlaceOf("LootCounterView/Container/Text").x, PlaceOf("LootCounterView").x - 1);
        } else {
            EXPECT_FALSE(IsSeen("LootCounterView/Container/Text")) << "one alone isn't counted";
            EXPECT_NEAR(bonus, 0, .1f);
        }
        Until([] { return !IsSeen("LootDropScreen"); });
    }
}

TEST_F(FlightTest, CoinsAlsoReachTheirCounterWhenThePlayerHurries) {
    GoHome();
    for (bool late : {false, true}) {
        SCOPED_TRACE(late);
        const int before = Game::Coins->Count();
        Reward won;
        won.Merge(RewardCoins(50));
        won.TakeLoot();
        Until([] { return IsSeen("LootCounterView"); });
        if (late) Until([before] { return Game::Coins->CountVisible() > before; });  // the first has landed
        Engine::Scene::Find("LootDropScreen")->Get<InteractiveObject>()->Click();
        const float hurries = Engine::Time::Frame();
        for (const Flight& flight : WatchFlights())
            ExpectNear(flight.to, PlaceOf("CoinsPanel_TopLeft/Image/Icon").XY(), 1.5f);
        EXPECT_LT(Engine::Time::Frame() - hurries, .5f);
        Until([] { return !IsSeen("LootDropScreen"); }, 2);
        Pass(1);
    }
    EXPECT_EQ(errors, std::vector<std::string>());
}

TEST_F(FlightTest, BoughtMovesFlyFromTheirOfferToTheCounter) {
    Game::Texts->Read(R"({"List": [{"Id": "LevelLosePopup_AddMoves_5", "Text": "+[COUNT] moves"},
        {"Id": "LevelLosePopup_BtnBuyMoves", "Text": "for [PRICE]"}]})");
    const float goals = PlaceOf("GlintmereM3TasksPanel").y;
    Lose();
    EXPECT_GT(PlaceOf("GlintmereM3TasksPanel").y, goals + 1) << "the coins hang there";
    const Engine::Vec2 offer =
        Engine::Scene::Find("LevelLosePopup/BuyMovesContainer")->FindDeep("Badge")->GetTransform().GetPosition().XY();
    EXPECT_EQ(Button("LevelLosePopup/BuyMovesContainer").Text()->TextField()->GetText(), "for <sprite=2>900");
    Press("LevelLosePopup/BuyMovesContainer");
    EXPECT_EQ(Read("MovesBadge", "MovesDesc"), "+5 moves");
    const auto flights = WatchFlights();
    ASSERT_EQ(flights.size(), 1u);
    ExpectNear(flights[0].from, offer, .1f);
    const Engine::SceneObject* counter = Engine::Scene::Find("GlintmereM3TasksPanel")->FindDeep("Moves");
    ExpectNear(flights[0].to, counter->GetTransform().GetPosition().XY(), .5f);
    for (const char* sound : {"buy_item_sound", "pick_loot_sound"}) EXPECT_GT(HeardAt(sound), 0) << sound;
    Until([this] { return IsPlaying(); });
    EXPECT_FALSE(IsSeen("CoinsPanel_TopLeft")) << "the level needs its place";
}
