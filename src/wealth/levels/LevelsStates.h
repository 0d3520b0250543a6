#pragma once
#include "engine/Json.h"
#include <optional>
#include <string>

namespace Games {

/// What the save knows about a level.
struct LevelStates {
    int Attempts = 0;            // starts since it became the last level
    std::string FixedLevelName;  // the file that was drawn for it; empty for none
};

/// The player's progress. Only the last level that was played has a state of its own.
class LevelsStates {
public:
    int NumCompleted = 0, LosesTotal = 0;

    /// Another level than the last starts its attempts anew.
    void StartLevel(int level);
    void IncAttempts(int level);
    /// 0 unless it is the last level.
    int GetAttempts(int level) const;
    std::string GetFixedLevelName(int level) const;
    /// Makes it the last level.
    void SetFixedLevelName(int level, std::string name);
    void IncLosesTotal();

    void ReadStates(const Engine::Json& data);
    Engine::Json GetStates() const;

private:
    void ReadItems(const Engine::Json& items);
    std::optional<LevelStates> lastLevelState;
    int lastLevelId = 0;
};

}  // namespace Games
