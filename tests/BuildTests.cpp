#include "engine/Files.h"
#include "engine/Json.h"
#include <filesystem>
#include <gtest/gtest.h>

// Tests run in the project's folder, so that they find build/data and their own files under tests/.
TEST(Build, TestsRunInTheProjectFolder) { EXPECT_TRUE(std::filesystem::exists("tests/BuildTests.cpp")); }

TEST(Build, PicturesNeedNoMoreMemory) {
    for (const std::string atlas : {"interface", "board", "effects"})
        EXPECT_LE(Engine::Files::ReadShippedJson("atlases/" + atlas + ".json")["Pages"].Items().size(), 2u)
            << "The pictures in assets/art/" << atlas << " no longer fit on two pages; a third costs a phone 16 MB. "
            << "Give large ones a lower Density in atlas.json there, or let tools/art/build.py put what is seldom seen "
            << "among the backgrounds: each of those is loaded when it is needed.";
}
