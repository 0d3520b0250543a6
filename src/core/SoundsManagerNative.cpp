#include "core/SoundsManagerNative.h"
#include "foundation/resources/Res.h"

namespace Games {

void SoundsManagerNative::PlayTrack(std::string_view name, float volume, bool loop) {
    auto free = std::find_if(players.begin(), players.end(), [](auto& player) { return !player->Active(); });
    if (free == players.end()) free = players.insert(players.end(), std::make_unique<AudioClipPlayer>(sourcesPool));
    (*free)->LoadAndPlay(name, volume, loop, 0);
}

void SoundsManagerNative::Stop(std::string_view name) {
    for (auto& player : players)
        if (player->Active() && player->Name() == name) player->Stop();
}

void SoundsManagerNative::StopAll() {
    for (auto& player : players) player->Stop();
}

bool SoundsManagerNative::IsPlayingTrack(std::string_view name) const {
    return std::any_of(
        players.begin(), players.end(), [&](auto& player) { return player->Active() && player->Name() == name; });
}

void SoundsManagerNative::Preload(std::string_view id) { Res::Preload(id); }
void SoundsManagerNative::Preload(const std::vector<std::string>& ids) { Res::Preload(ids); }

}  // namespace Games
