/*
 * Shortest and longest pause between a key's idle effects; Key draws a random one between them.
 */
#pragma once
#include "match3/board/Timings.h"

namespace Games {

struct KeyTimings {
    float KeyAnimsDelayMin = 0, KeyAnimsDelayMax = 0;

    TIMINGS(KeyAnimsDelayMin, KeyAnimsDelayMax)
};

}  // namespace Games
