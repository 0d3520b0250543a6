#include "foundation/renders/Render.h"

namespace Games {

Render::Render(Kind kind, Engine::Renderer* renderer, Engine::SortingGroup* group)
    : renderer(renderer), group(group), kind(kind) {}

Engine::SceneObject* Render::GameObject() const { return renderer ? &renderer->GetObject() : nullptr; }
Engine::Transform* Render::Transform() const { return renderer ? &renderer->GetTransform() : nullptr; }
std::string_view Render::GetName() const {
    return renderer ? std::string_view(renderer->GetObject().GetName()) : std::string_view();
}

float Render::GetAlpha() const { return renderer && kind != Kind::Particles ? renderer->GetAlpha() : 1; }
void Render::SetAlpha(float alpha) {
    if (renderer && kind != Kind::Particles) renderer->SetAlpha(alpha);
}
void Render::SetTint(Engine::Color color) {
    if (renderer && kind != Kind::Particles) renderer->SetColor(color);
}
void Render::SetLayer(int sortingLayerId) {
    auto layer = static_cast<Engine::SortingLayer>(sortingLayerId);
    if (group) group->SetLayer(layer);
    else if (renderer) renderer->SetLayer(layer);
}
void Render::SetOrderInLayer(int order) {
    if (group) group->SetOrder(order);
    else if (renderer) renderer->SetOrder(order);
}
void Render::SetMasked(bool on) {
    if (renderer) renderer->SetMasked(on);
}

namespace {

struct Number {
    std::string_view name;
    float Engine::Look::* value;
    void (Engine::Renderer::*set)(float);
};
constexpr Number numbers[] = {
    {"_HighlightPower", &Engine::Look::highlight, &Engine::Renderer::SetHighlight},
    {"_GrayscalePower", &Engine::Look::grayscale, &Engine::Renderer::SetGrayscale},
    {"_DisplacementPower", &Engine::Look::displacement, &Engine::Renderer::SetDisplacement},
    {"_ShineLocation", &Engine::Look::shine, &Engine::Renderer::SetShine},
};

}  // namespace

void Render::SetMaterialFloatValue(std::string_view name, float value) {
    for (const Number& number : numbers)
        if (renderer && number.name == name) (renderer.Get()->*number.set)(value);
}
float Render::GetMaterialFloatValue(std::string_view name) const {
    for (const Number& number : numbers)
        if (renderer && number.name == name) return renderer->GetLook().*number.value;
    return 0;
}

}  // namespace Games
