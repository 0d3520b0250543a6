/*
 * Shows one goal of a level and animates its changes. The setters go through Init, which finds the
 * child parts and hands them to the effects, so they may be called before Created. Redraw picks
 * between number and tick from two flags, while each effect runs on its own tween and puts the
 * normal scale back in Stop.
 */
#include "interface/tasks/LevelTaskView.h"
#include "core/Game.h"
#include "engine/Fields.h"
#include "engine/Log.h"
#include "interface/InterfacesManager.h"
#include "interface/LayersManager.h"
#include "interface/particles/ParticlesManager.h"

namespace Games {

static Engine::Registered<LevelTaskView> registered("LevelTaskView");

static void PlayOver(const Engine::Transform& part, std::string_view name) {
    // Without interfaces or particles it quietly plays nothing.
    ParticlesManager* particles = Game::Interfaces ? Game::Interfaces->Particles() : nullptr;
    if (!particles) return;
    ParticlesEffect* effect = particles->Play(name, part.GetPosition());
    effect->SetSortingOrder(111);
    effect->SetSortingLayerId(Game::Layers->M3Panels());
}

// ---- The icon's give

void LevelTaskIconEffect::Init(Engine::SceneObject* object) {
    target = object;
    normalScale = object->GetTransform().GetLocalScale();
}
void LevelTaskIconEffect::Play() {
    if (!target) return;
    // Reckoned from the remembered scale and not the current one, so quick repeats don't shrink it
    // further and further.
    Engine::Vec2 normal(normalScale), small = normal * Scale;
    tween.Reset({this, &LevelTaskIconEffect::Stop});
    // Shrinks to .9 in the first .07 s, then takes .28 s to spring back a little past normal and
    // settle.
    tween->Scale(target.Get(), small, Duration / 5).SetEase(EaseType::SineIn);
    tween->Scale(target.Get(), small, normal, Duration * 4 / 5).SetDelay(Duration / 5).SetEase(EaseType::BackOut);
}
void LevelTaskIconEffect::Stop() {
    if (!tween) return;
    tween.Kill();
    if (target) target->GetTransform().SetLocalScale(normalScale);
}

// ---- The tick's landing

void LevelTaskCompletingEffect::Play() {
    Engine::Image* mark = markCompleted.Get();
    if (!mark) return;
    // Hidden and enlarged at once, so the tick isn't seen at full strength before the tween's
    // first step.
    mark->SetAlpha(0);
    mark->GetTransform().SetLocalScale(ScaleFrom);
    tween.Reset({this, &LevelTaskCompletingEffect::Stop});
    tween->Scale(&mark->GetObject(), ScaleFrom, ScaleBy, .2f).SetEase(EaseType::SineIn);
    // From 1.8 down to .5 by .2 s, then up to 1 by 1 s; the particles start at .1 s, while it is
    // still shrinking.
    tween->Scale(&mark->GetObject(), ScaleBy, 1, .8f).SetDelay(.2f).SetEase(EaseType::BackOut);
    tween->Alpha(mark, 1, .2f).SetEase(EaseType::QuadOut);
    tween->DoAfter(.1f, {this, &LevelTaskCompletingEffect::PlayParticles});
}
void LevelTaskCompletingEffect::PlayParticles() {
    if (markCompleted) PlayOver(markCompleted->GetTransform(), Particles);
}
void LevelTaskCompletingEffect::Stop() {
    if (!tween) return;
    tween.Kill();
    if (markCompleted) markCompleted->GetTransform().SetLocalScale(1);
}

// ---- The view

void LevelTaskView::Describe(Engine::Fields& f) { f("IconSize", iconSize); }

void LevelTaskView::Init() {
    // Set before the search, so missing parts are reported once and not sought again. Copying
    // leaves the flag false, and a copied view finds parts of its own.
    if (std::exchange(inited, true)) return;
    auto part = [this]<class T>(std::string_view name, Engine::Ref<T>& to) {
        Engine::SceneObject* child = GetObject().Find(name);
        to = child ? child->Get<T>() : nullptr;
        if (!to) Engine::Log::Error("{0} has no \"{1}\"", GetObject().GetName(), name);
    };
    part("Icon", icon);
    part("Count", tmpCount);
    part("MarkCompleted", markCompleted);
    counterEffect.Init(tmpCount.Get());
    // The whole view gives way, not just its icon.
    iconEffect.Init(&GetObject());
    completingEffect.Init(markCompleted.Get());
    Redraw();
}

void LevelTaskView::Redraw() {
    // At most one of tick and number is seen; with markAndCountVisible off, neither.
    if (markCompleted) markCompleted->GetObject().SetActive(completed && markAndCountVisible);
    if (tmpCount) tmpCount->GetObject().SetActive(!completed && markAndCountVisible);
}

void LevelTaskView::SetTexture(std::string_view spriteId) {
    Init();
    if (!icon) return;
    icon->SetSprite(spriteId);
    const Engine::Sprite* sprite = icon->GetSprite();
    if (!sprite || !(sprite->size.y > 0)) return;
    icon->SetNativeSize();
    // Fits the height and keeps the proportions: at iconSize 90 a sprite 180 high gets .5.
    float scale = iconSize / sprite->size.y;
    icon->GetTransform().SetLocalScale({scale, scale, 1});
}

void LevelTaskView::SetMarkAndCountVisible(bool on) {
    Init();
    if (markAndCountVisible == on) return;
    markAndCountVisible = on;
    Redraw();
}

void LevelTaskView::SetCount(int count, bool withEffect) {
    Init();
    if (!withEffect) return counterEffect.SetCount(count);
    counterEffect.ChangeCount(count);
    iconEffect.Play();
    if (icon) PlayOver(icon->GetTransform(), "m3_goal_counted");
}

void LevelTaskView::SetCompleted(bool on) {
    Init();
    // Repeating the same state must not land the tick again.
    if (completed == on) return;
    completed = on;
    Redraw();
    if (on) completingEffect.Play();
}

}  // namespace Games
