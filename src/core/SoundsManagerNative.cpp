#include "core/SoundsManagerNative.h"
#include "engine/Files.h"
#include "foundation/resources/Res.h"

namespace Games {

static std::string TakeName(std::string_view name, int take) {
    return std::string(name) + (take ? "_" + std::to_string(take + 1) : "");
}

static bool IsTake(std::string_view clip, std::string_view name) {
    return clip.starts_with(name) && clip.find_first_not_of("_0123456789", name.size()) == clip.npos;
}

std::string SoundsManagerNative::PickTake(std::string_view name) {
    auto found = takes.find(name);
    if (found == takes.end()) {
        found = takes.emplace(name, Takes{1, 0}).first;
        while (Engine::Files::HasShipped("sounds/" + TakeName(name, found->second.count) + ".ogg"))
            found->second.count++;
    }
    auto& [count, last] = found->second;
    if (count > 1) last = (last + 1 + int(chance() % unsigned(count - 1))) % count;
    return TakeName(name, last);
}

void SoundsManagerNative::PlayTrack(std::string_view name, float volume, bool loop) {
    auto free = std::ranges::find_if(players, [](auto& player) { return !player->Active(); });
    if (free == players.end()) free = players.insert(players.end(), std::make_unique<AudioClipPlayer>(sourcesPool));
    (*free)->LoadAndPlay(PickTake(name), volume, loop, 0);
}

void SoundsManagerNative::Stop(std::string_view name) {
    for (auto& player : players)
        if (player->Active() && IsTake(player->Name(), name)) player->Stop();
}

void SoundsManagerNative::StopAll() {
    for (auto& player : players) player->Stop();
}

bool SoundsManagerNative::IsPlayingTrack(std::string_view name) const {
    return std::ranges::any_of(players, [&](auto& player) { return player->Active() && IsTake(player->Name(), name); });
}

void SoundsManagerNative::Preload(std::string_view id) { Res::Preload(id); }
void SoundsManagerNative::Preload(const std::vector<std::string>& ids) { Res::Preload(ids); }

}  // namespace Games
