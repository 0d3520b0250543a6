#include "popups/loot/LootManager.h"
#include "analytics/StatisticsManager.h"
#include "core/Game.h"
#include "interface/InterfacesManager.h"
#include "locations/GlintmereM3Location.h"
#include "locations/Homescreen.h"
#include "locations/LocationsManager.h"
#include "wealth/RewardsManager.h"
#include <algorithm>

namespace Games {

std::vector<std::string> LootManager::GetResIds() {
    return {"LootFlyingView", "LootFlyingCoinView", "LootFlyingLivesInfinView", "LootFlyingYarEventsX2View",
        "LootCounterView", "LootDropScreen"};
}

LootManager::LootManager() {
    Game::Rewards->OnLootListeners.Add(this, &LootManager::AddLoot);
    Display.OnOpenedListeners.Add(this, &LootManager::OnDisplayOpened);
    Display.OnClickListeners.Add(this, &LootManager::OnDisplayClick);
}
LootManager::~LootManager() { Game::Rewards->OnLootListeners.Remove(this, &LootManager::AddLoot); }

void LootManager::AddLoot(const Reward& reward) {
    for (const auto& item : reward.Items) {
        auto loot = Loot::TryCreate(*item);
        if (!loot || std::ranges::any_of(LootToDrop, [&](auto& queued) { return queued->TryMerge(*loot); })) continue;
        auto after = std::ranges::upper_bound(
            LootToDrop, loot->SortingOrder(), {}, [](auto& queued) { return queued->SortingOrder(); });
        LootToDrop.insert(after, std::move(loot));
    }
}

bool LootManager::TryDrop() {
    if (!LootDropped.empty()) return true;
    if (LootToDrop.empty()) return false;
    if (Game::Locations->Created(LocationId::M3) && Game::Locations->M3().Data.LevelNumber == 1) {
        Game::Statistics->FTUEEvent("HomeScreenReturn");
        Game::Statistics->TrackHomeScreenAfterLevel1();
    }
    Locker.Lock();
    auto* home = dynamic_cast<Homescreen*>(Game::Locations->Current());
    Display.Open(home ? home->Panels() : nullptr);
    return true;
}

void LootManager::DropNext() {
    if (LootToDrop.empty()) return;
    Loot* loot = DroppingLoot = LootDropped.emplace_back(std::move(LootToDrop.back())).get();
    LootToDrop.pop_back();
    loot->Effect.OnHalfViewsFlyToTargetListeners.Add(this, &LootManager::OnHalfLanded);
    loot->Effect.OnFlyCompleteListeners.Add([this, loot] { OnComplete(loot); });
    loot->PlayFlyEffect(&Game::Interfaces->CanvasLoot()->GetObject());
}
void LootManager::OnHalfLanded() {
    DroppingLoot = nullptr;
    DropNext();
}
void LootManager::OnDisplayClick() {
    if (DroppingLoot) DroppingLoot->SkipFlyEffect();
}

void LootManager::OnComplete(const Loot* loot) {
    std::erase_if(LootDropped, [loot](auto& dropped) { return dropped.get() == loot; });
    if (!DroppingLoot && LootDropped.empty()) Complete();
}
void LootManager::Complete() {
    Display.Close();
    Locker.Unlock();
}

void LootManager::StopDrop() {
    Display.Close();
    DroppingLoot = nullptr;
    LootToDrop.clear();
    LootDropped.clear();
    Locker.Unlock();
}

}  // namespace Games
