#pragma once
#include "core/HelpType.h"
#include "core/access/Access.h"
#include "wealth/levels/LevelSettings.h"
#include "wealth/prices/Price.h"
#include <map>
#include <memory>
#include <string_view>
#include <vector>

namespace Games {

struct HelpSetting {
    Games::HelpType HelpType = HelpType::None;
    std::unique_ptr<Games::Access> Access;
};

/// A complete set of levels with what winning pays and more moves cost. Levels are listed one by one, as ranges of file
/// names, or as a pattern that is laid over a range.
class LevelsSettings {
public:
    int NumTotal = 0;
    bool UseLevelAdj = false;  // whether the difficulty is steered at all
    std::unique_ptr<Games::Access> Access;
    Reward* EachLevelReward = nullptr;
    struct {
        int Count = 0;
    } AdsMoves;
    struct {
        int Count = 0;
        std::unique_ptr<Games::Price> Price;
    } BuyMoves;
    struct {
        double WithMatchesCoefficient = 0, WithBonusMatchesCoefficient = 0;
    } ColorizeSettings;
    std::map<int, HelpSetting> HelpSettings;  // by node
    std::map<int, LevelSettings> Levels;      // by number

    /// Throws for a level or node that stands twice and for an unknown name.
    void Init(const Engine::Json& json, int extLevelsCount);
    const LevelSettings* Find(int levelNumber) const;
    const HelpSetting* GetHelpSetting(int node) const;

private:
    void AddRange(const Engine::Json& json);
    void AddByPattern(const Engine::Json& json, int last);
};

/// All sets of the file; the first that suits the player is chosen when the game starts.
class LevelsSettingsGroups {
public:
    int AppVersion = 0, ExtLevelsCount = 0;
    std::int64_t ExtLevelsVersion = 0;
    std::unique_ptr<Access> ExtAccess;
    std::vector<std::unique_ptr<LevelsSettings>> Groups;

    void Init(std::string_view text);
    /// None when there is no group at all.
    const LevelsSettings* ChooseSettings() const;
};

}  // namespace Games
