#include "core/MigrationsManager.h"
#include "core/Game.h"
#include "core/ServerTime.h"
#include "core/SettingsJson.h"
#include "engine/Log.h"
#include "foundation/utils/EnumUtils.h"
#include "foundation/utils/Numbers.h"

namespace Games {

std::unique_ptr<IMigration> MigrationsFactory::Create(MigrationType type) {
    Engine::Log::Error("Can't create migration with type {0}", type);
    return nullptr;
}

void MigrationSettings::Init(const Engine::Json& json) {
    Id = json["Id"].Int();
    Type = EnumUtils::ToEnum<MigrationType>(json["Type"].Text());
    StartupType = EnumUtils::ToEnum<MigrationStartupType>(json["StartupType"].Text());
    Access = Access::TryCreate(json["Access"]);
}

void MigrationsManager::ReadSettings(std::string_view text) {
    Engine::Json json = SettingsJson::Parse(text);
    for (const Engine::Json& entry : json["List"].Items()) {
        MigrationSettings migration;
        migration.Init(entry);
        settings.push_back(std::move(migration));
    }
}

void MigrationsManager::Start() {
    for (const MigrationSettings& migration : settings) {
        if (!CanStartMigration(migration)) continue;
        try {
            auto kind = MigrationsFactory::Create(migration.Type);
            if (!kind) continue;
            kind->Start();
            SaveStart(migration.Id, Game::ServerTime->Now());
        } catch (const std::exception& e) {
            Engine::Log::Exception(e);
        }
    }
}

bool MigrationsManager::CanStartMigration(const MigrationSettings& migration) const {
    bool isDue = migration.StartupType == MigrationStartupType::Always || !Started(migration.Id);
    return isDue && migration.IsEnabled();
}

bool MigrationsManager::Started(int id) const {
    auto found = runs.find(id);
    return found != runs.end() && found->second.lastTime > 0;
}

void MigrationsManager::SaveStart(int id, std::int64_t time) {
    Run& run = runs[id];
    if (!run.startTime) run.startTime = time;
    run.lastTime = time;
}

void MigrationsManager::ReadStates(const Engine::Json& data) {
    runs.clear();
    for (const auto& [id, states] : data.Entries()) {
        const int migration = Numbers::Parse<int>(id);
        const Run run{ServerTime::Read(states, "start_time"), ServerTime::Read(states, "last_time")};
        if (run.startTime || run.lastTime) runs[migration] = run;
    }
}

Engine::Json MigrationsManager::GetStates() const {
    Engine::Json states = Engine::Json::Object();
    for (const auto& [id, run] : runs)
        states.Set(
            std::to_string(id), Engine::Json::Object().Set("start_time", run.startTime).Set("last_time", run.lastTime));
    return states;
}

}  // namespace Games
