#pragma once
#include "engine/SceneObject.h"
#include "events/mini_event/PickingRubiesSettings.h"
#include "foundation/tweens/OwnTween.h"
#include "interface/buttons/InteractiveObject.h"
#include <span>
#include <string>
#include <vector>

namespace Games {

class RewardItem;

/// A tier's reward: the picture and count of its only item, or the box or chest that holds them. A tap tells what is
/// inside.
class PickingRubiesRewardView {
public:
    static constexpr std::string_view SimplePrefab = "PickingRubiesSimpleRewardView",
                                      GiftPrefab = "PickingRubiesGiftRewardView";
    static std::vector<std::string> GetIdsToLoad();
    static std::string_view GetIconByViewType(PickingRubiesRewardViewType type);

    /// The items must outlast it.
    PickingRubiesRewardView(
        PickingRubiesRewardViewType type, std::vector<RewardItem*> items, Engine::SceneObject* parent);
    /// None for a tier without a reward.
    static std::unique_ptr<PickingRubiesRewardView> TryCreate(
        const PickingRubiesRewardSettings* tier, Engine::SceneObject* parent);
    PickingRubiesRewardView(const PickingRubiesRewardView&) = delete;
    ~PickingRubiesRewardView();

    Engine::SceneObject* SceneObject() const { return sceneObject.Get(); }
    std::span<RewardItem* const> Items() const { return items; }
    bool IsGift() const { return type != PickingRubiesRewardViewType::Simple; }
    void SetTooltipEnabled(bool on);
    /// The box or chest shows what is inside.
    void Open();
    /// The ribbon with the number drops off a lone item and slips away behind it.
    void HideRibbon(float duration);
    /// Drags that begin on it scroll that view.
    void SetScrollRect(Engine::ScrollView* view) { button->SetScrollRect(view); }

private:
    void ShowTooltip();
    PickingRubiesRewardViewType type;
    std::vector<RewardItem*> items;
    Engine::Ref<Engine::SceneObject> sceneObject;
    Engine::Ref<InteractiveObject> button;
    OwnTween tween;
};

}  // namespace Games
