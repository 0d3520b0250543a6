#pragma once
#include "engine/Math.h"
#include "engine/Renderer.h"
#include "engine/Transform.h"

namespace Games {

/// Between screen pixels, design pixels, world units and the main canvas.
class MobileAdaptationScreen {
public:
    /// Of the main canvas at the design size.
    static constexpr float DefaultScaleCanvas = .01f;

    static bool IsMatch3();
    static float RatioCameraSizeMatch3ToDefault();
    static float RatioAspectScreenCurrentToDefault();
    static Engine::RectTransform* Canvas();
    /// How much larger the interface is than at the design size.
    static float RelativeScale() { return Canvas()->GetWorldScale().x / DefaultScaleCanvas; }
    static Engine::Vec2 ResolutionByScale();
    static Engine::Vec2 GetScreenResolutionFromPixels();
    static Engine::Vec2 GetOriginalScreenResolutionFromPixels() { return {1080, 1920}; }
    static Engine::Vec2 GetScreenResolutionFromUnits() { return GetScreenResolutionFromPixels() / 100; }
    /// In design pixels.
    static Engine::Vec2 MousePosition();
    static Engine::Vec2 PixelsToUnits(Engine::Vec2 size);
    static Engine::Vec2 PixelsToUnits2(Engine::Vec2 size) { return size / 100; }
    static bool IsSquareScreen();
    static Engine::Vec2 GetRatioAspectByCanvas();
    static Engine::Vec2 ConvertByCanvasScale(Engine::Vec2 v);
    static Engine::Vec2 InvertedConvertByCanvasScale(Engine::Vec2 v);
    static Engine::Vec2 UIPosToWorld(Engine::Vec2 p) { return Canvas()->TransformPoint(p); }
    static Engine::Vec2 WorldToUIPos(Engine::Vec2 p) { return Canvas()->InverseTransformPoint(p); }
    static Engine::Vec2 ConvertByCanvasRatio(Engine::Vec2 v, bool useAspect, bool useMax);
    static Engine::Vec2 GetDiscrepancyCenter(const Engine::SpriteRenderer& sprite, Engine::Vec2 size);
};

/// Points of screen, view and world on the main canvas, from its middle.
class GameCoords {
public:
    static Engine::Vec2 ScreenToCanvas(Engine::Vec2 screenPoint);
    static Engine::Vec2 ViewportPointToCanvas(Engine::Vec2 viewportPoint);
    static Engine::Vec2 WorldToCanvas(Engine::Vec2 worldPoint);
    static Engine::Vec2 PixelsToCameraPosition(Engine::Vec2 p) { return {(p.x + 540) / 100, (p.y + 960) / -100}; }
};

}  // namespace Games
