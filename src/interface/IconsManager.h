#pragma once

namespace Games {

/// Icons at the edges of the home screen.
class IconsManager {
public:

};

}  // namespace Games
