/*
 * Names the kinds of goal. The values index the makers and the parked tasks, so they must run from
 * 0 without gaps.
 */
#pragma once
#include "engine/Enum.h"

namespace Games {

enum class TaskType {
    DestroyBoxColored,
    Coins,
    CreateLoaches,
    DestroyAltar,
    DestroyCarpets,
    DestroyCandies,
    DestroyColors,
    DestroyItems,
    DestroyItemsX4,
    DestroyItemsXN,
    DestroyItemsWithCreatorsX4,
    DestroyLights,
    DestroyMails,
    DestroyFlowers,
    DestroyFireflies,
    DestroyButterflies,
    DestroyShells,
    DestroyCandyGenerators,
    DestroyBeet,
};
inline constexpr int TaskTypesCount = Engine::EnumCount<TaskType>;

}  // namespace Games
