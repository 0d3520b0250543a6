#pragma once

namespace Games {

/// Decides when events begin.
class YarEventsManagerStarters {
public:
    void StartByStartGame() {}
};

}  // namespace Games
