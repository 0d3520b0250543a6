#include "core/SoundTakes.h"
#include "engine/Files.h"

namespace Games {

static std::string TakeName(std::string_view name, int take) {
    return std::string(name) + (take ? "_" + std::to_string(take + 1) : "");
}

std::string SoundTakes::Pick(std::string_view name) {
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

bool SoundTakes::IsTake(std::string_view clip, std::string_view name) {
    return clip.starts_with(name) && clip.find_first_not_of("_0123456789", name.size()) == clip.npos;
}

}  // namespace Games
