#include "popups/loot/Loot.h"
#include "core/Game.h"
#include "core/SoundsManager.h"
#include "engine/Camera.h"
#include "engine/Random.h"
#include "locations/home/HomeScreenPanelsList.h"
#include "wealth/rewards/RewardCount.h"

namespace Games {

std::unique_ptr<Loot> Loot::TryCreate(const Games::RewardItem& item) {
    auto* counted = dynamic_cast<const RewardCount*>(&item);
    if (!counted || counted->Count <= 0) return nullptr;  // nothing to see
    const LootLook* look = item.GetLootLook();
    return look ? std::unique_ptr<Loot>(new Loot(*look, item.Clone())) : nullptr;
}

Loot::Loot(const LootLook& look, std::unique_ptr<Games::RewardItem> item) : look(look), RewardItem(std::move(item)) {
    RewardItem->HideValue();
}
Loot::~Loot() {
    ShowValue();
    if (Tween && Target) Target->GetTransform().SetLocalScale(TargetDefaultScale);
}

void Loot::ShowValue() {
    if (std::exchange(valueHidden, false)) RewardItem->ShowValue();
}

bool Loot::TryMerge(Loot& other) {
    if (RewardItem->Type != other.RewardItem->Type) return false;
    RewardItem->Merge(*other.RewardItem);
    other.valueHidden = false;  // it is hidden with this one's
    return true;
}

void Loot::PlayFlyEffect(Engine::SceneObject* parent) {
    Engine::Rect view = Engine::Camera::GetView();
    float pixel = view.width / Engine::Screen::GetSize().x;
    Engine::Vec2 from{
        view.x + view.width / 2 + Engine::Random::Range(-50.f, 50.f) * pixel, view.y + view.height * 600 / 1920};
    if (auto panel = RewardItem->GetFlyTarget()) Target = HomeScreenPanelsList::FindRewardFlyTarget(*panel);
    if (Target) TargetDefaultScale = Target->GetTransform().GetLocalScale();
    Engine::Vec2 to = Target ? Engine::Vec2(Target->GetTransform().GetPosition()) : Engine::Vec2();
    Effect.OnFlyToTargetListeners.Add(this, &Loot::OnFlyToTarget);
    const int count = dynamic_cast<RewardInfin*>(RewardItem.get())
        ? 1
        : static_cast<const RewardCount&>(*RewardItem).Count;  // a time is one thing
    LootFlyEffectData data{from, to, parent, look.FlyingView};
    if (look.OneView) data.MaxViews = 1;
    if (look.FlyingView == "LootFlyingView") data.Icon = RewardItem->GetLootIconTexture();
    Effect.Play(data, count);
}

void Loot::OnFlyToTarget() {
    Effect.OnFlyToTargetListeners.Remove(this, &Loot::OnFlyToTarget);
    if (Target) PlayTargetEffect();
    Game::Sounds->Play("pick_loot_sound");
    ShowValue();
}
void Loot::PlayTargetEffect() {
    auto grow = [this](float by) {
        Target->GetTransform().SetLocalScale(
            {TargetDefaultScale.x * by, TargetDefaultScale.y * by, TargetDefaultScale.z});
    };
    Tween.Reset();
    Tween->FromTo(grow, 1, 1.1f, .1f).SetEase(EaseType::QuadIn);
    Tween->FromTo(grow, 1.1f, 1, .15f).SetDelay(.1f).SetEase(EaseType::QuadOut);
}

}  // namespace Games
