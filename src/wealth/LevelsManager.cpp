#include "wealth/LevelsManager.h"
#include "core/SettingsJson.h"
#include "engine/Files.h"
#include "engine/Log.h"
#include "foundation/resources/Res.h"
#include "match3/board/FieldJson.h"

namespace Games {

struct LevelsManager::ReadLevel {
    std::string file;
    FieldJson json;
};

LevelsManager::LevelsManager() { ExtendedLevels.OnLevelsPreloaded.Add(this, &LevelsManager::ExtendedLevelPreloaded); }
LevelsManager::~LevelsManager() = default;

void LevelsManager::ReadSettings(std::string_view json) {
    LevelsSettingsGroups read;
    read.Init(json);
    for (auto& group : SettingsGroups.Groups)
        if (group.get() == settings) kept = std::move(group);
    SettingsGroups = std::move(read);
}

void LevelsManager::LoadServerSettings(Engine::Call<void(bool)> onComplete) {
    auto read = [this](const std::string& text) {
        if (int version = SettingsJson::Parse(text)["AppVersion"].Int(); version != ResServerText::Version)
            throw std::runtime_error(Engine::Format("levels settings of version {0}", version));
        ReadSettings(text);
    };
    serverSettings.Load(read, std::move(onComplete));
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
    return ExtendedLevels.Has(number) ? ExtendedLevels.GetLevelName(number) : GetLevelName(number);
}

std::string LevelsManager::GetFileToPlay(int number) {
    std::string file = GetLevelFileName(number);
    if (Res::Require(file)) return file;
    if (number > 0) Engine::Log::Warning("There is no {0}.json in assets/levels: level_json is played", file);
    return "level_json";
}

const FieldJson* LevelsManager::GetLevelJson(int number) {
    const std::string file = GetFileToPlay(number);
    auto found = jsons.find(number);
    if (found != jsons.end() && found->second.file == file) return &found->second.json;
    Res::Require(file);
    const std::string* text = Res::TextFiles->Find(file);
    auto level = FieldJson::Load(text ? *text : std::string(), file);
    if (!level) return nullptr;
    return &jsons.insert_or_assign(number, ReadLevel{file, std::move(*level)}).first->second.json;
}
void LevelsManager::ExtendedLevelPreloaded(int level) { jsons.erase(level); }

}  // namespace Games
