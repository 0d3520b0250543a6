#pragma once
#include "core/state/GameStateLock.h"
#include <cstdint>
#include <string>
#include <string_view>

namespace Games {

/// Of one record compared with another: it is behind, ahead, the same, or neither.
enum class GameStateEquality { OutOfSync, Equal, Younger, Older };

/// Everything that is known of a player: what each manager saves, under a key of its own. The file on the device and
/// the copy on the server are this record as text.
class GameState {
public:
    Engine::Json States = Engine::Json::Object();
    std::string Id;  // the copy on the server is found by it
    std::int64_t Version = 0, Time = 0;
    GameStateLock LockState;

    explicit GameState(std::string_view deviceId) : Id(deviceId), LockState{false, std::string(deviceId)} {}

    /// Takes the managers' present states, as the next version.
    void PrepareNewSaving();
    /// Hands the states to the managers. A state that its manager can't read is logged and starts afresh, the others go
    /// on; false when there was one.
    bool ApplyToGameManagers() const;

    void Read(std::string_view text);
    void Read(const GameState& other) { SetStates(other.States); }
    /// Nothing starts a fresh record.
    void SetStates(Engine::Json states);
    void SetStateId(std::string_view id);
    void SetLocked(std::string_view deviceId, bool on);

    /// A manager's part; nothing, and a warning, when it is missing.
    static const Engine::Json& GetData(std::string_view key, const Engine::Json& states);
    int GetNumLevelsCompleted() const { return ReadCount("levels", "num_completed"); }
    int GetSessionNum() const { return ReadCount("player", "session_num"); }
    int GetCoins() const { return ReadCount("diamonds", "count"); }
    int GetLives() const { return ReadCount("lives", "count"); }

    /// It has the parts that saves of every version have.
    bool IsWhole() const;
    /// It has any of them.
    static bool IsRecord(const Engine::Json& states);

    GameStateEquality Compare(const GameState& other) const;
    std::string GetHash() const;

private:
    int ReadCount(std::string_view manager, std::string_view key) const;
    void CheckSyncTime() const;
};

}  // namespace Games
