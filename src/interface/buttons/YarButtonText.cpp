/*
 * Holds a button's caption and switches its style with the button's state. Init remembers the
 * style the text has as materialNormal; SetState and SetMaterial both end in UpdateMaterial, which
 * chooses between that and BlackStroke. Objects come from a pool, and Kill returns them, after
 * which the pointer must not be used.
 */
#include "interface/buttons/YarButtonText.h"
#include "foundation/utils/Slab.h"
#include <stdexcept>

namespace Games {

namespace {

Slab<YarButtonText> pool;

}  // namespace

constexpr std::string_view BlackStroke = "Baloo2 BlackStroke";

static Engine::Text* FindText(Engine::SceneObject* in) {
    for (Engine::SceneObject* child : in->GetChildren()) {
        if (child->GetName() == "Text")
            if (auto* text = child->Get<Engine::Text>()) return text;
        // The search goes depth first: a "Text" inside the first child is found before a "Text"
        // that is the second child. A child of that name without a text component is searched like
        // any other.
        if (auto* found = FindText(child)) return found;
    }
    return nullptr;
}

YarButtonText* YarButtonText::TryCreate(Engine::SceneObject* in) {
    Engine::Text* text = FindText(in);
    return text ? TryCreate(text) : nullptr;
}
YarButtonText* YarButtonText::TryCreate(Engine::Text* text) {
    YarButtonText* made = pool.Take();
    made->Init(text);
    return made;
}

void YarButtonText::Init(Engine::Text* text) {
    if (bound) throw std::runtime_error("YarButtonText already inited!");
    bound = true;
    textField = text;
    // Read before a disabled state can replace the style.
    materialNormal = text->GetStyle();
    state = YarButtonState::Normal;
}
void YarButtonText::Kill() {
    if (!bound) throw std::runtime_error("YarButtonText already killed!");
    bound = false;
    textField = nullptr;
    materialNormal.clear();
    pool.Give(this);
}

void YarButtonText::SetState(YarButtonState to) {
    state = to;
    UpdateMaterial();
}
void YarButtonText::SetText(std::string_view text) {
    if (textField) textField->SetText(text);
}
void YarButtonText::SetMaterial(std::string_view id) {
    // The template's own look has the right stroke for its button already.
    if (id != BlackStroke) materialNormal = id;
    // A disabled caption keeps BlackStroke; the new style shows once the button is enabled.
    UpdateMaterial();
}
void YarButtonText::UpdateMaterial() {
    if (textField)
        textField->SetStyle(state == YarButtonState::Disabled ? BlackStroke : std::string_view(materialNormal));
}

}  // namespace Games
