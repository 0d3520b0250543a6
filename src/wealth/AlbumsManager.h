#pragma once

namespace Games {

/// Photo albums.
class AlbumsManager {
public:
    void ChooseSettings() {}
};

}  // namespace Games
