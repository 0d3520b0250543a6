#pragma once
#include "match3/board/ItemsFactory.h"

namespace Games {

/// What is made ready before a level with such items is shown.
class ItemTypeExtension {
public:
    static const auto& GetViewTypes(ItemType type) { return ItemsFactory::GetKind(type).Views; }
    static const auto& GetAdditionalPrefabs(ItemType type) { return ItemsFactory::GetKind(type).Prefabs; }
    static const auto& GetParticles(ItemType type) { return ItemsFactory::GetKind(type).Particles; }
};

}  // namespace Games
