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
        "LootFlyingStarView", "LootCounterView", "LootDropScreen"};
}

LootManager::LootManager() {
    Game::Rewards->OnLootListeners.Add(this, &LootManager::AddLoot);
    gemsPanels.Add(&gems);
    display.OnOpenedListeners.Add(this, &LootManager::OnDisplayOpened);
    display.OnClickListeners.Add(this, &LootManager::OnDisplayClick);
}
LootManager::~LootManager() { Game::Rewards->OnLootListeners.Remove(this, &LootManager::AddLoot); }

void LootManager::AddLoot(const Reward& reward) {
    for (const auto& item : reward.Items) {
        auto loot = Loot::TryCreate(*item);
        if (!loot || std::ranges::any_of(lootToDrop, [&](auto& queued) { return queued->TryMerge(*loot); })) continue;
        auto after = std::ranges::upper_bound(
            lootToDrop, loot->SortingOrder(), {}, [](auto& queued) { return queued->SortingOrder(); });
        lootToDrop.insert(after, std::move(loot));
    }
}

bool LootManager::TryDrop() {
    if (!lootDropped.empty()) return true;
    if (lootToDrop.empty()) return false;
    if (Game::Locations->Created(LocationId::M3) && Game::Locations->M3().Data.LevelNumber == 1) {
        Game::Statistics->FTUEEvent("HomeScreenReturn");
        Game::Statistics->TrackHomeScreenAfterLevel1();
    }
    locker.Lock();
    auto* home = dynamic_cast<Homescreen*>(Game::Locations->Current());
    HomeScreenPanelsList* panels = home ? home->Panels() : nullptr;
    display.Open(panels);
    if (auto* main = dynamic_cast<HomeScreenPanels*>(panels)) gems.MoveTo({0, -main->AwningLower()});
    if (std::ranges::any_of(lootToDrop, &Loot::IsGems)) gemsPanels.Open();
    return true;
}

void LootManager::DropNext() {
    if (lootToDrop.empty()) return;
    Loot* loot = droppingLoot = lootDropped.emplace_back(std::move(lootToDrop.back())).get();
    lootToDrop.pop_back();
    loot->Effect.OnHalfViewsFlyToTargetListeners.Add(this, &LootManager::OnHalfLanded);
    loot->Effect.OnFlyCompleteListeners.Add([this, loot] { OnComplete(loot); });
    loot->PlayFlyEffect(&Game::Interfaces->CanvasLoot()->GetObject());
}
void LootManager::OnHalfLanded() {
    droppingLoot = nullptr;
    DropNext();
}
void LootManager::OnDisplayClick() {
    if (droppingLoot) droppingLoot->SkipFlyEffect();
}

void LootManager::OnComplete(const Loot* loot) {
    std::erase_if(lootDropped, [loot](auto& dropped) { return dropped.get() == loot; });
    if (!droppingLoot && lootDropped.empty()) Complete();
}
void LootManager::Complete() {
    display.Close();
    gemsPanels.Close();
    locker.Unlock();
}

void LootManager::StopDrop() {
    display.Close();
    gemsPanels.Close();
    droppingLoot = nullptr;
    lootToDrop.clear();
    lootDropped.clear();
    locker.Unlock();
}

}  // namespace Games
