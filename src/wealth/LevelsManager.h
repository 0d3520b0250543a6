#pragma once
#include "engine/Json.h"
#include "wealth/ExtendedLevelsManager.h"
#include <memory>
#include <string>
#include <string_view>

namespace Games {

class Field;

/// Levels, their settings and the player's progress.
class LevelsManager {
public:
    ExtendedLevelsManager ExtendedLevels;
    /// A board that nobody sees: popups read a level's goals from it.
    std::unique_ptr<Field> FieldForTasks;

    LevelsManager();
    ~LevelsManager();

    void ReadSettings(std::string_view json) {}
    void ChooseSettings() {}

    int NumCompleted() const { return numCompleted; }
    void SetNumCompleted(int to) { numCompleted = to; }
    int NumTotal() const { return numTotal; }
    int NumExtended() const { return 0; }
    /// The level that is played next.
    int GetCurrLevelNumber() const { return std::min(numTotal, numCompleted + 1); }
    std::string GetLevelName(int number) const { return "level_" + std::to_string(number); }

    void ReadStates(const Engine::Json& data);
    Engine::Json GetStates() const;

private:
    int numCompleted = 0, numTotal = 1000, losesTotal = 0, lastLevelId = 0;
    Engine::Json lastLevelState, items;
};

}  // namespace Games
