#pragma once
#include "engine/Renderer.h"
#include "engine/Texture.h"
#include <cstdint>
#include <span>
#include <vector>

namespace Engine {

/// How a shape is painted. Converts from a colour.
struct Paint {
    Color top, bottom;  // of the picture's upper and lower edge
    Look look;
    float additive = 0;  // 0 covers what lies below, 1 adds light to it
    // Of distance pages only, in texture pixels:
    float grow = 0;  // moves the edge outwards, for outlines; up to the page's spread
    float soft = 0;  // blurs the edge, for shadows

    Paint() = default;
    Paint(Color color) : top(color), bottom(color) {}
    Paint(Color color, const Look& look) : top(color), bottom(color), look(look) {}
};

/// What renderers draw into: triangles in world coordinates, collected to few draw calls. What comes later lies on top.
/// Masks, clipping and the opacity of canvas groups are applied here, so a renderer needn't know of them.
class Batch {
public:
    /// A sprite with its pivot at the origin of `toWorld`, 100 pixels to a unit of it.
    void Sprite(const Engine::Sprite& sprite, const Affine& toWorld, const Paint& paint);
    /// A sprite stretched over a rectangle (its untrimmed size). Sliced keeps the edges, `sliceScale` units of `toWorld` a pixel.
    void Sprite(const Engine::Sprite& sprite, const Affine& toWorld, const Rect& over, DrawMode mode, float sliceScale, const Paint& paint);
    /// Part of a page over a rectangle. `uv` is in fractions of the page, y downwards from its top, as in a sprite.
    /// Without a texture: plain colour.
    void Quad(const Texture* texture, const Affine& toWorld, const Rect& over, const Rect& uv, const Paint& paint);
    /// The same with four corners in the world: lower left, lower right, upper right, upper left.
    void Quad(const Texture* texture, const Vec2 (&corners)[4], const Rect& uv, const Paint& paint);

    struct Point {
        Vec2 place;  // in the world
        Vec2 uv;
        Color color;  // multiplies the paint's
    };
    /// Any shape: three points a triangle.
    void Mesh(const Texture* texture, std::span<const Point> points, std::span<const std::uint16_t> triangles, const Paint& paint);

    /// The part of the world in the picture; what lies outside needn't be drawn.
    const Rect& GetView() const { return view; }

private:
    friend class DrawList;
    friend class Graphics;
    Rect view;
};

}  // namespace Engine
