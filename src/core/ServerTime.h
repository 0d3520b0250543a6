#pragma once
#include "engine/Event.h"
#include <cstdint>
#include <ctime>
#include <string>
#include <string_view>

namespace Engine {
class Json;
}

namespace Games {

/// The game's clock: whole seconds since 1970. Taken from the device once, then moved by the real-time counter, so that
/// setting the device's clock while the game runs changes nothing.
class ServerTime {
public:
    /// The end of 9999. Later times are damaged.
    static constexpr std::int64_t Latest = 253402300799;
    /// A saved time, brought into the years that there can be.
    static std::int64_t Read(const Engine::Json& record, std::string_view key);
    /// The same of a period's start or end. They move back with a clock that was set back, so that no more is left than
    /// when it was saved, and forth again once it is set right.
    std::int64_t ReadPeriod(const Engine::Json& record, std::string_view key) const;

    /// Called every frame, also when Now stayed the same.
    Engine::Event<> OnChangeListeners;

    void Start();
    void Update();
    std::int64_t Now() const { return now; }
    void SetPaused(bool on) { paused = on; }
    /// When the save that is read was made, and how far the clock was behind by then.
    void CompareWithSave(std::int64_t savedTime, std::int64_t wasBehind);
    /// What a clock that was set back has to catch up until it is right again.
    std::int64_t GetBehind() const { return behind; }

    /// In the device's time zone.
    static std::tm UnixToLocalDateTime(std::int64_t unixTime);
    /// With the month in letters where days and months come in either order.
    static std::string UnixToLocalStr(std::int64_t unixTime);
    static std::int64_t DateTimeToUnixLocal(std::tm dateTime);

    /// A duration with at most two units: "1h 2m", "1m 0s".
    static std::string SecsToText(std::int64_t secs) { return SecsToTextMax(secs, false); }
    /// The same without "0s".
    static std::string SecsToTextBeauty(std::int64_t secs) { return SecsToTextMax(secs, true); }
    static std::string SecsToTextMax(std::int64_t secs, bool beauty);
    /// Below a day as a digital clock: "01:02:05", "59:59".
    static std::string SecsToTextSemiDetailed(std::int64_t secs);
    /// The text of that id, a little smaller than its surroundings.
    static std::string GetText(std::string_view id);

private:
    std::int64_t startedServerTime = 0, startedSessionTime = 0, sessionTime = 0, now = 0, behind = 0, shift = 0;
    bool paused = false;
};

}  // namespace Games
