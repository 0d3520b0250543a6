/*
 * Groups the durations for pools with their wave settings; the numbers start at zero until they
 * are filled in.
 */
#pragma once
#include "match3/board/Timings.h"
#include "match3/items/carpets/WaveSpawnerData.h"

namespace Games {

struct CarpetsTimings {
    float PoolDelayFalling = 0, PoolDestroyDuration = 0, PoolTapDelay = 0, PoolTapDuration = 0;
    Games::WaveSpawnerData WaveSpawnerData;

    TIMINGS(PoolDelayFalling, PoolDestroyDuration, WaveSpawnerData, PoolTapDelay, PoolTapDuration)
};

}  // namespace Games
