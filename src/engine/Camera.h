#pragma once
#include "engine/Event.h"
#include "engine/Math.h"

namespace Engine {

/// The one camera: looks straight at the world, and all canvases hang in front of it.
class Camera {
public:
    /// Half of the visible height in world units; 9.6 at the start. Canvases refit in the same call.
    static float GetSize();
    static void SetSize(float halfHeight);
    static Vec2 GetPosition();
    static void SetPosition(Vec2 to);
    static Color GetClearColor();
    static void SetClearColor(Color to);

    /// Screen points are in pixels from the lower left corner.
    static Vec2 ScreenToWorld(Vec2 pixels);
    static Vec2 WorldToScreen(Vec2 world);
    /// The visible part of the world.
    static Rect GetView();
};

/// The picture's surface.
class Screen {
public:
    static Vec2 GetSize();
    /// Size in pixels; the driver and the window set it. Canvases refit in the same call, and fingers are taken away:
    /// something else lies under them now.
    static void SetSize(Vec2 pixels);
    /// The part that no notch or rounded corner covers, in pixels from the lower left.
    static Rect GetSafeArea();
    static void SetSafeArea(Rect pixels);
    static Event<>& OnChange();
};

}  // namespace Engine
