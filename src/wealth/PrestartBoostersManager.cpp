#include "wealth/PrestartBoostersManager.h"
#include "core/Game.h"
#include "engine/Log.h"
#include "tutorials/TutorialsManager.h"
#include <limits>

namespace Games {

int PrestartBoostersManager::GetCount(PrestartBoosterId id) const {
    auto* found = states.Find(id);
    return found ? found->Count : 0;
}

void PrestartBoostersManager::SetCount(PrestartBoosterId id, int count) {
    states.Get(id).Count = count;
    OnChangeListeners(id);
}

void PrestartBoostersManager::TryShowTutorial(int levelNumber) const {
    for (const auto& [id, settings] : Settings.GetAll())
        if (settings.Tutorial != TutorialId::None && settings.CanShowTutorial(levelNumber))
            return Game::Tutorial->Show(static_cast<int>(settings.Tutorial));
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
    std::int64_t sum = 0;
    for (const PrestartBoosterSettings* settings : Settings.GetWithPrice())
        sum += std::int64_t(GetCount(settings->Id)) * settings->Buying->UnitPriceInCoins;
    return static_cast<int>(std::min<std::int64_t>(sum, std::numeric_limits<int>::max()));
}

}  // namespace Games
