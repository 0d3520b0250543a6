#pragma once
#include "engine/Math.h"

namespace Games {

/// How the camera shows a board: 9 columns and 12 rows fit inside the safe part of the screen.
class GlintmereM3CameraUtils {
public:
    static constexpr float MinCameraSize = 10.8f;
    static constexpr int MaxCol = 9, MaxRow = 12;
    static constexpr float FieldK = .935f, DefaultWidth = 1080, DefaultHeight = 1920;

    /// Half of the visible height.
    static float GetCameraSize();
    /// Pushes the board down by the unsafe part above.
    static Engine::Vec2 GetFieldCenterOffset();
};

}  // namespace Games
