#pragma once
#include <cstdint>
#include <memory>

namespace Games {

class Field;
class M3LocationData;
class PurchaseSettings;
class Reward;

/// What happens in the game, for the events that count it. None runs yet.
class YarEventsManagerLogic {
public:
    // `resetTime` is when the level was prepared: an event that began later doesn't count it.
    void UpdateAfterStartLevel(std::int64_t resetTime) {}
    void UpdateAfterWinLevel(std::int64_t resetTime) {}
    void UpdateAfterLoseLevel() {}
    /// Adds what events want collected in the level.
    void PrepareM3LocationData(M3LocationData& data) {}
    /// Doubles what counts double while such a period runs.
    void TryMultiplyReward(Reward& reward) {}
    /// Grants what an event sold for that purchase.
    bool TryAcceptLostPurchase(const PurchaseSettings& settings) { return false; }
    /// What events pay for a won level; none for most.
    std::unique_ptr<Reward> TryCreateRewardAfterWin(const M3LocationData& data, const Field& field);
};

}  // namespace Games
