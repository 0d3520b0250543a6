#pragma once
#include "engine/Event.h"
#include "engine/Renderer.h"
#include "engine/SceneObject.h"

namespace Engine {

/// The root of an interface: a rectangle of design pixels (1080 × 1920, one side longer when the screen is) that fills
/// the camera's view. Images and texts below it are drawn in tree order as one entry of the sorting; sprites, clips and
/// particles below it sort beside it by their own layer and order.
class Canvas : public DrawScope {
public:
    SortingLayer GetLayer() const { return layer; }
    void SetLayer(SortingLayer to);
    int GetOrder() const { return order; }
    void SetOrder(int to);
    /// World units per canvas unit: 0.01 at the design size.
    float GetScale() const;
    /// From now on it stays where it is in the world, with the rectangle and scale of the main canvas at this moment.
    void SetWorldSpace(bool on);
    /// Fits all canvases to screen and camera; done by whatever changes them.
    static void FitAll();
    /// Those that are switched on.
    static std::span<Canvas* const> GetAll();
    bool IsEntry(SortingLayer& toLayer, int& toOrder) const override { return toLayer = layer, toOrder = order, true; }
    bool HoldsSprites() const override { return false; }
    void Describe(Fields& f) override;

protected:
    void Created() override;
    void Enabled() override;
    void Disabled() override;

private:
    void Fit();
    SortingLayer layer = SortingLayer::Interfaces;
    int order = 0;
    bool worldSpace = false;
};

/// Fades everything below it, whatever draws it; may switch off touches there.
class CanvasGroup : public DrawScope {
public:
    float GetAlpha() const { return alpha; }
    void SetAlpha(float to);
    bool TakesTouches = true;
    void Change(Effect& below) const override { below.alpha *= alpha; }
    void Describe(Fields& f) override;

private:
    float alpha = 1;
};

/// Cuts everything below it off at its rectangle: pictures and touches.
class RectMask : public DrawScope {
public:
    void Change(Effect& below) const override {
        if (const RectTransform* rect = GetObject().GetRect()) below.Clip(rect->ToWorld(), rect->GetRect());
    }
};

/// Base of what is drawn inside a rectangle of a canvas. May catch touches, also when it is fully transparent.
class Graphic : public Renderer {
public:
    bool TakesTouches = true;
    bool IsGraphic() const override { return true; }
    Rect GetBounds() const override;
    void Describe(Fields& f) override;
};

/// A sprite that fills its rectangle.
class Image : public Graphic {
public:
    const Sprite* GetSprite() const { return Sprites::Current(sprite, spriteName); }
    /// None draws a plain rectangle in its colour.
    void SetSprite(const Sprite* to);
    void SetSprite(std::string_view name);
    void SetMode(DrawMode to);
    bool KeepsAspect = false;
    /// The part that shows from the left, 0 … 1.
    void SetFill(float to);
    /// Gives the rectangle the sprite's size in pixels.
    void SetNativeSize();
    void Describe(Fields& f) override;

protected:
    void Draw(Batch& batch) override;

private:
    mutable const Sprite* sprite = nullptr;
    std::string spriteName;
    DrawMode mode = DrawMode::Simple;
    float fill = 1, sliceScale = 1;
};

}  // namespace Engine
