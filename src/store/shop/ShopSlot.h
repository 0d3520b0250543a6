#pragma once
#include "engine/Call.h"
#include "engine/SceneObject.h"
#include "foundation/tweens/OwnTween.h"
#include "store/shop/ShopSettings.h"

namespace Games {

class ShineEffect;

/// What a page shows of one offer; without a price it is the button that leads to the other page.
struct ShopPopupSlotData {
    int SlotId = 0;
    std::string Prefab;
    ShopSlotUIType SlotType = ShopSlotUIType::More;
    std::string HeaderTextId, LabelTextId;  // empty ones aren't shown
    const Games::Reward* Reward = nullptr;
    const Games::Price* Price = nullptr;
    int CoinsAmount = 0;
};

/// An offer on the shop's list. It fills those parts that its template has:
/// Header, Label/Text, Ads/Icon, Coins/Text, Coins/Icon, Slots/Slots1/Rewards, Slots/Slots2/Rewards (as many
/// ShopRewardViews as a row may hold), BtnBuy, BtnMore.
class ShopSlot {
public:
    static constexpr float AppearAnimDuration = .35f, DisappearAnimDuration = .25f;

    /// One that waits, view and all, or a new one.
    static ShopSlot* Create(const ShopPopupSlotData& data);
    void Kill();

    ShopPopupSlotData SlotData;

    void Show(Engine::SceneObject* parent, ShineEffect& shine);
    bool IsShowed() const { return view && view->IsActiveInScene(); }
    void PlayAppearAnim(float delay);
    void PlayDisappearAnim(float delay);

    ShopSlot() = default;
    ShopSlot(const ShopSlot&) = delete;
    ~ShopSlot();

private:
    void CreateView();
    void UpdateView(ShineEffect& shine);
    void UpdateRewards();
    void StopAnim();
    void OnClick();

    Engine::Ref<Engine::SceneObject> view;
    OwnTween animTween;
};

}  // namespace Games
