#include "match3/items/flowers/FlowersViewOneFlower.h"
#include "match3/board/Field.h"
#include "match3/board/FieldView.h"
#include "match3/board/ShortName.h"
#include "match3/board/ViewDepth.h"

namespace Games {

void FlowersViewOneFlower::Init(Engine::SceneObject* to, int position) {
    object = to;
    index = position;
    center = object->Find("Center");
    anim.emplace(object);
}

void FlowersViewOneFlower::SetClip(const char* suffix) {
    if (!anim) return;  // its template lacks it
    anim->Stop();
    anim->SetMc(ShortName("m3_fl_%d_%d%s", index + 1, color, suffix));
    anim->SetFrame(0);
}

void FlowersViewOneFlower::RedrawColor(int to) {
    torn = false;
    color = to;
    if (color <= 0) return HideAnim();
    SetClip("");
    if (anim) anim->GetClip()->SetEnabled(true);
}

void FlowersViewOneFlower::HideAnim() {
    if (!anim) return;
    anim->Stop();
    anim->GetClip()->SetEnabled(false);
}

void FlowersViewOneFlower::Collect(Field* field, Task* task) {
    torn = true;
    SetClip("");
    if (anim) anim->Play({this, &FlowersViewOneFlower::HideAnim});
    if (task) flight.Count(task);
    tween.Reset([this] { tween.Kill(); });
    tween->DoAfter(field->Settings.FlowerBlowEffectDelay, [this, field] { Burst(field); });
    if (task) tween->DoAfter(field->Settings.FlowerFlyEffectDelay, [this, field] { FlyToTask(field); });
}

void FlowersViewOneFlower::Burst(Field* field) {
    field->View->PlayParticles(ShortName("m3_flowers_particles_%d", color), center->GetTransform().GetPosition());
}

void FlowersViewOneFlower::FlyToTask(Field* field) {
    HideAnim();  // the effect carries it on
    flight.Fly(field, ShortName("m3_flowers_fly_%d", color), center->GetTransform().GetPosition(),
        ViewDepth::Panels + index, true);
}

void FlowersViewOneFlower::PlayTapEffect(float delay) {
    tapDelay.Reset({this, &FlowersViewOneFlower::PlayTapAnimation});
    tapDelay->Wait(delay);
}

void FlowersViewOneFlower::PlayTapAnimation() {
    if (torn || color <= 0) return;
    SetClip("_click");
    anim->Play();
}

void FlowersViewOneFlower::Clear() {
    flight.Clear();
    tween.Kill();
    tapDelay.Kill();
    if (anim) anim->Stop();
    color = 0;
}

}  // namespace Games
