/*
 * Builds sets of levels from the settings text and picks the set for the player. A set is laid
 * down in layers: single levels first, then ranges that fill numbers still free, then patterns
 * that add missing levels and change the difficulty of those already there. The order of these
 * layers decides which settings a level ends up with. Lookups hand out pointers into the maps, so
 * they last no longer than the set itself.
 */
#include "wealth/levels/LevelsSettings.h"
#include "core/SettingsJson.h"
#include "engine/Enum.h"
#include "engine/Log.h"
#include "wealth/rewards/Reward.h"
#include <algorithm>
#include <stdexcept>

namespace Games {

using Engine::Json;

/// Calls back with each number of {"Min", "Max", "Step", "IgnoreNumbers"}, up to the last there is.
template <class F> static void EachNumber(const Json& range, int last, F&& visit) {
    int step = range["Step"].Int();
    // A step of 0 would repeat the same number forever.
    if (step < 1) return Engine::Log::Error("A range of levels takes steps of {0}", step);
    auto ignored = range["IgnoreNumbers"].Items();
    // The counter has 64 bits so that adding a step near the top of int can't wrap around. Min 1,
    // Max 10 and Step 3 visit 1, 4, 7 and 10; ignoring 4 leaves 1, 7 and 10.
    for (std::int64_t n = range["Min"].Int(); n <= std::min(last, range["Max"].Int()); n += step)
        if (std::ranges::none_of(ignored, [n](const Json& i) { return i.Long() == n; })) visit(int(n));
}

// An entry that is already there isn't overwritten: a second one with the same id throws.
template <class Map> static auto& AddNew(Map& map, int id) {
    auto [added, isNew] = map.try_emplace(id);
    if (!isNew) throw std::invalid_argument(Engine::Format("{0} stands twice", id));
    return added->second;
}

void LevelsSettings::Init(const Json& json, int extLevelsCount) {
    Access = Games::Access::TryCreate(json["Access"]);
    NumTotal = json["NumTotal"].Int();
    EachLevelReward = Reward::TryCreate(json["EachLevelReward"]);
    AdsMoves.Count = json["AdsMoves"]["Count"].Int();
    BuyMoves.Count = json["BuyMoves"]["Count"].Int();
    BuyMoves.Price = Price::TryCreate(json["BuyMoves"]["Price"]);
    UseLevelAdj = json["UseLevelAdj"].Bool();
    // Without this object both coefficients stay 0; the fallbacks .1 and .2 count just inside it.
    if (const Json& colorize = json["LevelSettingsColorize"]; !colorize.IsNull())
        ColorizeSettings = {
            colorize["WithMatchesCoefficient"].Double(.1), colorize["WithBonusMatchesCoefficient"].Double(.2)};

    for (const Json& level : json["Levels"].Items()) AddNew(Levels, level["Number"].Int()).Init(level);
    for (const Json& node : json["LevelSettingsHelp"]["HelpNodes"].Items()) {
        const Json& setting = node["HelpSetting"];
        auto type = Engine::EnumParse<HelpType>(setting["HelpType"].Text());
        if (!type) throw std::invalid_argument("unknown help type " + setting["HelpType"].Text());
        AddNew(HelpSettings, node["Id"].Int()) = {*type, Games::Access::TryCreate(setting["Access"])};
    }
    for (const Json& range : json["LevelSettingsMinMax"].Items()) AddRange(range);
    // Patterns may reach past NumTotal, ranges may not. With NumTotal 100 and extLevelsCount 150,
    // a Max of 200 ends at 150 here and at 100 in AddRange.
    for (const Json& pattern : json["LevelSettingsConstructors"].Items())
        AddByPattern(pattern, std::max(NumTotal, extLevelsCount));
}

void LevelsSettings::AddRange(const Json& json) {
    EachNumber(json, NumTotal, [&](int number) {
        auto [added, isNew] = Levels.try_emplace(number);
        // Unlike in AddNew, a taken number is no reason to stop: the level keeps what it has and
        // the range goes on.
        if (!isNew) return Engine::Log::Error("Level with number={0} exist, check levels settings", number);
        LevelSettings& level = added->second;
        level.Number = number;
        // Number 12 with the postfix "_b" gives "level_12_b".
        level.FileNames = {"level_" + std::to_string(number) + json["FileNamePostfix"].Text()};
        level.Hard = static_cast<LevelHard>(json["Hard"].Int());
        level.Sand = json["Sand"].Int();
    });
}

void LevelsSettings::AddByPattern(const Json& json, int last) {
    const Json& origin = json["Origin"];
    EachNumber(json["Number"], last, [&](int number) {
        auto [added, isNew] = Levels.try_emplace(number);
        LevelSettings& level = added->second;
        if (isNew) {
            level.Init(origin);
            // Must follow Init, which has just written the number of the origin.
            level.Number = number;
        } else {
            // A level that was there before keeps its files and its reward.
            level.Hard = static_cast<LevelHard>(origin["Hard"].Int());
            level.Sand = origin["Sand"].Int();
        }
    });
}

template <class Map> static auto FindIn(const Map& map, int id) {
    auto found = map.find(id);
    return found == map.end() ? nullptr : &found->second;
}
const LevelSettings* LevelsSettings::Find(int levelNumber) const { return FindIn(Levels, levelNumber); }
const HelpSetting* LevelsSettings::GetHelpSetting(int node) const { return FindIn(HelpSettings, node); }

// ---- Groups

void LevelsSettingsGroups::Init(std::string_view text) {
    Json json = SettingsJson::Parse(text);
    AppVersion = json["AppVersion"].Int();
    ExtLevelsVersion = json["ExtLevelsVersion"].Long();
    // Read before the groups, since their patterns run up to it.
    ExtLevelsCount = json["ExtLevelsCount"].Int();
    ExtAccess = Access::TryCreate(json["ExtAccess"]);
    Groups.clear();
    for (const Json& group : json["Groups"].Items())
        Groups.emplace_back(std::make_unique<LevelsSettings>())->Init(group, ExtLevelsCount);
}

const LevelsSettings* LevelsSettingsGroups::ChooseSettings() const {
    // A group without access suits everyone, so groups listed behind it are not reached.
    for (const auto& group : Groups)
        if (!group->Access || group->Access->IsEnabled()) return group.get();
    Engine::Log::Error("Cant choose levels group!!!");
    return Groups.empty() ? nullptr : Groups.front().get();
}

}  // namespace Games
