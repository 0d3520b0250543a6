/*
 * Shows a sun at rest, at work and in the union of two. At rest a clip swings; StartRotation
 * replaces it with a growing, turning icon and a preparing effect. For two suns FlyToCenterAndBlow
 * then carries the view to the middle and reports back when it arrives. Clear undoes the changes
 * to the icon, so that the view can be drawn again.
 */
#include "match3/items/suns/SunView.h"
#include "core/Game.h"
#include "core/SoundsManager.h"
#include "match3/board/Field.h"
#include "match3/board/FieldView.h"
#include "match3/board/ItemsSettings.h"
#include "match3/board/ViewDepth.h"

namespace Games {

static const std::string& Shown(int string) { return ItemsViewsSettings::Get(ItemType::Sun).GetString(string); }

void SunView::CreateSceneObject() {
    SwfView::CreateSceneObject();
    if (Clip()) swing.Init(&Clip()->GetTransform());
    spriteView.InsertInfo(SceneObject);
    // Remembered because StartRotation enlarges the icon, and Clear needs the first scale to
    // restore it.
    if (spriteView.Icon) iconScale = spriteView.GetIconTransform().GetLocalScale();
}

void SunView::Draw(Engine::SceneObject* parent, Engine::Vec3 position) {
    SwfView::Draw(parent, position);
    swing.TryPlay();
    spriteView.SetSprite(nullptr);
    SetAnimReverse(Shown(AppearAnim));
}

void SunView::PlayAppearEffect() {
    PlayAnim(
        std::string_view(Shown(AppearAnim)), Field->Settings.SunAppearDuration, [this] { SetDepth(ViewDepth::Chips); });
    appearEffect = Field->View->PlayParticles("m3_bomb_appear", PosGlobal(), ViewDepth::Appearing, SceneObject);
}

void SunView::StartRotation(bool sunSunUnion) {
    SetAnim(nullptr);
    swing.Stop();
    spriteView.SetSprite(Shown(IconTextureRotation));
    spriteView.SetDepth(ViewDepth::SunWorking + 1);
    // A united sun gets here twice, from UniteWithBonus and from Hit, so the first preparing
    // effect is faded out before it is replaced.
    if (preparingEffect) preparingEffect->TryStopSoft();
    preparingEffect = Field->View->PlayParticles(Shown(sunSunUnion ? ParticlesSunSunBlowPrepare : ParticlesBlowPrepare),
        PosGlobal(), ViewDepth::SunWorking, SceneObject);
    if (tweenRotation) return;  // since it united: from the start again it would snap back
    Engine::Transform& icon = spriteView.GetIconTransform();
    tweenRotation.Reset();
    tweenRotation->Scale(icon, 1.6f, 1.2f).SetEase(EaseType::QuadIn);
    // One turn takes 1.2 seconds and repeats until Clear kills the tween.
    tweenRotation->Rotate(icon, 0, -360, 1.2f).SetRepeat(-1);
}

void SunView::FlyToCenterAndBlow(Engine::Call<void()> onComplete) {
    tween.Reset(std::move(onComplete));
    // The blast starts at 0.44 of the 0.55 seconds, shortly before the sun arrives, while
    // onComplete waits for the end of the tween.
    tween->DoAfter(.44f, {this, &SunView::PlaySuperBlowEffect});
    tween->MoveGlobal(SceneTransform, {0, 0}, .55f).SetEase(EaseType::SineInOut);
    tween->Scale(SceneTransform, 1.2f, .55f).SetEase(EaseType::SineInOut);
}

void SunView::PlaySuperBlowEffect() {
    if (preparingEffect) {
        // Moved from the sun to the field, so that the fading effect no longer follows the view's
        // flight and scaling.
        preparingEffect->SetParent(Field->View->SceneObject);
        preparingEffect->TryStopSoft();
    }
    Field->View->PlayParticles(Shown(ParticlesSunSunBlow), {}, ViewDepth::SunWorking + 1);
    Game::Sounds->Play("m3_bonus_bomb_destroy_sound");  // the sun's own comes when it goes out, after the wave
}

void SunView::Clear() {
    if (preparingEffect) {
        // Handed to the parent, so that the effect can fade out there after this view is gone.
        preparingEffect->SetParent(SceneObject->GetParent());
        preparingEffect->TryStopSoft();
    }
    preparingEffect = {};
    tween.Kill();
    // Killed also so that the check in StartRotation lets the next use start a new turn.
    tweenRotation.Kill();
    swing.Stop();
    if (spriteView.Icon) {
        spriteView.GetIconTransform().SetLocalRotation(0);
        spriteView.GetIconTransform().SetLocalScale(iconScale);
    }
    if (appearEffect) appearEffect->StopHard();
    SwfView::Clear();
}

}  // namespace Games
