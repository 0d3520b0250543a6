/*
 * Checks the saved state of level progress by itself, without a running game. Detailed state is
 * kept for one level at a time, next to totals that go on.
 */
#include "wealth/levels/LevelsStates.h"
#include <gtest/gtest.h>

using namespace Games;
using Engine::Json;

TEST(LevelsStates, CountsTheStartsOfTheLastLevel) {
    LevelsStates states;
    EXPECT_EQ(states.GetAttempts(1), 0);
    for (int start = 0; start < 3; start++) states.StartLevel(6), states.IncAttempts(6);
    EXPECT_EQ(states.GetAttempts(6), 3);
    // Naming the file of level 7 makes it the level that is kept, so the attempts of 6 are gone.
    states.SetFixedLevelName(7, "level_7b");  // drawn before it starts
    EXPECT_EQ(states.GetAttempts(6), 0);
    EXPECT_EQ(states.GetFixedLevelName(7), "level_7b");
    EXPECT_EQ(states.GetFixedLevelName(6), "");
    states.LosesTotal = 2147483647;
    // The total is already the largest 32-bit integer and has to stay there instead of
    // overflowing.
    states.IncLosesTotal();
    LevelsStates read;
    read.ReadStates(states.GetStates());
    EXPECT_EQ(read.GetStates(), states.GetStates());
    EXPECT_EQ(read.LosesTotal, 2147483647);
}

TEST(LevelsStates, ReadsSavesThatKeptEveryLevel) {
    LevelsStates states;
    states.ReadStates(Json::Parse(
        R"({"num_completed": 3, "items": {"1": {"attempts": 2}, "2": {"attempts": 1}, "3": {"attempts": 4}, "4": {"attempts": 5}}})"));
    EXPECT_EQ(states.GetAttempts(4), 5);
    // Twelve attempts less the three that won leave 9 losses.
    EXPECT_EQ(states.LosesTotal, 9);
    // Values of the wrong type are passed over, so counting begins again from none.
    states.ReadStates(Json::Parse(R"({"last_level_id": 4, "last_level_state": 5, "items": 1})"));
    states.IncAttempts(4);  // an id without a state
    EXPECT_EQ(states.GetAttempts(4), 1);
    states.ReadStates({});
    EXPECT_EQ(states.NumCompleted, 0);
}
