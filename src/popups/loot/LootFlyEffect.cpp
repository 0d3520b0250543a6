#include "popups/loot/LootFlyEffect.h"
#include "core/Game.h"
#include "core/SoundsManager.h"
#include "engine/Random.h"
#include "engine/Static.h"
#include "engine/Text.h"
#include "engine/Time.h"
#include "foundation/resources/Res.h"
#include "foundation/tweens/TweenBezier.h"
#include "foundation/utils/ObjectsPool.h"
#include "interface/InterfacesManager.h"
#include "interface/particles/ParticlesManager.h"
#include "popups/loot/LootFlySpiralBezierMover.h"

namespace Games {

using Engine::Vec2;

// ---- Pictures that wait for their next flight

static Engine::Static<ObjectsPool<std::string_view, Engine::Ref<Engine::SceneObject>>> pool;

static Engine::Ref<Engine::SceneObject> Take(std::string_view view, Engine::SceneObject* parent) {
    while (pool->Has(view))
        if (auto waiting = pool->Take(view)) {  // the scene may have gone since
            waiting->SetActive(true);
            waiting->SetAsLastSibling();
            return waiting;
        }
    return Res::Prefabs->Instantiate(view, parent);
}
static void GiveBack(std::string_view view, Engine::Ref<Engine::SceneObject>& object) {
    if (!object) return;
    object->SetActive(false);
    pool->Push(view, std::exchange(object, {}));
}

/// Sparks that stay behind on the way.
static void ShowTrail(Engine::SceneObject& view, bool on) {
    if (Engine::SceneObject* trail = view.Find("Trail")) trail->SetActive(on);
}
static void Burst(std::string_view particles, Vec2 place) {
    Game::Interfaces->Particles()->Play(particles, Engine::Vec3(place), -1, int(Engine::SortingLayer::Loot));
}
static Vec2 Scatter() {
    return {Engine::Random::Range(-LootFlyEffect::Spread, LootFlyEffect::Spread),
        Engine::Random::Range(-LootFlyEffect::Spread, LootFlyEffect::Spread)};
}

// ---- The flight

LootFlyEffect::~LootFlyEffect() {
    for (View& view : views) GiveBack(data.FlyingView, view.object);
    GiveBack("LootCounterView", counter);
}

void LootFlyEffect::Play(const LootFlyEffectData& data, int count, int bonus) {
    this->data = data;
    left = std::min(count + bonus, this->data.MaxViews);
    views = std::vector<View>(std::size_t(left));
    Burst("coin_burst", this->data.FromGlobal);
    for (View& view : views) {
        view.object = Take(this->data.FlyingView, this->data.Parent);
        if (!this->data.Icon.empty()) view.object->Need<Engine::Image>()->SetSprite(this->data.Icon);
        ShowTrail(*view.object, false);
        view.object->GetTransform().SetPosition(Engine::Vec3(this->data.FromGlobal));
        view.object->GetTransform().SetLocalScale(.7f);
        view.from = this->data.FromGlobal + (count > 1 ? Scatter() : Vec2());
        Appear(view);
    }
    if (count > 1 || bonus > 0) ShowCounter(count, bonus);
}

void LootFlyEffect::Appear(View& view) {
    float duration = isSkiped ? SkipAppearDuration * (1 - view.progress) : AppearDuration;
    view.tween.Reset([this, &view] { Fly(view); });
    view.tween->MoveGlobal(view.object, view.from, duration).SetEase(EaseType::CubeOut);
    view.tween->Scale(view.object, 1, duration).SetEase(EaseType::BackOut);
    view.tween->DoProgress([&view](float progress) { view.progress = progress; }, duration);
}

Vec2 LootFlyEffect::FindTarget() const { return data.Target ? data.Target->GetTransform().GetPosition().XY() : Vec2(); }

float LootFlyEffect::NextDelay(float delay, int appeared, int all) {
    float running = float(all - appeared) / float(all);
    return std::min(delay + .05f * EaseFunctions::CubeOut(running), .4f) + float(appeared) * .02f;
}

void LootFlyEffect::Fly(View& view) {
    view.flies = true;
    view.progress = 0;
    appeared++;
    if (isSkiped) return FlyOn(view);
    ShowTrail(*view.object, true);
    view.tween.Reset([this, &view] { OnLanded(view); });
    // Both ends move when the screen changes its size.
    auto move = [this, &view, aside = Scatter()](float part) {
        if (!view.object) return;
        Engine::Transform& picture = view.object->GetTransform();
        if (view.progress == 0) view.from = picture.GetPosition().XY();
        const Vec2 from = view.from, to = FindTarget();
        picture.SetPosition(
            Engine::Vec3(data.Spiral ? LootFlySpiralBezierMover(from, to).At(part)
                                     : TweenBezier::CalcQuad(from, Vec2(to.x, from.y) + aside, to, part)));
    };
    view.tween->DoProgress(move, FlyDuration).SetDelay(moveDelay).SetEase(EaseType::SineIn);
    view.tween->Scale(view.object, 1, .8f, FlyDuration).SetDelay(moveDelay).SetEase(EaseType::SineIn);
    view.tween->DoProgress([&view](float progress) { view.progress = progress; }, FlyDuration).SetDelay(moveDelay);
    moveDelay = NextDelay(moveDelay, appeared, int(views.size()));
}

/// The rest of the way, in a hurry.
void LootFlyEffect::FlyOn(View& view) {
    float duration = SkipFlyDuration * (1 - view.progress);
    const Vec2 from(view.object->GetTransform().GetPosition()), to = FindTarget();
    ShowTrail(*view.object, false);
    view.tween.Reset([this, &view] { OnLanded(view); });
    if (view.progress > .25f || data.Spiral)
        view.tween->MoveGlobal(view.object, to, duration).SetEase(EaseType::SineOut);
    else
        view.tween
            ->MoveBezierGlobal(view.object, Engine::Vec3(from), Engine::Vec3(Vec2(to.x, from.y) + Scatter()),
                Engine::Vec3(to), duration)
            .SetEase(EaseType::SineOut);
    view.tween->Scale(view.object, .8f, duration).SetEase(EaseType::SineOut);
}

void LootFlyEffect::OnLanded(View& view) {
    view.landed = true;
    GiveBack(data.FlyingView, view.object);
    left--;
    Game::Sounds->Play("coin_tick_sound");
    OnFlyToTargetListeners();
    int all = int(views.size());
    if (left == all / 2) OnHalfViewsFlyToTargetListeners();
    float now = Engine::Time::Frame();
    if (lastCollectTime < 0 || now - lastCollectTime > CollectViewDelay) {
        lastCollectTime = now;
        Burst("coin_burst", FindTarget());
    }
    if (left == 0) view.tween.Reset([this] { OnFlyCompleteListeners(); }), view.tween->Wait(.3f);
}

void LootFlyEffect::Skip() {
    if (std::exchange(isSkiped, true)) return;
    for (View& view : views)
        if (!view.landed) view.flies ? FlyOn(view) : Appear(view);
    if (counter) RaiseCounter(counterProgress > 0 ? 0 : SkipAppearDuration, SkipCounterDuration);
}

void LootFlyEffect::ShowCounter(int count, int bonus) {
    counter = Take("LootCounterView", data.Parent);
    counter->GetTransform().SetPosition(Engine::Vec3(data.FromGlobal));
    Engine::SceneObject* container = counter->Need("Container");
    container->GetTransform().SetLocalPosition(Vec2());
    auto show = [&](std::string_view name, int number, float x) {
        auto* text = container->Need<Engine::Text>(name);
        text->GetObject().SetActive(number > 0);
        text->SetText("+" + std::to_string(number));
        text->GetTransform().SetLocalPosition(Vec2(x, 0));
        text->SetAlpha(1);
    };
    const bool both = count > 1 && bonus > 0;
    show("Text", count > 1 ? count : 0, both ? -150 : 0);
    show("BonusText", bonus, both ? 150 : 0);
    RaiseCounter(AppearDuration, CounterDuration);
}
void LootFlyEffect::RaiseCounter(float delay, float duration) {
    const float from = counterProgress;
    auto raise = [this, from](float part) {
        if (!counter) return;
        counterProgress = from + (1 - from) * part;
        Engine::SceneObject* container = counter->Need("Container");
        container->GetTransform().SetLocalPosition(Vec2(0, 100 * counterProgress));
        for (const char* text : {"Text", "BonusText"})
            container->Need<Engine::Text>(text)->SetAlpha(
                EaseFunctions::ExpoIn(std::min(1.f, 2 - 2 * counterProgress)));
    };
    counterTween.Reset([this] { GiveBack("LootCounterView", counter); });
    counterTween->DoProgress(raise, duration * (1 - from)).SetDelay(delay);
}

}  // namespace Games
