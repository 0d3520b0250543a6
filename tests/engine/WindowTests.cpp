#include "engine/Window.h"
#include <gtest/gtest.h>

using namespace Engine;

TEST(PaceTests, PicturesStayWholeRefreshesAndAreNoFewerThanWanted) {
    struct Case {
        double display;
        int told, refreshes;
        double leastWait;  // for one that lets us run on
    };
    for (auto [display, told, refreshes, leastWait] : std::initializer_list<Case>{{60, 60, 1, 16}, {59.94, 59, 1, 16},
             {50, 50, 1, 16}, {75, 75, 1, 13}, {90, 90, 1, 10.8}, {120, 120, 2, 16}, {119.88, 119, 2, 16},
             {143.86, 143, 2, 13}, {165, 165, 2, 11.8}, {240, 240, 4, 16}, {60, 0, 1, 16}}) {
        const Pace pace = Pace::Find(told, 60);
        EXPECT_EQ(pace.refreshes, refreshes) << display;
        EXPECT_GT(pace.seconds * 1000, leastWait) << display;
        EXPECT_LT(pace.seconds, refreshes / display) << display << ": the next refresh would be missed";
    }
    EXPECT_EQ(Pace::Find(60, 30).refreshes, 2);
}
