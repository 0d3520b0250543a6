#include "core/TracksSettingsDict.h"
#include "core/SettingsJson.h"
#include <stdexcept>

namespace Games {

void TracksSettingsDict::Read(std::string_view text) {
    Engine::Json json = SettingsJson::Parse(text);
    for (const Engine::Json& entry : json["List"].Items()) {
        TrackSettings track{entry["Name"].Text(), entry["Volume"].Float(), entry["FadeMusicDuration"].Float()};
        if (!tracks.emplace(track.Name, track).second)
            throw std::runtime_error("Track settings: repeated name " + track.Name);
    }
}

const TrackSettings* TracksSettingsDict::Find(std::string_view name) const {
    auto found = tracks.find(name);
    return found == tracks.end() ? nullptr : &found->second;
}

}  // namespace Games
