#pragma once

namespace Games {

/// What happens in the game, for the events that count it.
class YarEventsManagerLogic {
public:
    void UpdateAfterLoseLevel() {}
};

}  // namespace Games
