#pragma once
#include "match3/board/FieldJson.h"
#include "match3/rules/FieldCollectInfo.h"
#include "wealth/BoosterId.h"
#include <cstdint>
#include <optional>
#include <span>
#include <string>
#include <vector>

namespace Games {

/// The level that the match-3 location plays next.
class M3LocationData {
public:
    int LevelNumber = 0;
    std::string LevelName, LevelFileName;
    std::optional<FieldJson> Json;  // read when the location is loaded
    bool FromEditor = false;
    std::vector<PrestartBoosterId> PreBoosters;  // chosen in the start popup
    // The same, by whether they cost one of the stock or were free for a time when they were chosen.
    std::vector<PrestartBoosterId> PreBoostersByUser, PreBoostersByAmulets;

    std::int64_t ResetTime = 0;
    bool LivesIsInfin = false;
    std::vector<FieldCollectItem> CollectItems;  // what an event wants counted
    int KeysMaxNumOnField = 0;                   // none without

    std::vector<PrestartBoosterId> HatPreBoosters;  // a gift: put on the board beside the chosen ones

    M3LocationData& Reset(int levelNumber);
    M3LocationData& SetPreBoosters(std::span<const PrestartBoosterId> ids);
};

}  // namespace Games
