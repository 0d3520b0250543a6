#pragma once

namespace Games {

enum class VideoAdvertisePlacementType { LevelStartPopup, LevelWinPopup, LevelLosePopup, Match3Hand, LeftIcon };
enum class VideoAdvertiseStatus { Available, Purchased };

}  // namespace Games
