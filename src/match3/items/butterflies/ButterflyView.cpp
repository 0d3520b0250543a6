/*
 * Shows a butterfly at rest, tapped, fading away or flying to a target with a trail of particles.
 * FlyTo moves the view under the field's own object and lays the whole flight on one tween: fade
 * in, two curves, trail and hiding, then the caller's callback. lockTapAnim keeps taps out
 * meanwhile, and Clear makes the view ready for its next use.
 */
#include "match3/items/butterflies/ButterflyView.h"
#include "engine/Random.h"
#include "match3/board/Cell.h"
#include "match3/board/Field.h"
#include "match3/board/FieldView.h"
#include "match3/board/ViewDepth.h"

namespace Games {

static constexpr std::string_view TapAnim = "m3_butterfly_anim_tap", FlyAnim = "m3_butterfly_anim_fly";

void ButterflyView::CreateSceneObject() {
    SwfView::CreateSceneObject();
    if (Engine::SceneObject* object = SceneObject->Find("FlyParticles")) trail = object->Get<Engine::ParticleSystem>();
}

void ButterflyView::Draw(Engine::SceneObject* parent, Engine::Vec3 position) {
    SwfView::Draw(parent, position);
    // A flight ends with the clip switched off, so a view that is used again must switch it on.
    Clip()->GetObject().SetActive(true);
    SetAnim(TapAnim);
    SetDepth(ViewDepth::Butterflies);
    StopTrail(true);
}

void ButterflyView::ApplyDepth(int to) {
    SwfView::ApplyDepth(to);
    if (trail) trail->GetObject().Each<Engine::ParticleSystem>([to](auto& system) { system.SetOrder(to); });
}
void ButterflyView::ApplyLayer(Engine::SortingLayer to) {
    SwfView::ApplyLayer(to);
    if (trail) trail->GetObject().Each<Engine::ParticleSystem>([to](auto& system) { system.SetLayer(to); });
}

Engine::Vec3 ButterflyView::HitPlace() const {
    const Engine::SceneObject* place = SceneObject->Find("PlaceHitParticle");
    return place ? place->GetTransform().GetPosition() : PosGlobal();
}

void ButterflyView::PlayTap() {
    if (std::exchange(lockTapAnim, true)) return;
    PlayAnim(TapAnim, [this] { lockTapAnim = false; });
}

void ButterflyView::FlyTo(Field* field, Engine::Vec3 to, Engine::Call<void()> onComplete) {
    const FieldSettings& s = field->Settings;
    // Under the field's object the view no longer depends on its old parent, and the panels' depth
    // and layer lift it for the flight.
    SetParent(field->View->SceneObject);
    SetDepth(ViewDepth::Panels);
    SetLayer(Engine::SortingLayer::M3Panels);
    lockTapAnim = true;
    PlayAnimInfin(FlyAnim);

    const bool down = s.ButterflyFlyRandom && Engine::Random::Value() < .5f;
    // An offset of 2 bends the path two cells up first, or two cells down in about half the
    // flights when ButterflyFlyRandom is on.
    const Engine::Vec3 aside(0, (down ? -1 : 1) * s.ButterflyFlyOffset * Cell::Size, 0);
    const float duration = s.ButterflyFlyDuration, half = duration / 2;
    // Each step below is put off by this wait, so butterflies freed together can set off one by
    // one.
    const float wait = s.ButterflyFlyMaxRandomDelay > 0 ? Engine::Random::Range(0.f, s.ButterflyFlyMaxRandomDelay) : 0;
    const Engine::Vec3 from = PosGlobal(), middle = (from + to) * .5f;
    flyTween.Reset(std::move(onComplete));
    // Starts from the present alpha, so there is no jump, and is full after the first 15% of the
    // flight.
    flyTween->FromTo({this, &ButterflyView::SetAlpha}, alpha, 1, .15f * duration).SetDelay(wait);
    // The two curves make an S. From (0, 0) to (4, 0) with aside (0, 1), the first is drawn
    // towards (0, 1) and (2, 1), the second towards (2, -1) and (4, -1). The control points next
    // to the middle lie opposite each other, so the path has no kink there.
    flyTween->MoveBezierGlobal(SceneTransform, from, from + aside, middle + aside, middle, half)
        .SetDelay(wait)
        .SetEase(s.ButterflyFlyUpEase);
    flyTween->MoveBezierGlobal(SceneTransform, middle, middle - aside, to - aside, to, half)
        .SetDelay(wait + half)
        .SetEase(s.ButterflyFlyBottomEase);
    flyTween->DoAfter(wait + duration, [this] {
        Clip()->GetObject().SetActive(false);
        // Only the emission stops here, so particles already out can live to their end after the
        // butterfly is hidden.
        StopTrail(false);
    });
    flyTween->DoAfter(wait + s.ButterflyFlyParticlesDelay, {this, &ButterflyView::StartTrail});
}

void ButterflyView::PlayDestroyEffect(Field* field, Engine::Call<void()> onComplete) {
    const float duration = field->Settings.ButterflyGroundDestroyDuration;
    // The clip below gets no callback to free this lock, so taps can't restart it during the fade.
    lockTapAnim = true;
    PlayAnim(TapAnim);
    tween.Reset(std::move(onComplete));
    tween->FromTo({this, &ButterflyView::SetAlpha}, 1, 0, duration).SetEase(EaseType::SineInOut);
    tween->Scale(SceneTransform, .5f, duration).SetEase(EaseType::BackIn);
}

void ButterflyView::StartTrail() {
    // A trail that already plays is left alone; StopTrail frees the flag for the next start.
    if (!trail || std::exchange(trailPlays, true)) return;
    trail->GetObject().SetActive(true);
    trail->Play();
}

void ButterflyView::StopTrail(bool atOnce) {
    if (!trail) return;
    trailPlays = false;
    trail->StopEmitting();
    // Switching the object off hides the particles at once, as needed when the view is drawn anew
    // or cleared.
    if (atOnce) trail->GetObject().SetActive(false);
}

void ButterflyView::Clear() {
    lockTapAnim = false;
    // Both tweens act on this view, so they must end before the base class clears it.
    tween.Kill();
    flyTween.Kill();
    StopTrail(true);
    SwfView::Clear();
}

}  // namespace Games
