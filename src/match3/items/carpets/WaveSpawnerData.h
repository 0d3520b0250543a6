#pragma once
#include "match3/board/Timings.h"

namespace Games {

/// The waves of pools.
struct WaveSpawnerData {
    float FrequancyMin = 0, FrequancyMax = 0;  // a second for each cell
    float LifeTimeMin = 0, LifeTimeMax = 0, SizeScaleMin = 1, SizeScaleMax = 1;
    float MaxKoef = 0;  // a second at most
    Engine::Vec2 Offset;

    TIMINGS(FrequancyMin, FrequancyMax, LifeTimeMin, LifeTimeMax, SizeScaleMin, SizeScaleMax, MaxKoef, Offset)
};

}  // namespace Games
