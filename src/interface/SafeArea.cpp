#include "interface/SafeArea.h"
#include "engine/Camera.h"

namespace Games {

void SafeArea::Update() {
    Engine::Vec2 screen = Engine::Screen::GetSize();
    Engine::Rect area = Engine::Screen::GetSafeArea();
    if (area == lastSafeArea && screen == lastScreenSize) return;
    lastScreenSize = screen;
    lastSafeArea = area;

    float dx = std::max(area.x, screen.x - area.Right()), dy = std::max(area.y, screen.y - area.Top());
    CenterArea = {dx, dy, screen.x - 2 * dx, screen.y - 2 * dy};
    AnchorMin = {dx / screen.x, 0};
    AnchorMax = {1 - dx / screen.x, 1 - dy / screen.y};
    std::erase_if(views, [](auto& view) { return !view; });
    for (auto& view : views) view->GetRect()->SetAnchors(AnchorMin, AnchorMax);
    OnChangeListeners();
}

void SafeArea::Apply(Engine::SceneObject& view) {
    if (!view.GetRect()) return;  // a damaged template's
    views.emplace_back(&view);
    view.GetRect()->SetAnchors(AnchorMin, AnchorMax);
}

}  // namespace Games
