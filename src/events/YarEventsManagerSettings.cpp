#include "events/YarEventsManagerSettings.h"
#include "core/SettingsJson.h"
#include "engine/Log.h"
#include "events/YarEventsFactory.h"
#include "foundation/utils/EnumUtils.h"

namespace Games {

void YarEventsManagerSettings::ReadEventSettings(std::string_view text) {
    Engine::Json json = SettingsJson::Parse(text);
    for (const Engine::Json& entry : json["List"].Items()) {
        try {
            YarEventSharedId sid(EnumUtils::ToEnum<YarEventType>(entry["EventType"].Text()), entry["EventId"].Int());
            Dict[sid] = YarEventsFactory::CreateSettings(sid.Type(), entry);
        } catch (const std::exception& e) {
            Engine::Log::Error("The settings of event {0}.{1} can't be read: {2}", entry["EventType"].Text(),
                entry["EventId"].Int(), e.what());
        }
    }
}

const YarEventSettings* YarEventsManagerSettings::Find(YarEventSharedId sid) const {
    auto found = Dict.find(sid);
    return found == Dict.end() ? nullptr : found->second.get();
}
Engine::Async<const YarEventSettings*> YarEventsManagerSettings::GetSettings(YarEventSharedId sid) {
    co_await LoadCompleteTask;
    co_return Find(sid);
}

}  // namespace Games
