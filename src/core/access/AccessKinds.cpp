#include "core/access/AccessKinds.h"
#include "core/ABCampaignsManager.h"
#include "core/Game.h"
#include "core/PlayerManager.h"
#include "core/ServerTime.h"
#include "core/access/AccessFactory.h"
#include "events/YarEventsManager.h"
#include "foundation/resources/ResCache.h"
#include "foundation/utils/EnumUtils.h"
#include "foundation/utils/TimeIntervalTool.h"
#include "locations/LocationsManager.h"
#include "store/VideoAdvertiseManager.h"
#include "tutorials/TutorialsManager.h"
#include "wealth/BoostersManager.h"
#include "wealth/CoinsManager.h"
#include "wealth/GemsManager.h"
#include "wealth/LevelsManager.h"
#include "wealth/LivesManager.h"
#include "wealth/PrestartBoostersManager.h"
#include "wealth/TimestampsManager.h"

namespace Games {

using Engine::Json, Engine::Log;
using T = AccessType;

// ---- What each kind measures
template <> bool AccessUnityEditor::IsEnabled() const { return false; }
template <> bool AccessAndroid::IsEnabled() const { return PlayerManager::IsPlayingOnAndroid(); }
template <> bool AccessLivesInfinActive::IsEnabled() const { return Game::Lives->IsInfin(); }
template <> bool AccessSessionLevelPlayed::IsEnabled() const { return Game::Locations->M3VisitsThisSession() > 0; }

template <> int AccessAndroidApiLevel::GetCurrentValue() const { return PlayerManager::GetAndroidApiLevel(); }
template <> int AccessAppVersionCode::GetCurrentValue() const { return Game::AndroidBundleVersionCode; }
template <> int AccessCoinsBalance::GetCurrentValue() const { return Game::Coins->Count(); }
template <> int AccessGemsBalance::GetCurrentValue() const { return Game::Gems->Count(); }
template <> int AccessLivesBalance::GetCurrentValue() const { return Game::Lives->Count(); }
template <> int AccessLevelsCompleted::GetCurrentValue() const { return Game::Levels->NumCompleted(); }
template <> int AccessSessionNum::GetCurrentValue() const { return Game::Player->SessionNum; }
template <> int AccessLevelsLeft::GetCurrentValue() const {
    return std::max(0, std::max(Game::Levels->NumTotal(), Game::Levels->NumExtended()) - Game::Levels->NumCompleted());
}
template <> int AccessDaysSinceInstall::GetCurrentValue() const {
    return static_cast<int>((Game::ServerTime->Now() - Game::Player->InstallTime) / 86400);
}

template <> int AccessBoosterBalance::GetCurrentValue() const { return Game::Boosters->GetCount(Id); }
template <> int AccessBoosterNumUsed::GetCurrentValue() const { return Game::Boosters->GetNumUsed(Id); }
template <> int AccessPreBoosterBalance::GetCurrentValue() const { return Game::PrestartBoosters->GetCount(Id); }
template <> int AccessVideoAdvertiseLevelUse::GetCurrentValue() const {
    return Game::VideoAdvertise->GetPlacementLvlUse(Id, Game::Levels->GetCurrLevelNumber());
}
std::int64_t AccessPreBoosterInfinSecsLeft::GetCurrentValue() const {
    return Game::PrestartBoosters->CalcInfinLeftSecs(Id);
}

template <> bool AccessABCampaignActive::IsEnabled() const { return Game::AbCampaigns->ExistsCampaign(Id); }
template <> bool AccessPreBoosterInfinActive::IsEnabled() const { return Game::PrestartBoosters->IsInfin(Id); }
template <> bool AccessHasTimestamp::IsEnabled() const { return Game::Timestamps->Has(Id); }
template <> bool AccessTutorialShowed::IsEnabled() const { return Game::Tutorial->IsShowed(Id); }

// ---- Reading parameters
template <class E> bool AccessId<E>::ReadId(const std::string& text, std::string_view kind) {
    std::optional<E> found;
    if constexpr (std::is_enum_v<E>) {
        found = Engine::EnumParseAnyCase<E>(text);
        if (auto number = Numbers::TryParse<int>(text)) found = static_cast<E>(*number);
    } else {
        found = Numbers::TryParse<E>(text);
    }
    if (found) Id = *found;
    else Log::Error("Access{0} cant parse Id: {1}", kind, text);
    return found.has_value();
}
template <AccessType Type, class E> bool AccessNumberOf<Type, E>::TryInit(const Json& json) {
    return AccessMinMax::TryInit(json) && this->ReadId(Read(json, "Id"), Engine::EnumName(Type));
}
template <AccessType Type, class E> bool AccessFlagOf<Type, E>::TryInit(const Json& json) {
    return this->ReadId(Read(json, "Id"), Engine::EnumName(Type));
}

bool AccessPreBoosterInfinSecsLeft::TryInit(const Json& json) {
    return AccessMinMaxLong::TryInit(json) && ReadId(Read(json, "Id"), "PreBoosterInfinSecsLeft");
}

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

bool AccessCurrentLocation::TryInit(const Json& json) {
    if (std::string id = Read(json, "Id"); !id.empty()) {
        if (auto number = Numbers::TryParse<int>(id)) {
            location = static_cast<LocationId>(*number);
            return true;
        }
        Log::Error("AccessCurrentLocation cant parse Id: {0}", id);
    }
    std::string value = Read(json, "Value");
    if (value.empty()) return false;
    auto found = Engine::EnumParseAnyCase<LocationId>(value);
    if (auto number = Numbers::TryParse<int>(value)) found = static_cast<LocationId>(*number);
    if (found) location = *found;
    else Log::Error("AccessCurrentLocation cant parse Value: {0}", value);
    return found.has_value();
}
bool AccessCurrentLocation::IsEnabled() const { return Game::Locations->CurrentId() == location; }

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
    return std::find(days.begin(), days.end(), today) != days.end();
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

bool AccessYarEventActive::TryInit(const Json& json) {
    std::string value = Read(json, "Value");
    if (value.empty()) {
        Log::Error("AccessYarEventActive cant parse value: {0}", Read(json, "Id"));
        return false;
    }
    useSid = YarEventSharedId::CanParse(value);
    try {
        if (useSid) sid = YarEventSharedId::Parse(value);
        else eventType = EnumUtils::ToEnum<YarEventType>(value);
    } catch (const std::exception& e) {
        Log::Error("{0}", e.what());
        return false;
    }
    return true;
}
bool AccessYarEventActive::IsEnabled() const {
    return useSid ? Game::YarEvents->Access.IsActive(sid) : Game::YarEvents->Access.IsActive(eventType);
}

template <AccessType Type> bool AccessYarEventDelay<Type>::TryInit(const Json& json) {
    if (!AccessMinMaxLong::TryInit(json)) return false;
    std::string value = Read(json, "Value");
    if (value.empty()) {
        Log::Error("Access{0} cant parse value: {1}", Type, Read(json, "Id"));
        return false;
    }
    sid = YarEventSharedId::Parse(value);
    return true;
}
template <AccessType Type> bool AccessYarEventDelay<Type>::IsEnabled() const {
    const auto& events = Game::YarEvents->Access;
    bool ran = Type == T::YarEventDelayBetweenStart ? events.GetDelayBetweenStart(sid, current)
                                                    : events.GetDelayBetweenEnd(sid, current);
    return !ran || AccessMinMaxLong::IsEnabled();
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

bool AccessVideoAdvertiseStatus::TryInit(const Json& json) {
    std::string value = Read(json, "Value"), id = Read(json, "Id");
    if (!value.empty()) {
        status = EnumUtils::ToEnum<VideoAdvertiseStatus>(value);
        return true;
    }
    auto found = Engine::EnumParseAnyCase<VideoAdvertiseStatus>(id);
    if (auto number = Numbers::TryParse<int>(id)) found = static_cast<VideoAdvertiseStatus>(*number);
    if (found) status = *found;
    else Log::Error("AccessVideoAdvertiseStatus cant fields value ({0}) or id ({1})", value, id);
    return found.has_value();
}
bool AccessVideoAdvertiseStatus::IsEnabled() const { return Game::VideoAdvertise->Status() == status; }

// ---- The factory
template <class A> static std::unique_ptr<Access> Make() { return std::make_unique<A>(); }

std::unique_ptr<Access> AccessFactory::Create(AccessType type) {
    static constexpr std::unique_ptr<Access> (*makers[])() = {
        Make<AccessTrue>,
        Make<AccessFalse>,
        Make<AccessAnd>,
        Make<AccessOr>,
        Make<AccessNot>,
        Make<AccessUnityEditor>,
        Make<AccessABCampaignActive>,
        Make<AccessABCampaignNotActive>,
        Make<AccessABCampaignGroup>,
        Make<AccessAndroid>,
        Make<AccessAndroidApiLevel>,
        Make<AccessAppVersionCode>,
        Make<AccessBoosterBalance>,
        Make<AccessBoosterNumUsed>,
        Make<AccessCoinsBalance>,
        Make<AccessCurrentLocation>,
        Make<AccessDaysSinceInstall>,
        Make<AccessDayOfWeek>,
        Make<AccessNowInTimeInterval>,
        Make<AccessGemsBalance>,
        Make<AccessLevelsLeft>,
        Make<AccessLevelsCompleted>,
        Make<AccessLivesBalance>,
        Make<AccessLivesInfinActive>,
        Make<AccessLivesInfinNotActive>,
        Make<AccessYarEventActive>,
        Make<AccessYarEventNotActive>,
        Make<AccessYarEventDelayBetweenStart>,
        Make<AccessYarEventDelayBetweenEnd>,
        Make<AccessNewUser>,
        Make<AccessPreBoosterBalance>,
        Make<AccessPreBoosterInfinActive>,
        Make<AccessPreBoosterInfinNotActive>,
        Make<AccessPreBoosterInfinSecsLeft>,
        Make<AccessResPreloadGroup>,
        Make<AccessSessionLevelPlayed>,
        Make<AccessSessionNum>,
        Make<AccessHasTimestamp>,
        Make<AccessNotHasTimestamp>,
        Make<AccessTutorialShowed>,
        Make<AccessTutorialNotShowed>,
        Make<AccessRandom>,
        Make<AccessVideoAdvertiseLevelUse>,
        Make<AccessVideoAdvertiseStatus>,
        Make<AccessVideoAdvertiseNotStatus>,
    };
    static_assert(std::size(makers) == static_cast<int>(T::VideoAdvertiseNotStatus));
    int number = static_cast<int>(type);
    if (number < 1 || number > static_cast<int>(std::size(makers)))
        throw std::invalid_argument(Engine::Format("Unknown AccessType: {0}", type));
    return makers[number - 1]();
}

}  // namespace Games
