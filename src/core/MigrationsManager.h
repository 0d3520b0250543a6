#pragma once
#include "core/access/Access.h"
#include <cstdint>
#include <map>
#include <memory>
#include <string_view>
#include <vector>

namespace Games {

enum class MigrationType { None };
enum class MigrationStartupType { Once, Always };

/// A correction of a player's state that a new version of the game needs.
class IMigration {
public:
    virtual ~IMigration() = default;
    virtual void Start() = 0;
};

class MigrationsFactory {
public:
    /// None, with a line in the log, for a type without a kind. There are no kinds yet.
    static std::unique_ptr<IMigration> Create(MigrationType type);
};

struct MigrationSettings {
    int Id = 0;
    MigrationType Type = MigrationType::None;
    MigrationStartupType StartupType = MigrationStartupType::Once;
    std::unique_ptr<Games::Access> Access;

    void Init(const Engine::Json& json);
    bool IsEnabled() const { return !Access || Access->IsEnabled(); }
};

/// Runs the migrations of migrations_settings and remembers when each ran.
class MigrationsManager {
public:
    void ReadSettings(std::string_view json);
    const std::vector<MigrationSettings>& GetAll() const { return settings; }
    void Start();
    bool CanStartMigration(const MigrationSettings& migration) const;
    bool Started(int id) const;
    void SaveStart(int id, std::int64_t time);

    void ReadStates(const Engine::Json& data);
    Engine::Json GetStates() const;

private:
    struct Run {
        std::int64_t startTime = 0, lastTime = 0;
    };
    std::vector<MigrationSettings> settings;
    std::map<int, Run> runs;
};

}  // namespace Games
