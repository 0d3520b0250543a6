#include "wealth/BoostersManager.h"
#include "engine/Log.h"
#include "interface/popups/InformationPopups.h"

namespace Games {

int BoostersManager::GetCount(BoosterId id) const {
    auto* found = states.Find(id);
    return found ? found->Count : 0;
}

int BoostersManager::GetNumUsed(BoosterId id) const {
    auto* found = states.Find(id);
    return found ? found->NumUsed : 0;
}

void BoostersManager::SetCount(BoosterId id, int count) {
    states.Get(id).Count = count;
    OnChangeListeners();
}

void BoostersManager::UseOne(BoosterId id, int levelNumber) {
    const BoosterSettings* settings = Settings.Find(id);
    BoosterStates& stock = states.Get(id);
    if (!settings || !settings->IsFreeAtLevel(levelNumber)) {
        if (stock.Count > 0) stock.Count--;
        else Engine::Log::Error("Using booster without count");
    }
    stock.NumUsed++;
    OnChangeListeners();
}

bool BoostersManager::TryOpenAboutBoosterPopup(Engine::Call<void()> onComplete) {
    for (const auto& [id, settings] : Settings.GetAll())
        if (settings.AboutPopup && settings.AboutPopup->IsEnabled()) {
            AboutBoosterPopup::Open(id, std::move(onComplete));
            return true;
        }
    return false;
}

bool BoostersManager::TryOpenRewardPopup(Engine::Call<void()> onComplete) {
    std::vector<const BoosterSettings*> gifts;
    for (const auto& [id, settings] : Settings.GetAll())
        if (settings.RewardAccess && settings.RewardAccess->IsEnabled()) gifts.push_back(&settings);
    if (gifts.empty()) return false;
    rewardPopup.Open(std::move(gifts), std::move(onComplete));
    return true;
}

int BoostersManager::CalcAllCountsInCoins() const {
    StockWorth worth;
    for (const auto& [id, settings] : Settings.GetAll()) worth.Add(GetCount(id), settings.Buying);
    return worth.InCoins();
}

}  // namespace Games
