#pragma once

namespace Games {

/// Test groups of players.
class ABCampaignsManager {
public:

};

}  // namespace Games
