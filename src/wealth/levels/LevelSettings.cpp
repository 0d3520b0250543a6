/*
 * Fills one level's settings from JSON and draws one of its file names at random.
 */
#include "wealth/levels/LevelSettings.h"
#include "engine/Random.h"
#include "wealth/rewards/Reward.h"

namespace Games {

void LevelSettings::Init(const Engine::Json& json) {
    Number = json["Number"].Int();
    Reward = Games::Reward::TryCreate(json["Reward"]);
    // Names are appended, so a second Init on the same level would keep the earlier ones.
    for (const Engine::Json& item : json["FileName"]["Items"].Items()) FileNames.push_back(item["FileName"].Text());
    Hard = static_cast<LevelHard>(json["Hard"].Int());
    Sand = json["Sand"].Int();
}

const std::string& LevelSettings::GetRandomFileName() const {
    // Needs at least one name; HasFileNames tells beforehand.
    return FileNames[Engine::Random::Range(0, int(FileNames.size()))];
}

}  // namespace Games
