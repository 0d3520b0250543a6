/*
 * Shows one lift's share of its group's outline: a border sprite chosen and turned to fit the
 * neighbours, and four small pieces for inner corners. One tile set serves all these views. It is
 * made when the first view is created and holds the result of its latest calculation, which Redraw
 * reads straight away.
 */
#include "match3/items/lifts/LiftBordersView.h"
#include "engine/Log.h"
#include "engine/Renderer.h"
#include "engine/SceneObject.h"
#include "engine/Static.h"
#include "match3/board/Tiles.h"
#include <optional>

namespace Games {

static Engine::Static<std::optional<Tiles>> tiles;

Engine::Color LiftBordersView::GetColor(int color) {
    static constexpr Engine::Color colors[ColorsCount] = {{1, .42f, .38f}, {.45f, .82f, 1}, {1, .85f, .3f},
        {.6f, .95f, .45f}, {.95f, .6f, 1}, {1, .65f, .3f}, {.5f, 1, .9f}, {.8f, .75f, 1}, {1, 1, 1}};
    // Colours are numbered from 1, so 9 takes the last entry. 0 or 10 is logged and gets the first
    // colour.
    if (color >= 1 && color <= ColorsCount) return colors[color - 1];
    Engine::Log::Error("LiftBordersView cant find Material color: {0}", color);
    return colors[0];
}

void LiftBordersView::CreateSceneObject() {
    M3View::CreateSceneObject();
    if (!*tiles) tiles->emplace("m3_lift_border_", TilesType::BorderRotation);
    auto find = [this](const char* name) { return SceneObject->Need<Engine::SpriteRenderer>(name); };
    bg = find("Bg");
    // The order, clockwise from the top left, gives each piece the index that Redraw hands to
    // HasInnerCorner.
    corners = {find("CornerTopLeft"), find("CornerTopRight"), find("CornerBottomRight"), find("CornerBottomLeft")};
}

void LiftBordersView::Redraw(DirectionNeighbors neighbors, Corners joined, int colorNumber) {
    const Engine::Color color = GetColor(colorNumber);
    (*tiles)->CalcCurrParams(neighbors);
    // Sprite and rotation are those of the calculation just made; another view's Redraw would
    // replace them in the shared tiles.
    bg->SetSprite((*tiles)->CurrSprite());
    bg->SetColor(color);
    bg->GetTransform().SetLocalRotation((*tiles)->CurrRotation());
    for (int i = 0; i < 4; i++) {
        corners[i]->SetColor(color);
        corners[i]->GetObject().SetActive(HasInnerCorner(neighbors, joined, i));
    }
}

void LiftBordersView::ApplyDepth(int to) {
    // Border and corners share one order, so that they lie in the same layer.
    bg->SetOrder(to);
    for (auto* corner : corners) corner->SetOrder(to);
}

void LiftBordersView::SetAlpha(float to) {
    M3View::SetAlpha(to);
    bg->SetAlpha(to);
    for (auto* corner : corners) corner->SetAlpha(to);
}

}  // namespace Games
