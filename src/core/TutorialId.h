#pragma once
#include "engine/Enum.h"
#include <stdexcept>

namespace Games {

/// Tutorials that others know by name. Stored in saves by number.
enum class TutorialId { None = 0, M3Hand = 2, PrestartBoosters = 1001, LevelStartPopupAds = 1002 };

}  // namespace Games
template <> inline constexpr int Engine::EnumMax<Games::TutorialId> = 1002;
namespace Games {

/// Throws for anything but a name.
inline TutorialId ParseTutorialId(std::string_view name) {
    if (auto id = Engine::EnumParse<TutorialId>(name)) return *id;
    throw std::invalid_argument("Unknown TutorialId: " + std::string(name));
}

}  // namespace Games
