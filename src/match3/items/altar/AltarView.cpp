/*
 * Shows the altar as a still body and a moving part with eight buttons, and swaps both for a burst
 * animation at the end. CreateSceneObject finds the named pieces, Draw puts them back into their
 * starting pose, Collect presses a button with its shadows and particles, and Destroy plays the
 * burst. Field has to be set before Collect, PlayTapEffect or Destroy, which take timings or play
 * particles through it.
 */
#include "match3/items/altar/AltarView.h"
#include "engine/Random.h"
#include "match3/board/Field.h"
#include "match3/board/FieldView.h"
#include "match3/board/ShortName.h"
#include "match3/board/ViewDepth.h"

namespace Games {

void AltarView::CreateSceneObject() {
    SwfView::CreateSceneObject();
    center = SceneObject->Find("Center");
    body = SceneObject->Find("Static");
    dynamic = SceneObject->Find("Dynamic");
    animDestroy.emplace(SceneObject->Need("altar_destroy_effect"));
    for (int i = 0; i < int(buttons.size()); i++) {
        buttons[i].emplace(dynamic->Need(ShortName("Color%d/Swf", i + 1)));
        shadows[i].emplace(dynamic->Need(ShortName("altar_anim_front_shadow_b%d", i + 1)));
    }
    // Only buttons 0, 3 and 4 get a cross shadow; the other entries stay empty, so users of
    // crosses test them first.
    for (auto [button, side] : {std::pair{0, "left"}, {3, "right"}, {4, "bottom"}})
        crosses[std::size_t(button)].emplace(dynamic->Need(ShortName("altar_anim_cross_%s_shadow_color", side)));
    neighborShadow.emplace(dynamic->Need("altar_anim_button_1_shadow_to_button_2"));
}

void AltarView::PlayShadows(int button) {
    shadows[std::size_t(button)]->Play();
    if (auto& cross = crosses[std::size_t(button)]) cross->Play();
    // Buttons 0 and 1 share neighborShadow: the first runs it backwards and the second forwards.
    // Buttons 2 to 7 have no such shadow.
    if (button > 1) return;
    shadowTween.Reset();
    shadowTween->DoAfter(Field->Settings.DelayShadowAppearsOnButton, [this, button] {
        if (button == 0) neighborShadow->PlayReverse({});
        else neighborShadow->Play();
    });
}

void AltarView::Draw(Engine::SceneObject* parent, Engine::Vec3 position) {
    M3View::Draw(parent, position);
    SetDepth(ViewDepth::Blocks);
    DestroyAnimFinished = false;
    ShowBody(true);
    for (auto& button : buttons) {
        button->Stop();
        button->SetFrame(0);
        button->GetClip()->GetTransform().SetLocalScale(1);
    }
    // Undoes the offset that a Collect cut off halfway may have left on either part.
    for (Engine::SceneObject* part : {body, dynamic}) part->GetTransform().SetLocalPosition(Engine::Vec2());
    for (auto* all : {&shadows, &crosses})
        for (auto& shadow : *all)
            if (shadow) shadow->SetFrame(0);
    // Rests on its last frame, not the first as the other shadows do, because button 0 plays it in
    // reverse.
    neighborShadow->SetFrame(neighborShadow->GetFrames() - 1);
}

void AltarView::ShowBody(bool on) {
    body->SetActive(on);
    dynamic->SetActive(on);
    animDestroy->GetClip()->SetEnabled(!on);
    Clip()->SetEnabled(!on);
}

void AltarView::Collect(int button) {
    // Indexed by half the button number: button 5 gives 5 / 2 = 2, so it takes colour 3 and plays
    // m3_altar_button_particles_3.
    static constexpr int colors[] = {1, 4, 3, 2};  // two buttons of each
    AnimSwf& pressed = *buttons[std::size_t(button)];
    pressed.Play();
    PlayShadows(button);
    Field->View->PlayParticles(
        ShortName("m3_altar_button_particles_%d", colors[button / 2]), pressed.GetClip()->GetTransform().GetPosition());
    tween.Reset();
    // Two yoyo runs go down by .06 and back, so both parts end where they began after .12 seconds.
    for (Engine::SceneObject* part : {body, dynamic})
        tween->Move(part, {0, 0}, {0, -.06f}, .06f).SetEase(EaseType::SineOut).SetRepeat(2, RepeatType::Yoyo);
}

void AltarView::PlayTapEffect() {
    // Destroy raises the depth to Blocks + 99 and Draw sets it back, so the depth serves as the
    // flag for bursting.
    if (DepthGroup->GetOrder() != ViewDepth::Blocks) return;  // it bursts
    tapTween.Reset();
    for (auto& button : buttons) {
        const float delay = Engine::Random::Range(Field->Settings.FlowerMinTapDelay, Field->Settings.FlowerMaxTapDelay);
        tapTween->Scale(button->GetClip(), 1, 1.2f, .12f)
            .SetEase(EaseType::SineOut)
            .SetRepeat(2, RepeatType::Yoyo)
            .SetDelay(delay);
    }
}

void AltarView::Destroy() {
    const FieldSettings& settings = Field->Settings;
    SetDepth(ViewDepth::Blocks + 99);
    ShowBody(false);
    animDestroy->SetMc("m3_altar_destroy_effect");
    animDestroy->Play();
    // The animation runs twice, and DestroyAnimFinished is set after the second run.
    PlayAnim("m3_altar_destroy", [this] { PlayAnim("m3_altar_destroy", [this] { DestroyAnimFinished = true; }); });
    tween.Reset();
    auto burst = [this](float delay, const char* particles) {
        // The position is read when the particles are due, not when the delay is queued.
        tween->DoAfter(
            delay, [this, particles] { Field->View->PlayParticles(particles, center->GetTransform().GetPosition()); });
    };
    burst(settings.AltarEffectDelay1, "m3_altar_blow_particles");
    burst(settings.AltarEffectDelay2, "m3_altar_blow_particles2");
}

void AltarView::SetAlpha(float to) {
    SwfView::SetAlpha(to);
    if (SceneObject) SceneObject->Each<Engine::Renderer>([to](Engine::Renderer& part) { part.SetAlpha(to); });
}

void AltarView::Clear() {
    // The delayed steps read Field, so they are killed before it is set to null below.
    for (OwnTween* one : {&tween, &tapTween, &shadowTween}) one->Kill();
    if (animDestroy) animDestroy->Stop();
    for (auto* all : {&buttons, &shadows, &crosses})
        for (auto& one : *all)
            if (one) one->Stop();
    if (neighborShadow) neighborShadow->Stop();
    Field = nullptr;
    SwfView::Clear();
}

}  // namespace Games
