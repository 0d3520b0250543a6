#include "core/access/AccessKinds.h"
#include "core/ABCampaignsManager.h"
#include "core/Game.h"
#include "core/PlayerManager.h"
#include "core/ServerTime.h"
#include "foundation/resources/ResCache.h"
#include "foundation/utils/EnumUtils.h"
#include "foundation/utils/TimeIntervalTool.h"

namespace Games {

using Engine::Json, Engine::Log;
using T = AccessType;

template <> bool AccessUnityEditor::IsEnabled() const { return false; }
template <> bool AccessAndroid::IsEnabled() const { return PlayerManager::IsPlayingOnAndroid(); }
template <> int AccessAndroidApiLevel::GetCurrentValue() const { return PlayerManager::GetAndroidApiLevel(); }
template <> int AccessAppVersionCode::GetCurrentValue() const { return Game::AndroidBundleVersionCode; }
template <> int AccessSessionNum::GetCurrentValue() const { return Game::Player->SessionNum; }
template <> int AccessDaysSinceInstall::GetCurrentValue() const {
    return int((Game::ServerTime->Now() - Game::Player->InstallTime) / 86400);
}
template <> bool AccessABCampaignActive::IsEnabled() const { return Game::AbCampaigns->ExistsCampaign(Id); }

bool AccessABCampaignGroup::TryInit(const Json& json) {
    if (!AccessABCampaignActive::TryInit(json)) return false;
    auto number = Numbers::TryParse<int>(Read(json, "Value"));
    if (number) group = *number;
    else Log::Error("AccessABCampaignGroup cant parse Value: {0}", Read(json, "Value"));
    return number.has_value();
}
bool AccessABCampaignGroup::IsEnabled() const {
    return AccessABCampaignActive::IsEnabled() && Game::AbCampaigns->GetGroup(Id) == group;
}

bool AccessDayOfWeek::TryInit(const Json& json) {
    std::string value = Read(json, "Value");
    if (value.empty()) return false;
    if (value.find(',') != std::string::npos) std::erase(value, ' ');
    for (std::size_t from = 0, to = 0; to != std::string::npos; from = to + 1) {
        to = value.find(',', from);
        days.push_back(EnumUtils::ToEnum<WeekDay>(value.substr(from, to - from)));
    }
    return true;
}
bool AccessDayOfWeek::IsEnabled() const {
    auto today = static_cast<WeekDay>(ServerTime::UnixToLocalDateTime(Game::ServerTime->Now()).tm_wday);
    return std::ranges::find(days, today) != days.end();
}

bool AccessNowInTimeInterval::TryInit(const Json& json) {
    std::string durationText = Read(json, "Duration"), delayText = Read(json, "Delay"), value = Read(json, "Value");
    if (durationText.empty() || delayText.empty()) return false;
    duration = Numbers::Parse<std::int64_t>(durationText);
    delay = Numbers::Parse<std::int64_t>(delayText);
    hasFromTime = !value.empty();
    if (hasFromTime) fromTime = Numbers::Parse<std::int64_t>(value);
    return true;
}
bool AccessNowInTimeInterval::IsEnabled() const {
    std::int64_t now = Game::ServerTime->Now();
    return (hasFromTime ? TimeIntervalTool::GetInterval(now, fromTime, duration, delay)
                        : TimeIntervalTool::GetIntervalFromMonday(now, duration, delay, 0))
        .InInterval;
}

bool AccessNewUser::TryInit(const Json& json) {
    const Json& given = json["Value"];
    std::string value = given.IsBool() ? given.Dump() : Read(json, "Value");
    if (value.empty()) {
        Log::Error("AccessNewUser cant parse Value: {0}", value);
        return false;
    }
    auto number = Numbers::TryParse<int>(value);
    isNew = number ? *number == 1 : value == "true";
    return true;
}
bool AccessNewUser::IsEnabled() const { return Game::Player->IsNewUser == isNew; }

bool AccessResPreloadGroup::TryInit(const Json& json) {
    group = Read(json, "Value");
    return true;
}
bool AccessResPreloadGroup::IsEnabled() const { return group.empty() || ResGroupCache::IsLoaded(group); }

bool AccessRandom::TryInit(const Json& json) {
    auto number = Numbers::TryParse<int>(Read(json, "Id"));
    if (!number) return false;
    range = *number;
    if (std::string text = Read(json, "Min"); !text.empty()) min = Numbers::Parse<int>(text);
    if (std::string text = Read(json, "Max"); !text.empty()) max = Numbers::Parse<int>(text);
    if (std::string text = Read(json, "Value"); !text.empty()) min = max = Numbers::Parse<int>(text);
    return true;
}
bool AccessRandom::IsEnabled() const {
    if (range <= 0) return false;
    std::int64_t value = Game::ServerTime->Now() % range + 1;
    return min <= value && value <= max;
}

static const AccessKinds kinds{
    {T::UnityEditor, New<AccessUnityEditor>},
    {T::ABCampaignActive, New<AccessABCampaignActive>},
    {T::ABCampaignNotActive, New<AccessABCampaignNotActive>},
    {T::ABCampaignGroup, New<AccessABCampaignGroup>},
    {T::Android, New<AccessAndroid>},
    {T::AndroidApiLevel, New<AccessAndroidApiLevel>},
    {T::AppVersionCode, New<AccessAppVersionCode>},
    {T::DaysSinceInstall, New<AccessDaysSinceInstall>},
    {T::DayOfWeek, New<AccessDayOfWeek>},
    {T::NowInTimeInterval, New<AccessNowInTimeInterval>},
    {T::NewUser, New<AccessNewUser>},
    {T::ResPreloadGroup, New<AccessResPreloadGroup>},
    {T::SessionNum, New<AccessSessionNum>},
    {T::Random, New<AccessRandom>},
};

}  // namespace Games
