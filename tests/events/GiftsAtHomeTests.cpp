/*
 * Plays the home screen after berries were won and follows the rewards from the harvest's sign to
 * the counters at the edge. Taking ten berries finishes a step; its gifts then appear as children
 * of the loot canvas, where the tests find them by name. The tests wait for a visible state, let
 * some time pass and compare places, sizes, pictures and sounds. They look up the flying objects
 * anew each time, since these come and go while frames run.
 */
#include "events/mini_event/PickingRubies.h"
#include "events/mini_event/RewardYarEventPickingRubies.h"
#include "locations/PlayedLevel.h"
#include "wealth/LivesManager.h"
#include "wealth/rewards/RewardKinds.h"

using namespace Games;

/// The home screen with a harvest's sign. Its first ten berries pay a chest with 50 coins and ten endless minutes.
class GiftsAtHomeTest : public LevelTest {
protected:
    void SetUp() override {
        LoadPictures();
        LevelTest::SetUp();
        // Each step needs ten berries. The first names a chest and holds two gifts; the second
        // names no chest and holds one, which gives the tests both ways of showing a reward.
        StartHarvest("StartGame", R"({"Id": 1, "Amount": 10, "RewardViewType": "ChestGold", "Reward": {"Items": [
                {"Type": "Coins", "Count": 50}, {"Type": "LivesInfin", "Count": 600}]}},
            {"Id": 2, "Amount": 10, "Reward": {"Items": [{"Type": "Coins", "Count": 7}]}})");
        Game::YarEvents->Storage.FindFirst<PickingRubies>()->States.PopupDisplayTime = 1;  // it was announced
        GoHome();
        Pass(1);
        Game::Sounds->SetEnabled(true);
    }
    /// What has left the sign: a chest, or the gifts themselves.
    static std::vector<Engine::SceneObject*> Flying(std::string_view name) {
        std::vector<Engine::SceneObject*> found;
        // Hidden children are passed over, so what counts is what can be seen now.
        for (Engine::SceneObject* child : Game::Interfaces->CanvasLoot()->GetObject().GetChildren())
            if (child->GetName() == name && child->IsActive()) found.push_back(child);
        return found;
    }
    static std::vector<Engine::SceneObject*> Gifts() { return Flying("PickingRubiesSimpleRewardView"); }
    static Engine::SceneObject* Chest() {
        // There is no chest before it leaves the sign and after its gifts are out, so callers must
        // reckon with null.
        const auto chests = Flying("PickingRubiesGiftRewardView");
        return chests.empty() ? nullptr : chests[0];
    }
    static Engine::Vec2 At(const Engine::SceneObject* object) { return object->GetTransform().GetPosition().XY(); }
    static float Size(const Engine::SceneObject* object) { return object->GetTransform().GetLocalScale().x; }
    static bool InTheMiddle(const Engine::SceneObject* object) {
        return (At(object) - Engine::Camera::GetView().Center()).Length() < 4;
    }
    // Follows the gifts until none is left and compares where each was last seen with its counter.
    // The counters must be named in the order of the gifts, and if no gift was there at all, the
    // count doesn't match and the check fails.
    void ExpectToLandOn(const std::vector<std::string>& counters) {
        std::vector<Engine::Vec2> last;
        Until([&last] {
            const auto gifts = Gifts();
            if (gifts.empty()) return true;
            // Starts over each frame, so when the gifts are gone it still holds their places from
            // the frame before.
            last.clear();
            for (const auto* gift : gifts) last.push_back(At(gift));
            return false;
        });
        ASSERT_EQ(last.size(), counters.size());
        for (std::size_t i = 0; i < last.size(); i++)
            EXPECT_LT((last[i] - PlaceOf(counters[i]).XY()).Length(), 2.5f) << counters[i];
    }
};

