#pragma once
#include "core/access/AccessShapes.h"
#include <vector>

namespace Games {

using AccessUnityEditor = AccessFlag<AccessType::UnityEditor>;
using AccessAndroid = AccessFlag<AccessType::Android>;

using AccessAndroidApiLevel = AccessNumber<AccessType::AndroidApiLevel>;
using AccessAppVersionCode = AccessNumber<AccessType::AppVersionCode>;
using AccessDaysSinceInstall = AccessNumber<AccessType::DaysSinceInstall>;
using AccessSessionNum = AccessNumber<AccessType::SessionNum>;

using AccessABCampaignActive = AccessFlagOf<AccessType::ABCampaignActive, int>;
using AccessABCampaignNotActive = AccessNegated<AccessABCampaignActive>;

class AccessABCampaignGroup : public AccessABCampaignActive {
public:
    bool TryInit(const Engine::Json& json) override;
    bool IsEnabled() const override;

private:
    int group = 0;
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

}  // namespace Games
