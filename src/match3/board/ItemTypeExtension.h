#pragma once
#include "interface/particles/ParticlesManager.h"
#include "match3/board/ItemType.h"
#include "match3/board/ViewType.h"
#include <string_view>
#include <vector>

namespace Games {

/// What is made ready before a level with such items is shown.
class ItemTypeExtension {
public:
    static std::vector<ViewType> GetViewTypes(ItemType type);
    static std::vector<std::string_view> GetAdditionalPrefabs(ItemType type);
    static std::vector<ParticlesPreloadData> GetParticles(ItemType type);
};

}  // namespace Games
