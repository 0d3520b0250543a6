#pragma once
#include "engine/Event.h"
#include "wealth/levels/ExtendedLevelsManager.h"
#include "wealth/levels/LevelsSettings.h"
#include "wealth/levels/LevelsStates.h"
#include <map>
#include <memory>
#include <string>
#include <string_view>

namespace Games {

struct FieldJson;

/// Levels, their settings and the player's progress.
class LevelsManager {
public:
    ExtendedLevelsManager ExtendedLevels;
    LevelsSettingsGroups SettingsGroups;
    LevelsStates States;
    /// Levels were completed.
    Engine::Event<> OnChangeListeners;

    LevelsManager();
    ~LevelsManager();

    /// Throws when they can't be read; the old ones stay then. The chosen set stays in any case.
    void ReadSettings(std::string_view json);
    /// Once, when the game starts.
    void ChooseSettings();
    /// Asks the content server for newer settings; tells whether there were any. Nobody does so yet.
    void LoadServerSettings(Engine::Call<void(bool)> onComplete = {});
    void ClearServerSettings() { serverSettings.Clear(); }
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
    int NumTotal() const { return std::max(settings->NumTotal, ExtendedLevels.MaxCacheLevel()); }
    int NumExtended() const { return SettingsGroups.ExtLevelsCount; }
    /// The level that is played next.
    int GetCurrLevelNumber() const { return std::min(NumTotal(), NumCompleted() + 1); }
    std::string GetLevelName(int number) const { return "level_" + std::to_string(number); }
    /// The file that is played as that level. Where several may be, one is drawn and stays while it is the last level.
    std::string GetLevelFileName(int number);
    /// The same, but the plain level where there is no such file.
    std::string GetFileToPlay(int number);
    /// The level of that file, read once. None, with a log line, when it can't be read.
    const FieldJson* GetLevelJson(int number);
    /// Downloads those that come next.
    void PreloadLevels() { ExtendedLevels.PreloadLevels(NumCompleted(), NumExtended()); }

    void StartLevel(int level) { States.StartLevel(level); }
    void IncAttempts(int level) { States.IncAttempts(level); }
    /// Starts of that level; 0 unless it is the last one that was played.
    int GetAttempts(int level) const { return States.GetAttempts(level); }
    void Lose() { States.IncLosesTotal(); }
    int LosesTotal() const { return States.LosesTotal; }

    void ReadStates(const Engine::Json& data) { States.ReadStates(data); }
    Engine::Json GetStates() const { return States.GetStates(); }

private:
    struct ReadLevel;
    void ExtendedLevelPreloaded(int level);

    std::map<int, ReadLevel> jsons;
    ResServerText serverSettings{"levels_settings"};
    std::unique_ptr<LevelsSettings> kept;  // the chosen set, when the others were read anew
    LevelsSettings none;
    const LevelsSettings* settings = &none;
};

}  // namespace Games
