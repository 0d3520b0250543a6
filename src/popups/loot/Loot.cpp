#include "popups/loot/Loot.h"
#include "core/Game.h"
#include "core/SoundsManager.h"
#include "engine/Camera.h"
#include "engine/Random.h"
#include "events/mini_event/PickingRubiesPanel.h"
#include "foundation/tweens/YarTween.h"
#include "locations/home/BtnPlayPanel.h"
#include "locations/home/CurrencyPanel.h"
#include "locations/home/LivesPanel.h"
#include "wealth/rewards/RewardCount.h"

namespace Games {

template <class Panel> static Engine::SceneObject* IconOf() {
    Panel* panel = Panel::AnyShowed();
    return panel ? panel->GetRewardIconTarget() : nullptr;
}

static constexpr LootKind kinds[] = {
    {RewardType::Coins, 900, "LootFlyingCoinView", false, IconOf<CoinsPanel>},
    {RewardType::LivesInfin, 890, "LootFlyingLivesInfinView", true, IconOf<LivesPanel>},
    {RewardType::YarEventPickingRubies, 810, "LootFlyingView", true, IconOf<PickingRubiesPanel>},
    {RewardType::YarEventsX2, 800, "LootFlyingYarEventsX2View", true, IconOf<BtnPlayPanel>},
};

std::unique_ptr<Loot> Loot::TryCreate(const Games::RewardItem& item) {
    auto* counted = dynamic_cast<const RewardCount*>(&item);
    if (!counted || counted->Count <= 0) return nullptr;  // nothing to see
    for (const LootKind& kind : kinds)
        if (kind.Type == item.Type) return std::unique_ptr<Loot>(new Loot(kind, item.Clone()));
    return nullptr;
}

Loot::Loot(const LootKind& kind, std::unique_ptr<Games::RewardItem> item) : kind(kind), RewardItem(std::move(item)) {
    RewardItem->HideValue();
}
Loot::~Loot() {
    ShowValue();
    if (!Tween) return;
    Tween->Kill();
    if (Target) Target->GetTransform().SetLocalScale(TargetDefaultScale);
}

void Loot::ShowValue() {
    if (std::exchange(valueHidden, false)) RewardItem->ShowValue();
}

bool Loot::TryMerge(Loot& other) {
    if (&kind != &other.kind) return false;
    RewardItem->Merge(*other.RewardItem);
    other.valueHidden = false;  // it is hidden with this one's
    return true;
}

void Loot::PlayFlyEffect(Engine::SceneObject* parent) {
    Engine::Rect view = Engine::Camera::GetView();
    float pixel = view.width / Engine::Screen::GetSize().x;
    Engine::Vec2 from{
        view.x + view.width / 2 + Engine::Random::Range(-50.f, 50.f) * pixel, view.y + view.height * 600 / 1920};
    Target = kind.GetFlyTarget();
    if (Target) TargetDefaultScale = Target->GetTransform().GetLocalScale();
    Engine::Vec2 to = Target ? Engine::Vec2(Target->GetTransform().GetPosition()) : Engine::Vec2();
    Effect.OnFlyToTargetListeners.Add(this, &Loot::OnFlyToTarget);
    const int count = dynamic_cast<RewardInfin*>(RewardItem.get())
        ? 1
        : static_cast<const RewardCount&>(*RewardItem).Count;  // a time is one thing
    LootFlyEffectData data{from, to, parent, kind.FlyingView};
    if (kind.OneView) data.MaxViews = 1;
    if (kind.FlyingView == "LootFlyingView") data.Icon = RewardItem->GetLootIconTexture();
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
    Tween = YarTween::Reset(Tween);
    Tween->FromTo(grow, 1, 1.1f, .1f).SetEase(EaseType::QuadIn);
    Tween->FromTo(grow, 1.1f, 1, .15f).SetDelay(.1f).SetEase(EaseType::QuadOut);
}

}  // namespace Games
