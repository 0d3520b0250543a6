#include "match3/items/flowers/FlowersView.h"
#include "engine/Random.h"
#include "match3/board/ShortName.h"

namespace Games {

void FlowersView::CreateSceneObject() {
    SwfView::CreateSceneObject();
    for (int i = 0; i < int(flowers.size()); i++) flowers[i].Init(SceneObject->Need(ShortName("Color%d", i + 1)), i);
}

void FlowersView::Draw(Engine::SceneObject* parent, Engine::Vec3 position) {
    M3View::Draw(parent, position);
    SetAnim("m3_fl_main");
}

void FlowersView::DrawColors(const std::array<int, 4>& colors) {
    for (std::size_t i = 0; i < flowers.size(); i++) flowers[i].RedrawColor(colors[i]);
}

bool FlowersView::HasFlying() const {
    return std::ranges::any_of(flowers, [](const FlowersViewOneFlower& flower) { return flower.Flying(); });
}

void FlowersView::PlayTapEffect(float delayMin, float delayMax) {
    for (auto& flower : flowers) flower.PlayTapEffect(Engine::Random::Range(delayMin, delayMax));
}

void FlowersView::SetAlpha(float to) {
    SwfView::SetAlpha(to);
    for (auto& flower : flowers)
        if (flower.Clip()) flower.Clip()->SetAlpha(to);
}

void FlowersView::ApplyDepth(int to) {
    SwfView::ApplyDepth(to);
    for (auto& flower : flowers)
        if (flower.Clip()) flower.Clip()->SetOrder(to + 1);
}

void FlowersView::Clear() {
    for (auto& flower : flowers) flower.Clear();
    SwfView::Clear();
}

}  // namespace Games
