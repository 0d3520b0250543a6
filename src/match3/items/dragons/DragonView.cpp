/*
 * Shows the dragon with swf clips chosen by its kind, and its body with a separate smoke line. Tap
 * and hit clips return to PlayIdleAnim, which picks the resting clip and unlocks taps; the destroy
 * clip ends in particles instead. Field must be set before an effect plays, since durations come
 * from its settings.
 */
#include "match3/items/dragons/DragonView.h"
#include "interface/particles/ParticlesEffect.h"
#include "match3/board/Field.h"
#include "match3/board/FieldView.h"
#include "match3/board/ShortName.h"
#include "match3/board/ViewDepth.h"

namespace Games {

void DragonView::CreateSceneObject() {
    SwfView::CreateSceneObject();
    smoke.Init(SceneObject->Need("Smoke"));
    placeHitParticle = SceneObject->Find("PlaceHitParticle");
    placeDestroyParticle = SceneObject->Find("PlaceDestroyParticle");
}

void DragonView::Draw(Engine::SceneObject* parent, Engine::Vec3 position) {
    SwfView::Draw(parent, position);
    SetDepth(ViewDepth::Blocks);
    PlayIdleAnim();
}

void DragonView::SetSmokeLength(int length) {
    smoke.SetLength(length);
    // The resting clip depends on the smoke's length, so it is picked again.
    PlayIdleAnim();
}

void DragonView::SetDirection(ItemDirection direction) {
    const bool upright = direction == ItemDirection::Down || direction == ItemDirection::Up;
    const bool flipped = direction == ItemDirection::Left || direction == ItemDirection::Down;
    // Unturned, the body points right; a quarter turn points it up. Mirroring then gives left and
    // down, so Down is 90 degrees with x at -1.
    SceneTransform->SetLocalRotation(upright ? 90 : 0);
    SetScale(flipped ? -1 : 1, 1, 1);
}

void DragonView::PlayIdleAnim() {
    lockTapAnim = false;
    // Length drops the fraction, so smoke caught at 1.9 while shrinking counts as 1 and gets the
    // single clip.
    SetAnim(ShortName(smoke.Length() > 1 ? "m3_dragon_%s_tap" : "m3_dragon_%s_single_tap", Kind()));
}

void DragonView::PlayTapEffect() {
    // Sets the lock and reads its old value in one step; a tap during a tap, hit or destroy clip
    // is ignored.
    if (std::exchange(lockTapAnim, true)) return;
    Play(Field->Settings.DragonTapDuration, {this, &DragonView::PlayIdleAnim});
}

void DragonView::PlayHitEffect(int smokeLength) {
    const FieldSettings& settings = Field->Settings;
    // A hit doesn't ask for the lock, so it cuts into a tap.
    lockTapAnim = true;
    PlayAnim<std::string_view>(
        ShortName("m3_dragon_%s_hit", Kind()), settings.DragonHitDuration, {this, &DragonView::PlayIdleAnim});
    smoke.PlayEffect(smokeLength, settings.DragonSmokeDuration, settings.DragonSmokeDelay);
    const Engine::Transform& place = placeHitParticle->GetTransform();
    ParticlesEffect* burst =
        Field->View->PlayParticles(ShortName("m3_%s_dragon_hit_particles", Kind()), place.GetPosition());
    // Out of the head, along the body.
    const Engine::Vec2 along = place.GetPosition().XY() - PosGlobal().XY();
    // Both places are global, so the view's turn and mirroring are already in the angle: a body
    // pointing straight down gives -90 degrees.
    if (burst) burst->SetRotation(Engine::Degrees(std::atan2(along.y, along.x)));
}

void DragonView::PlayDestroyEffect() {
    lockTapAnim = true;
    // The smoke goes at once, before the clip has run.
    smoke.SetLength(0);
    PlayAnim<std::string_view>(
        ShortName("m3_dragon_%s_destroy", Kind()), Field->Settings.DragonDestroyDuration, [this] {
            Field->View->PlayParticles(ShortName("m3_%s_dragon_destroy_particles", Kind()),
                placeDestroyParticle->GetTransform().GetPosition());
        });
}

void DragonView::ApplyDepth(int to) {
    SwfView::ApplyDepth(to);
    // The smoke has renderers of its own, so depth, like alpha, is passed on to it.
    smoke.SetDepth(to);
}

void DragonView::SetAlpha(float to) {
    SwfView::SetAlpha(to);
    smoke.SetAlpha(to);
}

void DragonView::Clear() {
    // Stops the smoke's tween, so it can't redraw a cleared view.
    smoke.Stop();
    lockTapAnim = false;
    Field = nullptr;
    SwfView::Clear();
}

}  // namespace Games
