#pragma once

namespace Games {

/// What game_settings says.
class GameSettings {
public:

};

}  // namespace Games
