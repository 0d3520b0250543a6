#include "core/ServerTime.h"
#include "core/Game.h"
#include "core/Localization.h"
#include "core/TextsManager.h"
#include "engine/Log.h"
#include "engine/Static.h"
#include "engine/Time.h"
#include "foundation/utils/DictUtils.h"
#include <algorithm>
#include <cstdio>
#include <iomanip>
#include <sstream>

namespace Games {

constexpr int TextScaleProc = 85;

namespace {

struct Units {
    std::string days = ServerTime::GetText("Time_Days"), hours = ServerTime::GetText("Time_Hours");
    std::string mins = ServerTime::GetText("Time_Mins"), secs = ServerTime::GetText("Time_Secs");
};
Engine::Static<Units> units;

}  // namespace

static std::int64_t RealSeconds() { return std::int64_t(Engine::Time::Real()); }

void ServerTime::Start() {
    now = startedServerTime = Engine::Time::Utc();
    sessionTime = startedSessionTime = RealSeconds();
}

void ServerTime::Update() {
    if (paused) return;
    std::int64_t time = RealSeconds();
    if (time < sessionTime) {
        Engine::Log::Error("ServerTime Time.time({0}) < SessionTime({1})", time, sessionTime);
        return;
    }
    sessionTime = time;
    now = time + startedServerTime - startedSessionTime;
    OnChangeListeners();
}

void ServerTime::CompareWithSave(std::int64_t savedTime, std::int64_t wasBehind) {
    constexpr int corrections = 60;  // that a clock gets by itself
    const std::int64_t passed = now - savedTime;
    // An absence of that length looks the same. So no period gets longer than it was then.
    const bool isRight = passed + corrections >= wasBehind;
    shift = isRight || passed < 0 ? std::min(passed, wasBehind) : 0;
    behind = isRight ? 0 : wasBehind - shift;
}

std::tm ServerTime::UnixToLocalDateTime(std::int64_t unixTime) {
    std::time_t time = unixTime;
    std::tm local{};
    localtime_r(&time, &local);
    return local;
}

std::string ServerTime::UnixToLocalStr(std::int64_t unixTime) {
    std::tm local = UnixToLocalDateTime(unixTime);
    std::ostringstream text;
    const bool russian = Game::Localization->Language() == Language::Ru;
    text << std::put_time(&local, russian ? "%d.%m.%Y %H:%M:%S" : "%d %b %Y %H:%M:%S");
    return text.str();
}

std::int64_t ServerTime::Read(const Engine::Json& record, std::string_view key) {
    return std::clamp<std::int64_t>(DictUtils::ReadLong(record, key), 0, Latest);
}

std::int64_t ServerTime::ReadPeriod(const Engine::Json& record, std::string_view key) const {
    const std::int64_t time = Read(record, key);
    return time ? std::clamp<std::int64_t>(time + shift, 0, Latest) : 0;
}

std::int64_t ServerTime::DateTimeToUnixLocal(std::tm dateTime) { return std::mktime(&dateTime); }

std::string ServerTime::SecsToTextMax(std::int64_t secs, bool beauty) {
    const Units& u = *units;
    auto write = [](std::int64_t first, const std::string& firstUnit, std::int64_t second,
                     const std::string& secondUnit, bool both) {
        std::string text = std::to_string(first) + firstUnit;
        if (both) text += " " + std::to_string(second) + secondUnit;
        return text;
    };
    if (secs < 60) return std::to_string(secs) + u.secs;
    if (secs < 3600) return write(secs / 60, u.mins, secs % 60, u.secs, secs % 60 != 0 || !beauty);
    if (secs < 86400) return write(secs / 3600, u.hours, secs / 60 % 60, u.mins, secs / 60 % 60 != 0);
    return write(secs / 86400, u.days, secs / 3600 % 24, u.hours, secs / 3600 % 24 != 0);
}

std::string ServerTime::SecsToTextSemiDetailed(std::int64_t secs) {
    if (secs >= 86400) return SecsToTextMax(secs, false);
    char text[64];
    long long s = secs;
    if (secs >= 3600) std::snprintf(text, sizeof text, "%02lld:%02lld:%02lld", s / 3600, s / 60 % 60, s % 60);
    else std::snprintf(text, sizeof text, "%02lld:%02lld", s / 60, s % 60);
    return text;
}

std::string ServerTime::GetText(std::string_view id) {
    return Engine::Format("<size={0}%>{1}</size>", TextScaleProc, Game::Texts->Get(id));
}

}  // namespace Games
