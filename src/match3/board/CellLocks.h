#pragma once
#include "match3/board/Flags.h"

namespace Games {

/// What keeps moves, falls and hits away from a cell. While one is held the board is busy.
enum class CellLocks : unsigned { None = 0, Hitting = 1, Moving = 2, Swapping = 4, Lifting = 8, Creating = 16 };

/// Locks that last and don't make the board busy.
enum class CellHardLocks : unsigned {
    None = 0,
    Showel = 1,  // no shovel
    Fall = 4,    // closed to falling chips
    GrowLoach = 8,
    Hitting = 16,  // no tap hit, no shovel
};

}  // namespace Games
GAMES_FLAGS(CellLocks)
GAMES_FLAGS(CellHardLocks)
