#pragma once

namespace Games {

/// The player's gems.
class GemsManager {
public:

};

}  // namespace Games
