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
void Render::SetHighlight(float to) {
    if (renderer) renderer->SetHighlight(to);
}
void Render::SetGrayscale(float to) {
    if (renderer) renderer->SetGrayscale(to);
}

}  // namespace Games
