#pragma once
#include "wealth/ExtendedLevelsManager.h"

namespace Games {

/// Levels, their settings and the player's progress.
class LevelsManager {
public:
    ExtendedLevelsManager ExtendedLevels;

    void ChooseSettings() {}
};

}  // namespace Games
