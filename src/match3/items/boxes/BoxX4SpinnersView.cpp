/*
 * Plays the crate's tap and hit clips, times the hit particles and tells where spinners come out.
 * A tap or a hit sets lockTapAnim; the tap's end, ShowPower or Clear frees it. After the hit on
 * the last layer no ShowPower follows, so taps stay out until Clear.
 */
#include "match3/items/boxes/BoxX4SpinnersView.h"
#include "engine/Log.h"
#include "match3/board/Field.h"
#include "match3/board/FieldView.h"
#include "match3/board/ShortName.h"

namespace Games {

void BoxX4SpinnersView::CreateSceneObject() {
    SwfView::CreateSceneObject();
    placeHitParticle = SceneObject->Find("PlaceHitParticle");
    placeToSpawnSpinners = SceneObject->Find("PlaceToSpawnSpinners");
}

void BoxX4SpinnersView::ShowPower(int power) {
    lockTapAnim = false;
    SetAnim(ShortName("m3_box_spinners_%d_tap", power));
}

void BoxX4SpinnersView::PlayTap() {
    if (std::exchange(lockTapAnim, true)) return;
    Anim->SetFps(float(Field->Settings.BoxSpinnersTapFps));
    Play([this] { lockTapAnim = false; });
}

void BoxX4SpinnersView::PlayHit(int power) {
    lockTapAnim = true;
    PlayAnimWithFps<std::string_view>(
        ShortName("m3_box_spinners_%d_hit", power), Field->Settings.BoxSpinnersHitFps, [this, power] {
            if (power > 1) ShowPower(power - 1);  // a tap plays the clip that it shows
        });
    // Hits can come in one call, as when HitByCaterpillar breaks every layer. The later ones add
    // their particles to the running tween, as a reset would lose those still waiting.
    if (!tween) tween.Reset();
    tween->DoAfter(CalcParticlesDelay(power), [this, power] { PlayHitParticles(power); });
}

float BoxX4SpinnersView::CalcParticlesDelay(int power) const {
    const FieldSettings& s = Field->Settings;
    switch (power) {
        case 1:
            return s.BoxSpinnersHit1ParticlesDelay;
        case 2:
            return s.BoxSpinnersHit2ParticlesDelay;
        case 3:
            return s.BoxSpinnersHit3ParticlesDelay;
        case 4:
            return s.BoxSpinnersHit4ParticlesDelay;
        default:
            // A power outside 1 to 4 is logged, and its particles get no delay.
            Engine::Log::Error("Undefined BoxX4Spinners power");
            return 0;
    }
}

void BoxX4SpinnersView::PlayHitParticles(int power) {
    Field->View->PlayParticles(
        ShortName("m3_box_spinners_hit_%d_particles", power), placeHitParticle->GetTransform().GetPosition());
}

Engine::Vec2 BoxX4SpinnersView::SpinnerPlace(int index) const {
    const Engine::SceneObject* place = placeToSpawnSpinners->GetChildren()[std::size_t(index)];
    // Adds two local positions, so it holds while the group is not turned or scaled. A group at
    // (1, 0) with a child at (0.2, 0.1) gives (1.2, 0.1).
    return placeToSpawnSpinners->GetTransform().GetLocalPosition().XY() + place->GetTransform().GetLocalPosition().XY();
}

void BoxX4SpinnersView::Clear() {
    tween.Kill();
    lockTapAnim = false;
    SwfView::Clear();
}

}  // namespace Games
