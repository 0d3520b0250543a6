#pragma once
#include "engine/Event.h"
#include "events/YarEventStates.h"
#include <memory>
#include <string>

namespace Games {

class Field;
class M3LocationData;
class PurchaseSettings;
class Reward;
class RewardCountWithMultiply;

/// What a settings file says of an event; each kind adds its own.
struct YarEventSettings {
    virtual ~YarEventSettings() = default;
    bool Enabled = true;
    /// Credits what was sold for that purchase, also when the event has ended since, and gives it.
    virtual const Reward* TryAcceptLostPurchase(YarEventSharedId sid, const PurchaseSettings& purchase) const {
        return nullptr;
    }
};

/// An event that runs now. It lives from its start, or from the reading of the save, until its time is over or it is
/// won.
///
/// The rest of the game doesn't know the kinds: it tells every running event what happens, and each answers what it
/// cares for.
class YarEvent {
public:
    YarEvent(YarEventSharedId sid, YarEventStates& states) : SharedId(sid), BaseStates(states) {}
    YarEvent(const YarEvent&) = delete;
    virtual ~YarEvent() = default;

    const YarEventSharedId SharedId;
    YarEventStates& BaseStates;

    bool Completed() const { return BaseStates.Status == YarEventStatus::Completed; }
    std::int64_t StartTime() const { return BaseStates.StartTime; }
    std::int64_t EndTime() const { return BaseStates.EndTime; }
    /// The part of the goal that is reached; 1 when all is.
    virtual float GetProgress() const = 0;

    /// It leaves the running events, over or not. Who shows it lets go of it.
    Engine::Event<> OnDestroyListeners;
    /// Every frame: ends what is over.
    virtual void TryComplete();
    void Complete();
    /// Its settings have switched it off.
    void CompleteDisabled();
    /// The object itself goes a little later, so this may be called from anywhere.
    void Destroy();

    // ---- Its run
    virtual void Start() {}
    virtual void TrackStart(std::int64_t time) {}
    virtual void TrackLeftTime(std::int64_t time) {}

    // ---- On the home screen, while nothing else has the player's attention. True when it has shown something.
    virtual bool TryShowRewardEffects() { return false; }
    virtual bool TryOpenPopup() { return false; }

    // ---- Levels
    virtual void PrepareM3LocationData(M3LocationData& data) {}
    virtual void UpdateAfterStartLevel(std::int64_t time) {}
    virtual void UpdateAfterWinLevel(std::int64_t time) {}
    virtual void UpdateAfterLoseLevel() {}
    /// What it pays for the level that was just won; none for nothing.
    virtual std::unique_ptr<Reward> TryCreateRewardAfterWin(const M3LocationData& data, const Field& field) {
        return nullptr;
    }

    /// What it counts double in a period of double rewards, as the picture shows it; empty for nothing.
    virtual std::string GetMultiplyItemIcon() const { return {}; }
};

}  // namespace Games
