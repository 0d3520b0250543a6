#include "wealth/LevelsManager.h"
#include "engine/Files.h"
#include "match3/board/Field.h"

namespace Games {

LevelsManager::LevelsManager() = default;
LevelsManager::~LevelsManager() = default;

void LevelsManager::ReadSettings(std::string_view json) {
    settings = &none;  // the chosen set goes with the others
    SettingsGroups.Init(json);
}
void LevelsManager::ChooseSettings() {
    const LevelsSettings* chosen = SettingsGroups.ChooseSettings();
    settings = chosen ? chosen : &none;
}
Reward* LevelsManager::FindReward(int level) const {
    const LevelSettings* found = settings->Find(level);
    return found ? found->Reward : nullptr;
}
LevelHard LevelsManager::GetLevelHard(int level) const {
    const LevelSettings* found = settings->Find(level);
    return found ? found->Hard : LevelHard::Normal;
}

std::string LevelsManager::GetLevelFileName(int number) {
    auto exists = [](const std::string& name) {
        return !name.empty() && Engine::Files::HasShipped("levels/" + name + ".json");
    };
    if (const LevelSettings* level = settings->Find(number); level && level->HasFileNames()) {
        if (!exists(States.GetFixedLevelName(number))) States.SetFixedLevelName(number, level->GetRandomFileName());
        if (std::string name = States.GetFixedLevelName(number); exists(name)) return name;
    }
    return GetLevelName(number);
}

}  // namespace Games
