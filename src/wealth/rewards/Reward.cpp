/*
 * Turns JSON into a list of reward items, credits them and merges or sorts them. Rewards made by
 * TryCreate are handed to RewardsManager, so callers hold plain pointers they must not delete.
 */
#include "wealth/rewards/Reward.h"
#include "core/Game.h"
#include "engine/Log.h"
#include "engine/SceneObject.h"
#include "foundation/utils/EnumUtils.h"
#include "wealth/RewardsManager.h"
#include "wealth/rewards/RewardItemFactory.h"
#include <algorithm>

namespace Games {

Reward* Reward::TryCreate(const Engine::Json& json) {
    // Items win over an Id: a shared reward is looked up just when the list is empty.
    if (json["Items"].Size() == 0) return json["Id"].Int() > 0 ? Game::Rewards->Find(json["Id"].Int()) : nullptr;
    auto reward = std::make_unique<Reward>();
    // If an item throws here, the unfinished reward is freed and never reaches the manager.
    reward->Init(json);
    return Game::Rewards->Keep(std::move(reward));
}

void Reward::Init(const Engine::Json& json) {
    Id = json["Id"].Int();
    for (const Engine::Json& itemJson : json["Items"].Items()) {
        auto item = RewardItemFactory::Create(EnumUtils::ToEnum<RewardType>(itemJson["Type"].Text()));
        item->Init(itemJson);
        if (const Engine::Json& count = itemJson["Count"]; count.IsText())
            Engine::Log::Error("The Count \"{0}\" of a reward is no number", count.Text());
        Items.push_back(std::move(item));
    }
}

// An item that fails, or whose panel does, doesn't cost the player the others.
void Reward::Take() {
    for (auto& item : Items) Engine::Scene::Guard([&] { item->Take(); });
}

void Reward::TakeLoot() {
    for (auto& item : Items) Engine::Scene::Guard([&] { item->TakeByLoot(); });
    // Listeners hear of the loot after the items have been credited.
    Game::Rewards->OnLootListeners(*this);
}

void Reward::Merge(const RewardItem& item) {
    // Items that refuse to merge, such as timestamps, are appended as copies.
    auto same = std::ranges::find_if(Items, [&](auto& mine) { return mine->CanMerge(item); });
    if (same != Items.end()) (*same)->Merge(item);
    else Items.push_back(item.Clone());
}

void Reward::Merge(const Reward& reward) {
    for (const auto& item : reward.Items) Merge(*item);
}

void Reward::SortItems() {
    // Items that compare equal may change places, as this sort isn't stable.
    std::ranges::sort(Items, [](const auto& a, const auto& b) { return a->Compare(*b) < 0; });
}

}  // namespace Games
