#include "core/GameTest.h"
#include "popups/loot/LootFlySpiralBezierMover.h"
#include "popups/loot/LootManager.h"
#include "wealth/CoinsManager.h"
#include "wealth/LivesManager.h"
#include "wealth/rewards/Reward.h"
#include "wealth/rewards/RewardKinds.h"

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
    Win(RewardLivesInfin(900));
    EXPECT_EQ(Game::Coins->Count(), 150);
    EXPECT_EQ(Game::Coins->CountVisible(), 100);
    EXPECT_FALSE(Game::Lives->IsInfin());
    // The home screen closes before anything could fly.
    Game::Loot->StopDrop();
    EXPECT_EQ(Game::Coins->CountVisible(), 150);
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
