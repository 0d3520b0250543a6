#pragma once

namespace Games {

/// What was won and still has to fly to its panel.
class LootManager {
public:

};

}  // namespace Games
