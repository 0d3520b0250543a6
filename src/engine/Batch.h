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
    /// A sprite stretched over a rectangle (its untrimmed size). Sliced keeps the edges, `sliceScale` units of
    /// `toWorld` a pixel.
    void Sprite(const Engine::Sprite& sprite, const Affine& toWorld, const Rect& over, DrawMode mode, float sliceScale,
        const Paint& paint);
    /// Part of a page over a rectangle. `uv` is in fractions of the page, y downwards from its top, as in a sprite.
    /// Without a texture: plain colour.
    void Quad(const Texture* texture, const Affine& toWorld, const Rect& over, const Rect& uv, const Paint& paint);
    /// The same with four corners in the world: lower left, lower right, upper right, upper left.
    void Quad(const Texture* texture, const Vec2 (&corners)[4], const Rect& uv, const Paint& paint);

    /// The part of the world in the picture; what lies outside is dropped anyway.
    const Rect& GetView() const { return view; }

private:
    friend class DrawList;
    friend class Graphics;

    struct Vertex {
        float x, y;
        std::uint16_t u, v;
        std::uint8_t red, green, blue, alpha;  // premultiplied; alpha 0 adds light
        std::uint8_t highlight, grayscale, edge, page;
        std::int16_t shine;      // distance from the light's middle
        std::int16_t sharpness;  // of a distance page; 0 for pictures, negative for plain colour
        std::uint8_t grayWeights[4];
    };
    struct Quad4 {
        Vertex corners[4];
    };
    enum class Way : char {
        Paint,
        Stencil,  // draws nothing, but notes where it would
        Inside,   // paints where the last one noted it
        // A shape with holes, in three steps over the picture's own alpha, so that the edges of the holes are smooth:
        Veil,   // how much it covers
        Hole,   // takes some of that away
        Holed,  // paints by what is left
        // With a material:
        Fill,
        Wave
    };
    /// The part of a quad that hides all quads before it.
    struct Cover4 {
        Vec2 corners[4];
        int quad;
        const Texture* page;
    };
    /// One draw call.
    struct Step {
        static constexpr int MaxPages = 8;
        int firstQuad = 0, quads = 0, pages = 0;
        const Texture* page[MaxPages] = {};
        Way way = Way::Paint;
        int reference = 0;  // of the stencil
        bool large = false;
        const Material* material = nullptr;
        float displacement = 0;
        Affine toWorld;  // from pixels of the picture that it paints, counted from the middle
        Rect bounds;     // of that picture in the world
    };

    static bool Touches(const Rect& a, const Rect& b) {
        return a.x < b.Right() && b.x < a.Right() && a.y < b.Top() && b.y < a.Top();
    }
    void Begin(const Rect& view, float pixelsPerUnit);
    void SetWay(Way to, int reference = 0);
    int PageOf(const Texture* texture);
    Vertex Dress(const Texture* texture, const Vec2 (&corners)[4], const Rect& uv, const Paint& paint);
    void Emit(const Texture* texture, const Vec2 (&corners)[4], const Rect& uv, const Paint& paint,
        const Rect& shinePart, const Rect& opaque = {});
    /// Begins what its material asks for. False when there is nothing to paint.
    bool UseMaterial(const Look& look, const Affine& toWorld, const Rect& over, float pixel);
    void Cover(const Texture* page, const Vec2 (&corners)[4], const Rect& uv, const Rect& opaque);
    void Put(const Quad4& quad);
    void PutClipped(const Quad4& quad, const Rect& clip);

    Rect view;
    float pixelsPerUnit = 100;
    std::vector<Quad4> quads;
    std::vector<Cover4> covers;
    std::vector<Step> steps;
    Rect bent;  // what lies behind must be there, though something may cover it later
    // Of the renderer that is drawing now:
    std::vector<Rect> clips;  // shows in any of them; they don't overlap
    bool isClipped = false;
    float alpha = 1;
};

}  // namespace Engine
