/*
 * Builds the board's scene object, places it in the world and plays effects on it.
 * CreateSceneObject must run before Center and SlideIn, which use the transform unchecked. A board
 * without a scene object still converts positions, but skips shakes and particles. SlideIn ends
 * where the board stood when it was called, so Center comes first; `place` keeps that target, and
 * Clear puts the board there when it cuts a slide short.
 */
#include "match3/board/FieldView.h"
#include "engine/Camera.h"
#include "engine/Templates.h"
#include "foundation/tweens/YarTween.h"
#include "interface/effects/ShakeEffectMono.h"
#include "interface/particles/ParticlesManager.h"
#include "match3/board/Chip.h"
#include "match3/board/Field.h"
#include "match3/board/FieldCells.h"
#include "match3/board/FieldUpdater.h"
#include "match3/board/M3ResBridge.h"
#include "match3/board/ViewDepth.h"
#include "match3/rules/FieldUserListener.h"

namespace Games {

FieldView::FieldView(Games::Field* field) : FieldPart(field) {}
FieldView::~FieldView() = default;

void FieldView::CreateSceneObject(Engine::SceneObject* parent) {
    SceneObject = Engine::Templates::Instantiate(IM3ResBridge::Current().FieldViewPrefab, parent);
    if (!SceneObject) SceneObject = Engine::SceneObject::Create("Field", parent);
    SceneObject->SetName("Field");
    SceneTransform = &SceneObject->GetTransform();
    // 7.68 is six steps of the 1.28 grid, so the local point (7.68, -7.68) falls on the parent's
    // origin while the scale is 1.
    SceneTransform->SetLocalPosition(Engine::Vec3(-7.68f, 7.68f, 0));
    Updater = SceneObject->GetOrAdd<FieldUpdater>();
    ShakeEffect = SceneObject->GetOrAdd<ShakeEffectMono>();
    Particles = std::make_unique<ParticlesManager>(
        SceneObject, YarTweenGroup::Match3, ViewDepth::Particles, int(Engine::SortingLayer::Default));
}

// The depth is added unscaled to that of the board; only x and y go through the transform.
Engine::Vec3 FieldView::CalcPosGlobal(Engine::Vec3 local) const {
    if (!SceneTransform) return local;
    return {SceneTransform->TransformPoint(local.XY()), SceneTransform->GetPosition().z + local.z};
}

void FieldView::Center(float offsetX, float offsetY) {
    // A slide still running would go on moving the board away from the new position.
    slide.Kill();
    if (ShakeEffect) ShakeEffect->End();  // it would put the board back to where it was
    IntRect area = Field->UserListener->GetCellsAreaForView();
    Engine::Vec3 scale = SceneTransform->GetLocalScale();
    // Rows count downwards while y grows upwards, hence the plus for y. With x = 1, width = 4,
    // scale 1 and no offset the middle is at column 3, so the board moves three cell sizes left.
    SceneTransform->SetPosition(Engine::Vec3(offsetX - (area.width * .5f + area.x) * Cell::Size * scale.x,
        offsetY + (area.height * .5f + area.y) * Cell::Size * scale.y, 0));
}

void FieldView::SlideIn(float duration) {
    place = SceneTransform->GetLocalPosition();
    // From the side: above and below the panels come in.
    const Engine::Vec2 beside = place.XY() + Engine::Vec2(1.05f * Engine::Camera::GetView().width, 0);
    SceneTransform->SetLocalPosition(beside);
    // Killing the slide at its end makes `slide` false, by which Clear knows that the board has
    // arrived.
    slide.Reset([this] { slide.Kill(); });
    slide->Move(SceneTransform, beside, place.XY(), duration).SetEase(EaseType::QuadOut);
}

void FieldView::KeepPicture() {
    if (picture || !SceneObject || !SceneObject->IsActiveInScene()) return;
    picture = Engine::SceneObject::Create("FieldPicture", SceneObject->GetParent());
    picture->GetTransform().SetLocalPosition(SceneTransform->GetLocalPosition());
    picture->GetTransform().SetLocalScale(SceneTransform->GetLocalScale());
    // Only the children are cloned, so the board object's own updater and shake component stay out
    // of the picture.
    for (const Engine::SceneObject* part : SceneObject->GetChildren())
        if (part->IsActive()) part->Clone(picture.Get());
}

void FieldView::DropPicture() {
    if (picture) picture->Destroy();
}

void FieldView::PlayShakeEffect(float duration, float strength) {
    if (ShakeEffect) ShakeEffect->TryPlay(duration, strength);
}

void FieldView::PlayBlowEffect(Engine::Vec2 center, const ChipDeformByBlowSettings& settings) {
    for (Cell* cell : Field->Cells->List)
        if (!cell->Locked() && cell->Chip) cell->Chip->PlayNearBlowEffect(center.x, center.y, settings);
}

ParticlesEffect* FieldView::PlayParticles(
    std::string_view id, Engine::Vec3 global, int depth, Engine::SceneObject* parent) {
    if (!Particles || id.empty()) return nullptr;
    return Particles->Play(id, parent ? parent : SceneObject, global, depth);
}

void FieldView::Clear() {
    if (slide) SceneTransform->SetLocalPosition(place);
    slide.Kill();
    if (Particles) Particles->StopHardAll();
}

}  // namespace Games
