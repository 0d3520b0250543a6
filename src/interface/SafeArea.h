#pragma once
#include "engine/Camera.h"

namespace Games {

/// The part of the screen that no notch covers.
class SafeArea {
public:
    void Update() {}
    /// Pixels from the lower left corner.
    bool Contains(Engine::Vec2 point) const { return Engine::Screen::GetSafeArea().Contains(point); }
};

}  // namespace Games
