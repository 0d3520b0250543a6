#pragma once

namespace Games {

enum class LocationId { None = 0, LoadScreen = 1, M3 = 3, M3Editor = 4, Homescreen = 5, FirstLoadScreen = 7 };

}  // namespace Games
