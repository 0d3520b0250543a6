/*
 * Clears what the last level left and chooses the file for the next one.
 */
#include "locations/M3LocationData.h"
#include "engine/Files.h"

namespace Games {

M3LocationData& M3LocationData::Reset(int levelNumber) {
    Json.reset();
    FromEditor = false;
    PreBoosters.clear();
    LevelNumber = levelNumber;
    LevelName = "level_" + std::to_string(levelNumber);
    // Level 12 without a shipped file reads level_json, while LevelName stays level_12.
    LevelFileName = Engine::Files::HasShipped("levels/" + LevelName + ".json") ? LevelName : "level_json";
    return *this;
}

}  // namespace Games
