#include "events/YarEventsFactory.h"
#include "engine/Log.h"
#include <map>

namespace Games {

static std::map<YarEventType, YarEventsFactory::Maker>& Makers() {
    static std::map<YarEventType, YarEventsFactory::Maker> makers;  // kinds add themselves before main
    return makers;
}
static const YarEventsFactory::Maker* Find(YarEventType type) {
    auto found = Makers().find(type);
    return found == Makers().end() ? nullptr : &found->second;
}
void YarEventsFactory::Add(YarEventType type, Maker maker) { Makers()[type] = maker; }

std::unique_ptr<YarEvent> YarEventsFactory::Create(
    YarEventSharedId sid, const YarEventSettings& settings, YarEventStates& states) {
    if (const Maker* maker = Find(sid.Type())) return maker->event(sid, settings, states);
    Engine::Log::Error("Can't create YarEvent with Sid {0}", sid.ToString());
    return nullptr;
}
std::unique_ptr<YarEventSettings> YarEventsFactory::CreateSettings(YarEventType type, const Engine::Json& json) {
    const Maker* maker = Find(type);
    auto settings = maker ? maker->settings(json) : std::make_unique<YarEventSettings>();
    settings->Enabled = !json["Disabled"].Bool();
    return settings;
}
std::unique_ptr<YarEventStates> YarEventsFactory::CreateStates(YarEventSharedId sid, const Engine::Json& record) {
    const Maker* maker = Find(sid.Type());
    return maker ? maker->states(sid, record) : std::make_unique<YarEventStates>(sid, record);
}

}  // namespace Games
