#pragma once
#include "engine/Json.h"
#include "wealth/levels/LevelHard.h"
#include <string>
#include <vector>

namespace Games {

class Reward;

/// What the settings say about one level. Without file names it is played from the file called after its number.
struct LevelSettings {
    int Number = 0;
    Games::Reward* Reward = nullptr;     // of its own, besides what every win pays
    std::vector<std::string> FileNames;  // one is drawn when the level is first played
    LevelHard Hard = LevelHard::Normal;
    int Sand = 0;  // 1: hard for those who steer the difficulty

    void Init(const Engine::Json& json);
    bool HasFileNames() const { return !FileNames.empty(); }
    const std::string& GetRandomFileName() const;
};

}  // namespace Games
