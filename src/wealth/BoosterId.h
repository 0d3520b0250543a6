#pragma once

namespace Games {

// Stored in saves by number: never renumber.
enum class BoosterId { None, Shovel, RakeV, Rake, Glove };
enum class PrestartBoosterId { None, Light, Bomb, Sun, LightV, LightH, Moves };

}  // namespace Games
