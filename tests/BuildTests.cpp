#include <gtest/gtest.h>

#include <filesystem>

// Tests run in the project's folder, so that they find build/data and their own files under tests/.
TEST(Build, TestsRunInTheProjectFolder) { EXPECT_TRUE(std::filesystem::exists("tests/BuildTests.cpp")); }
