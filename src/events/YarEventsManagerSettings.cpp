#include "events/YarEventsManagerSettings.h"
#include "core/Game.h"
#include "core/SettingsJson.h"
#include "engine/Log.h"
#include "events/YarEventsFactory.h"
#include "events/YarEventsManager.h"
#include "foundation/resources/ResLoader.h"
#include "foundation/utils/EnumUtils.h"

namespace Games {

void YarEventsManagerSettings::FillSettingsLoader(ResLoader& loader) {
    for (std::string_view file : StartersFiles)
        loader.AddTextFileWithReader(file, [](const std::string& text) { Game::YarEvents->Starters.Read(text); });
    for (std::string_view file : EventsFiles)
        loader.AddTextFileWithReader(file, {this, &YarEventsManagerSettings::ReadEventSettings});
}

void YarEventsManagerSettings::ReadEventSettings(const std::string& text) {
    Engine::Json json = SettingsJson::Parse(text);
    for (const Engine::Json& entry : json["List"].Items()) {
        try {
            YarEventSharedId sid(EnumUtils::ToEnum<YarEventType>(entry["EventType"].Text()), entry["EventId"].Int());
            dict[sid] = YarEventsFactory::CreateSettings(sid.Type(), entry);
        } catch (const std::exception& e) {
            Engine::Log::Error("The settings of event {0}.{1} can't be read: {2}", entry["EventType"].Text(),
                entry["EventId"].Int(), e.what());
        }
    }
}

const YarEventSettings* YarEventsManagerSettings::Find(YarEventSharedId sid) const {
    auto found = dict.find(sid);
    return found == dict.end() ? nullptr : found->second.get();
}
Engine::Async<const YarEventSettings*> YarEventsManagerSettings::GetSettings(YarEventSharedId sid) {
    co_await loadCompleteTask;
    co_return Find(sid);
}

}  // namespace Games
