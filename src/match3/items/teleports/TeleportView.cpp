/*
 * Draws one teleport end in layers: a background clip, a front clip, a particle effect and a
 * sprite mask. CreateSceneObject has to run first, because it finds the mask and fills the
 * background animation that the other methods use. DrawEffects then picks clips by end and colour
 * and leaves them on frame 0 until PlayUsingEffect runs them.
 */
#include "match3/items/teleports/TeleportView.h"
#include "foundation/tweens/Tic.h"
#include "interface/particles/ParticlesManager.h"
#include "match3/board/Cell.h"
#include "match3/board/Field.h"
#include "match3/board/FieldView.h"
#include "match3/board/ViewDepth.h"

namespace Games {

void TeleportView::CreateSceneObject() {
    SwfView::CreateSceneObject();
    mask = SceneObject->Need<Engine::SpriteMask>("Mask");
    animBg.emplace(SceneObject->Need("SwfBg"));
}

// The colour indexes the table unchecked, so it must be 0 to 3. An entrance of colour 0 gets
// "teleport_down_active_blue", the same name with "_fg" in front, and "vfx_teleport_down_blue" for
// particles.
void TeleportView::DrawEffects(Field* field, ItemType end, int color) {
    static constexpr const char* colors[ColorsNum] = {"blue", "purple", "red", "green"};
    const bool entrance = end == ItemType::TeleportIn;
    const std::string name = std::string(entrance ? "down_" : "up_"), tint = colors[color];
    const Engine::Vec3 edge(0, entrance ? -Cell::SizeHalf : Cell::SizeHalf);

    // A redraw may change the colour, so the earlier effect has to stop before its handle is
    // replaced.
    if (particles) particles->StopHard();
    if (field->View->Particles) {
        particles = field->View->Particles->FindOrCreate("vfx_teleport_" + name + tint);
        particles->Play(SceneObject, SceneTransform->TransformPoint(edge.XY()), YarTweenGroup::Match3);
        particles->SetSortingOrder(ViewDepth::TeleportIn);
    }
    SetAnim(*animBg, "teleport_" + name + "active_" + tint);
    SetAnim(*Anim, "teleport_" + name + "active_" + tint + "_fg");
    for (AnimSwf* anim : {&*animBg, &*Anim}) anim->GetClip()->GetTransform().SetLocalPosition(edge);
    Anim->SetSortingOrder(ViewDepth::TeleportOut);
    animBg->SetSortingOrder(ViewDepth::TeleportBack);
}

void TeleportView::SetAnim(AnimSwf& anim, const std::string& clip) {
    anim.Stop();
    anim.SetMc(clip);
    anim.SetFrame(0);
}

// A depth of 100 gives the range 99 to 246.
void TeleportView::SetMaskDepth(int depth) { mask->SetRange(Engine::SortingLayer::Default, depth - 1, depth + 146); }

void TeleportView::PlayUsingEffect() {
    for (AnimSwf* anim : {&*Anim, &*animBg}) anim->Play(.2f, {});
}

void TeleportView::ApplyDepth(int to) {
    SwfView::ApplyDepth(to);
    animBg->SetSortingOrder(to - 2);
}

void TeleportView::Clear() {
    if (particles) particles->StopHard();
    particles = {};
    // The background is still empty if the scene object was never created.
    if (animBg) {
        animBg->Stop();
        animBg->SetMc(static_cast<const Engine::Clip*>(nullptr));
    }
    SwfView::Clear();
}

}  // namespace Games
