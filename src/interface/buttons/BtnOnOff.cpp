#include "interface/buttons/BtnOnOff.h"
#include "engine/Fields.h"

namespace Games {

static Engine::Registered<BtnOnOff> registered("BtnOnOff");

void BtnOnOff::Describe(Engine::Fields& f) {
    YarButton::Describe(f);
    f("OnTextureNormal", OnTextureNormal)("OffTextureNormal", OffTextureNormal)("On", on);
}

void BtnOnOff::Init() {
    YarButton::Init();
    if (!GetImage()) return;
    OffDefaultPos = GetImage()->GetTransform().GetLocalPosition();
    OnDefaultPos = {-OffDefaultPos.x, OffDefaultPos.y, OffDefaultPos.z};
    bound = true;
    SetStateProgress(on);
}
void BtnOnOff::StopFlip() { Tween.Kill(); }
void BtnOnOff::Clear() {
    StopFlip();
    if (bound && GetImage()) GetImage()->GetTransform().SetLocalPosition(OffDefaultPos);
    bound = false;
    StateProgress = 0;
    YarButton::Clear();
}

void BtnOnOff::SetStateProgress(float progress) {
    StateProgress = progress;
    if (!GetImage()) return;
    const std::string& texture = progress > .5f ? OnTextureNormal : OffTextureNormal;
    if (!texture.empty() && texture != Texture()) SetTexture(texture);
    GetImage()->GetTransform().SetLocalPosition(OffDefaultPos + (OnDefaultPos - OffDefaultPos) * progress);
}

void BtnOnOff::Flip() {
    on = !on;
    Tween.Reset({this, &BtnOnOff::StopFlip});
    Tween->FromTo({this, &BtnOnOff::SetStateProgress}, StateProgress, on, FlipDuration).SetEase(EaseType::BackOut);
    OnChangeListeners();
}
void BtnOnOff::Click() {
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
