#include "match3/items/fireflies/FireflyView.h"
#include "engine/Particles.h"
#include "engine/Random.h"
#include "match3/board/Field.h"
#include "match3/board/FieldView.h"
#include "match3/board/ShortName.h"
#include "match3/board/ViewDepth.h"

namespace Games {

void FireflyView::CreateSceneObject() {
    SwfView::CreateSceneObject();
    flyParticles = SceneObject->Find("FlyParticles");
}

void FireflyView::Draw(Engine::SceneObject* parent, Engine::Vec3 position) {
    SwfView::Draw(parent, position);
    Clip()->SetEnabled(true);
    flyParticles->SetActive(false);
    PlayIdleAnim();
}

void FireflyView::PlayIdleAnim() { PlayAnimInfin<std::string_view>(ShortName("m3_firefly_%d_idle", Color)); }

void FireflyView::PlayTapEffect(Field* board, float delay) {
    field = board;
    tween.Reset({this, &FireflyView::PlayTap});
    tween->Wait(delay);
}

void FireflyView::PlayTap() {
    if (field->Settings.FireflyTapParticles) PlayTapParticles();
    PlayAnim<std::string_view>(ShortName("m3_firefly_%d_tap", Color), {this, &FireflyView::PlayIdleAnim});
}

void FireflyView::PlayTapParticles() { field->View->PlayParticles("m3_firefly_tap_particles", PosGlobal(), Depth()); }

void FireflyView::SwitchColor(Field* board, int color, float delay) {
    if (nextColor) Color = std::exchange(nextColor, 0);
    if (color == Color) return;
    field = board;
    nextColor = color;
    switchTween.Reset({this, &FireflyView::PlaySwitchColorAnim});
    switchTween->Wait(delay);
}

void FireflyView::PlaySwitchColorAnim() {
    const ShortName clip("m3_firefly_%d_to_%d", Color, nextColor);
    Color = std::exchange(nextColor, 0);
    if (Alpha() <= 0) return PlayIdleAnim();
    if (field->Settings.FireflySwitchColorParticles) PlayTapParticles();
    PlayAnim<std::string_view>(clip, {this, &FireflyView::PlayIdleAnim});
}

// ---- Leaving the basket

void FireflyView::FlyTo(Field* board, Engine::Vec3 to, Engine::Call<void()> onComplete) {
    const FieldSettings& settings = board->Settings;
    field = board;
    SetDepth(ViewDepth::Panels);
    SetLayer(Engine::SortingLayer::M3Panels);
    SetParent(field->View->SceneObject);
    PlayAnimInfin<std::string_view>(ShortName("m3_firefly_%d_tap", Color));
    const float delay = Engine::Random::Range(0.f, settings.FireflyFlyMaxRandomDelay);
    mover.FlyTo(settings, SceneTransform, to.XY(), settings.FireflyFlyDelay + delay, std::move(onComplete));
    tween.Reset();
    tween->DoAfter(delay + settings.FireflyFlyParticlesDelay, [this] { flyParticles->SetActive(true); });
    // Only its trail stays a little longer.
    tween->DoAfter(settings.FireflyFlyDelay + delay + settings.FireflyFlyDuration, {this, &FireflyView::OnArrived});
}

void FireflyView::OnArrived() {
    Clip()->SetEnabled(false);
    flyParticles->Each<Engine::ParticleSystem>([](Engine::ParticleSystem& system) { system.StopEmitting(); });
}

void FireflyView::PlayDestroyEffect(Field* board, Engine::Call<void()> onComplete) {
    field = board;
    SetParent(field->View->SceneObject);
    SetDepth(ViewDepth::Appearing);
    PlayAnimInfin<std::string_view>(ShortName("m3_firefly_%d_tap", Color));
    tween.Reset(std::move(onComplete));
    tween->Scale(SceneTransform, 0.f, field->Settings.FireflyNoTaskDisappearDuration)
        .SetEase(field->Settings.FireflyNoTaskDisappearEase);
}

void FireflyView::ApplyDepth(int to) {
    SwfView::ApplyDepth(to);
    flyParticles->Each<Engine::ParticleSystem>([to](Engine::ParticleSystem& system) { system.SetOrder(to); });
}

void FireflyView::ApplyLayer(Engine::SortingLayer layer) {
    SwfView::ApplyLayer(layer);
    flyParticles->Each<Engine::ParticleSystem>([layer](Engine::ParticleSystem& system) { system.SetLayer(layer); });
}

void FireflyView::Clear() {
    mover.Stop();
    tween.Kill();
    switchTween.Kill();
    if (flyParticles) flyParticles->SetActive(false);
    nextColor = 0;
    field = nullptr;
    SwfView::Clear();
}

}  // namespace Games
