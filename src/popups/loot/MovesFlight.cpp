#include "popups/loot/MovesFlight.h"
#include "core/Game.h"
#include "core/SoundsManager.h"
#include "engine/Text.h"
#include "foundation/resources/Res.h"
#include "foundation/tweens/TweenBezier.h"
#include "interface/InterfacesManager.h"
#include "interface/effects/SwellEffect.h"
#include "interface/effects/TmpCounterEffect.h"
#include "interface/particles/ParticlesManager.h"
#include "locations/GlintmereM3Location.h"
#include "locations/LocationsManager.h"

namespace Games {

MovesFlight::~MovesFlight() {
    if (view) view->Destroy();
}

void MovesFlight::Start(Engine::SceneObject& badge, Engine::Call<void()> then) {
    onLanded = std::move(then);
    auto* level = dynamic_cast<GlintmereM3Location*>(Game::Locations->Current());
    Engine::SceneObject* panel = level ? level->Panels.Tasks.SceneObject() : nullptr;
    target = panel ? panel->FindDeep("Moves") : nullptr;
    if (target) view = Res::Prefabs->Instantiate("MovesBadge", &Game::Interfaces->CanvasLoot()->GetObject());
    if (!view) return Land();
    mouseLocker.Lock();
    view->Need<Engine::Text>("MovesDesc")->SetText(badge.Need<Engine::Text>("MovesDesc")->GetText());
    from = badge.GetTransform().GetPosition().XY();
    // The panel comes back when the popup has gone. It shows its 0 first.
    constexpr float Rise = .3f, Wait = .45f, Duration = .5f, Size = 1.25f;
    auto move = [this](float part) {
        if (!view || !target) return;
        const Engine::Vec2 to = target->GetTransform().GetPosition().XY();  // it may still move
        view->GetTransform().SetPosition(Engine::Vec3(TweenBezier::CalcQuad(from, {from.x, to.y}, to, part)));
    };
    move(0);
    tween.Reset({this, &MovesFlight::Land});
    tween->Scale(view, 1, Size, Rise).SetEase(EaseType::BackOut);
    tween->DoProgress(move, Duration).SetDelay(Wait).SetEase(EaseType::QuadIn);
    tween->Scale(view, Size, .95f, Duration).SetDelay(Wait).SetEase(EaseType::QuadIn);
}

void MovesFlight::Land() {
    tween.Kill();
    mouseLocker.Unlock();
    if (Engine::Ref<Engine::SceneObject> landed = std::exchange(view, {})) {
        landed->Destroy();
        if (target) {
            Game::Sounds->Play("pick_loot_sound");
            Game::Sounds->Play(TmpCounterEffect::Sound);
            SwellEffect::Play(target.Get());
            Game::Interfaces->Particles()->Play(
                "m3_goals_complete", target->GetTransform().GetPosition(), -1, int(Engine::SortingLayer::Loot));
        }
    }
    if (auto then = std::exchange(onLanded, {})) then();
}

}  // namespace Games
