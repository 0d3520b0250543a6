#pragma once
#include "engine/Async.h"
#include "foundation/tweens/OwnTween.h"
#include <cstdint>
#include <deque>
#include <string>
#include <string_view>
#include <vector>

namespace Games {

class DevToDevStatistics;

/// One step of a player's first levels. Times are in seconds.
struct FTUEevent {
    std::string Name;
    std::int64_t TimeFromInstall = 0, TimeFromPreviousEvent = 0, Counter = 0, Params = 0;
};

/// How a player comes through the first levels. Steps wait in a file until they can be reported.
class FTUEStatistics {
public:
    static constexpr int MaxLevelForTracking = 20;
    static constexpr std::int64_t MinTimeToSave = 60;
    static constexpr std::size_t MaxCount = 3000;
    static constexpr const char* FileName = "ftue_events.json";

    explicit FTUEStatistics(DevToDevStatistics& devToDev) : devToDev(devToDev) {}
    ~FTUEStatistics();

    void Init(bool isNewUser);
    void AddEvent(std::string_view name, int param);
    void CreateTimer();
    /// The app pauses: what waits is written, since it may never come back.
    void StopTimer();
    void ClearUser();
    const std::deque<FTUEevent>& GetEvents() const { return events; }
    std::vector<std::string> GetDebugTexts() const;

private:
    static std::int64_t AppTime();
    void Load();
    void Save();
    Engine::Async<> Write(std::string text);
    void TrySaveLocal();
    void TrySend();
    void TryVerifyLevel();
    void KillTimer();

    DevToDevStatistics& devToDev;
    std::deque<FTUEevent> events;
    OwnTween timer;
    bool canCollect = false, levelVerified = false, networkAvailable = false, saved = true;
    std::int64_t previousTime = 0, counter = 0, lastSaveTime = 0;
};

}  // namespace Games
