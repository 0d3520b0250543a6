#include "analytics/FTUEStatistics.h"
#include "analytics/devtodev/DevToDevStatistics.h"
#include "core/Game.h"
#include "engine/App.h"
#include "engine/Files.h"
#include "engine/Json.h"
#include "engine/Log.h"
#include "engine/Time.h"
#include "foundation/utils/SmallJson.h"
#include "wealth/LevelsManager.h"
#include <cmath>

namespace Games {

using Engine::Files, Engine::Json;

FTUEStatistics::~FTUEStatistics() { KillTimer(); }

std::int64_t FTUEStatistics::AppTime() { return std::llround(Engine::Time::Real()); }

void FTUEStatistics::Init(bool isNewUser) {
    Load();
    canCollect = isNewUser;
    CreateTimer();
}

void FTUEStatistics::AddEvent(std::string_view name, int param) {
    const std::int64_t now = AppTime();
    if (!levelVerified) TryVerifyLevel();
    if (canCollect) {
        const bool install = name == "Install";
        if (events.size() >= MaxCount) events.pop_front();
        events.push_back({std::string(name), install ? 0 : now, install ? 0 : now - previousTime, ++counter, param});
        previousTime = now;
        saved = false;
    }
    TrySend();
    TrySaveLocal();
    if (levelVerified && !canCollect) KillTimer();
}

void FTUEStatistics::TryVerifyLevel() {
    if (Game::Levels->NumTotal() == 0) return;  // the settings aren't read yet
    levelVerified = true;
    canCollect = Game::Levels->GetCurrLevelNumber() <= MaxLevelForTracking;
}

void FTUEStatistics::TrySend() {
    if (!levelVerified || !canCollect) return;
    networkAvailable |= Engine::App::GetNetwork() != Engine::App::Network::None;
    // They stay in the file until the service can take them.
    if (!networkAvailable || !devToDev.IsReady()) return;
    for (; !events.empty(); events.pop_front()) {
        devToDev.TrackFTUE(events.front());
        saved = false;
    }
}

// ---- The file

void FTUEStatistics::CreateTimer() {
    if (timer) return;
    timer.Reset();
    timer->DoEvery(MinTimeToSave, {this, &FTUEStatistics::TrySaveLocal});
}

void FTUEStatistics::KillTimer() { timer.Kill(); }

void FTUEStatistics::StopTimer() {
    KillTimer();
    Save();
}

void FTUEStatistics::TrySaveLocal() {
    if (lastSaveTime + MinTimeToSave < AppTime()) Save();
}

void FTUEStatistics::Save() {
    if (saved) return;
    saved = true;
    lastSaveTime = AppTime();
    std::string text = "{";
    for (int i = 0; const FTUEevent& event : events) {
        Json json =
            Json::Object().Set("0", event.Name).Set("1", event.TimeFromInstall).Set("2", event.TimeFromPreviousEvent);
        json.Set("3", event.Counter).Set("4", event.Params);
        text += (i ? ",\"" : "\"") + std::to_string(i) + "\":" + SmallJson::Write(json);
        i++;
    }
    Write(text + "}").Forget();
}

Engine::Async<> FTUEStatistics::Write(std::string text) {
    if (!co_await Files::WriteAsync(FileName, std::move(text))) saved = false;
}

void FTUEStatistics::Load() {
    const Json all = Json::Parse(Files::Read(FileName).value_or(""));
    for (const auto& [number, event] : all.Entries()) {
        if (!event.IsObject()) continue;
        if (events.size() >= MaxCount) events.pop_front();
        events.push_back(
            {event["0"].Text(), event["1"].Long(), event["2"].Long(), event["3"].Long(), event["4"].Long()});
    }
}

void FTUEStatistics::ClearUser() {
    canCollect = networkAvailable = false;
    levelVerified = saved = true;
    events.clear();
    Files::Delete(FileName);
}

std::vector<std::string> FTUEStatistics::GetDebugTexts() const {
    std::vector<std::string> lines;
    for (const FTUEevent& event : events)
        lines.push_back(Engine::Format("( {0}, {1}, time_start={2}, time_prev={3}, param={4} )", event.Counter,
            event.Name, event.TimeFromInstall, event.TimeFromPreviousEvent, event.Params));
    return lines;
}

}  // namespace Games
