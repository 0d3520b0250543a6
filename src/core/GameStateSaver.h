#pragma once

namespace Games {

/// Writes and reads the player's save.
class GameStateSaver {
public:
    bool IsNewUser = false;

    void Init() {}
    void SetLocked(bool on) {}
    void Save() {}
    void StartWatch() {}
    void StopWatch() {}
    void MarkToSave() {}
};

}  // namespace Games
