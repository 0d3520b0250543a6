/*
 * Shows one reward as a single item with its label or as a closed box or chest, and tells on a tap
 * what is inside. TryCreate sorts out rewards that have nothing to show, so the other methods can
 * count on at least one item. The view owns its scene object but only points to the items, so the
 * reward has to outlive it.
 */
#include "events/mini_event/PickingRubiesRewardView.h"
#include "core/Game.h"
#include "core/SoundsManager.h"
#include "core/TextsManager.h"
#include "events/YarEventsManager.h"
#include "foundation/resources/Res.h"
#include "interface/tooltips/TooltipManager.h"
#include "wealth/rewards/Reward.h"
#include <algorithm>

namespace Games {

std::vector<std::string> PickingRubiesRewardView::GetIdsToLoad() {
    std::vector<std::string> ids{std::string(SimplePrefab), std::string(GiftPrefab)};
    // Runs to ChestSilver, so that has to stay the last type. Each icon is loaded closed and open,
    // because Open changes the sprite by adding the same ending to its name.
    for (int type = 1; type <= int(PickingRubiesRewardViewType::ChestSilver); type++)
        for (const char* state : {"", "_open"})
            ids.push_back(std::string(GetIconByViewType(static_cast<PickingRubiesRewardViewType>(type))) + state);
    return ids;
}
std::string_view PickingRubiesRewardView::GetIconByViewType(PickingRubiesRewardViewType type) {
    // Indexed by the type, so the order has to match the enum.
    static constexpr std::string_view icons[] = {"", "icon_box_large", "icon_box_medium", "icon_box_small",
        "icon_chest_bronze", "icon_chest_gold", "icon_chest_silver"};
    return icons[std::size_t(type)];
}

std::unique_ptr<PickingRubiesRewardView> PickingRubiesRewardView::TryCreate(
    const PickingRubiesRewardSettings* tier, Engine::SceneObject* parent) {
    if (!tier || !tier->Reward) return nullptr;
    std::vector<RewardItem*> items;
    // Items without an icon are left out, and they don't count when it is decided whether there
    // are several. If none remains there is no view at all.
    for (const auto& item : tier->Reward->Items)
        if (item->HasIconTexture()) items.push_back(item.get());
    if (items.empty()) return nullptr;
    return std::make_unique<PickingRubiesRewardView>(tier->RewardViewType, std::move(items), parent);
}

PickingRubiesRewardView::PickingRubiesRewardView(
    PickingRubiesRewardViewType type, std::vector<RewardItem*> items, Engine::SceneObject* parent)
    : type(type),
      items(std::move(items)),
      sceneObject(Res::Prefabs->Instantiate(IsGift() ? GiftPrefab : SimplePrefab, parent)) {
    auto* icon = sceneObject->Need<Engine::Image>("Icon");
    if (IsGift()) {
        icon->SetSprite(GetIconByViewType(type));
    } else {
        // The parameter has the same name as the member and has been moved from, so the items must
        // be read through this.
        icon->SetSprite(this->items[0]->GetIconTexture());
        sceneObject->Need<Engine::Text>("Label")->SetText(this->items[0]->GetIconText());
    }
    button = sceneObject->Get<InteractiveObject>();
    button->OnClickListeners.Add(this, &PickingRubiesRewardView::ShowTooltip);
    SetTooltipEnabled(true);
}
PickingRubiesRewardView::~PickingRubiesRewardView() {
    // The object may already be gone, for example along with its parent. Otherwise a tooltip that
    // points at it is hidden first, so that it doesn't outlive its target.
    if (!sceneObject) return;
    if (Game::Tooltip && Game::Tooltip->IsTargetEqual(sceneObject.Get())) Game::Tooltip->Hide();
    sceneObject->Destroy();
}

void PickingRubiesRewardView::SetTooltipEnabled(bool on) {
    // A lone item says all by its picture, but for the double rewards.
    bool tells = items.size() > 1 || items[0]->Type == RewardType::YarEventsX2;
    // Both have to hold: switching the tooltip on for a lone item of another type still leaves the
    // button disabled.
    button->SetEnabled(on && tells);
}
void PickingRubiesRewardView::Open() {
    if (IsGift()) sceneObject->Need<Engine::Image>("Icon")->SetSprite(std::string(GetIconByViewType(type)) + "_open");
}
// Folds the ribbon away in two halves. With .4 seconds it sinks by 30 and shrinks to .6 within .2,
// then rises back to its place and shrinks to nothing in the other .2. In between it becomes the
// first sibling, so it goes up behind the rest. A view without a ribbon does nothing.
void PickingRubiesRewardView::HideRibbon(float duration) {
    Engine::SceneObject* ribbon = sceneObject->Find("Ribbon");
    if (!ribbon) return;
    const float half = duration / 2;
    const Engine::Vec2 place = ribbon->GetTransform().GetLocalPosition().XY(), low = place - Engine::Vec2(0, 30);
    tween.Reset();
    tween->Scale(ribbon, 1, .6f, half).SetEase(EaseType::SineOut);
    tween->Move(ribbon, low, half).SetEase(EaseType::SineOut);
    // The ribbon may be destroyed before the half is over, so the callback holds a Ref and asks it
    // first.
    tween->DoAfter(half, [ribbon = Engine::Ref(ribbon)] {
        if (ribbon) ribbon->SetAsFirstSibling();
    });
    tween->Scale(ribbon, .6f, 0, half).SetDelay(half).SetEase(EaseType::SineOut);
    tween->Move(ribbon, low, place, half).SetDelay(half).SetEase(EaseType::SineOut);
}
void PickingRubiesRewardView::ShowTooltip() {
    Game::Sounds->Play("click_sound");
    std::vector<TooltipItem> inside;
    if (items.size() > 1) {
        // Sorts the view's own list for good, not the one in the reward.
        std::ranges::sort(items, [](const RewardItem* a, const RewardItem* b) { return a->Compare(*b) < 0; });
        for (const RewardItem* item : items)
            inside.push_back({item->GetTooltipIconTexture(), item->GetTooltipIconText()});
        return Game::Tooltip->Show({}, std::move(inside), sceneObject.Get(), {0, 100});
    }
    // A lone item gets here only as the double rewards, since the button is disabled for the
    // others. The list then names what is doubled.
    for (std::string& icon : Game::YarEvents->X2.GetMultiplyItemsIcons()) inside.push_back({std::move(icon), "×2"});
    Game::Tooltip->Show(Game::Texts->Get("YarEventsX2Tooltip_Text"), std::move(inside), sceneObject.Get(), {0, 100});
}

}  // namespace Games
