/*
 * Joins the pointer state of InteractiveObject to a picture, a caption and a press effect. Init
 * binds these parts, at creation or at the first setter that calls SoftInit, and Clear lets them
 * go. Changes of the pointer state arrive at UpdateView, which picks a look with ChooseState and
 * passes it to the effect and the caption through SetState. text and effect come from pools and
 * belong to the button until Clear kills them.
 */
#include "interface/buttons/YarButton.h"
#include "core/Game.h"
#include "core/SoundsManager.h"
#include "engine/Fields.h"
#include "engine/Log.h"
#include "interface/buttons/YarButtonEffect.h"

namespace Games {

static Engine::Registered<YarButton> registered("YarButton");

// A copy finds its own parts.
YarButton::YarButton(const YarButton& o) : InteractiveObject(o), PushedScale(o.PushedScale), PushedGlow(o.PushedGlow) {}

void YarButton::Describe(Engine::Fields& f) {
    InteractiveObject::Describe(f);
    f("PushedScale", PushedScale)("PushedGlow", PushedGlow);
}

void YarButton::Created() {
    InteractiveObject::Created();
    SoftInit();
}
void YarButton::Destroyed() {
    // A button that has been cleared already has no parts to give back.
    if (inited) Clear();
}

void YarButton::Init() {
    try {
        // Set early, because the UpdateView at the end does nothing while it is false.
        inited = true;
        state = YarButtonState::Normal;
        Engine::SceneObject* child = GetObject().Find("Image");
        image = child ? child->Get<Engine::Image>() : nullptr;
        if (!image) Engine::Log::Error("The button {0} has no child \"Image\" to press", GetObject().GetName());
        text = YarButtonText::TryCreate(&GetObject());
        effect = YarButtonEffect::Create();
        effect->Init(image.Get(), PushedScale, PushedGlow);
        // The button may have been disabled before it had an effect; state is Normal here, so that
        // difference is drawn now.
        UpdateView();
    } catch (const std::exception& e) {
        Engine::Log::Error("Error at btn {0}. Exception: {1} {2}", GetObject().GetName(), "exception", e.what());
        throw;
    }
}

void YarButton::Clear() {
    inited = false;
    image = nullptr;
    // The pointer is emptied as Kill gives the object back to its pool, from where another button
    // may take it.
    if (text) std::exchange(text, nullptr)->Kill();
    if (effect) std::exchange(effect, nullptr)->Kill();
}

void YarButton::SetTexture(std::string_view spriteId) {
    SoftInit();
    if (image) image->SetSprite(spriteId);
}
std::string YarButton::Texture() const {
    const Engine::Sprite* sprite = image ? image->GetSprite() : nullptr;
    return sprite ? sprite->name : std::string();
}
void YarButton::SetNativeSize() {
    SoftInit();
    if (image) image->SetNativeSize();
}
void YarButton::SetText(std::string_view to) {
    SoftInit();
    if (!text) return;
    const Engine::Text* shown = text->TextField();
    if (MouseDown() && shown && shown->GetText() != to) ResetClick();  // the finger meant what it read there
    text->SetText(to);
}
void YarButton::SetTextMaterial(std::string_view materialId) {
    SoftInit();
    if (text) text->SetMaterial(materialId);
}
void YarButton::SetMaterial(std::string_view materialId) {
    SoftInit();
    effect->SetMaterial(materialId);
}

YarButtonState YarButton::ChooseState() const {
    // Disabled wins over a press: a disabled button doesn't sink under the finger.
    if (IsDisabled() || FakeDisabled()) return YarButtonState::Disabled;
    return MouseDown() ? YarButtonState::Pressed : MouseOver() ? YarButtonState::Active : YarButtonState::Normal;
}

void YarButton::SetState(YarButtonState to) {
    if (to == state) return;
    // The bool becomes 0 or 1, the amount of grey.
    effect->SetGrayscale(to == YarButtonState::Disabled);
    if (to == YarButtonState::Pressed) effect->GoIn();
    // Leaving Pressed for any state, Disabled included, lets the picture rise. The two states
    // differ here, so GoIn and GoOut never both run.
    if (state == YarButtonState::Pressed) effect->GoOut();
    state = to;
    if (text) text->SetState(to);
}

void YarButton::UpdateView() {
    if (inited) SetState(ChooseState());
}
void YarButton::ResetClick() {
    InteractiveObject::ResetClick();
    UpdateView();
}

void YarButton::Click() {
    // A listener may close what the button stands on.
    Engine::Ref<YarButton> self = this;
    if (Game::Sounds) Game::Sounds->Play(ClickSound);
    OnClickListenersWithName(&GetObject());
    // The ref is empty if a listener destroyed the button, and then no member may be touched.
    if (self) InteractiveObject::Click();
}
void YarButton::ClickDisabled() {
    if (Game::Sounds) Game::Sounds->Play(RefusalSound);
    if (effect) effect->Refuse();
    InteractiveObject::ClickDisabled();
}

}  // namespace Games
