#pragma once

namespace Games {

/// The player's coins.
class CoinsManager {
public:

};

}  // namespace Games
