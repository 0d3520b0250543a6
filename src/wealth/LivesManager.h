#pragma once
#include "wealth/BuyingSettings.h"
#include "wealth/CountManager.h"
#include "wealth/ServerTimer.h"
#include <string_view>

namespace Games {

class ServerTime;

struct LivesSettings {
    int MaxCount = 0, RecoverDuration = 0;  // seconds for one life
    BuyingSettings Buying;
};

/// The player's lives. They recover one by one up to a maximum; a level attempt occupies one, which is returned when
/// the level is won and spent when it is lost.
class LivesManager : public CountManager {
public:
    LivesSettings Settings;
    InfinManager Infin;

    void ReadSettings(std::string_view json);
    int MaxLives() const { return maxLives; }
    void SetMaxCount(int max, bool useClamp);

    void Clear() override;
    void ReadStates(const Engine::Json& data) override;
    Engine::Json GetStates() const override;
    void SetCount(int value) override;

    /// Recovery goes on with the clock's every change. Settles a level that the last run didn't end.
    void StartUpdating(ServerTime* clock);
    bool IsRecovering() const { return count < maxLives; }
    bool IsRecoveringVisible() const { return CountVisible() < maxLives; }
    std::int64_t GetRecoverSecsLeft() const;
    void TryRefill();

    void Occupy();
    void ReturnOccupied();
    void SpendOccupied();
    bool LevelWasStartedButNotCompleted() const { return occupyTime > 0; }
    bool HasOccupied() const { return occupyTime > 0 && !Infin.IsActiveAt(occupyTime); }
    void ClearOccupyTime() { occupyTime = 0; }

    bool IsInfin() const { return Infin.IsActiveVisible(); }
    /// Refills the lives too. Hidden, all of it shows only after RemoveHiddenInfin.
    void AddInfin(std::int64_t secs, bool isHidden = false);
    void RemoveHiddenInfin(std::int64_t secs);
    std::int64_t CalcInfinLeft() const { return Infin.CalcLeftVisible(); }
    void ClearInfin() { Infin.Clear(); }

private:
    void Update();
    bool TryRecover();
    void Verify();
    void SettleOccupied();

    int maxLives = 0;
    std::int64_t recoverStartTime = 0, occupyTime = 0;
    ServerTime* serverTime = nullptr;
};

}  // namespace Games
