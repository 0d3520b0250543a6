#pragma once
#include <string>
#include <vector>

namespace Games {

class Reward;

/// What was won and still has to fly to its panel. Nothing flies yet, so it shows at once.
class LootManager {
public:
    static std::vector<std::string> GetResIds() { return {}; }
    void AddLoot(const Reward& reward);
};

}  // namespace Games
