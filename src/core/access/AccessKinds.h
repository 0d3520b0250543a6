#pragma once
#include "core/LocationId.h"
#include "core/VideoAdvertiseEnums.h"
#include "core/access/AccessLogic.h"
#include "core/access/AccessMinMax.h"
#include "engine/Log.h"
#include "events/YarEventSharedId.h"
#include "wealth/BoosterId.h"
#include "wealth/TimestampId.h"
#include <vector>

namespace Games {

// What each kind measures stands in AccessKinds.cpp, a line each.

/// A fact without parameters.
template <AccessType Type> class AccessFlag : public Access {
public:
    bool TryInit(const Engine::Json&) override { return true; }
    bool IsEnabled() const override;
};
/// A number of the game.
template <AccessType Type> class AccessNumber : public AccessMinMax {
public:
    int GetCurrentValue() const override;
};

/// Mixed into a kind whose "Id" names a value of E.
template <class E> struct AccessId {
    E Id{};
    /// Any case, or the number; false with a line in the log when it is neither.
    bool ReadId(const std::string& text, std::string_view kind);
};
template <AccessType Type, class E> class AccessNumberOf : public AccessMinMax, public AccessId<E> {
public:
    bool TryInit(const Engine::Json& json) override;
    int GetCurrentValue() const override;
};
template <AccessType Type, class E> class AccessFlagOf : public Access, public AccessId<E> {
public:
    bool TryInit(const Engine::Json& json) override;
    bool IsEnabled() const override;
};
/// The same with the answer turned round.
template <class T> class AccessNegated : public T {
public:
    bool IsEnabled() const override { return !T::IsEnabled(); }
};

using AccessUnityEditor = AccessFlag<AccessType::UnityEditor>;
using AccessAndroid = AccessFlag<AccessType::Android>;
using AccessLivesInfinActive = AccessFlag<AccessType::LivesInfinActive>;
using AccessLivesInfinNotActive = AccessNegated<AccessLivesInfinActive>;
using AccessSessionLevelPlayed = AccessFlag<AccessType::SessionLevelPlayed>;

using AccessAndroidApiLevel = AccessNumber<AccessType::AndroidApiLevel>;
using AccessAppVersionCode = AccessNumber<AccessType::AppVersionCode>;
using AccessCoinsBalance = AccessNumber<AccessType::CoinsBalance>;
using AccessDaysSinceInstall = AccessNumber<AccessType::DaysSinceInstall>;
using AccessGemsBalance = AccessNumber<AccessType::GemsBalance>;
using AccessLevelsLeft = AccessNumber<AccessType::LevelsLeft>;
using AccessLevelsCompleted = AccessNumber<AccessType::LevelsCompleted>;
using AccessLivesBalance = AccessNumber<AccessType::LivesBalance>;
using AccessSessionNum = AccessNumber<AccessType::SessionNum>;

using AccessBoosterBalance = AccessNumberOf<AccessType::BoosterBalance, BoosterId>;
using AccessBoosterNumUsed = AccessNumberOf<AccessType::BoosterNumUsed, BoosterId>;
using AccessPreBoosterBalance = AccessNumberOf<AccessType::PreBoosterBalance, PrestartBoosterId>;
using AccessVideoAdvertiseLevelUse = AccessNumberOf<AccessType::VideoAdvertiseLevelUse, VideoAdvertisePlacementType>;

using AccessABCampaignActive = AccessFlagOf<AccessType::ABCampaignActive, int>;
using AccessABCampaignNotActive = AccessNegated<AccessABCampaignActive>;
using AccessPreBoosterInfinActive = AccessFlagOf<AccessType::PreBoosterInfinActive, PrestartBoosterId>;
using AccessPreBoosterInfinNotActive = AccessNegated<AccessPreBoosterInfinActive>;
using AccessHasTimestamp = AccessFlagOf<AccessType::HasTimestamp, Games::TimestampId>;
using AccessNotHasTimestamp = AccessNegated<AccessHasTimestamp>;
using AccessTutorialShowed = AccessFlagOf<AccessType::TutorialShowed, int>;
using AccessTutorialNotShowed = AccessNegated<AccessTutorialShowed>;

class AccessABCampaignGroup : public AccessABCampaignActive {
public:
    bool TryInit(const Engine::Json& json) override;
    bool IsEnabled() const override;

private:
    int group = 0;
};

class AccessPreBoosterInfinSecsLeft : public AccessMinMaxLong, public AccessId<PrestartBoosterId> {
public:
    bool TryInit(const Engine::Json& json) override;
    std::int64_t GetCurrentValue() const override;
};

class AccessCurrentLocation : public Access {
public:
    bool TryInit(const Engine::Json& json) override;
    bool IsEnabled() const override;

private:
    LocationId location = LocationId::None;
};

enum class WeekDay { Sunday, Monday, Tuesday, Wednesday, Thursday, Friday, Saturday };

/// "Saturday, Sunday", in the device's time zone.
class AccessDayOfWeek : public Access {
public:
    bool TryInit(const Engine::Json& json) override;
    bool IsEnabled() const override;
    const std::vector<WeekDay>& GetDaysOfWeek() const { return days; }

private:
    std::vector<WeekDay> days;
};

/// So many seconds on, so many off, from a start time or from the first Monday.
class AccessNowInTimeInterval : public Access {
public:
    bool TryInit(const Engine::Json& json) override;
    bool IsEnabled() const override;

private:
    std::int64_t duration = 0, delay = 0, fromTime = 0;
    bool hasFromTime = false;
};

/// Of a whole type, or of one event: "PickingRubies.3".
class AccessYarEventActive : public Access {
public:
    bool TryInit(const Engine::Json& json) override;
    bool IsEnabled() const override;

private:
    YarEventSharedId sid;
    bool useSid = false;
    YarEventType eventType = YarEventType::None;
};
using AccessYarEventNotActive = AccessNegated<AccessYarEventActive>;

/// Time since an event began or ended; an event that never ran allows.
template <AccessType Type> class AccessYarEventDelay : public AccessMinMaxLong {
public:
    bool TryInit(const Engine::Json& json) override;
    bool IsEnabled() const override;
    std::int64_t GetCurrentValue() const override { return current; }

private:
    YarEventSharedId sid;
    mutable std::int64_t current = 0;
};
using AccessYarEventDelayBetweenStart = AccessYarEventDelay<AccessType::YarEventDelayBetweenStart>;
using AccessYarEventDelayBetweenEnd = AccessYarEventDelay<AccessType::YarEventDelayBetweenEnd>;

class AccessNewUser : public Access {
public:
    bool TryInit(const Engine::Json& json) override;
    bool IsEnabled() const override;

private:
    bool isNew = false;
};

class AccessResPreloadGroup : public Access {
public:
    bool TryInit(const Engine::Json& json) override;
    bool IsEnabled() const override;

private:
    std::string group;
};

/// Steps through 1 … range with the clock's seconds.
class AccessRandom : public Access {
public:
    bool TryInit(const Engine::Json& json) override;
    bool IsEnabled() const override;

private:
    int range = 0, min = 0, max = 0;
};

class AccessVideoAdvertiseStatus : public Access {
public:
    bool TryInit(const Engine::Json& json) override;
    bool IsEnabled() const override;

private:
    VideoAdvertiseStatus status = VideoAdvertiseStatus::Available;
};
using AccessVideoAdvertiseNotStatus = AccessNegated<AccessVideoAdvertiseStatus>;

}  // namespace Games
