#pragma once
#include "locations/GlintmereM3Location.h"

namespace Games {

/// A plainer place to play levels, with the assets that any such game has: no events, no popup after a win, and what
/// was won is paid at once. The game itself plays in the one that it derives from.
class M3Location final : public GlintmereM3Location {
public:
    explicit M3Location(LocationId id);

    void Start() override;
    void OnLevelStartWin() override;
    void OnLevelTasksComplete(Engine::Call<void()> startLastBlast) override { startLastBlast(); }
    void OnLevelWin(int totalCoins) override;
    void OnLevelLoseOrExit(bool lose) override { LoseOrExit(lose, true); }
    void LoseOrExit(bool lose, bool countLoss);

private:
    Engine::Vec2 GetFieldOffset() const override { return {}; }
    void TellFirstLevel(std::string_view) override {}
    void OnAttempt() override {}
};

}  // namespace Games
