#pragma once

namespace Games {

/// The open popups.
class PopupsManager {
public:

};

}  // namespace Games
