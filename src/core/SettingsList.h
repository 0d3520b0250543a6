#pragma once
#include "core/SettingsJson.h"
#include <map>
#include <stdexcept>
#include <string>
#include <string_view>

namespace Games {

/// The entries of a settings file's "List", each with its own id.
template <class Id, class Settings> class SettingsList {
public:
    /// Throws for a faulty file and a repeated id.
    void Read(std::string_view text) {
        Engine::Json json = SettingsJson::Parse(text);
        for (const Engine::Json& entry : json["List"].Items()) {
            Settings settings;
            settings.Init(entry);
            if (Id id = settings.Id; !items.emplace(id, std::move(settings)).second)
                throw std::runtime_error("Settings: repeated id " + entry["Id"].Dump());
        }
    }
    const Settings* Find(Id id) const {
        auto found = items.find(id);
        return found == items.end() ? nullptr : &found->second;
    }
    const std::map<Id, Settings>& GetAll() const { return items; }

private:
    std::map<Id, Settings> items;
};

}  // namespace Games
