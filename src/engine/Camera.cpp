#include "engine/Camera.h"
#include "engine/App.h"
#include "engine/Canvas.h"
#include "engine/Input.h"
#include "engine/Static.h"

namespace Engine {

namespace {

struct View {
    float halfHeight = 9.6f;
    Vec2 position;
    Color clear{0, 0, 0, 1};
    Vec2 screen = App::Options().size;
    Rect safe{0, 0, screen.x, screen.y};
    Event<> changed;

    float UnitsPerPixel() const { return 2 * halfHeight / screen.y; }
};
Static<View> view;

}  // namespace

float Camera::GetSize() { return view->halfHeight; }
void Camera::SetSize(float halfHeight) {
    if (halfHeight == view->halfHeight || !(halfHeight > 0)) return;
    view->halfHeight = halfHeight;
    Canvas::FitAll();
}
Vec2 Camera::GetPosition() { return view->position; }
void Camera::SetPosition(Vec2 to) {
    if (to == view->position) return;
    view->position = to;
    Canvas::FitAll();
}
Color Camera::GetClearColor() { return view->clear; }
void Camera::SetClearColor(Color to) { view->clear = to; }

Vec2 Camera::ScreenToWorld(Vec2 pixels) { return (pixels - view->screen / 2) * view->UnitsPerPixel() + view->position; }
Vec2 Camera::WorldToScreen(Vec2 world) { return (world - view->position) / view->UnitsPerPixel() + view->screen / 2; }
Rect Camera::GetView() {
    Vec2 size = view->screen * view->UnitsPerPixel(), corner = view->position - size / 2;
    return {corner.x, corner.y, size.x, size.y};
}

Vec2 Screen::GetSize() { return view->screen; }
void Screen::SetSize(Vec2 pixels) {
    if (pixels == view->screen || !(pixels.x >= 1 && pixels.y >= 1)) return;
    Input::CancelTouches();
    view->screen = pixels;
    view->safe = {0, 0, pixels.x, pixels.y};
    Canvas::FitAll();
    view->changed();
}
Rect Screen::GetSafeArea() { return view->safe; }
void Screen::SetSafeArea(Rect pixels) {
    pixels = pixels.Intersect({0, 0, view->screen.x, view->screen.y});
    if (pixels == view->safe) return;
    view->safe = pixels;
    view->changed();
}
Event<>& Screen::OnChange() { return view->changed; }

}  // namespace Engine
