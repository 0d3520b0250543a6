#pragma once
#include "popups/loot/LootFlyEffect.h"
#include "wealth/rewards/RewardItem.h"
#include <memory>
#include <span>

namespace Games {

/// How the loot of a kind of reward flies.
struct LootKind {
    RewardType Type;
    int SortingOrder;  // the highest flies first
    std::string_view FlyingView;
    bool OneView;                            // whatever the amount
    Engine::SceneObject* (*GetFlyTarget)();  // on the panel that counts it; none when it isn't shown
};

/// A reward that is the player's already and still has to be seen arriving. What it gives stays hidden from the panels
/// until the first of it lands, or it is destroyed.
class Loot {
public:
    /// None for what doesn't fly.
    static std::unique_ptr<Loot> TryCreate(const RewardItem& item);
    ~Loot();

    int SortingOrder() const { return kind.SortingOrder; }
    bool TryMerge(Loot& other);

    void PlayFlyEffect(Engine::SceneObject* parent);
    /// The rest of the flight takes a moment.
    void SkipFlyEffect() { Effect.Skip(); }
    LootFlyEffect Effect;

private:
    Loot(const LootKind& kind, std::unique_ptr<Games::RewardItem> item);
    void OnFlyToTarget();
    void PlayTargetEffect();
    void ShowValue();

    const LootKind& kind;
    std::unique_ptr<Games::RewardItem> RewardItem;
    Engine::Ref<Engine::SceneObject> Target;
    Engine::Vec3 TargetDefaultScale{1, 1, 1};
    YarTween* Tween = nullptr;
    bool valueHidden = true;
};

}  // namespace Games
