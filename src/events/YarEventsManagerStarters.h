#pragma once
#include "core/access/Access.h"
#include "events/YarEventSharedId.h"
#include <string_view>
#include <vector>

namespace Games {

/// When a starter may start its event.
enum class YarEventStarterTrigger { None, StartGame, GotoMap, OnMap = 4 };
enum class YarEventStarterEndTimeType { FromStartTime, Interval };

/// How long a started event runs: for a fixed time, or until the end of a window that comes again and again.
struct YarEventStarterEndTime {
    YarEventStarterEndTimeType Type = YarEventStarterEndTimeType::FromStartTime;
    std::int64_t Duration = 0, FromTime = 0, Delay = 0;

    /// 0 when the event may not run now.
    std::int64_t Calculate(YarEventSharedId sid) const;
};

/// Starts one event at its moments, while its condition holds.
class YarEventStarter {
public:
    /// Throws for names that don't exist.
    explicit YarEventStarter(const Engine::Json& json);

    int CreatorId = 0;
    YarEventSharedId Sid;
    int Triggers = 0;
    std::unique_ptr<Games::Access> Access;
    YarEventStarterEndTime EndTime;

    void TryStart(YarEventStarterTrigger trigger) const;
    /// At once, whatever the conditions say; ends the present run first.
    void ClearStart() const;

private:
    void Start(std::int64_t startTime, std::int64_t endTime) const;
};

/// All starters, and the moments that they are told of.
class YarEventsManagerStarters {
public:
    YarEventsManagerStarters() = default;
    YarEventsManagerStarters(const YarEventsManagerStarters&) = delete;
    ~YarEventsManagerStarters() { StopStartByOnMap(); }

    /// Adds those of one file. A faulty one is logged and left out.
    void Read(std::string_view json);
    void StartByStartGame();
    void StartByGotoMap() { TryStart(YarEventStarterTrigger::GotoMap); }
    /// From now on every frame, until the home screen closes.
    void StartByOnMap();
    void StopStartByOnMap();
    bool CheatStart(YarEventSharedId sid);

private:
    void TryStart(YarEventStarterTrigger trigger);
    void OnTimeChange() { TryStart(YarEventStarterTrigger::OnMap); }
    std::vector<YarEventStarter> creators;
    bool timeChangeListening = false;
};

}  // namespace Games
