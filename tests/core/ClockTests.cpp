/*
 * Checks that server time follows time really passed and not the device's clock setting, and that
 * durations and dates are written as expected. The fixture starts ServerTime after the common game
 * setup, and the tests then move the simulated clock with SetUtc, PassAway or Pass. Text tests
 * load their unit names or language first, because the output is built from them.
 */
#include "core/GameTest.h"
#include "core/Localization.h"
#include "core/ServerTime.h"
#include "core/TextsManager.h"

using namespace Games;

namespace {

class ClockTests : public GameTest {
protected:
    void SetUp() override {
        GameTest::SetUp();
        Game::ServerTime->Start();
    }
};

TEST_F(ClockTests, SettingTheDeviceClockChangesNothing) {
    ASSERT_EQ(Game::ServerTime->Now(), utc);
    // Both jumps are 25 hours, back and then forward. Only the two seconds of Pass may show, with
    // one second of tolerance.
    for (std::int64_t device : {utc - 90000, utc + 90000}) {
        std::int64_t before = Game::ServerTime->Now();
        Engine::Time::SetUtc(device);
        Pass(2);
        EXPECT_NEAR(double(Game::ServerTime->Now() - before), 2, 1);
    }
}

TEST_F(ClockTests, TenMinutesAwayAreTenMinutes) {
    Pass(1);
    std::int64_t before = Game::ServerTime->Now();
    int calls = 0;
    Game::ServerTime->OnChangeListeners.Add([&] { calls++; });
    main.Pause(true);
    // Updates during a pause leave server time frozen. The first update after it adds all 600
    // seconds in one step, so listeners hear one change, not ten.
    for (int i = 0; i < 10; i++) {
        Engine::Time::PassAway(60);
        main.Update();
    }
    EXPECT_EQ(Game::ServerTime->Now(), before);
    main.Pause(false);
    main.Update();
    EXPECT_EQ(Game::ServerTime->Now(), before + 600);
    EXPECT_EQ(calls, 1);
}

TEST_F(ClockTests, Durations) {
    Game::Texts->Read(R"({"List": [{"Id": "Time_Days", "Text": "d"}, {"Id": "Time_Hours", "Text": "h"},
                                   {"Id": "Time_Mins", "Text": "m"}, {"Id": "Time_Secs", "Text": "s"}]})");
    // Strips the size tags so the table stays readable; the check on 45 seconds covers the tags
    // themselves.
    auto plain = [](std::string text) {
        for (std::string_view tag : {"<size=85%>", "</size>"})
            for (std::size_t at; (at = text.find(tag)) != std::string::npos;) text.erase(at, tag.size());
        return text;
    };
    EXPECT_EQ(ServerTime::SecsToText(45), "45<size=85%>s</size>");
    struct {
        std::int64_t secs;
        const char *text, *beauty, *semiDetailed;
    } cases[] = {
        {0, "0s", "0s", "00:00"},
        {60, "1m 0s", "1m", "01:00"},
        {65, "1m 5s", "1m 5s", "01:05"},
        {3599, "59m 59s", "59m 59s", "59:59"},
        {3600, "1h", "1h", "01:00:00"},
        {3725, "1h 2m", "1h 2m", "01:02:05"},
        {86399, "23h 59m", "23h 59m", "23:59:59"},
        {86400, "1d", "1d", "1d"},
        {90000, "1d 1h", "1d 1h", "1d 1h"},
        {172800, "2d", "2d", "2d"},
    };
    // Zero parts separate the forms: 60 seconds give "1m 0s" but "1m" in the beauty form. The
    // semi-detailed form is a clock up to 23:59:59 and changes to days at 86400.
    for (auto& c : cases) {
        EXPECT_EQ(plain(ServerTime::SecsToText(c.secs)), c.text);
        EXPECT_EQ(plain(ServerTime::SecsToTextBeauty(c.secs)), c.beauty);
        EXPECT_EQ(plain(ServerTime::SecsToTextSemiDetailed(c.secs)), c.semiDetailed);
    }
    EXPECT_EQ(ServerTime::DateTimeToUnixLocal(ServerTime::UnixToLocalDateTime(utc)), utc);
}

TEST_F(ClockTests, DatesAreWrittenAsThePlayerReadsThem) {
    // Midnight UTC prints as 00:00:00 only if the local zone is UTC.
    setenv("TZ", "UTC", 1);
    tzset();
    for (auto [language, date] :
        {std::pair(Language::Ru, "01.01.2026 00:00:00"), {Language::En, "01 Jan 2026 00:00:00"}}) {
        Game::Localization->Init(language);
        EXPECT_EQ(ServerTime::UnixToLocalStr(utc), date);
    }
}

}  // namespace
