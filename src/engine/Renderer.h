#pragma once
#include "engine/Assets.h"
#include "engine/Component.h"
#include "engine/Math.h"

namespace Engine {

class Batch;
class Material;

/// From below to above.
enum class SortingLayer : char { Default, Clouds, M3Panels, Interfaces, NavigationPanels, Tooltips, Loot };

/// How a picture is changed while it is drawn. Only a material costs a draw call.
struct Look {
    float highlight = 0;                 // 0 … 1 towards white
    float grayscale = 0;                 // 0 … 1
    Vec3 grayWeights{.21f, .72f, .07f};  // what red, green and blue add to the grey
    float shine = -1;                    // place of the light that sweeps over it, 0 … 1; negative for none
    float displacement = 0;              // how far a material moves what lies behind
    const Material* material = nullptr;
    bool operator==(const Look&) const = default;
};

/// Base of everything that is drawn: sprites, images, texts, clips, particles.
///
/// What is drawn later lies on top. The scene is sorted by layer, order, z (smaller is nearer) and tree order. A canvas
/// or a sorting group is one entry among its neighbours and sorts inside itself; inside a canvas images and texts go in
/// tree order.
class Renderer : public Component {
public:
    SortingLayer GetLayer() const { return layer; }
    virtual void SetLayer(SortingLayer to) { layer = to; }
    int GetOrder() const { return order; }
    virtual void SetOrder(int to) { order = to; }

    /// Multiplies the picture. Its alpha isn't inherited by children; a CanvasGroup's is.
    Color GetColor() const { return color; }
    void SetColor(Color to);
    float GetAlpha() const { return color.a; }
    void SetAlpha(float to) { SetColor(color.WithAlpha(to)); }

    const Look& GetLook() const { return look; }
    void SetHighlight(float to);
    void SetGrayscale(float to);
    void SetGrayWeights(Vec3 to);
    void SetShine(float to);
    void SetDisplacement(float to);
    /// None paints it as it is. Of sprites and images only, and not inside a mask with a shape.
    void SetMaterial(const Material* to);
    /// Logs an id that doesn't exist and paints as without.
    void SetMaterial(std::string_view id);

    /// Shown only inside the sprite masks whose range of orders covers it.
    void SetMasked(bool on) { masked = on; }
    /// The reverse: those masks cut holes into it.
    void SetCutOut(bool on) { cutOut = on; }

    /// Images and texts: inside a canvas they go in tree order.
    virtual bool IsGraphic() const { return false; }
    /// The drawn rectangle in the world; empty when nothing is drawn.
    virtual Rect GetBounds() const { return {}; }
    void Describe(Fields& f) override;

protected:
    friend class DrawList;
    virtual void Draw(Batch& batch) = 0;
    void Enabled() override;
    void Disabled() override;
    /// To be called by whatever changes how it looks.
    void Touch() { touched++; }

    Color color;
    Look look;
    SortingLayer layer = SortingLayer::Default;
    int order = 0;
    bool masked = false, cutOut = false;
    int listPlace = -1;
    unsigned touched = 1;
};

enum class DrawMode : char { Simple, Sliced, Tiled };

/// A sprite in the world: 100 pixels are one unit, the sprite's pivot lies on the object's position.
class SpriteRenderer : public Renderer {
public:
    const Sprite* GetSprite() const { return Sprites::Current(sprite, spriteName); }
    void SetSprite(const Sprite* to);
    /// Logs a name that isn't loaded and shows nothing until it is.
    void SetSprite(std::string_view name);
    void SetMode(DrawMode to);
    /// Drawn size in world units when sliced or tiled.
    Vec2 GetSize() const;
    void SetSize(Vec2 to);
    void SetFlip(bool x, bool y);
    Rect GetBounds() const override;
    void Describe(Fields& f) override;

protected:
    void Draw(Batch& batch) override;

private:
    Rect GetLocalRect() const;
    mutable const Sprite* sprite = nullptr;
    std::string spriteName;
    DrawMode mode = DrawMode::Simple;
    Vec2 size;
    bool flipX = false, flipY = false;
};

/// Base of what changes how everything below its object is drawn, while it is enabled. Asked anew for each picture.
class DrawScope : public Component {
public:
    /// What reaches those below.
    struct Effect {
        float alpha = 1;
        bool clips = false;
        Rect clip;  // in the world
        /// Clips to a local rectangle of that place as well.
        void Clip(const Affine& toWorld, const Rect& local);
    };
    /// True when its subtree is one entry in the sorting, by that layer and order.
    virtual bool IsEntry(SortingLayer&, int& /*order*/) const { return false; }
    /// False when only images and texts belong to that entry, while sprites below sort beside it.
    virtual bool HoldsSprites() const { return true; }
    virtual void Change(Effect&) const {}

private:
    friend class DrawList;
    Effect effect;
    int entry = 0, spriteEntry = 0;
    unsigned picture = 0;
};

/// Makes its object's subtree one entry in the sorting; inside, the subtree sorts by itself.
class SortingGroup : public DrawScope {
public:
    SortingLayer GetLayer() const { return layer; }
    void SetLayer(SortingLayer to) { layer = to; }
    int GetOrder() const { return order; }
    void SetOrder(int to) { order = to; }
    bool IsEntry(SortingLayer& toLayer, int& toOrder) const override { return toLayer = layer, toOrder = order, true; }
    void Describe(Fields& f) override;

private:
    SortingLayer layer = SortingLayer::Default;
    int order = 0;
};

/// Masked renderers of its layer whose order lies in [from, to] show only where its sprite is. Several masks add up.
/// A rectangle without a sprite ("Size" in world units, about the object's position) clips without cost.
class SpriteMask : public Component {
public:
    void SetSprite(const Sprite* to);
    const Sprite* GetSprite() const { return sprite; }
    void SetSize(Vec2 to);
    Vec2 GetSize() const { return size; }
    void SetRange(SortingLayer layer, int from, int to);
    void Describe(Fields& f) override;

protected:
    friend class DrawList;
    void Enabled() override;
    void Disabled() override;

private:
    const Sprite* sprite = nullptr;
    std::string spriteName;
    Vec2 size{1, 1};
    SortingLayer layer = SortingLayer::Default;
    int from = -1000000, to = 1000000;
};

}  // namespace Engine
