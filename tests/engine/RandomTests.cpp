/*
 * Draws from a fixed seed and checks that numbers spread evenly and that an empty or reversed
 * range gives its first argument.
 */
#include "engine/Random.h"
#include <gtest/gtest.h>

using namespace Engine;

TEST(RandomTests, ChancesAreEven) {
    Random::Seed(5);
    int faces[7]{}, halves = 0;
    for (int i = 0; i < 6000; i++) {
        // The upper bound is left out, so this throws 1 to 6.
        const int face = Random::Range(1, 7);
        ASSERT_TRUE(face >= 1 && face <= 6) << face;
        faces[face]++;
        halves += Random::Value() < .5f;
    }
    for (int face = 1; face <= 6; face++) EXPECT_NEAR(faces[face], 1000, 150) << face;
    EXPECT_NEAR(halves, 3000, 200);
    EXPECT_EQ(Random::Range(4, 4), 4) << "there is nothing to choose from";
    EXPECT_EQ(Random::Range(4, 0), 4);
}
