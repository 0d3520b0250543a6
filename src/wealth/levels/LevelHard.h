#pragma once

namespace Games {

/// How hard a level looks.
enum class LevelHard { Normal, Orange, Red };

}  // namespace Games
