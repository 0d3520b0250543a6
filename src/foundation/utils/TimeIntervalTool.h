#pragma once
#include <cstdint>

namespace Games {

struct TimeInterval {
    std::int64_t StartTime = 0, EndTime = 0, Time = 0;
    bool InInterval = false;  // both ends belong to it
    std::int64_t Delay = 0;
};

/// Windows that come again and again, in seconds since 1970.
class TimeIntervalTool {
public:
    /// The first Monday of 1970, 00:00 at UTC+3.
    static constexpr std::int64_t UtcD5M1Y1970 = 334800;

    /// The window that the time lies in or last passed.
    static TimeInterval GetInterval(
        std::int64_t currentTime, std::int64_t fromTime, std::int64_t duration, std::int64_t delayBetween) {
        std::int64_t period = duration + delayBetween;
        std::int64_t start = fromTime + (period ? (currentTime - fromTime) / period * period : 0),
                     end = start + duration;
        return {start, end, currentTime, start <= currentTime && currentTime <= end, 0};
    }
    static TimeInterval GetIntervalFromMonday(
        std::int64_t currentTime, std::int64_t duration, std::int64_t delay, int timeOffset) {
        return GetInterval(currentTime, UtcD5M1Y1970 + timeOffset, duration, delay);
    }
};

}  // namespace Games
