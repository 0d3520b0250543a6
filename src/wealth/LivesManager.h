#pragma once


namespace Games {

class ServerTime;

/// The player's lives.
class LivesManager {
public:
    /// Recovery goes on with the clock's every change.
    void StartUpdating(ServerTime* clock) {}
};

}  // namespace Games
