#include "events/YarEventsManagerStarters.h"
#include "core/Game.h"
#include "core/ServerTime.h"
#include "core/SettingsJson.h"
#include "engine/Log.h"
#include "events/YarEventsManager.h"
#include "foundation/utils/EnumUtils.h"
#include "foundation/utils/TimeIntervalTool.h"
#include <algorithm>

namespace Games {

using Engine::Json;

std::int64_t YarEventStarterEndTime::Calculate(YarEventSharedId sid) const {
    std::int64_t now = Game::ServerTime->Now();
    if (Type == YarEventStarterEndTimeType::FromStartTime) return now + Duration;
    if (Type == YarEventStarterEndTimeType::Interval) {
        TimeInterval window = FromTime > 0 ? TimeIntervalTool::GetInterval(now, FromTime, Duration, Delay)
                                           : TimeIntervalTool::GetIntervalFromMonday(now, Duration, Delay, 0);
        return window.InInterval ? window.EndTime : 0;
    }
    Engine::Log::Error("Can't calculate end time for YarEvent {0} width EndTime Type = {1}", sid.ToString(), Type);
    return 0;
}

// ---- One starter

YarEventStarter::YarEventStarter(const Json& json)
    : CreatorId(json["CreatorId"].Int()), Sid(YarEventSharedId::Parse(json["Event"].Text())) {
    for (const Json& name : json["Triggers"].Items())
        Triggers |= int(EnumUtils::ToEnum<YarEventStarterTrigger>(name.Text()));
    Access = Access::TryCreate(json["Access"]);
    const Json& end = json["EndTime"];
    EndTime = {EnumUtils::ToEnum<YarEventStarterEndTimeType>(end["Type"].Text()), end["Duration"].Long(),
        end["FromTime"].Long(), end["Delay"].Long()};
}

void YarEventStarter::TryStart(YarEventStarterTrigger trigger) const {
    if (!(Triggers & int(trigger))) return;
    // An event that runs is never started anew, or its progress would be lost.
    const auto& events = *Game::YarEvents;
    const YarEventSettings* settings = events.Settings.Find(Sid);
    if (!settings || events.Storage.Find(Sid) || events.Creator.IsCreating(Sid)) return;
    if (Access && !Access->IsEnabled()) return;
    std::int64_t start = Game::ServerTime->Now(), end = EndTime.Calculate(Sid);
    if (start < end) Start(start, end);
}

void YarEventStarter::ClearStart() const {
    if (YarEvent* running = Game::YarEvents->Storage.Find(Sid)) running->Destroy();
    std::int64_t start = Game::ServerTime->Now(), end = EndTime.Calculate(Sid);
    Start(start, start < end ? end : start + EndTime.Duration);
}

static Engine::Async<> Run(YarEventSharedId sid, std::int64_t startTime) {
    YarEvent* event = co_await Game::YarEvents->Creator.Create(sid);
    if (!event) co_return;
    event->Start();
    event->TrackStart(startTime);
}

void YarEventStarter::Start(std::int64_t startTime, std::int64_t endTime) const {
    YarEventStates& states = Game::YarEvents->States.GetStates(Sid);
    states.ClearForStart();
    states.StartTime = startTime;
    states.EndTime = endTime;
    states.NumOfStarts++;
    YarEventStates::Save();
    Run(Sid, startTime).Forget();
}

// ---- All of them

void YarEventsManagerStarters::Read(std::string_view text) {
    Json json = SettingsJson::Parse(text);
    for (const Json& entry : json["List"].Items()) {
        try {
            creators.emplace_back(entry);
        } catch (const std::exception& e) {
            Engine::Log::Error("The starter of event {0} can't be read: {1}", entry["Event"].Text(), e.what());
        }
    }
}

void YarEventsManagerStarters::TryStart(YarEventStarterTrigger trigger) {
    for (const YarEventStarter& starter : creators) starter.TryStart(trigger);
}
bool YarEventsManagerStarters::CheatStart(YarEventSharedId sid) {
    auto found = std::ranges::find(creators, sid, &YarEventStarter::Sid);
    if (found == creators.end()) return false;
    found->ClearStart();
    return true;
}

void YarEventsManagerStarters::StartByStartGame() {
    for (const YarEventStarter& starter : creators)
        if (!Game::YarEvents->Settings.Find(starter.Sid))
            Engine::Log::Error("Can't find settings json for YarEvent {0}", starter.Sid.ToString());
    TryStart(YarEventStarterTrigger::StartGame);
}
void YarEventsManagerStarters::StartByOnMap() {
    bool used = std::ranges::any_of(
        creators, [](auto& starter) { return starter.Triggers & int(YarEventStarterTrigger::OnMap); });
    if (!used || std::exchange(timeChangeListening, true)) return;
    Game::ServerTime->OnChangeListeners.Add(this, &YarEventsManagerStarters::OnTimeChange);
}
void YarEventsManagerStarters::StopStartByOnMap() {
    if (!std::exchange(timeChangeListening, false) || !Game::ServerTime) return;
    Game::ServerTime->OnChangeListeners.Remove(this, &YarEventsManagerStarters::OnTimeChange);
}

}  // namespace Games
