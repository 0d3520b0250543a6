#include "match3/rules/boosters/M3BoosterRakeView.h"
#include "interface/particles/ParticlesEffect.h"
#include "match3/board/Cell.h"
#include "match3/board/Field.h"
#include "match3/board/FieldView.h"
#include "match3/board/ItemsSettings.h"
#include "match3/board/ViewDepth.h"

namespace Games {

const M3BoosterRakeView::Line M3BoosterRakeView::row{
    "Horizontal", "Vertical", ItemType::Rake, {Cell::Size, 0}, 45, -25, -30, -70, -30, 30};
const M3BoosterRakeView::Line M3BoosterRakeVView::column{
    "Vertical", "Horizontal", ItemType::RakeV, {0, -Cell::Size}, 10, -15, -20, -40, 0, 60};

static constexpr float AppearDuration = .231f, PreFlightDuration = .264f, FlyToStartPosDuration = .396f,
                       PreMoveDuration = .132f, DisappearDuration = .231f;

void M3BoosterRakeView::CreateSceneObject() {
    M3View::CreateSceneObject();
    Engine::SceneObject* container = SceneObject->Need("Container");
    rake = container->Need<Engine::SpriteRenderer>(line.sprite);
    rake->GetObject().SetActive(true);
    container->Need(line.otherSprite)->SetActive(false);
}

void M3BoosterRakeView::ApplyDepth(int to) { rake->SetOrder(to); }

void M3BoosterRakeView::Play(
    Field* on, Engine::Call<void()> onComplete, Engine::Vec3 center, Engine::Vec3 first, Engine::Vec3 last) {
    field = on;
    Draw(field->View->SceneObject, {});
    SetDepth(ViewDepth::Rake + 1);
    const Engine::Vec2 from = first.XY() - line.offset, to = last.XY();
    Engine::Transform& moved = rake->GetTransform();
    moved.SetLocalPosition(center);

    tween.Reset(std::move(onComplete));
    tween->Alpha(rake, 0, 1, AppearDuration).SetEase(EaseType::CubeOut);
    tween->Rotate(moved, line.appear, line.up, AppearDuration).SetEase(EaseType::CubeOut);
    tween->Scale(moved, .6f, 1.6f, AppearDuration).SetEase(EaseType::CubeOut);

    float time = AppearDuration;
    tween->Rotate(moved, line.up, line.swing, PreFlightDuration).SetEase(EaseType::QuadInOut).SetDelay(time);
    tween->Scale(moved, 1.6f, 1, PreFlightDuration).SetEase(EaseType::QuadInOut).SetDelay(time);

    time += PreFlightDuration;
    tween->Move(moved, center.XY(), from, FlyToStartPosDuration).SetEase(EaseType::SineInOut).SetDelay(time);
    tween->Rotate(moved, line.swing, line.back, FlyToStartPosDuration).SetEase(EaseType::SineInOut).SetDelay(time);

    time += FlyToStartPosDuration;
    tween->Rotate(moved, line.back, line.lowered, PreMoveDuration).SetEase(EaseType::SineIn).SetDelay(time);
    tween->Move(moved, from, to, PreMoveDuration + MoveDuration).SetEase(EaseType::SineIn).SetDelay(time);
    tween->DoAfter(HitDelay, {this, &M3BoosterRakeView::ShowParticles});

    time = HitDelay + MoveDuration;
    tween->Alpha(rake, 1, 0, DisappearDuration).SetDelay(time);
    tween->Rotate(moved, line.lowered, line.leave, DisappearDuration).SetDelay(time);
    tween->Move(moved, to, to + line.offset, DisappearDuration).SetDelay(time);
}

void M3BoosterRakeView::ShowParticles() {
    const std::string& name = ItemsViewsSettings::Get(line.settings).GetString(0);
    particles =
        field->View->PlayParticles(name, rake->GetTransform().GetPosition(), ViewDepth::Rake, &rake->GetObject());
}

void M3BoosterRakeView::Clear() {
    tween.Kill();
    if (ParticlesEffect* left = std::exchange(particles, {}).Get()) {
        left->SetParent(field->View->SceneObject);
        left->StopSoft();
    }
    M3View::Clear();
}

}  // namespace Games
