#include "foundation/renders/RendersList.h"
#include "engine/Clip.h"
#include "engine/Particles.h"
#include "engine/Text.h"

namespace Games {

void RendersList::FillByGameObject(Engine::SceneObject* go, Engine::SortingGroup* group, bool useSortingOrdersOffsets) {
    if (auto* own = go->Get<Engine::SortingGroup>()) group = own;
    if (auto* sprite = go->Get<Engine::SpriteRenderer>())
        Renders.emplace_back(Render::Kind::Sprite, sprite).OrderInLayerOffset =
            useSortingOrdersOffsets ? sprite->GetOrder() : 0;
    if (auto* clip = go->Get<Engine::ClipRenderer>()) Renders.emplace_back(Render::Kind::Swf, clip);
    if (auto* text = go->Get<Engine::Text>()) Renders.emplace_back(Render::Kind::Text, text);
    if (auto* particles = go->Get<Engine::ParticleSystem>())
        Renders.emplace_back(Render::Kind::Particles, particles, group);
    for (Engine::SceneObject* child : go->GetChildren()) FillByGameObject(child, group, useSortingOrdersOffsets);
}

Render* RendersList::FindRender(std::string_view name) {
    for (Render& render : Renders)
        if (render.GetName() == name) return &render;
    return nullptr;
}

bool RendersList::RemoveRender(std::string_view name) {
    Render* found = FindRender(name);
    if (found) Renders.erase(Renders.begin() + (found - Renders.data()));
    return found;
}

void RendersList::SetAlpha(float value) {
    alphaValue = value;
    for (Render& render : Renders) render.SetAlpha(value);
}
void RendersList::SetTint(Engine::Color value) {
    tintValue = value;
    for (Render& render : Renders) render.SetTint(value);
}
void RendersList::SetOrderInLayer(int value) {
    orderInLayerValue = value;
    for (Render& render : Renders) render.SetOrderInLayer(value + render.OrderInLayerOffset);
}
void RendersList::SetMasked(bool value) {
    maskedValue = value;
    for (Render& render : Renders) render.SetMasked(value);
}
void RendersList::SetLayer(int sortingLayerId) {
    for (Render& render : Renders) render.SetLayer(sortingLayerId);
}
void RendersList::SetMaterialPropertyFloat(std::string_view name, float value) {
    for (Render& render : Renders) render.SetMaterialFloatValue(name, value);
}

}  // namespace Games
