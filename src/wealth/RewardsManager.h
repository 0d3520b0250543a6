#pragma once

namespace Games {

/// All rewards of the settings by id.
class RewardsManager {
public:

};

}  // namespace Games
