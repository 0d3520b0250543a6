#include "core/SoundsManagerNative.h"
#include "foundation/resources/Res.h"

namespace Games {

void SoundsManagerNative::PlayTrack(std::string_view name, float volume, bool loop) {
    auto free = std::ranges::find_if(players, [](auto& player) { return !player->Active(); });
    if (free == players.end()) free = players.insert(players.end(), std::make_unique<AudioClipPlayer>(sourcesPool));
    (*free)->LoadAndPlay(takes.Pick(name), volume, loop, 0);
}

void SoundsManagerNative::Stop(std::string_view name) {
    for (auto& player : players)
        if (player->Active() && SoundTakes::IsTake(player->Name(), name)) player->Stop();
}

void SoundsManagerNative::StopAll() {
    for (auto& player : players) player->Stop();
}

bool SoundsManagerNative::IsPlayingTrack(std::string_view name) const {
    return std::ranges::any_of(
        players, [&](auto& player) { return player->Active() && SoundTakes::IsTake(player->Name(), name); });
}

void SoundsManagerNative::Preload(std::string_view id) { Res::Preload(id); }
void SoundsManagerNative::Preload(const std::vector<std::string>& ids) { Res::Preload(ids); }

}  // namespace Games
