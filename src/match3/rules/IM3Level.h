#pragma once
#include "engine/Call.h"

namespace Games {

/// Who has the board played: the match-3 location, or a tester. It hears how a level is won.
class IM3Level {
public:
    /// The goals are met: the life comes back and the level counts.
    virtual void OnLevelStartWin() = 0;
    /// Calls back when the last blast may start.
    virtual void OnLevelTasksComplete(Engine::Call<void()> startLastBlast) = 0;
    /// It is over, with that many coins.
    virtual void OnLevelWin(int totalCoins) = 0;

protected:
    ~IM3Level() = default;
};

}  // namespace Games
