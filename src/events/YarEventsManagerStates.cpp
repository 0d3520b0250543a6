#include "events/YarEventsManagerStates.h"
#include "core/Game.h"
#include "core/state/SavedManager.h"
#include "engine/Log.h"
#include "events/YarEventsFactory.h"
#include "events/YarEventsManager.h"

namespace Games {

using Engine::Json;

void YarEventsManagerStates::ReadStates(const Json& save) {
    // Old versions knew only sales.
    std::string lost;
    auto add = [&](const Json& list) {
        for (const auto& [key, record] : list.Entries())
            if (!TryAddStates(record)) lost += " " + key;
    };
    add(save["sales"]["sales"]);
    const Json& events = save["yar_events"];
    add(events["events"]);
    for (const Json* record : {&events, &events["events"]})
        if (!record->IsObject() && !record->IsNull()) lost += " all";
    if (events.IsObject()) Game::YarEvents->X2.ReadStates(events["x2"]);
    // Now that none of them is replaced any more.
    for (const auto& [sid, states] : dict) Game::YarEvents->Creator.Create(sid).Forget();
    if (!lost.empty()) throw PartlyRead("these can't be read:" + lost);
}

bool YarEventsManagerStates::TryAddStates(const Json& record) {
    YarEventSharedId sid;
    if (!record.IsObject() || !YarEventStates::TryGetSharedId(record, sid)) return false;
    try {
        dict[sid] = YarEventsFactory::CreateStates(sid, record);
    } catch (const std::exception& e) {
        Engine::Log::Error("The saved states of event {0} can't be read: {1}", sid.ToString(), e.what());
        return false;
    }
    return true;
}

Json YarEventsManagerStates::GetStates() const {
    Json events = Json::Object();
    for (const auto& [sid, states] : dict) events.Set(sid.To2IntString(), states->GetStates());
    return Json::Object().Set("x2", Game::YarEvents->X2.GetStates()).Set("events", events);
}

YarEventStates& YarEventsManagerStates::GetStates(YarEventSharedId sid) {
    auto& states = dict[sid];
    if (!states) states = YarEventsFactory::CreateStates(sid, {});
    return *states;
}
YarEventStates* YarEventsManagerStates::FindStates(YarEventSharedId sid) const {
    auto found = dict.find(sid);
    return found == dict.end() ? nullptr : found->second.get();
}

}  // namespace Games
