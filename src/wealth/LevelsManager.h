#pragma once
#include "engine/Json.h"
#include "wealth/ExtendedLevelsManager.h"
#include "wealth/levels/LevelsSettings.h"
#include <memory>
#include <string>
#include <string_view>

namespace Games {

class Field;

/// Levels, their settings and the player's progress.
class LevelsManager {
public:
    ExtendedLevelsManager ExtendedLevels;
    LevelsSettingsGroups SettingsGroups;
    /// A board that nobody sees: popups read a level's goals from it.
    std::unique_ptr<Field> FieldForTasks;

    LevelsManager();
    ~LevelsManager();

    void ReadSettings(std::string_view json);
    /// Once, when the game starts.
    void ChooseSettings();
    /// The chosen set; an empty one until then.
    const LevelsSettings& Settings() const { return *settings; }
    const Access* ExtAccess() const { return SettingsGroups.ExtAccess.get(); }
    /// What that level pays besides what every win pays; none for most.
    Reward* FindReward(int level) const;
    LevelHard GetLevelHard(int level) const;

    int NumCompleted() const { return numCompleted; }
    void SetNumCompleted(int to) { numCompleted = to; }
    int NumTotal() const { return settings->NumTotal; }
    int NumExtended() const { return SettingsGroups.ExtLevelsCount; }
    /// The level that is played next.
    int GetCurrLevelNumber() const { return std::min(NumTotal(), numCompleted + 1); }
    std::string GetLevelName(int number) const { return "level_" + std::to_string(number); }

    /// Another level than the last starts its attempts anew.
    void StartLevel(int level);
    void IncAttempts(int level);
    /// Starts of that level; 0 unless it is the last one that was played.
    int GetAttempts(int level) const;
    void Lose(int level);
    int LosesTotal() const { return losesTotal; }

    void ReadStates(const Engine::Json& data);
    Engine::Json GetStates() const;

private:
    LevelsSettings none;
    const LevelsSettings* settings = &none;
    int numCompleted = 0, losesTotal = 0, lastLevelId = 0;
    Engine::Json lastLevelState, items;
};

}  // namespace Games
