/*
 * Shows a reward that has already been given as views flying to its counter. Creating a Loot hides
 * the amount, and the first landing or the destructor reveals it, whichever comes first; a flag
 * keeps that to one time. Loots of one type can be merged before they fly.
 */
#include "popups/loot/Loot.h"
#include "core/Game.h"
#include "core/SoundsManager.h"
#include "engine/Camera.h"
#include "engine/Random.h"
#include "interface/effects/SwellEffect.h"
#include "locations/home/HomeScreenPanelsList.h"
#include "wealth/rewards/RewardCount.h"

namespace Games {

// Only counted rewards with a positive count and a look of their own pass. PlayFlyEffect relies on
// this when it casts the item without a check.
std::unique_ptr<Loot> Loot::TryCreate(const RewardItem& item) {
    auto* counted = dynamic_cast<const RewardCount*>(&item);
    if (!counted || counted->Count <= 0) return nullptr;  // nothing to see
    const LootLook* look = item.GetLootLook();
    return look ? std::unique_ptr<Loot>(new Loot(*look, item.Clone())) : nullptr;
}

Loot::Loot(const LootLook& look, std::unique_ptr<RewardItem> item) : look(look), rewardItem(std::move(item)) {
    rewardItem->HideValue();
}
void Loot::ShowValue() {
    if (std::exchange(valueHidden, false)) rewardItem->ShowValue();
}

bool Loot::TryMerge(Loot& other) {
    if (rewardItem->Type != other.rewardItem->Type) return false;
    rewardItem->Merge(*other.rewardItem);
    other.valueHidden = false;  // it is hidden with this one's
    return true;
}

void Loot::PlayFlyEffect(Engine::SceneObject* parent) {
    Engine::Rect view = Engine::Camera::GetView();
    // World units for one screen pixel, so the random shift is up to 50 pixels either way: a view
    // 10 wide on a screen of 1000 gives .01, and a shift of up to .5.
    float pixel = view.width / Engine::Screen::GetSize().x;
    Engine::Vec2 from{
        view.x + view.width / 2 + Engine::Random::Range(-50.f, 50.f) * pixel, view.y + view.height * 600 / 1920};
    if (auto panel = rewardItem->GetFlyTarget()) target = HomeScreenPanelsList::FindRewardFlyTarget(*panel);
    Effect.OnFlyToTargetListeners.Add(this, &Loot::OnFlyToTarget);
    const int count = look.Shown == LootLook::Amount::One ? 1 : static_cast<const RewardCount&>(*rewardItem).Count;
    LootFlyEffectData data{from, target, parent, look.FlyingView};
    if (look.Shown != LootLook::Amount::Each) data.MaxViews = 1;
    data.Spiral = look.Spiral;
    if (look.FlyingView == "LootFlyingView") data.Icon = rewardItem->GetLootIconTexture();
    // What the double period brought is told by itself.
    const auto* doubled = dynamic_cast<const RewardCountWithMultiply*>(rewardItem.get());
    // A count of 10 with a MultiplyKoff of 2 flies as 5 and a bonus of 5. When just one is shown,
    // 1 / 2 rounds down to 0, so nothing is split off.
    const int bonus = doubled && doubled->MultiplyKoff > 1 ? count / doubled->MultiplyKoff : 0;
    Effect.Play(data, count - bonus, bonus);
}

void Loot::OnFlyToTarget() {
    // Only the first landing counts: later ones neither swell the target nor play the sound again.
    Effect.OnFlyToTargetListeners.Remove(this, &Loot::OnFlyToTarget);
    if (target) SwellEffect::Play(target.Get());
    Game::Sounds->Play("pick_loot_sound");
    ShowValue();
}

}  // namespace Games
