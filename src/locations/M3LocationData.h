#pragma once
#include "match3/board/FieldJson.h"
#include "wealth/BoosterId.h"
#include <optional>
#include <string>
#include <vector>

namespace Games {

/// The level that the match-3 location plays next.
class M3LocationData {
public:
    int LevelNumber = 0;
    std::string LevelName, LevelFileName;
    std::optional<FieldJson> Json;  // read when the location is loaded
    bool FromEditor = false;
    std::vector<PrestartBoosterId> PreBoosters;  // chosen in the start popup

    M3LocationData& Reset(int levelNumber);
};

}  // namespace Games
