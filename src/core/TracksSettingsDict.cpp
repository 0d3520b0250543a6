#include "core/TracksSettingsDict.h"
#include "engine/Json.h"
#include <stdexcept>

namespace Games {

void TracksSettingsDict::Read(std::string_view text)
{
    std::string error;
    Engine::Json json = Engine::Json::Parse(text, &error);
    if (!error.empty()) throw std::runtime_error("Track settings: " + error);
    for (const Engine::Json& entry : json["List"].Items()) {
        TrackSettings track{entry["Name"].Text(), entry["Volume"].Float(), entry["FadeMusicDuration"].Float()};
        if (!tracks.emplace(track.Name, track).second) throw std::runtime_error("Track settings: repeated name " + track.Name);
    }
}

const TrackSettings* TracksSettingsDict::Find(std::string_view name) const
{
    auto found = tracks.find(name);
    return found == tracks.end() ? nullptr : &found->second;
}

}  // namespace Games
