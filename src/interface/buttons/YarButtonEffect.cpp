/*
 * Animates a button's picture: scale and glow follow the press, grey the disabled state, rotation
 * a refusal. Changes of glow and grey go through UpdateMaterial to the setters that Init
 * collected, or to the image itself when there are none. Objects are pooled, so each use runs
 * Create, Init and Kill in that order, and after Kill the pointer must not be used.
 */
#include "interface/buttons/YarButtonEffect.h"
#include "foundation/resources/Res.h"
#include "foundation/utils/Slab.h"
#include <cmath>
#include <numbers>
#include <stdexcept>

namespace Games {

namespace {

Slab<YarButtonEffect> pool;

}  // namespace

YarButtonEffect* YarButtonEffect::Create() { return pool.Take(); }

void YarButtonEffect::Init(Engine::Image* of, float toScale, float toGlow) {
    if (tween) throw std::runtime_error("YarButtonEffect already inited!");
    setters.clear();
    if (of)
        of->GetObject().Each<GrayscaleSetter>(
            [&](GrayscaleSetter& setter) { setters.push_back({&setter, setter.GetObject().Get<Engine::Renderer>()}); },
            false);
    // Makes the tween live before the first press; the checks here and in Kill tell by it whether
    // the object is in use.
    tween.Reset();
    image = of;
    scaleIn = toScale, glowIn = toGlow;
    // A pooled object still holds the values of its last user.
    SetScale(1);
    glowing = grayscale = 0;
    UpdateMaterial();
}

void YarButtonEffect::Kill() {
    if (!tween) throw std::runtime_error("YarButtonEffect already killed!");
    tween.Kill();
    // A shake may be cut short, so the picture is set upright while the image is still held.
    Turn(0);
    refusal.Kill();
    image = nullptr;
    setters.clear();
    pool.Give(this);
}

void YarButtonEffect::SetMaterial(std::string_view id) {
    const Engine::Material* material = Res::Materials->Find(id);
    for (Setter& one : setters)
        if (one.graphic) one.graphic->SetMaterial(material);
    if (image) image->SetMaterial(material);
}
void YarButtonEffect::SetScale(float to) {
    scale = to;
    if (image) image->GetTransform().SetLocalScale({to, to, 0});
}
void YarButtonEffect::SetGlowing(float to) {
    glowing = to;
    UpdateMaterial();
}
void YarButtonEffect::SetGrayscale(float to) {
    grayscale = to;
    UpdateMaterial();
}

void YarButtonEffect::UpdateMaterial() {
    for (Setter& one : setters)
        if (one.setter && one.graphic) {
            one.setter->HighlightPower = glowing;
            one.setter->GrayscalePower = grayscale;
            one.setter->Apply(one.graphic.Get());
        }
    // Where there are setters, the image gets its look only through its own, if it has one.
    if (!setters.empty() || !image) return;
    image->SetHighlight(glowing);
    image->SetGrayscale(grayscale);
}

void YarButtonEffect::Go(float toScale, float toGlow, float duration) {
    tween.Reset();
    // Both start from the current values: a press let go at scale .9 grows from .9 to 1, without a
    // jump.
    tween->FromTo({this, &YarButtonEffect::SetScale}, scale, toScale, duration).SetEase(EaseType::SineOut);
    tween->FromTo({this, &YarButtonEffect::SetGlowing}, glowing, toGlow, duration).SetEase(EaseType::SineOut);
}
void YarButtonEffect::GoIn() { Go(scaleIn, glowIn, DurationIn); }
void YarButtonEffect::GoOut() { Go(1, 0, DurationOut); }

void YarButtonEffect::Turn(float angle) {
    if (image) image->GetTransform().SetLocalRotation(angle);
}
void YarButtonEffect::Refuse() {
    constexpr float Angle = 7, Shakes = 3;
    refusal.Reset();
    // The swing fades and ends upright: at part 1/12 the sine is 1 and the angle 7 * 11/12, about
    // 6.4; at part 1 it is 0.
    refusal->DoProgress(
        [this](float part) { Turn(Angle * (1 - part) * std::sin(part * Shakes * 2 * std::numbers::pi_v<float>)); },
        RefusalDuration);
}

}  // namespace Games
