#pragma once
#include "engine/Call.h"

namespace Games {

enum class FieldStatus;

/// Who has the board played: the match-3 location, or a tester. The board knows no popups and no other screens; what is
/// for the player to decide it asks here, and the answers may come when the level is over.
class IM3Level {
public:
    /// The goals are met: the life comes back and the level counts.
    virtual void OnLevelStartWin() = 0;
    /// Calls back when the last blast may start.
    virtual void OnLevelTasksComplete(Engine::Call<void()> startLastBlast) = 0;
    /// It is over, with that many coins.
    virtual void OnLevelWin(int totalCoins) = 0;

    /// Nothing can be moved any more. Play goes on with the moves that the player gets, or the level is given up.
    virtual void OnLevelLose(FieldStatus why, Engine::Call<void(int)> resume, Engine::Call<void()> giveUp) {}
    /// Once more, or home.
    virtual void OnLevelGivenUp() {}

    /// The player wants to leave; asks whether that is meant.
    virtual void AskToExit(Engine::Call<void()> stay, Engine::Call<void()> leave) {}
    virtual void StopAskingToExit() {}
    virtual void Exit() {}

    /// A lesson frees only some cells. They count from the corner of the area that can be played.
    virtual bool AllowsCell(int col, int row) const { return true; }
    /// Who is being taught needs no other advice.
    virtual bool IsTeaching() const { return false; }
    /// The player has made a move.
    virtual void OnMatch() {}

protected:
    ~IM3Level() = default;
};

}  // namespace Games
