#include "wealth/PrestartBoostersManager.h"
#include "engine/Log.h"

namespace Games {

int PrestartBoostersManager::GetCount(PrestartBoosterId id) const {
    auto* found = states.Find(id);
    return found ? found->Count : 0;
}

void PrestartBoostersManager::SetCount(PrestartBoosterId id, int count) {
    states.Get(id).Count = count;
    OnChangeListeners(id);
}

void PrestartBoostersManager::TryUseOne(PrestartBoosterId id, bool takenByAmulet) {
    if (takenByAmulet) return;
    PrestartBoosterStates& stock = states.Get(id);
    if (stock.Count <= 0) return Engine::Log::Error("Using prestart booster without count");
    stock.NumUsed++;
    stock.Count--;
    OnChangeListeners(id);
}

void PrestartBoostersManager::AddInfin(PrestartBoosterId id, int secs) {
    states.Get(id).Infin.Add(secs);
    OnChangeListeners(id);
}

void PrestartBoostersManager::RemoveInfin(PrestartBoosterId id) {
    states.Get(id).Infin.Clear();
    OnChangeListeners(id);
}

int PrestartBoostersManager::CalcAllCountsInCoins() const {
    StockWorth worth;
    for (const PrestartBoosterSettings* settings : Settings.GetWithPrice())
        worth.Add(GetCount(settings->Id), *settings->Buying);
    return worth.InCoins();
}

}  // namespace Games
