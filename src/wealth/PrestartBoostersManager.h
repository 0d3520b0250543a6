#pragma once
#include "engine/Event.h"
#include "wealth/BoosterStates.h"
#include "wealth/PrestartBoosterSettings.h"

namespace Games {

/// Stock of the boosters that are chosen before a level.
class PrestartBoostersManager {
public:
    PrestartBoostersSettingsDict Settings;
    Engine::Event<PrestartBoosterId> OnChangeListeners;

    void ReadSettings(std::string_view json) { Settings.Read(json); }

    int GetCount(PrestartBoosterId id) const;
    void SetCount(PrestartBoosterId id, int count);
    void Add(PrestartBoosterId id, int count) { SetCount(id, CountManager::Sum(GetCount(id), count)); }
    /// It was dropped on the board; nothing is spent when it was taken while it cost nothing.
    void TryUseOne(PrestartBoosterId id, bool takenByAmulet = false);

    void AddInfin(PrestartBoosterId id, int secs);
    void RemoveInfin(PrestartBoosterId id);
    bool IsInfin(PrestartBoosterId id) { return states.Get(id).Infin.IsActiveNow(); }
    std::int64_t CalcInfinLeftSecs(PrestartBoosterId id) { return states.Get(id).Infin.CalcLeftVisible(); }

    int CalcAllCountsInCoins() const;
    static std::string GetIconBtn(PrestartBoosterId id) { return "icon_prestart_booster_" + std::to_string(int(id)); }
    static std::string GetIconPopup(PrestartBoosterId id) { return GetIconBtn(id); }

    void Clear() { states.Clear(); }
    void ReadStates(const Engine::Json& data) { states.ReadStates(data); }
    Engine::Json GetStates() const { return states.GetStates(); }

private:
    StatesDict<PrestartBoosterId, PrestartBoosterStates> states;
};

}  // namespace Games
