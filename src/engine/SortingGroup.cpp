/*
 * Registers the sorting group with its two fields, and narrows the clipping of a draw effect to a
 * world rectangle.
 */
#include "engine/Fields.h"
#include "engine/Renderer.h"

namespace Engine {

static Registered<SortingGroup> registered("SortingGroup");

void SortingGroup::Describe(Fields& f) { f("Layer", layer)("Order", order); }

void DrawScope::Effect::Clip(const Affine& toWorld, const Rect& local) {
    Vec2 a = toWorld * Vec2(local.x, local.y), b = toWorld * Vec2(local.Right(), local.Top());
    // Puts the corners in order again when the transform mirrors.
    Rect world{std::min(a.x, b.x), std::min(a.y, b.y), std::abs(a.x - b.x), std::abs(a.y - b.y)};
    // Further clips can only shrink the area.
    clip = clips ? clip.Intersect(world) : world;
    clips = true;
}

}  // namespace Engine