TEST_F(GiftsAtHomeTest, AChestGrowsOnItsWayToTheMiddleAndOpensThere) {
    RewardYarEventPickingRubies(10).Take();
    auto looks = [](const char* picture) {
        return Chest() && Chest()->Need<Engine::Image>("Icon")->GetSprite()->name == picture;
    };
    // If the wait fails, the test stops here, because the lines below use the chest without asking
    // whether it exists.
    ASSERT_NO_FATAL_FAILURE(Until([&] { return looks("icon_chest_gold"); }, 10));
    Pass(.4f);
    // Measured after 0.4 seconds on the way; once opened, the chest must be more than a tenth
    // larger than this.
    const float onItsWay = Size(Chest());
    ASSERT_NO_FATAL_FAILURE(Until([&] { return looks("icon_chest_gold_open"); }, 5));
    EXPECT_GT(Size(Chest()), onItsWay * 1.1f);
    EXPECT_TRUE(InTheMiddle(Chest()));
    for (const char* seen : {"confetti", "PickingRubiesRewardLight"}) EXPECT_TRUE(IsSeen(seen)) << seen;
    EXPECT_TRUE(InTheMiddle(Engine::Scene::Find("PickingRubiesRewardLight")));
    for (const char* sound : {"m3_effect_all_tasks_completed_sound", "panels_sound"})
        EXPECT_TRUE(Heard(sound)) << sound;
    // The 50 coins of the chest come on top of 1000. The light may stay until they are counted,
    // but not a second longer.
    Until([] { return Game::Coins->CountVisible() == 1050; });
    Pass(1);
    EXPECT_FALSE(IsSeen("PickingRubiesRewardLight"));
}

TEST_F(GiftsAtHomeTest, WhatAChestHeldIsShownAndFliesToItsCounters) {
    RewardYarEventPickingRubies(10).Take();
    ASSERT_NO_FATAL_FAILURE(Until([] { return Gifts().size() == 2 && !Chest(); }, 10));
    // More than 3 apart, yet each less than 4 from the middle: they share it without covering one
    // another.
    EXPECT_GT((At(Gifts()[0]) - At(Gifts()[1])).Length(), 3) << "they lie beside one another";
    EXPECT_EQ(Gifts()[0]->Need<Engine::Text>("Ribbon/Label")->GetText(), "50");
    for (const auto* gift : Gifts()) EXPECT_TRUE(InTheMiddle(gift));
    const Engine::Vec2 shown = At(Gifts()[0]);
    Pass(.3f);
    ASSERT_EQ(Gifts().size(), 2u);
    EXPECT_EQ(At(Gifts()[0]), shown) << "long enough to be seen";

    // In the order of the settings: the coins first, then the endless lives.
    ExpectToLandOn({"CoinsPanel_TopLeft", "LivesPanel"});
    for (const char* sound : {"m3_bonus_sun_create_sound", "pick_loot_sound"}) EXPECT_TRUE(Heard(sound)) << sound;
    ASSERT_NO_FATAL_FAILURE(Until([] { return Game::Coins->CountVisible() == 1050; }, 1));
    EXPECT_TRUE(Game::Lives->IsInfin());
    Pass(1);
    // The sign already shows the 7 coins of the second step.
    EXPECT_EQ(Read("PickingRubiesPanel", "Label"), "7") << "the next one";
}

TEST_F(GiftsAtHomeTest, ALoneGiftComesToTheMiddleAndFliesHome) {
    // The first step has to be finished and its show over before the next ten berries can bring
    // the lone gift.
    RewardYarEventPickingRubies(10).Take();
    Until([] { return Game::Coins->CountVisible() == 1050; });
    Pass(2);
    RewardYarEventPickingRubies(10).Take();
    Game::YarEvents->Popups.TryShowRewardEffects();
    // Needs a gift to be there, so the wait below checks their number first.
    auto fromMiddle = [] { return (At(Gifts()[0]) - Engine::Camera::GetView().Center()).Length(); };
    ASSERT_NO_FATAL_FAILURE(Until([&] { return Gifts().size() == 1 && fromMiddle() < 1; }, 10));
    Pass(.5f);
    ASSERT_EQ(Gifts().size(), 1u);
    EXPECT_LT(fromMiddle(), 1) << "long enough to be seen";
    EXPECT_GT(Size(Gifts()[0]), 1.2f);
    EXPECT_TRUE(IsSeen("event_reward")) << "its sparks";
    ExpectToLandOn({"CoinsPanel_TopLeft"});
    Pass(1);
    // 1000 at the start, 50 from the chest and 7 from this gift.
    EXPECT_EQ(Game::Coins->CountVisible(), 1057);
}
