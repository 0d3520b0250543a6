#include "locations/GlintmereM3CameraUtils.h"
#include "core/Game.h"
#include "engine/Camera.h"
#include "interface/InterfacesManager.h"

namespace Games {

float GlintmereM3CameraUtils::GetCameraSize() {
    const SafeArea& safe = Game::Interfaces->SafeArea;
    Engine::Vec2 screen = Engine::Screen::GetSize(), part = safe.AnchorMax - safe.AnchorMin;
    constexpr float width = MaxCol * 1.28f * FieldK * 100, height = MaxRow * 1.28f * FieldK * 100;
    float shape = (screen.x * width / DefaultWidth) / (screen.y * height / DefaultHeight);
    return std::max(MinCameraSize, (2 - std::min(part.x, part.y)) * MinCameraSize * .75f / shape);
}

Engine::Vec2 GlintmereM3CameraUtils::GetFieldCenterOffset() {
    const SafeArea& safe = Game::Interfaces->SafeArea;
    return (safe.AnchorMin - safe.AnchorMax + Engine::Vec2(1, 1)) * Engine::Vec2(10.8f, -19.2f);
}

}  // namespace Games
