#pragma once
#include "popups/loot/LootFlyEffect.h"
#include "wealth/rewards/RewardItem.h"
#include <memory>
#include <span>

namespace Games {

/// A reward that is the player's already and still has to be seen arriving. What it gives stays hidden from the panels
/// until the first of it lands, or it is destroyed.
class Loot {
public:
    /// None for what doesn't fly.
    static std::unique_ptr<Loot> TryCreate(const RewardItem& item);
    ~Loot() { ShowValue(); }

    bool IsGems() const { return rewardItem->Type == RewardType::Gems; }
    int SortingOrder() const { return look.SortingOrder; }
    bool TryMerge(Loot& other);

    void PlayFlyEffect(Engine::SceneObject* parent);
    /// The rest of the flight takes a moment.
    void SkipFlyEffect() { Effect.Skip(); }
    LootFlyEffect Effect;

private:
    Loot(const LootLook& look, std::unique_ptr<RewardItem> item);
    void OnFlyToTarget();
    void ShowValue();

    const LootLook& look;
    std::unique_ptr<RewardItem> rewardItem;
    Engine::Ref<Engine::SceneObject> target;
    bool valueHidden = true;
};

}  // namespace Games
