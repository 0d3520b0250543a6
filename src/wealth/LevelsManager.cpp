#include "wealth/LevelsManager.h"
#include "foundation/utils/DictUtils.h"
#include "match3/board/Field.h"
#include <limits>

namespace Games {

LevelsManager::LevelsManager() = default;
LevelsManager::~LevelsManager() = default;

void LevelsManager::ReadSettings(std::string_view json)
{
    settings = &none;  // the chosen set goes with the others
    SettingsGroups.Init(json);
}
void LevelsManager::ChooseSettings()
{
    const LevelsSettings* chosen = SettingsGroups.ChooseSettings();
    settings = chosen ? chosen : &none;
}
Reward* LevelsManager::FindReward(int level) const
{
    const LevelSettings* found = settings->Find(level);
    return found ? found->Reward : nullptr;
}
LevelHard LevelsManager::GetLevelHard(int level) const
{
    const LevelSettings* found = settings->Find(level);
    return found ? found->Hard : LevelHard::Normal;
}

void LevelsManager::StartLevel(int level)
{
    if (level == lastLevelId && lastLevelState.IsObject()) return;
    lastLevelId = level;
    lastLevelState = Engine::Json::Object().Set("attempts", 0).Set("fixed_level_name", Engine::Json());
}
void LevelsManager::IncAttempts(int level) { lastLevelState.Set("attempts", GetAttempts(level) + 1); }
int LevelsManager::GetAttempts(int level) const { return level == lastLevelId ? lastLevelState["attempts"].Int() : 0; }
void LevelsManager::Lose(int) { losesTotal += losesTotal < std::numeric_limits<int>::max(); }

void LevelsManager::ReadStates(const Engine::Json& data)
{
    numCompleted = DictUtils::ReadInt(data, "num_completed");
    losesTotal = DictUtils::ReadInt(data, "loses_total");
    lastLevelId = DictUtils::ReadInt(data, "last_level_id");
    lastLevelState = data["last_level_state"];
    items = data["items"];
}

Engine::Json LevelsManager::GetStates() const
{
    Engine::Json states = Engine::Json::Object();
    states.Set("num_completed", numCompleted).Set("items", items).Set("loses_total", losesTotal);
    states.Set("last_level_id", lastLevelId).Set("last_level_state", lastLevelState);
    return states;
}

}  // namespace Games
