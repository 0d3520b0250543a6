#include "match3/items/sand/SandCreatorView.h"
#include "match3/board/Cell.h"
#include "match3/board/Field.h"
#include "match3/board/FieldView.h"
#include "match3/board/ShortName.h"
#include "match3/board/ViewDepth.h"

namespace Games {

void SandCreatorView::CreateSceneObject() {
    SwfView::CreateSceneObject();
    center = SceneObject->Find("Center");
    icon = SceneObject->Need<Engine::SpriteRenderer>("Icon");
    icon->GetTransform().SetLocalPosition({Cell::SizeHalf, -Cell::SizeHalf, 0});
}

void SandCreatorView::ShowPower(int power) {
    SetDepth(ViewDepth::Blocks);
    SetAnim(static_cast<const Engine::Clip*>(nullptr));
    icon->GetObject().SetActive(true);
    if (power > 0) icon->SetSprite(ShortName("m3_sand_creator_%d", power));
}

void SandCreatorView::PlayHit(int power) {
    const FieldSettings& settings = Field->Settings;
    SetAnim("sand_castle_anim");
    if (power > 0) {
        Play(settings.VortexAnimationDuration);
        Field->View->PlayParticles("m3_sand_creator_hit_particles", GetCenterGlobal());
    } else {
        Anim->PlayReverse(settings.VortexAnimationDuration, [this] { Play(); });
    }
    tween.Reset();
    tween->DoAfter(settings.SpriteChangeDelayForVortex, [this, power] {
        if (power > 0) icon->SetSprite(ShortName("m3_sand_creator_%d", power));
    });
}

void SandCreatorView::HideSprite() { icon->GetObject().SetActive(false); }

void SandCreatorView::Clear() {
    tween.Kill();
    SwfView::Clear();
}

void SandCreatorView::ApplyDepth(int to) {
    SwfView::ApplyDepth(ViewDepth::Particles);
    icon->SetOrder(to);
}

void SandCreatorView::SetAlpha(float to) {
    SwfView::SetAlpha(to);
    if (icon) icon->SetAlpha(to);
}

}  // namespace Games
