#include "interface/MobileAdaptationScreen.h"
#include "core/Game.h"
#include "engine/Camera.h"
#include "engine/Input.h"
#include "interface/InterfacesManager.h"
#include "locations/LocationsManager.h"

namespace Games {

using Engine::Screen, Engine::Vec2;

bool MobileAdaptationScreen::IsMatch3() { return Game::Locations->CurrentId() == LocationId::M3; }
float MobileAdaptationScreen::RatioCameraSizeMatch3ToDefault() { return Game::CameraSizeM3() / Game::CameraSize; }
float MobileAdaptationScreen::RatioAspectScreenCurrentToDefault() {
    return Screen::GetSize().x / Screen::GetSize().y / .5625f;
}
Engine::RectTransform* MobileAdaptationScreen::Canvas() {
    return Game::Canvas ? Game::Canvas : Game::Interfaces->Canvas()->GetObject().GetRect();
}
Vec2 MobileAdaptationScreen::ResolutionByScale() { return ConvertByCanvasScale(Canvas()->GetSize()); }

Vec2 MobileAdaptationScreen::GetScreenResolutionFromPixels() {
    if (!IsMatch3()) return {1080, 1920};
    float r = RatioCameraSizeMatch3ToDefault();
    return {RatioAspectScreenCurrentToDefault() * 1080 * r, 1920 * r};
}

Vec2 MobileAdaptationScreen::MousePosition() {
    auto touches = Engine::Input::GetTouches();
    Vec2 at = touches.empty() ? Vec2() : touches[0].position;
    return {at.x / Screen::GetSize().x * 1080, at.y / Screen::GetSize().y * 1920};
}

Vec2 MobileAdaptationScreen::PixelsToUnits(Vec2 size) {
    Vec2 units = GetScreenResolutionFromUnits();
    return {size.x / 1080 * units.x, size.y / 1920 * units.y};
}

bool MobileAdaptationScreen::IsSquareScreen() {
    float aspect = Screen::GetSize().x / Screen::GetSize().y;
    return std::abs(aspect - 4 / 3.f) < 1e-6f * std::max(aspect, 4 / 3.f);
}

Vec2 MobileAdaptationScreen::GetRatioAspectByCanvas() {
    return {Canvas()->GetWidth() / 1080, Canvas()->GetHeight() / 1920};
}

static Vec2 CanvasScale() {
    Engine::Vec3 scale = MobileAdaptationScreen::Canvas()->GetLocalScale();
    return Vec2(scale.x, scale.y) / MobileAdaptationScreen::DefaultScaleCanvas;
}
Vec2 MobileAdaptationScreen::ConvertByCanvasScale(Vec2 v) { return v * CanvasScale(); }
Vec2 MobileAdaptationScreen::InvertedConvertByCanvasScale(Vec2 v) {
    return {v.x / CanvasScale().x, v.y / CanvasScale().y};
}

Vec2 MobileAdaptationScreen::ConvertByCanvasRatio(Vec2 v, bool useAspect, bool useMax) {
    Vec2 k = GetRatioAspectByCanvas();
    if (useMax) k.x = k.y = std::max(k.x, k.y);
    v = v * k;
    if (!useAspect) v.x = v.y = std::min(v.x, v.y);
    return v;
}

Vec2 MobileAdaptationScreen::GetDiscrepancyCenter(const Engine::SpriteRenderer& renderer, Vec2 size) {
    const Engine::Sprite* sprite = renderer.GetSprite();
    if (!sprite) return {};
    return {size.x * (.5f - (1 - sprite->pivot.x)), size.y * (.5f - (1 - sprite->pivot.y))};
}

Vec2 GameCoords::ViewportPointToCanvas(Vec2 v) {
    Vec2 size = MobileAdaptationScreen::Canvas()->GetSize();
    return v * size - size / 2;
}
Vec2 GameCoords::ScreenToCanvas(Vec2 p) {
    return ViewportPointToCanvas({p.x / Screen::GetSize().x, p.y / Screen::GetSize().y});
}
Vec2 GameCoords::WorldToCanvas(Vec2 p) { return ScreenToCanvas(Engine::Camera::WorldToScreen(p)); }

}  // namespace Games
