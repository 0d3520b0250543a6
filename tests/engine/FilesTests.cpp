/*
 * Checks reading, writing, renaming and listing of files, and the packing done by Base64 and Gzip.
 * Each test starts with a fresh persistent folder and counts the errors logged. Several tests look
 * at the time between WriteAsync and the actual write: Files must answer as if the write were
 * done, while the waiting coroutine hears its result only in Deliver.
 */
#include "engine/App.h"
#include "engine/Base64.h"
#include "engine/Files.h"
#include "engine/Gzip.h"
#include "engine/Log.h"
#include "engine/Static.h"
#include <filesystem>
#include <gtest/gtest.h>

using namespace Engine;

namespace {

class FilesTests : public testing::Test {
protected:
    void SetUp() override {
        // With an empty second folder, Files makes a new one for the run and removes the one it
        // made before.
        Files::SetFolders(Files::ShippedFolder(), {});
        // The listener holds this fixture's address, so TearDown has to take it away before the
        // fixture is gone.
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
    // Refused are empty and absolute paths, empty parts, parts that are just one or two dots, and
    // backslashes. A longer name may begin with two dots, as "..d" does.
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
    // Path and text are taken by value so that the coroutine owns them while it is suspended. The
    // result goes through a pointer to a string that outlives it.
    auto write = [](std::string path, std::string text, std::string* to) -> Async<> {
        *to += co_await Files::WriteAsync(path, text) ? "good " : "bad ";
    };
    write("saves/a", "one", &heard).Forget();
    write("saves/a", "two", &heard).Forget();
    write("saves", "a folder stands there", &heard).Forget();
    // The newest of the waiting texts counts, even though neither has been reported as written.
    EXPECT_EQ(Files::Read("saves/a"), "two");
    EXPECT_EQ(heard, "");
    // FinishWrites waits for the disk, and Deliver then resumes the coroutines in the order they
    // asked. The third write fails because "saves" is a folder by now, which logs the one error.
    Files::FinishWrites();
    Files::Deliver();
    EXPECT_EQ(heard, "good good bad ");
    EXPECT_EQ(errors, 1);
    // The folder "old" doesn't exist yet, so renaming has to create it.
    EXPECT_TRUE(Files::Rename("saves/a", "old/b"));
    EXPECT_FALSE(Files::Exists("saves/a"));
    EXPECT_TRUE(Files::Delete("old/b"));
    EXPECT_FALSE(Files::Read("old/b"));
    EXPECT_FALSE(Files::Rename("old/b", "saves/a")) << "there is none any more";
}

TEST_F(FilesTests, AFailedWriteLeavesTheOldFile) {
    EXPECT_TRUE(Files::Write("a", "old"));
    // The new text can't be put beside it.
    std::filesystem::create_directory(Files::PersistentFolder() + "/a.new");
    EXPECT_FALSE(Files::Write("a", "new"));
    EXPECT_EQ(errors, 1);
    EXPECT_EQ(Files::Read("a"), "old");
}

TEST_F(FilesTests, WhatIsStillToBeWrittenIsOnTheDiskBeforeThePhoneSleeps) {
    for (int i = 0; i < 100; i++) Files::WriteAsync("saves/" + std::to_string(i), std::string(50000, 'x')).Forget();
    App::SetPaused(true);
    // The disk is asked directly, as Files::Exists would also count a write that is still waiting.
    // File 99 was the last one queued.
    EXPECT_TRUE(std::filesystem::exists(Files::PersistentFolder() + "/saves/99"));
    App::SetPaused(false);
}

TEST_F(FilesTests, WhatIsStillBeingWrittenCountsAsWritten) {
    // Two mebibytes make it likely that a write is still under way when the next call comes.
    const std::string large(2 << 20, 'x');
    auto write = [&large](const char* path) { Files::WriteAsync(path, large).Forget(); };
    write("a/1");
    EXPECT_TRUE(Files::Exists("a/1"));
    write("a/2");
    EXPECT_EQ(Files::List("a"), (std::vector<std::string>{"1", "2"}));
    write("a/3");
    EXPECT_TRUE(Files::Rename("a/3", "kept"));
    write("a/1");
    // The direct write must win over the older one still under way for the same path.
    EXPECT_TRUE(Files::Write("a/1", "newer"));
    EXPECT_EQ(Files::Read("a/1"), "newer");
}

TEST_F(FilesTests, AFolderOfTheRunGoesWithIt) {
    const std::string folder = Files::PersistentFolder();
    EXPECT_TRUE(Files::Write("saves/a", "one"));
    Files::SetFolders(Files::ShippedFolder(), {});
    EXPECT_FALSE(std::filesystem::exists(folder));
    EXPECT_NE(Files::PersistentFolder(), folder);
}

TEST_F(FilesTests, WhatIsPackedComesBackAsItWasOrNotAtAll) {
    // Lengths 0 to 4 go through each Base64 padding: none for 0 and 3, two signs for 1 and 4, one
    // for 2.
    for (std::string data : {"", "a", "ab", "abc", "abcd"}) {
        EXPECT_EQ(Base64::Decode(Base64::Encode(data)), data);
        EXPECT_EQ(Gzip::Unpack(Gzip::Pack(data)), data);
    }
    for (const char* text : {"YQ=", "Y Q=", "????"}) EXPECT_THROW(Base64::Decode(text), std::runtime_error) << text;
    // The text is one byte over the limit of 100000 given below. The last check cuts one byte off
    // the packed data's end, where gzip keeps the length.
    const std::string packed = Gzip::Pack(std::string(100001, ' '));
    EXPECT_THROW(Gzip::Unpack(packed, 100000), std::runtime_error) << "a small download may fill a phone's memory";
    EXPECT_THROW(Gzip::Unpack(packed.substr(0, packed.size() - 1)), std::runtime_error);
}

TEST_F(FilesTests, AFaultyShippedFileIsNull) {
    EXPECT_TRUE(Files::ReadShippedJson("none.json").IsNull());
    EXPECT_EQ(errors, 1);
    EXPECT_TRUE(Files::ReadShippedJson("atlases/board.json").IsObject());
}

}  // namespace
