#pragma once
#include "engine/Event.h"
#include "wealth/ExtendedLevelsManager.h"
#include "wealth/levels/LevelsSettings.h"
#include "wealth/levels/LevelsStates.h"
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
    LevelsStates States;
    /// Levels were completed.
    Engine::Event<> OnChangeListeners;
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

    int NumCompleted() const { return States.NumCompleted; }
    void SetNumCompleted(int to) {
        States.NumCompleted = to;
        OnChangeListeners();
    }
    int NumTotal() const { return settings->NumTotal; }
    int NumExtended() const { return SettingsGroups.ExtLevelsCount; }
    /// The level that is played next.
    int GetCurrLevelNumber() const { return std::min(NumTotal(), NumCompleted() + 1); }
    std::string GetLevelName(int number) const { return "level_" + std::to_string(number); }
    /// The file that is played as that level. Where several may be, one is drawn and stays while it is the last level.
    std::string GetLevelFileName(int number);

    void StartLevel(int level) { States.StartLevel(level); }
    void IncAttempts(int level) { States.IncAttempts(level); }
    /// Starts of that level; 0 unless it is the last one that was played.
    int GetAttempts(int level) const { return States.GetAttempts(level); }
    void Lose(int level) { States.IncLosesTotal(); }
    int LosesTotal() const { return States.LosesTotal; }

    void ReadStates(const Engine::Json& data) { States.ReadStates(data); }
    Engine::Json GetStates() const { return States.GetStates(); }

private:
    LevelsSettings none;
    const LevelsSettings* settings = &none;
};

}  // namespace Games
