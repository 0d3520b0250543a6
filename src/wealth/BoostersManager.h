#pragma once
#include "engine/Event.h"
#include "popups/BoosterRewardPopup.h"
#include "wealth/BoosterSettings.h"
#include "wealth/BoosterStates.h"

namespace Games {

/// Stock of the tools that are used inside a level.
class BoostersManager {
public:
    BoostersSettingsDict Settings;
    Engine::Event<> OnChangeListeners;

    int GetCount(BoosterId id) const;
    int GetNumUsed(BoosterId id) const;
    void SetCount(BoosterId id, int count);
    void Add(BoosterId id, int count) { SetCount(id, CountManager::Sum(GetCount(id), count)); }
    static std::string GetIcon(BoosterId id) { return "icon_booster_" + std::to_string(int(id)); }
    /// It was applied in a level of that number: at its own level it costs nothing.
    void UseOne(BoosterId id, int levelNumber);
    int CalcAllCountsInCoins() const;
    /// Explains the first tool that the player can use and knows nothing of. False when there is none.
    bool TryOpenAboutBoosterPopup(Engine::Call<void()> onComplete);
    /// Gives the first ones of all tools that are new to the player. False when there are none.
    bool TryOpenRewardPopup(Engine::Call<void()> onComplete);

    void ReadStates(const Engine::Json& data) { states.ReadStates(data); }
    Engine::Json GetStates() const { return states.GetStates(); }

private:
    StatesDict<BoosterId, BoosterStates> states;
    BoosterRewardPopup rewardPopup;
};

}  // namespace Games
