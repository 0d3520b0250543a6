#pragma once
#include <cstdint>
#include <memory>

namespace Games {

class Field;
class M3LocationData;
class PurchaseSettings;
class Reward;

/// What happens in the game, for the events that count it.
class YarEventsManagerLogic {
public:
    // `time` is when the level was prepared: an event that began later doesn't count it.
    void UpdateAfterStartLevel(std::int64_t time);
    void UpdateAfterWinLevel(std::int64_t time);
    void UpdateAfterLoseLevel();
    /// Adds what events want collected in the level.
    void PrepareM3LocationData(M3LocationData& data);
    /// Doubles what counts double when such a period ran as the level began.
    void TryMultiplyReward(Reward& reward);
    /// Grants what an event sold for that purchase.
    const Reward* TryAcceptLostPurchase(const PurchaseSettings& settings);
    /// What events pay for a won level; none for most.
    std::unique_ptr<Reward> TryCreateRewardAfterWin(const M3LocationData& data, const Field& field);
};

/// What events show on the home screen by themselves. True when one has shown something.
class YarEventsManagerPopups {
public:
    bool TryShowRewardEffects();
    bool TryOpenPopup();
};

}  // namespace Games
