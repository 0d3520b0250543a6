#include "engine/Files.h"
#include "engine/Log.h"
#include "engine/Static.h"
#include <filesystem>
#include <gtest/gtest.h>

using namespace Engine;

namespace {

class FilesTests : public testing::Test {
protected:
    void SetUp() override {
        Files::SetFolders(Files::ShippedFolder(), {});
        Log::Listen([this](LogLevel level, const std::string&) { errors += level == LogLevel::Error; });
        Log::SetPrinted(LogLevel::Exception);
    }
    void TearDown() override {
        Log::Listen({});
        Log::SetPrinted(LogLevel::Info);
        StaticBase::ClearAll();
    }
    int errors = 0;
};

TEST_F(FilesTests, PathsStayInsideTheirFolder) {
    for (const char* path : {"", "/etc/passwd", "../x", "a/../b", "a//b", "a/", "./a", "a\\b"}) {
        EXPECT_FALSE(Files::IsSafe(path)) << path;
        EXPECT_FALSE(Files::Write(path, "x")) << path;
        EXPECT_FALSE(Files::Read(path)) << path;
        EXPECT_FALSE(Files::Delete(path)) << path;
    }
    EXPECT_TRUE(Files::IsSafe("a/b.c/..d"));
}

TEST_F(FilesTests, WhatWasAskedToBeWrittenIsReadEvenBeforeItIsDelivered) {
    std::string heard;
    auto write = [](std::string path, std::string text, std::string* to) -> Async<> {
        *to += co_await Files::WriteAsync(path, text) ? "good " : "bad ";
    };
    write("saves/a", "one", &heard).Forget();
    write("saves/a", "two", &heard).Forget();
    write("saves", "a folder stands there", &heard).Forget();
    EXPECT_EQ(Files::Read("saves/a"), "two");
    EXPECT_EQ(heard, "");
    Files::FinishWrites();
    Files::Deliver();
    EXPECT_EQ(heard, "good good bad ");
    EXPECT_EQ(errors, 1);
    EXPECT_TRUE(Files::Rename("saves/a", "old/b"));
    EXPECT_FALSE(Files::Exists("saves/a"));
    EXPECT_TRUE(Files::Delete("old/b"));
    EXPECT_FALSE(Files::Read("old/b"));
}

TEST_F(FilesTests, AFailedWriteLeavesTheOldFile) {
    EXPECT_TRUE(Files::Write("a", "old"));
    // The new text can't be put beside it.
    std::filesystem::create_directory(Files::PersistentFolder() + "/a.new");
    EXPECT_FALSE(Files::Write("a", "new"));
    EXPECT_EQ(errors, 1);
    EXPECT_EQ(Files::Read("a"), "old");
}

TEST_F(FilesTests, AFaultyShippedFileIsNull) {
    EXPECT_TRUE(Files::ReadShippedJson("none.json").IsNull());
    EXPECT_EQ(errors, 1);
    EXPECT_TRUE(Files::ReadShippedJson("atlases/board.json").IsObject());
}

}  // namespace
