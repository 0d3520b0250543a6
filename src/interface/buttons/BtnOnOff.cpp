/*
 * Keeps a switch's state in on and slides the image between two places by stateProgress, 0 for off
 * and 1 for on. Init learns the places and Clear undoes that; Flip animates and tells listeners,
 * while SetOnWithoutNotice jumps there silently.
 */
#include "interface/buttons/BtnOnOff.h"
#include "engine/Fields.h"

namespace Games {

static Engine::Registered<BtnOnOff> registered("BtnOnOff");

void BtnOnOff::Describe(Engine::Fields& f) {
    YarButton::Describe(f);
    f("OnTextureNormal", onTextureNormal)("OffTextureNormal", offTextureNormal)("On", on);
}

void BtnOnOff::Init() {
    YarButton::Init();
    if (!GetImage()) return;
    offDefaultPos = GetImage()->GetTransform().GetLocalPosition();
    // With off at x = -30, on is at x = 30, and progress .5 puts the knob at 0.
    onDefaultPos = {-offDefaultPos.x, offDefaultPos.y, offDefaultPos.z};
    bound = true;
    SetStateProgress(on);
}
void BtnOnOff::StopFlip() { tween.Kill(); }
void BtnOnOff::Clear() {
    StopFlip();
    // The image goes back before YarButton::Clear lets go of it, or the next Init would take the
    // moved place for off.
    if (bound && GetImage()) GetImage()->GetTransform().SetLocalPosition(offDefaultPos);
    bound = false;
    stateProgress = 0;
    YarButton::Clear();
}

void BtnOnOff::SetStateProgress(float progress) {
    stateProgress = progress;
    if (!GetImage()) return;
    const std::string& texture = progress > .5f ? onTextureNormal : offTextureNormal;
    // This runs throughout the slide, so the sprite is set only when it has to change.
    if (!texture.empty() && texture != Texture()) SetTexture(texture);
    GetImage()->GetTransform().SetLocalPosition(offDefaultPos + (onDefaultPos - offDefaultPos) * progress);
}

void BtnOnOff::Flip() {
    on = !on;
    tween.Reset({this, &BtnOnOff::StopFlip});
    tween->FromTo({this, &BtnOnOff::SetStateProgress}, stateProgress, on, FlipDuration).SetEase(EaseType::BackOut);
    OnChangeListeners();
}
void BtnOnOff::Click() {
    // A change listener may destroy the button.
    Engine::Ref<BtnOnOff> self = this;
    Flip();
    if (self) YarButton::Click();
}
void BtnOnOff::SetOnWithoutNotice(bool value) {
    on = value;
    if (!bound) return;
    StopFlip();
    SetStateProgress(on);
}

}  // namespace Games
