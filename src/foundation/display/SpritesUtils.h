#pragma once
#include "engine/Canvas.h"
#include "engine/Renderer.h"

namespace Games {

/// Alpha and masks of sprites and images, and pictures that fill the screen.
class SpritesUtils {
public:
    static float GetAlpha(const Engine::Renderer* renderer) { return renderer->GetAlpha(); }
    static void SetAlpha(Engine::Renderer* renderer, float alpha) { renderer->SetAlpha(alpha); }
    static void SetMasked(Engine::SpriteRenderer* sprite, bool value) { sprite->SetMasked(value); }

    /// As wide as the camera's view, centred on its upper edge.
    static void StretchTop(Engine::SpriteRenderer* sprite);
    /// As high as the view, centred on its left or right edge.
    static void StretchLeft(Engine::SpriteRenderer* sprite);
    static void StretchRight(Engine::SpriteRenderer* sprite);
    /// Covers the whole view and keeps its shape.
    static void StretchCenter(Engine::SpriteRenderer* sprite);
    /// Keeps the image's width and gives it the height of its picture's shape.
    static void StretchCenter(Engine::Image* image);
    /// A one-pixel sprite on a canvas, made larger than any screen.
    static void StretchFullScreen(Engine::SpriteRenderer* sprite);
};

}  // namespace Games
