#include "popups/RewardIcons.h"
#include <gtest/gtest.h>

using Lines = std::vector<int>;

TEST(RewardIconsTest, OneLongRewardTakesTwoLines) {
    struct {
        Lines items, lines;
    } cases[] = {{{5}, {5}}, {{6}, {3, 3}}, {{7}, {4, 3}}, {{9}, {5, 4}}, {{1, 8}, {1, 8}}, {{}, {}}};
    for (auto& c : cases) EXPECT_EQ(Games::RewardIcons::ChooseLines(c.items), c.lines);
}
